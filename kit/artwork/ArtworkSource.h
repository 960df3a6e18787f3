#pragma once

#include <set>
#include <vector>

#include "kit/artwork/ArtworkCache.h"
#include "kit/base/LoadError.h"

namespace velmora {

class StoreDataProviderProtocol;

// Brings each picture once for all pages that want it, in the size they want it in, and keeps it at hand.
class ArtworkSource : public ui::Object {
public:
    explicit ArtworkSource(Ref<StoreDataProviderProtocol> store);

    ArtworkCache& cache() const { return *cache_; }

    // From the artwork's own provider, else from the store. The completion runs once, inside this call if the picture
    // is there already, and gets either a picture or an error.
    using Completion = std::function<void(const Ref<ui::Image>& image, const Ref<ui::Error>& error)>;
    void bring(const ArtworkLoaderConfig& config, Completion completion);

private:
    struct Order;  // a picture on its way

    void receive(const Ref<Order>& order, const Ref<ui::Image>& image, const Ref<ui::Error>& error);
    void finish(const Ref<Order>& order, const Ref<ui::Image>& image, const Ref<ui::Error>& error);
    void logOnce(const ArtworkLoaderConfig& config, const Ref<ui::Error>& error);

    const Ref<StoreDataProviderProtocol> store_;
    const Ref<ArtworkCache> cache_ = make<ArtworkCache>();
    std::vector<Ref<Order>> orders_;
    std::set<LoadError::Kind> loggedReasons_;  // of the store: a page may lack hundreds of pictures
};

}  // namespace velmora
