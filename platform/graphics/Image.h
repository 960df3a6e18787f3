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

// Where a picture of this size stands in an area.
Rect placement(ContentMode mode, Size picture, const Rect& area);

// An immutable picture with a size in points: pixels, or a drawing that is sharp at every scale.
class Image : public Object {
public:
    enum class Orientation { up = 0, down, left, right };  // left: the pixels turned a quarter anticlockwise

    // What can be drawn at any number of pixels: the file of a named picture, the result of a filter.
    struct Drawing {
        std::string name;
        Size size;  // in points
        EdgeInsets capInsets, alignmentInsets;

        virtual ~Drawing() = default;
        virtual Ref<Bitmap> pixels(int width, int height) const = 0;  // from any thread
    };

    // What an image shows, and how. It has either a drawing or a bitmap.
    struct Content {
        std::shared_ptr<const Drawing> drawing;
        Ref<Bitmap> bitmap;
        double bitmapScale = 1;
        Orientation orientation = Orientation::up;
        std::optional<Color> tint;
        bool isTemplate = false;
        bool isMirrored = false;
        bool mirrorsForRightToLeft = false;
        bool isVideoFrame = false;  // soon replaced, so nothing worked out for it is kept

        bool operator==(const Content&) const = default;
    };

    static Ref<Image> named(std::string_view name, const Bundle& bundle);  // images/NAME.svg; none when that is missing
    static Ref<Image> required(std::string_view name, const Bundle& bundle);  // its absence stops the program
    static void forgetUnused();                                               // of the named ones, when memory runs low

    explicit Image(Ref<Bitmap> bitmap, double scale = 1, Orientation orientation = Orientation::up);
    explicit Image(Content content);

    Size size() const;
    double scale() const;  // a drawing's is the screen's
    Orientation orientation() const { return content_.orientation; }
    Ref<Bitmap> bitmap() const { return content_.bitmap; }  // none for a drawing
    std::string name() const;                               // empty for pictures that came with content
    EdgeInsets capInsets() const;                           // only what lies between them stretches
    EdgeInsets alignmentInsets() const;
    const Content& content() const { return content_; }

    bool isTemplate() const { return content_.isTemplate; }  // shown in the tint of who draws it
    bool mirrorsForRightToLeft() const { return content_.mirrorsForRightToLeft; }

    Ref<Image> asTemplate() const;
    Ref<Image> tinted(Color color) const;
    Ref<Image> mirroredForRightToLeft() const;
    Ref<Image> mirrored() const;  // left and right exchanged
    Ref<Image> withOrientation(Orientation orientation) const;

    bool sameAs(const Image& other) const { return content_ == other.content_; }

    // The picture's pixels, stretched to this size on a screen of this scale; a template's in the tint. Worked out anew
    // at every call, from any thread: whoever decodes a large picture shrinks it there to the size it will be shown at.
    Ref<Bitmap> rendered(Size size, double scale, Color templateTint = Color::black()) const;

private:
    Content content_;
};

}  // namespace ui
