#pragma once

#include <optional>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/metrics/MetricsEvent.h"

namespace velmora {

class StoreDataProviderProtocol;

// Measures how long a page takes until it is visible, laid out, and has all its images. Then sends one event, unless
// the user has left the page before.
class PendingPageRender : public ui::Object {
public:
    explicit PendingPageRender(Ref<StoreDataProviderProtocol> store);

    // Times in seconds since 1970.
    std::optional<double> appearTime() const { return appearTime_; }
    void setAppearTime(std::optional<double> time);
    std::optional<double> disappearTime() const { return disappearTime_; }
    void setDisappearTime(std::optional<double> time);

    bool isLayoutPending() const { return isLayoutPending_; }  // true until the content is laid out
    void setLayoutPending(bool isPending);

    void observe(const Ref<ArtworkLoader>& artworkLoader);

private:
    void checkSoon();
    void sendIfComplete();

    const Ref<StoreDataProviderProtocol> store_;
    Weak<ArtworkLoader> artworkLoader_;
    ui::Subscription loading_;
    std::optional<double> appearTime_, disappearTime_;
    bool isLayoutPending_ = true;
    bool isCheckDue_ = false;
    bool isSent_ = false;
};

struct PageRenderMetricsEvent : MetricsEvent {
    explicit PageRenderMetricsEvent(const PendingPageRender& render);

    // When the user last selected a tab, in seconds since 1970: the start of the measurement.
    static double lastInteractionTime;
};

}  // namespace velmora
