/*
 * Looks up simulated media by the text of its URL. For a URL without an entry, the scheme and the
 * kind of clock decide whether it is loaded for real or fails.
 */
#include "platform/media/MediaCatalogue.h"

#include <algorithm>
#include <array>
#include <utility>

#include "platform/base/MainQueue.h"
#include "platform/base/Text.h"

namespace ui {

MediaCatalogue& MediaCatalogue::shared() {
    // Allocated with new and not deleted, so the reference stays valid even while other static
    // objects are destroyed at exit.
    static auto& catalogue = *new MediaCatalogue;
    return catalogue;
}

void MediaCatalogue::set(const Url& url, MediaFacts facts) { facts_[url.text()] = std::move(facts); }

void MediaCatalogue::clear() { facts_.clear(); }

// Under a ManualClock, no URL is loaded for real, so that tests and screenshots are reproducible.
std::optional<MediaFacts> MediaCatalogue::facts(const Url& url) const {
    if (auto found = facts_.find(url.text()); found != facts_.end()) return found->second;
    bool canOpen = std::ranges::any_of(std::array{"https:", "http:", "file:"},
                                       [&](const char* scheme) { return lowerCased(url.text()).starts_with(scheme); });
    bool isRealTime = !as<ManualClock>(MainQueue::clock());
    // An https URL under a real clock gives nullopt. A "data:" URL gets failing facts under either
    // clock.
    if (canOpen && isRealTime) return {};
    return MediaFacts{.isPlayable = false,
                      .failedKeys = {"duration", "playable"},
                      .failure = canOpen ? "with a ManualClock, only media in MediaCatalogue can be played"
                                         : "only https, http and file URLs can be played"};
}

}  // namespace ui
