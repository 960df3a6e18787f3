#pragma once

#include <functional>
#include <unordered_map>
#include <utility>
#include <vector>

#include "kit/models/TolmId.h"
#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

// Loads the icons of apps by their ids, and caches them.
class ArtworkIconFetcher : public ui::Object {
public:
    using Icons = std::vector<std::pair<Ref<Artwork>, int>>;  // with their indexes in `ids`
    using Handler = std::function<void(const Icons& icons)>;

    explicit ArtworkIconFetcher(Ref<StoreDataProviderProtocol> store) : store_(std::move(store)) {}

    // Calls both handlers asynchronously: `cached` if some icons are already known, and `loaded` once with the others.
    // Cancels an earlier fetch for the same key.
    void fetch(const std::vector<TolmId>& ids, const Weak<ui::Object>& key, Handler cached, Handler loaded);
    void forget(const Weak<ui::Object>& key);  // cancels the fetch: its handlers are not called any more

private:
    struct Request;

    Icons knownIcons(const std::vector<TolmId>& ids) const;
    bool isWanted(const Ref<Request>& request) const;

    const Ref<StoreDataProviderProtocol> store_;
    std::unordered_map<TolmId, Ref<Artwork>> icons_;
    std::vector<Ref<Request>> requests_;
};

}  // namespace velmora
