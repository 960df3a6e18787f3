/*
 * Sends the render event of a page once it has appeared, is laid out and loads no more images.
 * Setters and the loader's state request a check, which runs later on the main queue and tests all
 * conditions together.
 */
#include "kit/metrics/PendingPageRender.h"

#include "kit/metrics/MetricsEventDispatcher.h"
#include "platform/base/MainQueue.h"

namespace velmora {

PendingPageRender::PendingPageRender(Ref<StoreDataProviderProtocol> store) : store_(std::move(store)) {}

void PendingPageRender::setAppearTime(std::optional<double> time) {
    appearTime_ = time;
    checkSoon();
}

// Setting a time can only prevent the event, so no check is requested.
void PendingPageRender::setDisappearTime(std::optional<double> time) { disappearTime_ = time; }

void PendingPageRender::setLayoutPending(bool isPending) {
    isLayoutPending_ = isPending;
    checkSoon();
}

void PendingPageRender::observe(const Ref<ArtworkLoader>& artworkLoader) {
    artworkLoader_ = artworkLoader;
    loading_ = artworkLoader->isLoadingForDisplay().observe([this](bool) { checkSoon(); });
}

// Checks asynchronously, because cells request their images only after the layout.
void PendingPageRender::checkSoon() {
    // Several changes before the task runs share one check. After the event is sent, no more are
    // queued.
    if (isSent_ || std::exchange(isCheckDue_, true)) return;
    ui::MainQueue::post([weakSelf = Weak<PendingPageRender>(this)] {
        if (auto self = weakSelf.lock()) self->sendIfComplete();
    });
}

void PendingPageRender::sendIfComplete() {
    // Reset before the early returns, or an incomplete page could not request another check.
    isCheckDue_ = false;
    auto loader = artworkLoader_.lock();
    if (isSent_ || !appearTime_ || disappearTime_ || isLayoutPending_) return;
    // A loader that is gone or was not set does not hold up the event.
    if (loader && loader->isLoadingForDisplay().get()) return;
    isSent_ = true;
    MetricsEventDispatcher(store_).dispatch(PageRenderMetricsEvent(*this), {});
}

double PageRenderMetricsEvent::lastInteractionTime = 0;

PageRenderMetricsEvent::PageRenderMetricsEvent(const PendingPageRender& render) {
    fields["eventType"] = "pageRender";
    // Zero means that no tab has been selected yet, so the field is left out.
    if (lastInteractionTime > 0) fields["interactionTime"] = std::floor(lastInteractionTime * 1000);
    if (auto time = render.appearTime()) fields["appearTime"] = std::floor(*time * 1000);
}

}  // namespace velmora
