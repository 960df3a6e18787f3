#include <cairo.h>

#include "platform/graphics/CanvasState.h"
#include "platform/graphics/KeptPictures.h"

namespace ui {

namespace {

constexpr size_t keptBytes = 64 << 20;
constexpr double largestKept = 2 << 20;  // pixels; larger ones are scaled in every frame
constexpr Rect wholePicture{0, 0, 1, 1};

// Everything that tells one fitted picture from another. The pixels it was made from may go.
struct FittedKey {
    std::shared_ptr<const Image::Drawing> drawing;
    std::uint64_t bitmapVersion;
    int width, height;
    double scale;  // 0 where it makes no difference
    Image::Orientation orientation;
    bool isMirrored;
    std::optional<Color> tint;

    bool operator==(const FittedKey&) const = default;

    size_t hash() const {
        size_t hash = bitmapVersion;
        mix(hash, drawing.get());
        mix(hash, width);
        mix(hash, height);
        if (tint) mix(hash, *tint);
        return hash;
    }
};

// The image at exactly this many pixels, tinted.
Ref<Bitmap> fitted(const Image& image, Size pixels, double scale, const Color& templateTint) {
    int width = int(pixels.width), height = int(pixels.height);
    static auto& pictures = *new KeptPictures<FittedKey>(keptBytes);  // workers may use it after main() has ended
    const Image::Content& content = image.content();
    const Ref<Bitmap>& bitmap = content.bitmap;
    std::optional<Color> tint = content.isTemplate ? templateTint : content.tint;
    bool isAsStored = bitmap && !tint && !content.isMirrored && content.orientation == Image::Orientation::up &&
                      bitmap->width() == width && bitmap->height() == height;
    if (isAsStored) return bitmap;

    FittedKey key{content.drawing,
                  bitmap ? bitmap->version() : 0,
                  width,
                  height,
                  image.capInsets() != EdgeInsets() ? scale : 0,
                  content.orientation,
                  content.isMirrored,
                  tint};
    return pictures.get(key, [&] { return image.rendered({width / scale, height / scale}, scale, templateTint); });
}

// Pixels enough for this size, in a number that stays while the size changes little: a half, a quarter and so on of the
// most there can be.
Size steadySize(const Image& image, Size wanted) {
    Size own = image.size();
    double most = image.content().bitmap ? image.scale() : std::sqrt(largestKept / (own.width * own.height));
    double needed = std::max(wanted.width / own.width, wanted.height / own.height);
    double factor = most / std::exp2(std::max(std::floor(std::log2(most / needed)), 0.0));
    return {std::max(std::round(own.width * factor), 1.0), std::max(std::round(own.height * factor), 1.0)};
}

}  // namespace

void Canvas::State::setSource(const Bitmap& picture, double x, double y) {
    setOperator();
    cairo_set_source_surface(context(), picture.surface(), x, y);
}

void Canvas::State::setScaledSource(const Bitmap& picture, const Transform& map) {
    if (!hasInverse(map)) return cairo_set_source_rgba(context(), 0, 0, 0, 0);
    Transform back = map.inverted();
    cairo_matrix_t matrix;
    cairo_matrix_init(&matrix, back.a, back.b, back.c, back.d, back.tx, back.ty);
    setSource(picture, 0, 0);
    cairo_pattern_t* source = cairo_get_source(context());
    cairo_pattern_set_matrix(source, &matrix);
    cairo_pattern_set_filter(source, CAIRO_FILTER_BILINEAR);
    cairo_pattern_set_extend(source, CAIRO_EXTEND_PAD);
}

void Canvas::State::paint(const Bitmap& picture, double x, double y, const Rect& pixels) {
    setSource(picture, x, y);
    cairo_new_path(context());
    cairo_rectangle(context(), pixels.x, pixels.y, pixels.width, pixels.height);
    fillTraced();
}

void Canvas::draw(const Image& image, Point origin) { draw(image, Rect(origin, image.size())); }

void Canvas::draw(const Image& image, const Rect& rect) { drawFitted(image, rect, wholePicture, {}); }

void Canvas::drawFitted(const Image& image, const Rect& rect, const Rect& part, const CornerShape& corners,
                        bool sizeIsMoving) {
    if (part.isEmpty() || Rect({}, image.size()).isEmpty() || !rect.intersects(visibleRect())) return;
    const Transform& map = toPixels();
    double perPoint = state_->pixelsPerPoint();
    Rect place = aligned(rect);

    // The whole picture is fitted and kept, so that the part shown may wander.
    Size whole{place.width / part.width, place.height / part.height};
    Point origin{place.x - part.x * whole.width, place.y - part.y * whole.height};
    Size size{std::max(wholePixel(whole.width * perPoint), 1.0), std::max(wholePixel(whole.height * perPoint), 1.0)};

    bool isVideo = image.content().isVideoFrame && image.bitmap(), isTooLarge = size.width * size.height > largestKept;
    bool isSettled = !isVideo && !isTooLarge && (!sizeIsMoving || image.capInsets() != EdgeInsets());
    if (state_->isEven() && isSettled) {
        Ref<Bitmap> picture = fitted(image, size, perPoint, fillColor());
        Point first = map.apply(origin);
        state_->setSource(*picture, wholePixel(first.x), wholePixel(first.y));
        return state_->fillShape(place, corners);
    }

    if (!isSettled) size = steadySize(image, size);
    Ref<Bitmap> picture = isVideo ? image.content().bitmap : fitted(image, size, perPoint, fillColor());
    size = {double(picture->width()), double(picture->height())};
    save();
    if (part != wholePicture) clip(Rect(origin, whole));
    state_->setScaledSource(*picture, Transform::scale(whole.width / size.width, whole.height / size.height)
                                          .then(Transform::translation(origin.x, origin.y))
                                          .then(map));
    state_->fillShape(place, corners);
    restore();
}

void Canvas::drawPicture(const Bitmap& picture, double pictureScale, Point origin) {
    const Transform& map = toPixels();
    Size size{double(picture.width()), double(picture.height())};
    if (std::abs(map.a - pictureScale) < 1e-6 && std::abs(map.d - pictureScale) < 1e-6 && state_->isUpright()) {
        Point first = map.apply(origin);
        Rect pixels({wholePixel(first.x), wholePixel(first.y)}, size);
        return state_->paint(picture, pixels.x, pixels.y, pixels);
    }
    state_->setScaledSource(picture, Transform::scale(1 / pictureScale, 1 / pictureScale)
                                         .then(Transform::translation(origin.x, origin.y))
                                         .then(map));
    state_->fillShape({origin, {size.width / pictureScale, size.height / pictureScale}}, {});
}

}  // namespace ui
