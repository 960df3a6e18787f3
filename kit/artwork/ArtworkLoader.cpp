/*
 * Keeps two lists that are matched by configuration: images to load, and views or completions that
 * wait for them. A fetch puts its image in the first list unless it is cached, starts what may
 * start now, and only then adds its request, so a load can be over before the request exists. When
 * the source answers, finish() serves the matching requests and starts further loads. A view whose
 * image failed stays in the list as settled, which is how a retry finds it.
 */
#include "kit/artwork/ArtworkLoader.h"

#include <algorithm>
#include <ranges>

#include "kit/artwork/ArtworkFilling.h"
#include "kit/artwork/ArtworkSource.h"
#include "kit/base/LoadError.h"
#include "kit/base/VLKLog.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/base/MainQueue.h"

namespace velmora {

static constexpr int maxRunningPrefetches = 4, maxQueuedPrefetches = 100;

static bool canLoad(const ArtworkLoaderConfig& config) {
    if (config.imageProvider && config.urlTemplate.empty())
        VLKLogOnce("An artwork with an imageProvider also needs a urlTemplate, under which its images are cached",
                   LogType::error);
    return isLoadable(config);
}

struct ArtworkLoader::Load : ui::Object {
    Load(ArtworkLoaderConfig config, ResourceLoadReason reason) : config(std::move(config)), reason(reason) {}

    const ArtworkLoaderConfig config;
    ResourceLoadReason reason;
    bool isRunning = false;
};

struct ArtworkLoader::Request : ui::Object {
    Request(ArtworkLoaderConfig config, Weak<ui::Object> owner) : config(std::move(config)), owner(std::move(owner)) {}

    const ArtworkLoaderConfig config;
    const Weak<ui::Object> owner;  // the view or key; may be null
    Weak<ImageViewProtocol> view;
    Completion completion;   // used instead of a view; null after it was called
    bool isSettled = false;  // complete() was called, or the view's image could not be loaded
};

ArtworkLoader::ArtworkLoader(const ClientConfiguration& configuration)
    : ArtworkLoader(make<ArtworkSource>(configuration.store)) {}

ArtworkLoader::ArtworkLoader(const Ref<ArtworkLoader>& parent) : ArtworkLoader(parent->source_) {}

ArtworkLoader::ArtworkLoader(Ref<ArtworkSource> source) : source_(std::move(source)) {
    networkObserver_->setDelegate(this);
}

// Completions that still wait get an error. They run later, when this object is gone, which works
// because complete() captures only the request.
ArtworkLoader::~ArtworkLoader() {
    for (const auto& request : requests_) {
        if (!request->isSettled)
            complete(request, nullptr, make<LoadError>(LoadError::Kind::failed, "the page was closed"));
    }
}

// Requests.

void ArtworkLoader::fetchArtwork(const ArtworkLoaderConfig& config, ResourceLoadReason reason,
                                 Weak<ImageViewProtocol> into, bool closestMatch) {
    auto view = into.lock();
    if (!view) return;
    auto show = [&view](const Ref<ui::Image>& image) {
        auto shown = view->image();
        if (!shown || !shown->sameAs(*image)) view->setImage(image);
    };

    auto request = requestOf(view);
    // A request with this owner but no view was made by the other overload, with the view as its
    // key. It is replaced like one for a different image.
    if (request && !(request->view.lock() && request->config == config)) {
        forgetFetch(view);
        request = nullptr;
    }
    if (!canLoad(config)) return;

    // A settled request means that this image has already failed, so repeated calls do not load it
    // again. retryFailedViews() forgets the request first.
    if (!(request && request->isSettled)) load(config, reason);
    // Checked after load(), which may have finished the image synchronously.
    if (auto image = source_->cache().image(config)) {
        forgetFetch(view);
        return show(image);
    }
    if (!request) {
        request = addRequest(config, view);
        request->view = view;
        request->isSettled = !loadOf(config);
    }
    if (closestMatch) {
        if (auto image = source_->cache().closestImage(config)) show(image);
    }
}

void ArtworkLoader::fetchArtwork(const ArtworkLoaderConfig& config, ResourceLoadReason reason, Completion completion,
                                 Weak<ui::Object> key) {
    forgetFetch(key);
    bool isPossible = canLoad(config);
    if (isPossible) load(config, reason);
    if (!completion) return;

    auto request = addRequest(config, std::move(key));
    request->completion = std::move(completion);
    // finish() serves only requests that are listed when the load ends. If the image is cached or
    // no load is left, it would not answer this one later, so the request is completed here.
    if (auto image = source_->cache().image(config)) {
        complete(request, image, nullptr);
    } else if (!isPossible || !loadOf(config)) {
        complete(request, nullptr, make<LoadError>(LoadError::Kind::failed, "no image"));
    }
}

void ArtworkLoader::forgetFetch(const Weak<ui::Object>& viewOrKey) {
    if (auto request = requestOf(viewOrKey)) {
        // The result may already be posted to the main queue, where removing the request from the
        // list does not stop it. A null completion does.
        request->completion = nullptr;
        std::erase(requests_, request);
    }
}

Ref<ui::Image> ArtworkLoader::cachedImage(const ArtworkLoaderConfig& config) const {
    return source_->cache().image(config);
}

Ref<ui::Image> ArtworkLoader::closestCachedImage(const ArtworkLoaderConfig& config) const {
    return source_->cache().closestImage(config);
}

void ArtworkLoader::prefetchArtwork(const std::vector<ArtworkLoaderConfig>& configs) {
    for (const auto& config : configs | std::views::take(maxQueuedPrefetches)) {
        fetchArtwork(config, ResourceLoadReason::prefetch);
    }
}

void ArtworkLoader::setOccluded(bool isOccluded) {
    bool hasReappeared = std::exchange(isOccluded_, isOccluded) && !isOccluded;
    startQueuedLoads();
    if (hasReappeared) retryFailedViews();
}

void ArtworkLoader::networkDidChange(NetworkObserver& observer) {
    if (observer.isReachable() && !isOccluded_) retryFailedViews();
}

// Loading.

void ArtworkLoader::load(const ArtworkLoaderConfig& config, ResourceLoadReason reason) {
    if (source_->cache().image(config)) return;
    if (auto load = loadOf(config)) {
        // Frees the load from the limit on running prefetches and from being cancelled as an old
        // one.
        if (reason == ResourceLoadReason::display) load->reason = reason;
    } else {
        loads_.push_back(make<Load>(config, reason));
        if (reason == ResourceLoadReason::prefetch) cancelOldPrefetch();
    }
    startQueuedLoads();
}

// Cancels the oldest queued prefetch if there are too many: the user has already scrolled past its image.
void ArtworkLoader::cancelOldPrefetch() {
    auto isWaiting = [](const Ref<Load>& load) {
        return !load->isRunning && load->reason == ResourceLoadReason::prefetch;
    };
    if (std::ranges::count_if(loads_, isWaiting) <= maxQueuedPrefetches) return;
    // Copied, because finish() removes the element from the vector. With 101 waiting prefetches,
    // the first one goes and 100 stay.
    Ref<Load> oldest = *std::ranges::find_if(loads_, isWaiting);
    finish(oldest, nullptr, make<LoadError>(LoadError::Kind::failed, "too many prefetches were queued"));
}

void ArtworkLoader::startQueuedLoads() {
    if (std::exchange(isStartingLoads_, true)) return;  // called again because a load has completed synchronously
    while (auto load = nextToStart()) start(load);
    isStartingLoads_ = false;

    // Queued loads count too, so this stays true while a page is occluded with images waiting. It
    // is updated after the loop, and only on a change.
    bool isLoading = std::ranges::find(loads_, ResourceLoadReason::display, &Load::reason) != loads_.end();
    if (isLoading != isLoadingForDisplay_.get()) isLoadingForDisplay_.set(isLoading);
}

Ref<ArtworkLoader::Load> ArtworkLoader::nextToStart() const {
    if (isOccluded_) return nullptr;
    auto isPrefetch = [](const Ref<Load>& load) { return load->reason == ResourceLoadReason::prefetch; };
    auto prefetches =
        std::ranges::count_if(loads_, [&](const auto& load) { return load->isRunning && isPrefetch(load); });
    // Takes the first load that may start, not simply the first: with four prefetches running, a
    // queued prefetch is skipped and a display load behind it is returned. Display loads have no
    // limit.
    auto next = std::ranges::find_if(loads_, [&](const auto& load) {
        return !load->isRunning && (!isPrefetch(load) || prefetches < maxRunningPrefetches);
    });
    return next == loads_.end() ? nullptr : *next;
}

void ArtworkLoader::start(const Ref<Load>& load) {
    load->isRunning = true;
    // The source is shared and may outlive this loader, so the callback holds the loader weakly.
    // The source can still cache the image then.
    source_->load(load->config, [weakSelf = Weak<ArtworkLoader>(this), load](const auto& image, const auto& error) {
        if (auto self = weakSelf.lock()) self->finish(load, image, error);
    });
}

// Results.

void ArtworkLoader::finish(const Ref<Load>& load, const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
    std::erase(loads_, load);

    // Searches again after each request, because a view that gets its image may start or cancel others.
    auto next = [&] {
        return std::ranges::find_if(
            requests_, [&](const auto& request) { return !request->isSettled && request->config == load->config; });
    };
    for (auto found = next(); found != requests_.end(); found = next()) {
        auto request = *found;
        if (request->completion) {
            complete(request, image, error);
        } else if (image) {
            // Erased before the view is called, since the view may change the list and invalidate
            // the iterator.
            requests_.erase(found);
            if (auto view = request->view.lock()) view->animateToImage(image);
        } else {
            request->isSettled = true;
        }
    }
    startQueuedLoads();
}

void ArtworkLoader::retryFailedViews() {
    // Iterates over a copy, since both calls below change the list. Forgetting comes first: with
    // the settled request still present, fetchArtwork() would not load.
    for (const auto& request : std::vector(requests_)) {
        auto view = request->view.lock();
        if (!view || !request->isSettled) continue;
        forgetFetch(view);
        fetchArtwork(request->config, ResourceLoadReason::display, view, false);
    }
}

// Calls the completion asynchronously, unless the request is cancelled before.
void ArtworkLoader::complete(const Ref<Request>& request, const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
    // Set at once, not in the posted task, so that finish() and the destructor do not complete the
    // request a second time in between.
    request->isSettled = true;
    ui::MainQueue::post([request, image, error] {
        if (auto completion = std::exchange(request->completion, nullptr)) completion(image, error);
    });
}

Ref<ArtworkLoader::Request> ArtworkLoader::addRequest(const ArtworkLoaderConfig& config, Weak<ui::Object> owner) {
    // Remove the requests of destroyed views and of completions that were called.
    std::erase_if(requests_, [](const auto& request) { return !request->completion && !request->view.lock(); });
    // The caller must set a view or completion before the next request is added, or this one is
    // removed as unused.
    return requests_.emplace_back(make<Request>(config, std::move(owner)));
}

Ref<ArtworkLoader::Load> ArtworkLoader::loadOf(const ArtworkLoaderConfig& config) const {
    auto found = std::ranges::find(loads_, config, &Load::config);
    return found == loads_.end() ? nullptr : *found;
}

Ref<ArtworkLoader::Request> ArtworkLoader::requestOf(const Weak<ui::Object>& viewOrKey) const {
    // Fetches without a key share the null owner. Without this check, each would cancel the one
    // before.
    if (viewOrKey == Weak<ui::Object>()) return nullptr;
    auto found = std::ranges::find(requests_, viewOrKey, &Request::owner);
    return found == requests_.end() ? nullptr : *found;
}

}  // namespace velmora
