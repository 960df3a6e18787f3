#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/base/Object.h"
#include "platform/graphics/Bitmap.h"
#include "platform/graphics/Color.h"
#include "platform/graphics/Geometry.h"

namespace ui {

class Bundle;

enum class ContentMode {
    scaleToFill = 0,
    aspectFit,
    aspectFill,
    redraw,
    center,
    top,
    bottom,
    left,
    right,
    topLeft,
    topRight,
    bottomLeft,
    bottomRight
};

// The frame of an image of this size in an area.
Rect placement(ContentMode mode, Size image, const Rect& area);

// An immutable image with a size in points: a bitmap, or a drawing that is sharp at every scale.
class Image : public Object {
public:
    enum class Orientation { up = 0, down, left, right };  // left: rotated by 90° counterclockwise

    // Creates bitmaps of any size, for example from an SVG file or by a filter.
    struct Drawing {
        std::string name;
        Size size;  // in points
        EdgeInsets capInsets, alignmentInsets;

        virtual ~Drawing() = default;
        virtual Ref<Bitmap> pixels(int width, int height) const = 0;  // callable from any thread
    };

    // The source of an image, either a drawing or a bitmap, and how to show it.
    struct Content {
        std::shared_ptr<const Drawing> drawing;
        Ref<Bitmap> bitmap;
        double bitmapScale = 1;
        Orientation orientation = Orientation::up;
        std::optional<Color> tint;
        bool isTemplate = false;
        bool isMirrored = false;
        bool mirrorsForRightToLeft = false;
        bool isVideoFrame = false;  // replaced soon, so scaled versions aren't cached

        bool operator==(const Content&) const = default;
    };

    static Ref<Image> named(std::string_view name, const Bundle& bundle);     // images/NAME.svg, null if it is missing
    static Ref<Image> required(std::string_view name, const Bundle& bundle);  // like named(), but fatal if missing
    static void releaseUnused();  // releases cached named images that are not in use; call when memory runs low

    explicit Image(Ref<Bitmap> bitmap, double scale = 1, Orientation orientation = Orientation::up);
    explicit Image(Content content);

    Size size() const;
    double scale() const;  // of the bitmap; for a drawing, that of the screen
    Orientation orientation() const { return content_.orientation; }
    Ref<Bitmap> bitmap() const { return content_.bitmap; }  // null for a drawing
    std::string name() const;                               // as passed to named(), else empty
    EdgeInsets capInsets() const;                           // only the part between them is stretched
    EdgeInsets alignmentInsets() const;
    const Content& content() const { return content_; }

    bool isTemplate() const { return content_.isTemplate; }  // drawn in a single color, which the view chooses
    bool mirrorsForRightToLeft() const { return content_.mirrorsForRightToLeft; }

    Ref<Image> asTemplate() const;
    Ref<Image> tinted(Color color) const;
    Ref<Image> mirroredForRightToLeft() const;  // ImageView flips the result in right-to-left layouts
    Ref<Image> mirrored() const;                // flipped horizontally
    Ref<Image> withOrientation(Orientation orientation) const;

    bool sameAs(const Image& other) const { return content_ == other.content_; }

    // Returns the image stretched to this size on a screen of this scale. Not cached. Callable from any thread: after
    // decoding a large image on a worker, call this there to shrink it to its display size.
    Ref<Bitmap> rendered(Size size, double scale, Color templateTint = Color::black()) const;

private:
    Content content_;
};

}  // namespace ui
