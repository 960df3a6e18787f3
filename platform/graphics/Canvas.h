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

// A rectangle whose corners, or some of them, are rounded.
struct CornerShape {
    double radius = 0;
    bool continuous = false;
    Corners corners = Corners::all;

    Path path(const Rect& rect) const;
    double reach() const {
        return continuous ? Path::continuousReach * radius : radius;
    }  // so far from the corner its curve begins
    bool isSquare() const { return !(radius > 0) || (corners & Corners(15)) == Corners::none; }
    bool operator==(const CornerShape&) const = default;
};

// A soft shadow around a shape.
struct ShadowLook {
    Color color;
    double radius = 0;
    Size offset;

    double reach() const { return 3 * radius; }  // how far it softens, on both sides of the shape's edge
};

// What blurred glass does to whatever lies below it.
struct BackdropLook {
    double blurRadius = 0;
    double saturation = 1;
    std::optional<Color> tint;

    double reach() const { return 3 * blurRadius; }  // what lies this far outside the edge still shines through

    bool operator==(const BackdropLook&) const = default;
};

// Draws into a bitmap, in points. There is no current canvas: who draws is given one.
class Canvas {
public:
    Canvas(Ref<Bitmap> target, double scale);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    void save();  // colours, width, blend mode and alpha, transform and clip
    void restore();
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
    double alpha() const;  // goes into each single drawing
    void setAlpha(double alpha);

    void fill(const Rect& rect);
    void fill(const Path& path);  // non-zero winding
    void fillEllipse(const Rect& rect);
    void stroke(const Path& path);
    void strokeEllipse(const Rect& rect);
    void fillGradient(const Path& shape, const std::vector<Color>& colors, const std::vector<double>& locations,
                      Point start, Point end);
    void draw(const Image& image, Point origin);
    void draw(const Image& image, const Rect& rect);  // stretched; a template takes the fill colour
    void draw(const GlyphRun& run, Point baselineStart);

    // For the painter of layers.

    bool hasDrawn() const;       // anything at all, be it out of sight
    double scale() const;        // pixels per point of the target
    Transform toPixels() const;  // from present coordinates
    Rect visibleRect() const;    // the clip's bounds in present coordinates; empty when nothing can be seen

    // The rectangle moved to whole pixels, its edges too. All that is rectangular is drawn there by itself; who draws
    // rounded shapes aligns their frame first. Unchanged under a transform that turns.
    Rect aligned(const Rect& rect) const;

    // This part of the image (0 0 1 1 is all of it), fitted to the rectangle with its corners cut. The fitted picture
    // is kept: when it only moved it costs one blit. While its size animates, one of about that size is scaled.
    void drawFitted(const Image& image, const Rect& rect, const Rect& part, const CornerShape& corners,
                    bool sizeIsMoving = false);
    void drawPicture(const Bitmap& picture, double pictureScale, Point origin);  // not resampled at its own scale

    // A rounded plate in the fill colour, or the line along the inside of its edge. The corners are kept by look.
    void fillRounded(const Rect& rect, const CornerShape& corners);
    void strokeRounded(const Rect& rect, const CornerShape& corners);

    // Kept by look, for all sizes. What lies in the hidden rectangle will be painted over, so it is left out.
    void drawShadow(const Path& shape, const ShadowLook& look, const Rect& hidden = {});
    void drawShadow(const Rect& rect, const CornerShape& corners, const ShadowLook& look, const Rect& hidden = {});

    // Until endGroup everything goes to a picture of its own, as large as the visible part of the area; then that is
    // put down as one, cut to the shape if there is one.
    void beginGroup(const Rect& area);
    void endGroup(double opacity, BlendMode mode = BlendMode::normal, const Path* shape = nullptr);

    // Fills the rectangle with what lies below it, below open groups too, blurred. All within the look's reach must
    // have been painted in this frame. Nothing shines in from outside the last rectangle, if there is one.
    void drawBackdrop(const Rect& rect, const CornerShape& corners, const BackdropLook& look,
                      const Rect& within = Rect::null());

private:
    struct State;

    void drawRounded(const Rect& rect, const CornerShape& corners, double line, Color color);

    std::unique_ptr<State> state_;
};

// An image drawn by a closure, on a transparent background. An empty size gives an empty image. Callable from any
// thread, but text can be drawn only on the main thread.
Ref<Image> render(Size size, double scale, const std::function<void(Canvas&)>& draw);

}  // namespace ui
