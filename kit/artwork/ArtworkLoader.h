#pragma once

#include <vector>

#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/artwork/ImageViewProtocol.h"
#include "kit/base/NetworkObserver.h"
#include "platform/base/Error.h"
#include "platform/base/Observable.h"

namespace velmora {

class ArtworkSource;
struct ClientConfiguration;

enum class ResourceLoadReason { prefetch = 0, display = 2 };

// Loads images in exactly the size in which they are shown, from the artwork's imageProvider or else from the store.
// Each page has its own loader, a child of the app's loader. They share the cached images and running loads.
class ArtworkLoader : public ui::Object, public virtual NetworkObserverDelegate {
public:
    using Completion = std::function<void(const Ref<ui::Image>& image, const Ref<ui::Error>& error)>;

    explicit ArtworkLoader(const ClientConfiguration& configuration);
    explicit ArtworkLoader(const Ref<ArtworkLoader>& parent);
    ~ArtworkLoader() override;

    // Sets the view's image, at once if it is cached, otherwise animated when it is loaded. Until then, closestMatch
    // shows a cached image of the same artwork in another size. Repeated calls for the same image are cheap. Images
    // that failed to load are requested again when the page reappears and when the network is back.
    void fetchArtwork(const ArtworkLoaderConfig& config, ResourceLoadReason reason, Weak<ImageViewProtocol> into,
                      bool closestMatch = true);

    // Calls the completion once, asynchronously, with an image in the right size or an error.
    void fetchArtwork(const ArtworkLoaderConfig& config, ResourceLoadReason reason, Completion completion = nullptr,
                      Weak<ui::Object> key = nullptr);

    // Cancels the fetch for this view or key: the image is not set, and the completion is not called. A newer fetch for
    // the same view or key does this, too.
    void forgetFetch(const Weak<ui::Object>& viewOrKey);

    Ref<ui::Image> cachedImage(const ArtworkLoaderConfig& config) const;
    Ref<ui::Image> closestCachedImage(const ArtworkLoaderConfig& config) const;  // may have another size

    // Loads images that the user may see next. At most 100 are queued: only the first 100 of a longer list are loaded,
    // and new requests replace the oldest queued ones.
    void prefetchArtwork(const std::vector<ArtworkLoaderConfig>& configs);

    // Set this while the page is off screen: loads are then queued until it reappears.
    bool isOccluded() const { return isOccluded_; }
    void setOccluded(bool isOccluded);

    void retryFailedViews();  // loads the images that have failed

    const ui::Observable<bool>& isLoadingForDisplay() const { return isLoadingForDisplay_; }

    void networkDidChange(NetworkObserver& observer) override;

private:
    struct Load;     // an image that is queued or loading
    struct Request;  // a view or completion that waits for an image

    explicit ArtworkLoader(Ref<ArtworkSource> source);

    void load(const ArtworkLoaderConfig& config, ResourceLoadReason reason);
    void cancelOldPrefetch();
    void startQueuedLoads();
    Ref<Load> nextToStart() const;
    void start(const Ref<Load>& load);
    void finish(const Ref<Load>& load, const Ref<ui::Image>& image, const Ref<ui::Error>& error);
    static void complete(const Ref<Request>& request, const Ref<ui::Image>& image, const Ref<ui::Error>& error);
    Ref<Request> addRequest(const ArtworkLoaderConfig& config, Weak<ui::Object> owner);
    Ref<Load> loadOf(const ArtworkLoaderConfig& config) const;
    Ref<Request> requestOf(const Weak<ui::Object>& viewOrKey) const;

    const Ref<ArtworkSource> source_;
    const Ref<NetworkObserver> networkObserver_ = make<NetworkObserver>();
    std::vector<Ref<Load>> loads_;  // in the order of the requests
    std::vector<Ref<Request>> requests_;
    bool isOccluded_ = false;
    bool isStartingLoads_ = false;
    ui::Observable<bool> isLoadingForDisplay_{false};
};

}  // namespace velmora
