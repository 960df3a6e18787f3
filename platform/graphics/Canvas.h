#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "platform/graphics/Bitmap.h"
#include "platform/graphics/Color.h"
#include "platform/graphics/Geometry.h"
#include "platform/graphics/GlyphRun.h"
#include "platform/graphics/Image.h"
#include "platform/graphics/Path.h"

namespace ui {

enum class BlendMode { normal, copy, clear, plusLighter };  // clear erases to transparent

// How the corners of a rectangle are rounded.
struct CornerShape {
    double radius = 0;
    bool continuous = false;         // see Path::continuous()
    Corners corners = Corners::all;  // the others are square

    Path path(const Rect& rect) const;
    // The distance from a corner at which its curve begins.
    double reach() const { return continuous ? Path::continuousReach * radius : radius; }
    bool isSquare() const { return !(radius > 0) || (corners & Corners(15)) == Corners::none; }
    bool operator==(const CornerShape&) const = default;
};

// The style of a blurred shadow.
struct ShadowStyle {
    Color color;
    double radius = 0;
    Size offset;

    double reach() const { return 3 * radius; }  // how far the blur extends to both sides of the shape's edge
};

// The style of a blurred background.
struct BackdropStyle {
    double blurRadius = 0;
    double saturation = 1;
    std::optional<Color> tint;

    double reach() const { return 3 * blurRadius; }  // content up to this distance outside the edge affects the blur

    bool operator==(const BackdropStyle&) const = default;
};

// Draws into a bitmap, in points. There is no global current canvas: functions that draw take one as a parameter.
class Canvas {
public:
    Canvas(Ref<Bitmap> target, double scale);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    void save();     // saves the colors, line width and caps, blend mode, alpha, transform and clip
    void restore();  // no-op without a matching save()
    void transform(const Transform& transform);
    void clip(const Rect& rect);
    void clip(const Path& path);

    Color fillColor() const;
    void setFillColor(Color color);
    Color strokeColor() const;
    void setStrokeColor(Color color);
    double lineWidth() const;
    void setLineWidth(double width);
    void setRoundCaps(bool round);
    BlendMode blendMode() const;
    void setBlendMode(BlendMode mode);
    double alpha() const;  // multiplies the alpha of each single drawing operation
    void setAlpha(double alpha);

    void fill(const Rect& rect);
    void fill(const Path& path);  // by the non-zero winding rule
    void fillEllipse(const Rect& rect);
    void stroke(const Path& path);
    void strokeEllipse(const Rect& rect);
    void fillGradient(const Path& shape, const std::vector<Color>& colors, const std::vector<double>& locations,
                      Point start, Point end);
    void draw(const Image& image, Point origin);
    void draw(const Image& image, const Rect& rect);  // stretches the image; templates use the fill color
    void draw(const GlyphRun& run, Point baselineStart);

    bool hasDrawn() const;       // whether anything was drawn; clipped paths and texts count as drawn
    double scale() const;        // pixels of the bitmap per point
    Transform toPixels() const;  // from current coordinates to pixels of the bitmap
    Rect visibleRect() const;    // the bounds of the clip in current coordinates; empty if nothing is visible

    // Rounds the edges of a rectangle to whole pixels, unless the transform rotates. Functions that take a rectangle do
    // this automatically, except for ellipses and beginGroup(). Align the rectangle from which you create a path.
    Rect aligned(const Rect& rect) const;

    // Stretches a part of the image, in fractions of its size, to the rectangle. The scaled image is cached. Set
    // `isResizing` while the size animates: this scales a cached image of a similar size, instead of caching each size.
    void drawFitted(const Image& image, const Rect& rect, const Rect& part, const CornerShape& corners,
                    bool isResizing = false);
    void drawBitmap(const Bitmap& bitmap, double bitmapScale, Point origin);  // bitmapScale: its pixels per point

    // Fill a rounded rectangle, or stroke a line along the inside of its edge. The corners are cached as images.
    void fillRounded(const Rect& rect, const CornerShape& corners);
    void strokeRounded(const Rect& rect, const CornerShape& corners);

    // Draw a shadow, except inside `hidden`, which the caller will paint over. The shadow is cached, and shared by
    // shapes that differ only in the length of their straight edges.
    void drawShadow(const Path& shape, const ShadowStyle& style, const Rect& hidden = {});
    void drawShadow(const Rect& rect, const CornerShape& corners, const ShadowStyle& style, const Rect& hidden = {});

    // Everything between these calls is drawn into a temporary bitmap, as large as the visible part of `area`.
    // endGroup() draws that bitmap with the given opacity, clipped to `shape` unless it is null.
    void beginGroup(const Rect& area);
    void endGroup(double opacity, BlendMode mode = BlendMode::normal, const Path* shape = nullptr);

    // Fills the rectangle with a blurred image of the content behind it, also behind open groups. Everything within
    // style.reach() must have been painted in this frame. Content outside of `source` is ignored, unless that is null.
    void drawBackdrop(const Rect& rect, const CornerShape& corners, const BackdropStyle& style,
                      const Rect& source = Rect::null());

private:
    struct State;

    void drawRounded(const Rect& rect, const CornerShape& corners, double line, Color color);

    std::unique_ptr<State> state_;
};

// Returns an image drawn by the closure on a transparent background, or an empty image if the size is empty. Callable
// from any thread, but text can be drawn only on the main thread.
Ref<Image> render(Size size, double scale, const std::function<void(Canvas&)>& draw);

}  // namespace ui
