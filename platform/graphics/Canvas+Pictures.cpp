/*
 * Draws images and plain bitmaps, scaled if necessary. Where possible, drawFitted() gets a bitmap
 * of exactly the needed size from fitted() and copies it at whole pixels. Video frames, very large
 * images and images being resized are instead scaled by Cairo, from their own bitmap or from one
 * whose size rarely changes. Both ways first set a source on the state and then let fillShape()
 * paint it.
 */
#include <cairo.h>

#include "platform/graphics/BitmapCache.h"
#include "platform/graphics/CanvasState.h"

namespace ui {

namespace {

constexpr size_t cacheBytes = 64 << 20;
constexpr double maxPixels = 2 << 20;  // larger images are scaled whenever they are drawn, from a steadySize()
constexpr Rect wholeImage{0, 0, 1, 1};

// Identifies a cached bitmap. Has only the version of the original bitmap, so as not to retain that.
struct FittedKey {
    std::shared_ptr<const Image::Drawing> drawing;
    std::uint64_t bitmapVersion;
    int width, height;
    double scale;  // 0 unless the image has cap insets
    Image::Orientation orientation;
    bool isMirrored;
    std::optional<Color> tint;

    bool operator==(const FittedKey&) const = default;

    size_t hash() const {
        // Leaves out scale, orientation and mirroring: keys that differ only in these collide, and
        // operator== tells them apart.
        size_t hash = bitmapVersion;
        mix(hash, drawing.get());
        mix(hash, width);
        mix(hash, height);
        if (tint) mix(hash, *tint);
        return hash;
    }
};

// The image at this size in pixels, tinted. Cached unless that is the original bitmap.
Ref<Bitmap> fitted(const Image& image, Size pixels, double scale, const Color& templateTint) {
    int width = int(pixels.width), height = int(pixels.height);
    static auto& cache = *new BitmapCache<FittedKey>(cacheBytes);  // workers may use it after main() has ended
    const Image::Content& content = image.content();
    const Ref<Bitmap>& bitmap = content.bitmap;
    std::optional<Color> tint = content.isTemplate ? templateTint : content.tint;
    // The stored bitmap serves as it is if neither its color, direction nor size has to change,
    // which saves a second copy in the cache.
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
    return cache.get(key, [&] { return image.rendered({width / scale, height / scale}, scale, templateTint); });
}

// The image's full size in pixels (for a drawing: maxPixels in total), halved as often as possible without becoming
// smaller than `wanted`. It is the same for similar sizes, so that one cached bitmap can be used for them.
Size steadySize(const Image& image, Size wanted) {
    // Divides by the size, so the image must not be empty. For 1000 × 500 points at scale 2 and
    // 300 × 150 wanted pixels, `needed` is 0.3 and log2(2 / 0.3) is 2.7, so 2 is halved twice to
    // 0.5, which gives 500 × 250 pixels. Wanted widths above 250 and up to 500 give the same. If
    // more than the full size is wanted, the full size is the result.
    Size own = image.size();
    double most = image.content().bitmap ? image.scale() : std::sqrt(maxPixels / (own.width * own.height));
    double needed = std::max(wanted.width / own.width, wanted.height / own.height);
    double factor = most / std::exp2(std::max(std::floor(std::log2(most / needed)), 0.0));
    return {std::max(std::round(own.width * factor), 1.0), std::max(std::round(own.height * factor), 1.0)};
}

}  // namespace

void Canvas::State::setSource(const Bitmap& bitmap, double x, double y) {
    setOperator();
    cairo_set_source_surface(context(), bitmap.surface(), x, y);
}

void Canvas::State::setScaledSource(const Bitmap& bitmap, const Transform& map) {
    if (!hasInverse(map)) return cairo_set_source_rgba(context(), 0, 0, 0, 0);
    // Cairo's pattern matrix leads from the target to the bitmap, the opposite of `map`.
    Transform back = map.inverted();
    cairo_matrix_t matrix;
    cairo_matrix_init(&matrix, back.a, back.b, back.c, back.d, back.tx, back.ty);
    // Has to come before the settings below, since it makes the new pattern that they belong to.
    setSource(bitmap, 0, 0);
    cairo_pattern_t* source = cairo_get_source(context());
    cairo_pattern_set_matrix(source, &matrix);
    cairo_pattern_set_filter(source, CAIRO_FILTER_BILINEAR);
    // Beyond the edges, the filter reads the edge pixels again instead of transparency, which
    // would fade the borders.
    cairo_pattern_set_extend(source, CAIRO_EXTEND_PAD);
}

void Canvas::State::paint(const Bitmap& bitmap, double x, double y, const Rect& pixels) {
    setSource(bitmap, x, y);
    cairo_new_path(context());
    cairo_rectangle(context(), pixels.x, pixels.y, pixels.width, pixels.height);
    fillTraced();
}

void Canvas::draw(const Image& image, Point origin) { draw(image, Rect(origin, image.size())); }

void Canvas::draw(const Image& image, const Rect& rect) { drawFitted(image, rect, wholeImage, {}); }

void Canvas::drawFitted(const Image& image, const Rect& rect, const Rect& part, const CornerShape& corners,
                        bool isResizing) {
    if (part.isEmpty() || Rect({}, image.size()).isEmpty() || !rect.intersects(visibleRect())) return;
    const Transform& map = toPixels();
    double perPoint = state_->pixelsPerPoint();
    Rect target = aligned(rect);

    // The whole image is scaled and cached, so that another part of it needs no new scaling.
    Size whole{target.width / part.width, target.height / part.height};
    // For a rect 100 wide at x = 20 and a part that begins at 0.25 and is 0.5 wide, the whole
    // image is 200 wide and begins at 20 - 0.25 × 200 = -30.
    Point origin{target.x - part.x * whole.width, target.y - part.y * whole.height};
    Size size{std::max(wholePixel(whole.width * perPoint), 1.0), std::max(wholePixel(whole.height * perPoint), 1.0)};

    bool isVideo = image.content().isVideoFrame && image.bitmap(), isTooLarge = size.width * size.height > maxPixels;
    // Each step of a resize would need another cached bitmap. Images with cap insets get one
    // anyway, since plain scaling would stretch their caps.
    bool isSettled = !isVideo && !isTooLarge && (!isResizing || image.capInsets() != EdgeInsets());
    if (state_->isUniform() && isSettled) {
        Ref<Bitmap> bitmap = fitted(image, size, perPoint, fillColor());
        Point first = map.apply(origin);
        state_->setSource(*bitmap, wholePixel(first.x), wholePixel(first.y));
        return state_->fillShape(target, corners);
    }

    if (!isSettled) size = steadySize(image, size);
    Ref<Bitmap> bitmap = isVideo ? image.content().bitmap : fitted(image, size, perPoint, fillColor());
    // A video frame has its own size, not the one computed above, and the map below has to start
    // from the real pixels.
    size = {double(bitmap->width()), double(bitmap->height())};
    save();
    // A part may reach beyond the image, where the padded source would repeat its edge pixels.
    if (part != wholeImage) clip(Rect(origin, whole));
    state_->setScaledSource(*bitmap, Transform::scale(whole.width / size.width, whole.height / size.height)
                                         .then(Transform::translation(origin.x, origin.y))
                                         .then(map));
    state_->fillShape(target, corners);
    restore();
}

void Canvas::drawBitmap(const Bitmap& bitmap, double bitmapScale, Point origin) {
    const Transform& map = toPixels();
    Size size{double(bitmap.width()), double(bitmap.height())};
    // One bitmap pixel per target pixel: it is copied at a whole pixel, without a filter. A
    // mirrored map has a negative a or d and so takes the other way.
    if (std::abs(map.a - bitmapScale) < 1e-6 && std::abs(map.d - bitmapScale) < 1e-6 && state_->isUpright()) {
        Point first = map.apply(origin);
        Rect pixels({wholePixel(first.x), wholePixel(first.y)}, size);
        return state_->paint(bitmap, pixels.x, pixels.y, pixels);
    }
    state_->setScaledSource(
        bitmap,
        Transform::scale(1 / bitmapScale, 1 / bitmapScale).then(Transform::translation(origin.x, origin.y)).then(map));
    state_->fillShape({origin, {size.width / bitmapScale, size.height / bitmapScale}}, {});
}

}  // namespace ui
