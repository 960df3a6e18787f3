#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "kit/artwork/ArtworkLoaderConfig.h"
#include "platform/base/Observable.h"

namespace velmora {

// Caches images in the sizes that were requested. Retains the most recently used ones, up to a limit and until memory
// gets low. Other images are found as long as they are still in use elsewhere.
class ArtworkCache : public ui::Object {
public:
    explicit ArtworkCache(size_t byteLimit = 64 << 20);

    Ref<ui::Image> image(const ArtworkLoaderConfig& config);
    Ref<ui::Image> closestImage(const ArtworkLoaderConfig& config);  // the same artwork, maybe in another size
    void insert(const ArtworkLoaderConfig& config, Ref<ui::Image> image);

private:
    struct Entry {
        ArtworkLoaderConfig config;
        Weak<ui::Image> image;
        Ref<ui::Image> retained;
        size_t lastUse = 0;
    };

    void releaseOldest(size_t bytes);

    const size_t byteLimit_;
    std::unordered_map<std::string, std::vector<Entry>> entries_;  // by urlTemplate
    size_t retainedBytes_ = 0;
    size_t uses_ = 0;
    ui::Subscription lowMemory_;
};

}  // namespace velmora
