#pragma once

#include <set>
#include <vector>

#include "kit/artwork/ArtworkCache.h"
#include "kit/base/LoadError.h"

namespace velmora {

class StoreDataProviderProtocol;

// Loads each image once for all pages that need it in the same size, and caches it.
class ArtworkSource : public ui::Object {
public:
    explicit ArtworkSource(Ref<StoreDataProviderProtocol> store);

    ArtworkCache& cache() const { return *cache_; }

    // Loads from the config's imageProvider or else from the store. Calls the completion once, inside this call if the
    // image is cached, with either an image or an error.
    using Completion = std::function<void(const Ref<ui::Image>& image, const Ref<ui::Error>& error)>;
    void load(const ArtworkLoaderConfig& config, Completion completion);

private:
    struct Load;  // an image that is loading

    void receive(const Ref<Load>& load, const Ref<ui::Image>& image, const Ref<ui::Error>& error);
    void finish(const Ref<Load>& load, const Ref<ui::Image>& image, const Ref<ui::Error>& error);
    void logOnce(const ArtworkLoaderConfig& config, const Ref<ui::Error>& error);

    const Ref<StoreDataProviderProtocol> store_;
    const Ref<ArtworkCache> cache_ = make<ArtworkCache>();
    std::vector<Ref<Load>> loads_;
    std::set<LoadError::Kind> loggedReasons_;  // each is logged once, since hundreds of images may fail
};

}  // namespace velmora
