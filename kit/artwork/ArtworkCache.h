#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "kit/artwork/ArtworkLoaderConfig.h"
#include "platform/base/Observable.h"

namespace velmora {

// The pictures at hand, each in the size it was asked for. The latest are kept within a bound, until memory gets low;
// the others are known as long as somebody shows them.
class ArtworkCache : public ui::Object {
public:
    explicit ArtworkCache(size_t byteLimit = 64 << 20);

    Ref<ui::Image> image(const ArtworkLoaderConfig& config);
    Ref<ui::Image> closestImage(const ArtworkLoaderConfig& config);  // the same artwork in another size
    void keep(const ArtworkLoaderConfig& config, Ref<ui::Image> image);

private:
    struct Entry {
        ArtworkLoaderConfig config;
        Weak<ui::Image> image;
        Ref<ui::Image> kept;
        size_t lastUse = 0;
    };

    void letGo(size_t bytes);

    const size_t byteLimit_;
    std::unordered_map<std::string, std::vector<Entry>> entries_;  // by the artwork's address
    size_t keptBytes_ = 0;
    size_t uses_ = 0;
    ui::Subscription lowMemory_;
};

}  // namespace velmora
