#include "kit/artwork/ArtworkLoader.h"

#include <algorithm>

#include "kit/artwork/ArtworkCache.h"
#include "kit/artwork/ArtworkFilling.h"
#include "kit/base/LoadError.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/base/MainQueue.h"

namespace velmora {

static constexpr int prefetchesAtATime = 4;

struct ArtworkLoader::Load : ui::Object {
    Load(ArtworkLoaderConfig config, ResourceLoadReason reason) : config(std::move(config)), reason(reason) {}

    const ArtworkLoaderConfig config;
    ResourceLoadReason reason;
    bool isRunning = false;
    bool isReceived = false;
};

struct ArtworkLoader::Request : ui::Object {
    Request(ArtworkLoaderConfig config, Weak<ui::Object> owner) : config(std::move(config)), owner(std::move(owner)) {}

    const ArtworkLoaderConfig config;
    const Weak<ui::Object> owner;  // the view or key; may be none
    Weak<ImageViewProtocol> view;
    Completion completion;   // in place of a view; none once it has run
    bool isSettled = false;  // answered; a view's has failed, and is not tried again
};

ArtworkLoader::ArtworkLoader(const ClientConfiguration& configuration)
    : store_(configuration.store), cache_(make<ArtworkCache>()) {}

ArtworkLoader::ArtworkLoader(const Ref<ArtworkLoader>& parent) : store_(parent->store_), cache_(parent->cache_) {}

ArtworkLoader::~ArtworkLoader() {
    for (const auto& request : requests_) {
        if (!request->isSettled)
            answer(request, nullptr, make<LoadError>(LoadError::Kind::failed, "the page has gone"));
    }
}

// Asking

void ArtworkLoader::fetchArtwork(const ArtworkLoaderConfig& config, ResourceLoadReason reason,
                                 Weak<ImageViewProtocol> into, bool closestMatch) {
    auto view = into.lock();
    if (!view) return;
    auto show = [&view](const Ref<ui::Image>& image) {
        auto shown = view->image();
        if (!shown || !shown->sameAs(*image)) view->setImage(image);
    };

    auto request = requestOf(view);
    if (request && !(request->view.lock() && request->config == config)) {
        forgetFetch(view);
        request = nullptr;
    }
    if (!canBeFilled(config)) return;

    if (!(request && request->isSettled)) load(config, reason);
    if (auto image = cache_->image(config)) {
        forgetFetch(view);
        return show(image);
    }
    if (!request) {
        request = addRequest(config, view);
        request->view = view;
        request->isSettled = !loadOf(config);
    }
    if (closestMatch) {
        if (auto image = cache_->closestImage(config)) show(image);
    }
}

void ArtworkLoader::fetchArtwork(const ArtworkLoaderConfig& config, ResourceLoadReason reason, Completion completion,
                                 Weak<ui::Object> key) {
    forgetFetch(key);
    bool isPossible = canBeFilled(config);
    if (isPossible) load(config, reason);
    if (!completion) return;

    auto request = addRequest(config, std::move(key));
    request->completion = std::move(completion);
    if (auto image = cache_->image(config)) {
        answer(request, image, nullptr);
    } else if (!isPossible || !loadOf(config)) {
        answer(request, nullptr, make<LoadError>(LoadError::Kind::failed, "no picture"));
    }
}

void ArtworkLoader::forgetFetch(const Weak<ui::Object>& viewOrKey) {
    if (auto request = requestOf(viewOrKey)) {
        request->completion = nullptr;
        std::erase(requests_, request);
    }
}

Ref<ui::Image> ArtworkLoader::imageAtHand(const ArtworkLoaderConfig& config) const { return cache_->image(config); }

void ArtworkLoader::prefetchArtwork(const std::vector<ArtworkLoaderConfig>& configs) {
    for (const auto& config : configs) fetchArtwork(config, ResourceLoadReason::prefetch);
}

void ArtworkLoader::setOccluded(bool isOccluded) {
    isOccluded_ = isOccluded;
    startWaitingLoads();
}

// Loading

void ArtworkLoader::load(const ArtworkLoaderConfig& config, ResourceLoadReason reason) {
    if (cache_->image(config)) return;
    if (auto load = loadOf(config)) {
        if (reason == ResourceLoadReason::display) load->reason = reason;
    } else {
        loads_.push_back(make<Load>(config, reason));
    }
    startWaitingLoads();
}

void ArtworkLoader::startWaitingLoads() {
    if (std::exchange(isStartingLoads_, true)) return;  // a provider answered at once
    while (auto load = nextToStart()) start(load);
    isStartingLoads_ = false;

    bool isLoading = std::ranges::find(loads_, ResourceLoadReason::display, &Load::reason) != loads_.end();
    if (isLoading != isLoadingForDisplay_.get()) isLoadingForDisplay_.set(isLoading);
}

Ref<ArtworkLoader::Load> ArtworkLoader::nextToStart() const {
    if (isOccluded_) return nullptr;
    auto isPrefetch = [](const Ref<Load>& load) { return load->reason == ResourceLoadReason::prefetch; };
    auto prefetches =
        std::ranges::count_if(loads_, [&](const auto& load) { return load->isRunning && isPrefetch(load); });
    auto next = std::ranges::find_if(loads_, [&](const auto& load) {
        return !load->isRunning && (!isPrefetch(load) || prefetches < prefetchesAtATime);
    });
    return next == loads_.end() ? nullptr : *next;
}

void ArtworkLoader::start(const Ref<Load>& load) {
    load->isRunning = true;
    // A store may keep its promise for ever, so this does not keep the loader.
    auto receive = [weakSelf = Weak<ArtworkLoader>(this), load](const Ref<ui::Image>& image, Ref<ui::Error> error) {
        if (auto self = weakSelf.lock()) self->receive(load, image, error);
    };
    if (auto image = cache_->image(load->config)) {  // another page has loaded it meanwhile
        receive(image, nullptr);
    } else if (load->config.imageProvider) {
        load->config.imageProvider(load->config.size, [receive](Ref<ui::Image> image) { receive(image, nullptr); });
    } else {
        store_->image(load->config)
            .then([receive](const Ref<ui::Image>& image) { receive(image, nullptr); },
                  [receive](const Ref<ui::Error>& error) { receive(nullptr, error); });
    }
}

void ArtworkLoader::receive(const Ref<Load>& load, const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
    if (std::exchange(load->isReceived, true)) return;  // a provider that answers twice
    if (!image || !(image->size().width > 0 && image->size().height > 0)) {
        return finish(load, nullptr, error ? error : make<LoadError>(LoadError::Kind::failed, "no picture"));
    }
    if (auto exact = asItIs(image, load->config)) return finish(load, exact, nullptr);
    ui::WorkerQueue::global()->async([weakSelf = Weak<ArtworkLoader>(this), load, image] {
        auto picture = filled(*image, load->config);
        ui::MainQueue::post([weakSelf, load, picture] {
            if (auto self = weakSelf.lock()) self->finish(load, picture, nullptr);
        });
    });
}

// Answering

void ArtworkLoader::finish(const Ref<Load>& load, const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
    std::erase(loads_, load);
    if (image) cache_->keep(load->config, image);

    // A view that gets its picture may ask for others, or forget them.
    auto next = [&] {
        return std::ranges::find_if(
            requests_, [&](const auto& request) { return !request->isSettled && request->config == load->config; });
    };
    for (auto found = next(); found != requests_.end(); found = next()) {
        auto request = *found;
        if (request->completion) {
            answer(request, image, error);
        } else if (image) {
            requests_.erase(found);
            if (auto view = request->view.lock()) view->animateToImage(image);
        } else {
            request->isSettled = true;
        }
    }
    startWaitingLoads();
}

// On a later turn, unless it is forgotten until then.
void ArtworkLoader::answer(const Ref<Request>& request, const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
    request->isSettled = true;
    ui::MainQueue::post([request, image, error] {
        if (auto completion = std::exchange(request->completion, nullptr)) completion(image, error);
    });
}

Ref<ArtworkLoader::Request> ArtworkLoader::addRequest(const ArtworkLoaderConfig& config, Weak<ui::Object> owner) {
    // Views that have gone and completions that have run leave theirs behind.
    std::erase_if(requests_, [](const auto& request) { return !request->completion && !request->view.lock(); });
    return requests_.emplace_back(make<Request>(config, std::move(owner)));
}

Ref<ArtworkLoader::Load> ArtworkLoader::loadOf(const ArtworkLoaderConfig& config) const {
    auto found = std::ranges::find(loads_, config, &Load::config);
    return found == loads_.end() ? nullptr : *found;
}

Ref<ArtworkLoader::Request> ArtworkLoader::requestOf(const Weak<ui::Object>& viewOrKey) const {
    if (viewOrKey == Weak<ui::Object>()) return nullptr;
    auto found = std::ranges::find(requests_, viewOrKey, &Request::owner);
    return found == requests_.end() ? nullptr : *found;
}

}  // namespace velmora
