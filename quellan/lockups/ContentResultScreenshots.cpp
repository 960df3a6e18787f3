/*
 * Decides which screenshots an item's strip shows, how large they are and which images to load for
 * them. The usual path starts with screenshotsOf, whose list determines the display type; the type
 * then sets the number of images and the width of each slot. The first screenshot sets the
 * orientation for the whole strip. The functions keep no state, so callers must pass the same
 * list, type and strip size throughout to get matching results.
 */
#include "quellan/lockups/ContentResultScreenshots.h"

#include <algorithm>

#include "kit/models/Lockup.h"
#include "kit/models/Screenshots.h"
#include "kit/models/Video.h"
#include "platform/views/Device.h"

namespace quellan {

namespace {

// The maximum width of a screenshot.
double slotWidth(ScreenshotDisplayType type, double width) {
    constexpr double spacing = LockupScreenshots::screenshotSpacing;
    switch (type) {
        case ScreenshotDisplayType::oneUp:
        case ScreenshotDisplayType::twoUp:
            // A single portrait screenshot gets half the width too, so it is as large as one of a
            // pair. If the spacing were 10, a width of 320 would give slots of 155 here and of 100
            // for three.
            return (width - spacing) / 2;
        case ScreenshotDisplayType::threeUp:
            return (width - 2 * spacing) / 3;
        case ScreenshotDisplayType::landscape:
        case ScreenshotDisplayType::none:
            break;
    }
    return width;
}

ui::Size rotated(ui::Size size) { return {size.height, size.width}; }

}  // namespace

std::vector<Ref<Artwork>> screenshotsOf(const Lockup& lockup) {
    // Takes the first set that is not null, even if it has no images; later sets are not tried.
    auto shown = std::ranges::find_if(lockup.screenshots, [](const auto& screenshots) { return bool(screenshots); });
    if (shown == lockup.screenshots.end()) return {};
    // A copy, so that removing null entries leaves the lockup unchanged. The other functions here
    // dereference the entries without a check and rely on this.
    std::vector<Ref<Artwork>> artwork = (*shown)->artwork;
    std::erase(artwork, nullptr);
    return artwork;
}

ScreenshotDisplayType screenshotDisplayType(const std::vector<Ref<Artwork>>& screenshots,
                                            const ui::TraitCollection& traits) {
    // Has to come first, since the next check reads the front element.
    if (screenshots.empty()) return ScreenshotDisplayType::none;
    if (!screenshots.front()->isPortrait()) return ScreenshotDisplayType::landscape;
    if (screenshots.size() == 1) return ScreenshotDisplayType::oneUp;
    bool isNarrowPhone = traits.horizontalSizeClass == ui::SizeClass::compact &&
                         ui::Device::current().idiom() != ui::InterfaceIdiom::tablet;
    // Five portrait screenshots give three on a phone of compact width, but two on a tablet or at
    // regular width.
    return screenshots.size() > 2 && isNarrowPhone ? ScreenshotDisplayType::threeUp : ScreenshotDisplayType::twoUp;
}

int screenshotCount(ScreenshotDisplayType type) {
    switch (type) {
        case ScreenshotDisplayType::oneUp:
        case ScreenshotDisplayType::landscape:
            return 1;
        case ScreenshotDisplayType::twoUp:
            return 2;
        case ScreenshotDisplayType::threeUp:
            return 3;
        case ScreenshotDisplayType::none:
            break;
    }
    return 0;
}

// Only landscape images in a portrait strip are turned. A portrait image in a landscape strip
// stays upright and is fitted into the height.
bool isRotated(const Artwork& screenshot, ScreenshotDisplayType type) {
    return type != ScreenshotDisplayType::landscape && !screenshot.isPortrait();
}

ui::Size screenshotSize(const Artwork& screenshot, ScreenshotDisplayType type, ui::Size strip) {
    ui::Size shape = isRotated(screenshot, type) ? rotated(screenshot.size()) : screenshot.size();
    // A landscape screenshot of 1600 by 900 counts as 900 by 1600 in a portrait strip. In a slot
    // of 155 by 240 the height is the tighter limit, so the result is 135 by 240.
    return AspectRatio{shape.width, shape.height}.sizeFitting({slotWidth(type, strip.width), strip.height});
}

bool videoMatchesScreenshots(const Ref<Video>& video, const std::vector<Ref<Artwork>>& screenshots) {
    return video && video->preview && !screenshots.empty() &&
           video->preview->isPortrait() == screenshots.front()->isPortrait();
}

std::vector<ArtworkLoaderConfig> contentResultArtworkConfigs(const std::vector<Ref<Artwork>>& screenshots,
                                                             const Ref<Video>& video, ScreenshotDisplayType type,
                                                             ui::Size strip) {
    std::vector<ArtworkLoaderConfig> configs;
    // Stops at whichever is smaller, the list or the type's count, so a short list is not overrun
    // and the type none yields no images.
    for (size_t index = 0; index < std::min<size_t>(screenshots.size(), screenshotCount(type)); ++index) {
        const Artwork& screenshot = *screenshots[index];
        ui::Size seen = screenshotSize(screenshot, type, strip);
        if (index == 0 && videoMatchesScreenshots(video, screenshots)) {
            // The preview takes over the slot computed for the screenshot. Its shape may differ,
            // so it fills that size instead of being fitted into it.
            configs.push_back(video->preview->config(seen, ui::ContentMode::aspectFill));
        } else {
            // The size is turned back for loading, because the image itself is still landscape:
            // one seen at 135 by 240 is requested at 240 by 135.
            ui::Size size = isRotated(screenshot, type) ? rotated(seen) : seen;
            configs.push_back(screenshot.config(size, ui::ContentMode::aspectFit));
        }
    }
    return configs;
}

}  // namespace quellan
