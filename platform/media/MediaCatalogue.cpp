#include "platform/media/MediaCatalogue.h"

#include <utility>

namespace ui {

MediaCatalogue& MediaCatalogue::shared() {
    static auto& catalogue = *new MediaCatalogue;
    return catalogue;
}

void MediaCatalogue::set(const Url& url, MediaFacts facts) { facts_[url.text()] = std::move(facts); }

void MediaCatalogue::clear() { facts_.clear(); }

const MediaFacts* MediaCatalogue::facts(const Url& url) const {
    auto found = facts_.find(url.text());
    return found == facts_.end() ? nullptr : &found->second;
}

}  // namespace ui
