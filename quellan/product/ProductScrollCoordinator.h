#pragma once

#include "quellan/video/ScrollViewDelegateCoordinator.h"

namespace quellan {

// What the navigation bar of a product's page shows of the product: nothing, while the header is in sight.
enum class ProductNavigationBarMode { lockupVisible, lockupScrolledAway };

// Tells a product's page when its header has scrolled under the navigation bar, and when it is back.
class ProductScrollCoordinator : public ui::Object, public virtual ScrollCoordinatorProtocol {
public:
    // The velocity is the scroll view's at that moment.
    using ModeChangeHandler = std::function<void(ProductNavigationBarMode mode, double velocity)>;
    struct Transition {
        ProductNavigationBarMode mode = ProductNavigationBarMode::lockupVisible;
        double velocity = 0;

        bool operator==(const Transition&) const = default;
    };

    explicit ProductScrollCoordinator(ModeChangeHandler handler) : modeChangeHandler_(std::move(handler)) {}

    // From the top of the content to where the header has gone. None: it is not known yet. The page hears of the
    // present mode again, and lets the coordinator see its list for a new one.
    const std::optional<double>& lockupDistance() const { return lockupDistance_; }
    void setLockupDistance(std::optional<double> distance);

    const Transition& transitionMode() const { return transitionMode_; }  // as of the latest step

    void didScroll(ui::ScrollView& view) override;

private:
    void tellMode() const;

    const ModeChangeHandler modeChangeHandler_;
    std::optional<double> lockupDistance_;
    Transition transitionMode_;
};

}  // namespace quellan
