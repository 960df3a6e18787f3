/*
 * Answers a list of ids in two steps: icons that are already in the map go to `cached`, and the
 * store is asked only for the rest, which go to `loaded`. A request is a cancellation token:
 * before each delivery its presence in the list is checked, so removing it silences both handlers.
 * The store's answer still fills the map then, for later fetches.
 */
#include "kit/artwork/ArtworkIconFetcher.h"

#include <algorithm>

#include "kit/models/Artwork.h"

namespace velmora {

struct ArtworkIconFetcher::Request : ui::Object {
    explicit Request(Weak<ui::Object> key) : key(std::move(key)) {}

    const Weak<ui::Object> key;
};

void ArtworkIconFetcher::fetch(const std::vector<TolmId>& ids, const Weak<ui::Object>& key, Handler cached,
                               Handler loaded) {
    // Comes before the new request is added, because it removes every request with this key.
    forget(key);
    auto request = make<Request>(key);
    requests_.push_back(request);

    // Calls the handler unless the request was cancelled.
    auto deliver = [weakFetcher = Weak<ArtworkIconFetcher>(this), request](const Icons& icons, const Handler& handler) {
        auto fetcher = weakFetcher.lock();
        if (fetcher && fetcher->isWanted(request)) handler(icons);
    };
    Icons known = knownIcons(ids);
    if (!known.empty()) ui::MainQueue::post([=] { deliver(known, cached); });

    std::vector<TolmId> missing;
    for (const TolmId& id : ids)
        if (!icons_.contains(id)) missing.push_back(id);
    using Answer = std::map<TolmId, Ref<Artwork>>;
    auto answer = missing.empty() ? Promise<Answer>::resolved({}) : store_->icons(missing);
    answer.then(
        [=, weakFetcher = Weak<ArtworkIconFetcher>(this)](const Answer& icons) {
            auto fetcher = weakFetcher.lock();
            if (!fetcher) return;
            for (const auto& [id, icon] : icons)
                if (icon) fetcher->icons_[id] = icon;
            // Looks all ids up again, which gives each icon its index in `ids` and also finds
            // icons that another fetch has stored meanwhile. If only the second of three ids was
            // known, `cached` got index 1 and `loaded` gets 0 and 2.
            Icons rest = fetcher->knownIcons(ids);
            std::erase_if(rest, [&](const auto& icon) { return std::ranges::count(known, icon) > 0; });
            deliver(rest, loaded);
        },
        [=](const Ref<ui::Error>&) { deliver({}, loaded); });
}

void ArtworkIconFetcher::forget(const Weak<ui::Object>& key) {
    std::erase_if(requests_, [forgotten = key.lock()](const auto& request) {
        auto key = request->key.lock();
        return !key || key == forgotten;
    });
}

ArtworkIconFetcher::Icons ArtworkIconFetcher::knownIcons(const std::vector<TolmId>& ids) const {
    Icons icons;
    for (int index = 0; index < int(ids.size()); ++index) {
        auto icon = icons_.find(ids[index]);
        if (icon != icons_.end()) icons.emplace_back(icon->second, index);
    }
    return icons;
}

bool ArtworkIconFetcher::isWanted(const Ref<Request>& request) const {
    return request->key.lock() && std::ranges::count(requests_, request) > 0;
}

}  // namespace velmora
