#include "kit/artwork/ArtworkSource.h"

#include <algorithm>

#include "kit/artwork/ArtworkFilling.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "platform/base/MainQueue.h"
#include "platform/base/WorkerQueue.h"

namespace velmora {

struct ArtworkSource::Order : ui::Object {
    explicit Order(ArtworkLoaderConfig config) : config(std::move(config)) {}

    const ArtworkLoaderConfig config;
    std::vector<Completion> completions;
    bool isReceived = false;
};

ArtworkSource::ArtworkSource(Ref<StoreDataProviderProtocol> store) : store_(std::move(store)) {}

void ArtworkSource::bring(const ArtworkLoaderConfig& config, Completion completion) {
    if (auto image = cache_->image(config)) return completion(image, nullptr);
    if (auto order = std::ranges::find(orders_, config, &Order::config); order != orders_.end()) {
        return (*order)->completions.push_back(std::move(completion));
    }
    auto order = orders_.emplace_back(make<Order>(config));
    order->completions.push_back(std::move(completion));

    // A store may keep its promise for ever, so this does not keep the source.
    auto receive = [weakSelf = Weak<ArtworkSource>(this), order](const Ref<ui::Image>& image, Ref<ui::Error> error) {
        if (auto self = weakSelf.lock()) self->receive(order, image, error);
    };
    if (config.imageProvider) {
        config.imageProvider(config.size, [receive](Ref<ui::Image> image) { receive(image, nullptr); });
    } else {
        store_->image(config).whenSettled([receive](const Ref<ui::Image>* image, const Ref<ui::Error>& error) {
            receive(image ? *image : nullptr, error);
        });
    }
}

void ArtworkSource::receive(const Ref<Order>& order, const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
    if (std::exchange(order->isReceived, true)) return;  // a provider that answers twice
    if (!image || !(image->size().width > 0 && image->size().height > 0)) {
        return finish(order, nullptr, error ? error : make<LoadError>(LoadError::Kind::empty, "no picture"));
    }
    if (auto exact = asItIs(image, order->config)) return finish(order, exact, nullptr);
    ui::WorkerQueue::global()->async([weakSelf = Weak<ArtworkSource>(this), order, image] {
        auto picture = filled(*image, order->config);
        ui::MainQueue::post([weakSelf, order, picture] {
            if (auto self = weakSelf.lock()) self->finish(order, picture, nullptr);
        });
    });
}

void ArtworkSource::finish(const Ref<Order>& order, const Ref<ui::Image>& image, const Ref<ui::Error>& error) {
    std::erase(orders_, order);
    if (image) cache_->keep(order->config, image);
    if (error && !order->config.imageProvider) logOnce(order->config, error);
    for (const auto& completion : std::exchange(order->completions, {})) completion(image, error);
}

void ArtworkSource::logOnce(const ArtworkLoaderConfig& config, const Ref<ui::Error>& error) {
    if (isNotFound(error)) return;  // not everything has a picture
    auto reason = ui::as<LoadError>(error);
    if (!loggedReasons_.insert(reason ? reason->kind() : LoadError::Kind::failed).second) return;
    logFailure("Could not load the picture " + config.urlTemplate, error);
}

}  // namespace velmora
