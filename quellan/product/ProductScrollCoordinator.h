#pragma once

#include "quellan/video/ScrollViewDelegateCoordinator.h"

namespace quellan {

// Whether the header of a product's page is visible or has scrolled under the navigation bar.
enum class ProductNavigationBarMode { lockupVisible, lockupScrolledAway };

// Notifies a product's page when its header has scrolled under the navigation bar and when it is visible again.
class ProductScrollCoordinator : public ui::Object, public virtual ScrollCoordinatorProtocol {
public:
    // `velocity` is the scroll view's current velocity.
    using ModeChangeHandler = std::function<void(ProductNavigationBarMode mode, double velocity)>;
    struct Transition {
        ProductNavigationBarMode mode = ProductNavigationBarMode::lockupVisible;
        double velocity = 0;

        bool operator==(const Transition&) const = default;
    };

    explicit ProductScrollCoordinator(ModeChangeHandler handler) : modeChangeHandler_(std::move(handler)) {}

    // The scroll distance at which the header is off screen; nullopt: unknown. The setter calls the handler with the
    // current mode again. Call didScroll() afterwards to update the mode.
    const std::optional<double>& lockupDistance() const { return lockupDistance_; }
    void setLockupDistance(std::optional<double> distance);

    const Transition& transitionMode() const { return transitionMode_; }  // determined by the last didScroll()

    void didScroll(ui::ScrollView& view) override;

private:
    void callModeChangeHandler() const;

    const ModeChangeHandler modeChangeHandler_;
    std::optional<double> lockupDistance_;
    Transition transitionMode_;
};

}  // namespace quellan
