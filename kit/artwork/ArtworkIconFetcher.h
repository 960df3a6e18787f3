#pragma once

#include <functional>
#include <unordered_map>
#include <utility>
#include <vector>

#include "kit/models/TolmId.h"
#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

// Finds the icons of apps that only their identifiers are known of. Each is asked for once.
class ArtworkIconFetcher : public ui::Object {
public:
    using Icons = std::vector<std::pair<Ref<Artwork>, int>>;  // with their places in the list that was asked for
    using Handler = std::function<void(const Icons& icons)>;

    explicit ArtworkIconFetcher(Ref<StoreDataProviderProtocol> store) : store_(std::move(store)) {}

    // Both handlers are called on later turns: the first if some icons are known already, the second once, with the
    // rest. A newer fetch for the same key replaces this one.
    void fetch(const std::vector<TolmId>& ids, const Weak<ui::Object>& key, Handler cached, Handler loaded);
    void forget(const Weak<ui::Object>& key);  // nothing comes after it

private:
    struct Request;

    Icons knownIcons(const std::vector<TolmId>& ids) const;
    bool isWanted(const Ref<Request>& request) const;

    const Ref<StoreDataProviderProtocol> store_;
    std::unordered_map<TolmId, Ref<Artwork>> icons_;
    std::vector<Ref<Request>> requests_;
};

}  // namespace velmora
