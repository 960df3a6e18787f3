#pragma once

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

// Where a picture of this size stands in an area.
Rect placement(ContentMode mode, Size picture, const Rect& area);

// An immutable picture with a size in points: pixels, or a drawing that is sharp at every scale.
class Image : public Object {
public:
    enum class Orientation { up = 0, down, left, right };  // left: the pixels turned a quarter anticlockwise

    static Ref<Image> named(std::string_view name, const Bundle& bundle);  // none when the bundle has no such picture
    static Ref<Image> required(std::string_view name, const Bundle& bundle);  // its absence stops the program

    explicit Image(Ref<Bitmap> bitmap, double scale = 1, Orientation orientation = Orientation::up);

    Size size() const;
    double scale() const { return scale_; }
    Orientation orientation() const { return orientation_; }
    Ref<Bitmap> bitmap() const { return bitmap_; }  // none for a drawing
    const std::string& name() const;                // empty for pictures that came with content
    EdgeInsets capInsets() const;                   // only what lies between them stretches
    EdgeInsets alignmentInsets() const;

    bool isTemplate() const { return isTemplate_; }  // shown in the tint of who draws it
    bool mirrorsForRightToLeft() const { return mirrorsForRightToLeft_; }

    Ref<Image> asTemplate() const;
    Ref<Image> tinted(Color color) const;
    Ref<Image> mirroredForRightToLeft() const;
    Ref<Image> mirrored() const;  // left and right exchanged
    Ref<Image> withOrientation(Orientation orientation) const;

    bool sameAs(const Image& other) const;  // the same picture, tint and orientation

    // The part of the picture (0 0 1 1 is all of it) at exactly this many pixels, in the tint if it has one or is a
    // template. Worked out anew at every call: painting goes through the PictureCache.
    Ref<Bitmap> rendered(int pixelWidth, int pixelHeight, const Rect& part = {0, 0, 1, 1},
                         std::optional<Color> templateTint = {}) const;

private:
    struct Drawing;  // a named picture's file, read once

    Ref<Image> changed(void (*change)(Image&)) const;

    std::shared_ptr<const Drawing> drawing_;
    Ref<Bitmap> bitmap_;
    double scale_ = 1;
    Orientation orientation_ = Orientation::up;
    std::optional<Color> tint_;
    bool isTemplate_ = false;
    bool mirrorsForRightToLeft_ = false;
    bool isMirrored_ = false;
};

}  // namespace ui
