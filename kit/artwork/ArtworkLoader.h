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

// Brings pictures in exactly the size they are shown at: from an artwork's own provider, else from the store. Each page
// has a loader of its own, a child of the app's; all share the pictures they have at hand or on their way.
class ArtworkLoader : public ui::Object, public virtual NetworkObserverDelegate {
public:
    using Completion = std::function<void(const Ref<ui::Image>& image, const Ref<ui::Error>& error)>;

    explicit ArtworkLoader(const ClientConfiguration& configuration);
    explicit ArtworkLoader(const Ref<ArtworkLoader>& parent);
    ~ArtworkLoader() override;

    // Into a view: inside this call if the picture is at hand, else later with an animation. Until then the closest
    // match shows another size of the same artwork. Asking again for what is on its way or there already costs nothing.
    // What could not be had is tried again when the page comes back to sight, and when the network is back.
    void fetchArtwork(const ArtworkLoaderConfig& config, ResourceLoadReason reason, Weak<ImageViewProtocol> into,
                      bool closestMatch = true);

    // The completion runs once, on a later turn, with a picture in the right size or an error.
    void fetchArtwork(const ArtworkLoaderConfig& config, ResourceLoadReason reason, Completion completion = nullptr,
                      Weak<ui::Object> key = nullptr);

    // What was fetched for this view or key never lands, and its completion never runs. So it is with a newer fetch for
    // the same one.
    void forgetFetch(const Weak<ui::Object>& viewOrKey);

    Ref<ui::Image> imageAtHand(const ArtworkLoaderConfig& config) const;
    Ref<ui::Image> closestImageAtHand(const ArtworkLoaderConfig& config) const;  // maybe in another size

    // What the user may come to see next. Only a hundred pictures wait for their turn: the first of a longer list, and
    // those that were asked for last.
    void prefetchArtwork(const std::vector<ArtworkLoaderConfig>& configs);

    // While the page is off the screen nothing new is loaded. What was asked for meanwhile starts on its return.
    bool isOccluded() const { return isOccluded_; }
    void setOccluded(bool isOccluded);

    void retryFailedViews();  // whose pictures could not be had

    const ui::Observable<bool>& isLoadingForDisplay() const { return isLoadingForDisplay_; }

    void networkDidChange(NetworkObserver& observer) override;

private:
    struct Load;     // a picture on its way
    struct Request;  // a view or completion that waits for one

    explicit ArtworkLoader(Ref<ArtworkSource> source);

    void load(const ArtworkLoaderConfig& config, ResourceLoadReason reason);
    void dropOldPrefetch();
    void startWaitingLoads();
    Ref<Load> nextToStart() const;
    void start(const Ref<Load>& load);
    void finish(const Ref<Load>& load, const Ref<ui::Image>& image, const Ref<ui::Error>& error);
    static void answer(const Ref<Request>& request, const Ref<ui::Image>& image, const Ref<ui::Error>& error);
    Ref<Request> addRequest(const ArtworkLoaderConfig& config, Weak<ui::Object> owner);
    Ref<Load> loadOf(const ArtworkLoaderConfig& config) const;
    Ref<Request> requestOf(const Weak<ui::Object>& viewOrKey) const;

    const Ref<ArtworkSource> source_;
    const Ref<NetworkObserver> networkObserver_ = make<NetworkObserver>();
    std::vector<Ref<Load>> loads_;  // in the order they were asked for
    std::vector<Ref<Request>> requests_;
    bool isOccluded_ = false;
    bool isStartingLoads_ = false;
    ui::Observable<bool> isLoadingForDisplay_{false};
};

}  // namespace velmora
