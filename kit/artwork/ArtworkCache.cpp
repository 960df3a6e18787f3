/*
 * Finds images by URL template and then by configuration. Each entry has a weak reference and,
 * until its bytes are needed, also a strong one. When insert() exceeds the limit or memory gets
 * low, releaseOldest() drops strong references, and an entry disappears once its image is gone.
 * retainedBytes_ must stay the sum of byteCount() over all strong references, so it changes
 * together with them.
 */
#include "kit/artwork/ArtworkCache.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Application.h"
#include "platform/base/NotificationCenter.h"

namespace velmora {

// Counts four bytes per pixel, so 300 x 300 pixels are 360,000 bytes. Images without a bitmap
// count as 0 and never push the cache over its limit.
static size_t byteCount(const ui::Image& image) {
    return image.bitmap() ? size_t(4) * image.bitmap()->width() * image.bitmap()->height() : 0;
}

ArtworkCache::ArtworkCache(size_t byteLimit)
    : byteLimit_(byteLimit),
      lowMemory_(ui::NotificationCenter::main().observe(
          ui::Application::lowMemory, [this](const ui::Notification&) { releaseOldest(retainedBytes_); })) {}

Ref<ui::Image> ArtworkCache::image(const ArtworkLoaderConfig& config) {
    auto sizes = entries_.find(config.urlTemplate);
    if (sizes == entries_.end()) return nullptr;
    auto entry = std::ranges::find(sizes->second, config, &Entry::config);
    if (entry == sizes->second.end()) return nullptr;
    // Only exact hits renew lastUse; closestImage() leaves the order of release as it is.
    entry->lastUse = ++uses_;
    return entry->image.lock();
}

Ref<ui::Image> ArtworkCache::closestImage(const ArtworkLoaderConfig& config) {
    auto sizes = entries_.find(config.urlTemplate);
    if (sizes == entries_.end()) return nullptr;

    Ref<ui::Image> closest;
    double leastDifference = 0;
    for (Entry& entry : sizes->second) {
        ui::Size size = entry.config.size;
        // An image with other proportions is cropped differently, so its content would jump when it is replaced.
        if (std::abs(size.width / size.height * config.size.height / config.size.width - 1) > 0.02) continue;
        // Compares widths in pixels by ratio: for a request of 200 pixels, images of 100 and 400
        // pixels both differ by log 2, about 0.69. In a tie the earlier entry wins.
        double difference = std::abs(std::log(size.width * entry.config.scale / (config.size.width * config.scale)));
        if (closest && difference >= leastDifference) continue;
        if (auto image = entry.image.lock()) {
            closest = image;
            leastDifference = difference;
        }
    }
    return closest;
}

void ArtworkCache::insert(const ArtworkLoaderConfig& config, Ref<ui::Image> image) {
    auto& sizes = entries_[config.urlTemplate];
    // An older image for the same configuration goes first, and its bytes are subtracted, or they
    // would be counted forever.
    std::erase_if(sizes, [&](const Entry& entry) {
        if (entry.config != config) return false;
        if (entry.retained) retainedBytes_ -= byteCount(*entry.retained);
        return true;
    });
    retainedBytes_ += byteCount(*image);
    sizes.push_back({config, image, image, ++uses_});
    sizes.back().config.imageProvider = nullptr;  // it may retain its owner
    // Goes down to three quarters of the limit, so that the next insertions need not sort all
    // entries again. With a limit of 64 MB, reaching 65 MB releases at least 17 MB. The new image
    // has the highest lastUse and is therefore released last.
    if (retainedBytes_ > byteLimit_) releaseOldest(retainedBytes_ - byteLimit_ * 3 / 4);
}

// Releases at least this number of bytes, beginning with the images that have been unused for the longest time.
void ArtworkCache::releaseOldest(size_t bytes) {
    std::vector<Entry*> oldestFirst;
    for (auto& [url, sizes] : entries_) {
        for (Entry& entry : sizes) {
            if (entry.retained) oldestFirst.push_back(&entry);
        }
    }
    std::ranges::sort(oldestFirst, {}, &Entry::lastUse);
    // Limited to retainedBytes_, since the unsigned subtraction would wrap around otherwise.
    size_t left = retainedBytes_ - std::min(bytes, retainedBytes_);
    for (Entry* entry : oldestFirst) {
        if (retainedBytes_ <= left) break;
        retainedBytes_ -= byteCount(*entry->retained);
        entry->retained = nullptr;
    }
    // Entries may be erased only after the loop above, because oldestFirst points into these
    // vectors.
    for (auto& [url, sizes] : entries_) {
        std::erase_if(sizes, [](const Entry& entry) { return !entry.image.lock(); });
    }
    std::erase_if(entries_, [](const auto& entry) { return entry.second.empty(); });
}

}  // namespace velmora
