/*
 * Places images in an area, caches those loaded by name, and turns their content into pixels. An
 * image holds a drawing or a bitmap plus settings such as tint, orientation and mirroring. The
 * methods that alter a setting return a new image that shares the same drawing or bitmap, and no
 * pixels are computed until rendered(), which scales first, then turns or mirrors, and colors
 * last. named() fills the cache and releaseUnused() prunes it, both under one mutex.
 */
#include "platform/graphics/Image.h"

#include <array>
#include <map>
#include <mutex>

#include "platform/base/Bundle.h"
#include "platform/base/Fatal.h"
#include "platform/graphics/PixelLoops.h"
#include "platform/graphics/Pixels.h"
#include "platform/graphics/SvgDrawing.h"

namespace ui {

// Only the two aspect modes scale while keeping the proportions. The modes named after positions
// keep the image's size, and the last two return the area itself, so the image is stretched.
Rect placement(ContentMode mode, Size image, const Rect& area) {
    auto placed = [&](Size size, double x, double y) {  // x, y: the share of the free space on the left and on top
        // The free space is negative if the image is larger, which makes it overhang: a width of
        // 150 centered in 100 starts 25 to the left of the area.
        return Rect{{area.x + (area.width - size.width) * x, area.y + (area.height - size.height) * y}, size};
    };
    // An image without width or height makes these infinite or NaN, but scaled() then returns the
    // area without using them.
    double across = area.width / image.width, down = area.height / image.height;
    auto scaled = [&](double scale) {
        if (!(image.width > 0 && image.height > 0)) return area;
        return placed({image.width * scale, image.height * scale}, 0.5, 0.5);
    };
    switch (mode) {
        case ContentMode::aspectFit:
            // For an image of 200 × 100 in an area of 100 × 100, the factors are 0.5 and 1.
            // Fitting takes 0.5 and leaves 25 free above and below; filling takes 1 and overhangs
            // by 50 on both sides.
            return scaled(std::min(across, down));
        case ContentMode::aspectFill:
            return scaled(std::max(across, down));
        case ContentMode::center:
            return placed(image, 0.5, 0.5);
        case ContentMode::top:
            return placed(image, 0.5, 0);
        case ContentMode::bottom:
            return placed(image, 0.5, 1);
        case ContentMode::left:
            return placed(image, 0, 0.5);
        case ContentMode::right:
            return placed(image, 1, 0.5);
        case ContentMode::topLeft:
            return placed(image, 0, 0);
        case ContentMode::topRight:
            return placed(image, 1, 0);
        case ContentMode::bottomLeft:
            return placed(image, 0, 1);
        case ContentMode::bottomRight:
            return placed(image, 1, 1);
        case ContentMode::scaleToFill:
        case ContentMode::redraw:
            break;
    }
    return area;
}

namespace {

struct NamedImages {
    std::mutex mutex;
    std::map<std::string, Ref<Image>> byFile;  // by path, since each bundle can have an image with the same name
};

// Never destroyed, so it stays usable while other static objects are destroyed at exit. Hold the
// mutex whenever you touch `byFile`.
NamedImages& namedImages() {
    static auto& images = *new NamedImages;
    return images;
}

}  // namespace

Ref<Image> Image::named(std::string_view name, const Bundle& bundle) {
    std::optional<std::filesystem::path> file = bundle.file("images/" + std::string(name) + ".svg");
    if (!file) return {};
    // Held while the file is read, so that simultaneous requests for one file read it once and
    // share one image. The mutex isn't recursive: nothing called below may call named() again.
    std::lock_guard lock(namedImages().mutex);
    // The new entry starts as null and stays so if reading fails. Later calls then return null
    // without reading the file again, until releaseUnused() removes the entry.
    auto [entry, isNew] = namedImages().byFile.try_emplace(file->string());
    if (isNew) {
        if (std::optional<SvgFile> svg = readSvg(*file, name)) {
            entry->second = make<Image>(Content{.drawing = svg->drawing, .isTemplate = svg->isTemplate});
        }
    }
    return entry->second;
}

// A drawing is also in use if only a tinted, rotated or mirrored copy of the image is.
void Image::releaseUnused() {
    std::lock_guard lock(namedImages().mutex);
    for (auto& [file, image] : namedImages().byFile) {
        if (!image) continue;
        // To find out whether anyone else uses the image, the cache gives up its own reference and
        // then tries to get it back through the weak one. The lock keeps named() from seeing the
        // entry while it is null.
        Weak<Image> used = image;
        std::weak_ptr<const Drawing> drawing = image->content_.drawing;
        // Must be read before the reference is dropped, which may destroy the image.
        bool isTemplate = image->isTemplate();
        image = nullptr;
        image = used.lock();
        auto copied = drawing.lock();
        // If only a tinted copy is left, for example, the plain image is gone but its drawing
        // survives. A new plain image around that drawing saves the next named() from reading the
        // file.
        if (!image && copied) image = make<Image>(Content{.drawing = copied, .isTemplate = isTemplate});
    }
    // Also removes the entries of files that couldn't be read, so the next request tries them
    // again.
    std::erase_if(namedImages().byFile, [](const auto& entry) { return !entry.second; });
}

Ref<Image> Image::required(std::string_view name, const Bundle& bundle) {
    // Null also stands for a file that exists but couldn't be read, so that case ends here too.
    Ref<Image> image = named(name, bundle);
    if (!image)
        fatal("The image " + std::string(name) + " is missing: add images/" + std::string(name) +
              ".svg to the resources");
    return image;
}

// A scale of zero, below zero or NaN becomes 1, because size() divides by it.
Image::Image(Ref<Bitmap> bitmap, double scale, Orientation orientation)
    : Image(Content{.bitmap = std::move(bitmap), .bitmapScale = scale > 0 ? scale : 1, .orientation = orientation}) {}

Image::Image(Content content) : content_(std::move(content)) {}

namespace {

bool isSideways(Image::Orientation orientation) {
    return orientation == Image::Orientation::left || orientation == Image::Orientation::right;
}

int quartersClockwise(Image::Orientation orientation) {
    switch (orientation) {
        case Image::Orientation::up:
            return 0;
        case Image::Orientation::right:
            return 1;
        case Image::Orientation::down:
            return 2;
        case Image::Orientation::left:
            return 3;
    }
    return 0;
}

}  // namespace

// In points, as the image appears after turning: a bitmap of 200 × 100 pixels at scale 2 measures
// 100 × 50, or 50 × 100 if it is sideways. Without any content, the size is zero.
Size Image::size() const {
    Size size;
    if (content_.drawing) {
        size = content_.drawing->size;
    } else if (content_.bitmap) {
        size = {content_.bitmap->width() / content_.bitmapScale, content_.bitmap->height() / content_.bitmapScale};
    }
    return isSideways(content_.orientation) ? Size{size.height, size.width} : size;
}

double Image::scale() const { return content_.drawing ? usableScale(0) : content_.bitmapScale; }

std::string Image::name() const { return content_.drawing ? content_.drawing->name : std::string(); }

EdgeInsets Image::capInsets() const {
    if (!content_.drawing) return {};
    EdgeInsets insets = content_.drawing->capInsets;
    // The drawing stores its insets unmirrored. rendered() uses those directly, since it stretches
    // before it mirrors.
    if (content_.isMirrored) std::swap(insets.left, insets.right);
    return insets;
}

EdgeInsets Image::alignmentInsets() const {
    if (!content_.drawing) return {};
    EdgeInsets insets = content_.drawing->alignmentInsets;
    if (content_.isMirrored) std::swap(insets.left, insets.right);
    return insets;
}

Ref<Image> Image::asTemplate() const {
    Content content = content_;
    content.isTemplate = true;
    // rendered() prefers a tint to the caller's color, so a tint left in place would defeat the
    // template.
    content.tint.reset();
    return make<Image>(std::move(content));
}

Ref<Image> Image::tinted(Color color) const {
    Content content = content_;
    content.isTemplate = false;
    content.tint = color;
    return make<Image>(std::move(content));
}

Ref<Image> Image::mirroredForRightToLeft() const {
    Content content = content_;
    // Only sets a flag, which rendered() doesn't consult: the pixels stay unmirrored unless the
    // caller uses mirrored().
    content.mirrorsForRightToLeft = true;
    return make<Image>(std::move(content));
}

Ref<Image> Image::mirrored() const {
    Content content = content_;
    // Toggles, so mirroring twice restores the image.
    content.isMirrored = !content.isMirrored;
    return make<Image>(std::move(content));
}

Ref<Image> Image::withOrientation(Orientation orientation) const {
    Content content = content_;
    // Replaces the orientation instead of adding to it: applying `right` twice is still a single
    // quarter turn.
    content.orientation = orientation;
    return make<Image>(std::move(content));
}

namespace {

// Clamped before the conversion, since converting a double beyond the range of int is undefined.
// Negative lengths become 0.
int pixelCount(double length) { return int(std::clamp(std::round(length), 0.0, 1e6)); }

// Resizes the bitmap by stretching only the part between the caps.
Ref<Bitmap> stretchedBetween(const EdgeInsets& caps, const Ref<Bitmap>& natural, int width, int height) {
    auto result = make<Bitmap>(width, height);
    auto cuts = [](double before, double after, int length) {
        // Keeps the cuts in ascending order even if the caps don't fit: with a length of 10 and
        // caps of 6 and 6, both cuts are at 6, so the middle vanishes and the second cap gets the
        // remaining 4.
        int first = std::min(pixelCount(before), length), last = std::max(length - pixelCount(after), first);
        return std::array{0, first, last, length};
    };
    // The same caps cut both the source and the result, so only the middle changes its size. With
    // caps of 5, a width of 20 stretched to 50 is cut at 5 and 15, and at 5 and 45: the middle
    // grows from 10 to 40.
    auto fromX = cuts(caps.left, caps.right, natural->width()), fromY = cuts(caps.top, caps.bottom, natural->height());
    auto toX = cuts(caps.left, caps.right, width), toY = cuts(caps.top, caps.bottom, height);
    for (int down = 0; down < 3; ++down) {
        for (int across = 0; across < 3; ++across) {
            Ref<Bitmap> part =
                natural->cropped({double(fromX[across]), double(fromY[down]), double(fromX[across + 1] - fromX[across]),
                                  double(fromY[down + 1] - fromY[down])});
            if (!part) continue;
            part = scaled(part, toX[across + 1] - toX[across], toY[down + 1] - toY[down]);
            for (int y = 0; y < part->height(); ++y) {
                // The nine parts don't overlap in the result. This relies on scaled() returning
                // exactly the requested size, or else rows would run into the neighboring part or
                // past the end.
                std::copy_n(part->row(y), part->width(), result->row(toY[down] + y) + toX[across]);
            }
        }
    }
    return result;
}

}  // namespace

Ref<Bitmap> Image::rendered(Size size, double scale, Color templateTint) const {
    int width = pixelCount(size.width * scale), height = pixelCount(size.height * scale);
    // The requested size applies to the turned image, but scaling comes before turning. For 30 ×
    // 40 sideways, 40 × 30 pixels are made and then turned.
    if (isSideways(content_.orientation)) std::swap(width, height);

    Ref<Bitmap> result;
    if (!(content_.drawing || content_.bitmap) || width == 0 || height == 0) {
        // Callers get a bitmap without pixels here, not null.
        return make<Bitmap>(0, 0);
    } else if (!content_.drawing) {
        result = scaled(content_.bitmap, width, height);
    } else if (EdgeInsets caps = content_.drawing->capInsets; caps == EdgeInsets{}) {
        result = content_.drawing->pixels(width, height);
    } else {
        Size natural = content_.drawing->size;
        // The drawing is first rendered at its natural size, where the caps have their proper
        // proportions, and then stretched between them. The caps are converted to pixels to match.
        result = stretchedBetween(
            {caps.top * scale, caps.left * scale, caps.bottom * scale, caps.right * scale},
            content_.drawing->pixels(pixelCount(natural.width * scale), pixelCount(natural.height * scale)), width,
            height);
    }

    if (content_.orientation != Orientation::up || content_.isMirrored) {
        result = turned(*result, quartersClockwise(content_.orientation), content_.isMirrored);
    }
    // The image's own tint wins; `templateTint` matters only for a template without one.
    if (content_.tint || content_.isTemplate) result = colored(*result, content_.tint.value_or(templateTint));
    return result;
}

}  // namespace ui
