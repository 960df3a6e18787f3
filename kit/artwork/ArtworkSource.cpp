/*
 * Merges simultaneous loads of equal configurations into one and hands its result to every waiting
 * completion. The first answer of the provider or store passes through receive(), which uses an
 * image of the exact size directly and has others scaled on a worker thread. Successes and errors
 * alike end in finish(), which updates the cache and calls the completions.
 */
#include "kit/artwork/ArtworkSource.h"

#include <algorithm>

#include "kit/artwork/ArtworkFilling.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "platform/base/MainQueue.h"
#include "platform/base/WorkerQueue.h"

namespace velmora {

struct ArtworkSource::Load : ui::Object {
    explicit Load(ArtworkLoaderConfig config) : config(std::move(config)) {}

    const ArtworkLoaderConfig config;
    std::vector<Completion> completions;
    // Set by the first answer. The load stays listed while its image is scaled, so further callers
    // can still join it.
    bool isReceived = false;
};

ArtworkSource::ArtworkSource(Ref<StoreDataProviderProtocol> store) : store_(std::move(store)) {}

void ArtworkSource::load(const ArtworkLoaderConfig& config, Completion completion) {
    if (auto image = cache_->image(config)) return completion(image, nullptr);
    if (auto load = std::ranges::find(loads_, config, &Load::config); load != loads_.end()) {
        return (*load)->completions.push_back(std::move(completion));
    }
    auto load = loads_.emplace_back(make<Load>(config));
    // Registered before the image is requested, since a provider may answer at once.
    load->completions.push_back(std::move(completion));

    // Captures this object weakly, because a store may never settle its promise.
    auto receive = [weakSelf = Weak<ArtworkSource>(this), load](const Ref<ui::Image>& image, Ref<ui::Error> error) {
        if (auto self = weakSelf.lock()) self->receive(load, image, error);
    };
    if (config.imageProvider) {
        config.imageProvider(config.size, [receive](Ref<ui::Image> image) { receive(image, nullptr); });
    } else {
        store_->image(config).whenSettled([receive](const Ref<ui::Image>* image, const Ref<ui::Error>& error) {
            receive(image ? *image : nullptr, error);
        });
    }
}

void ArtworkSource::receive(const Ref<Load>& load, const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
    if (std::exchange(load->isReceived, true)) return;  // the provider has called its completion twice
    if (!image || !(image->size().width > 0 && image->size().height > 0)) {
        return finish(load, nullptr, error ? error : make<LoadError>(LoadError::Kind::empty, "no image"));
    }
    if (auto exact = exactImage(image, load->config)) return finish(load, exact, nullptr);
    ui::WorkerQueue::global()->async([weakSelf = Weak<ArtworkSource>(this), load, image] {
        auto picture = filled(*image, load->config);
        ui::MainQueue::post([weakSelf, load, picture] {
            if (auto self = weakSelf.lock()) self->finish(load, picture, nullptr);
        });
    });
}

void ArtworkSource::finish(const Ref<Load>& load, const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
    // Removed and cached before the completions run. One that asks for the same image again can
    // then get it from the cache, or after an error starts a new load instead of joining one that
    // is over.
    std::erase(loads_, load);
    if (image) cache_->insert(load->config, image);
    if (error && !load->config.imageProvider) logOnce(load->config, error);
    for (const auto& completion : std::exchange(load->completions, {})) completion(image, error);
}

void ArtworkSource::logOnce(const ArtworkLoaderConfig& config, const Ref<ui::Error>& error) {
    if (isNotFound(error)) return;  // not every item has an image
    auto reason = ui::as<LoadError>(error);
    // Errors of other classes count as `failed`, so they share one log entry with that kind.
    if (!loggedReasons_.insert(reason ? reason->kind() : LoadError::Kind::failed).second) return;
    logFailure("Could not load the image " + config.urlTemplate, error);
}

}  // namespace velmora
