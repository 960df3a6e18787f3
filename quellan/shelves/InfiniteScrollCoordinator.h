#pragma once

#include <functional>
#include <vector>

#include "kit/presenters/PaginatedPresenter.h"
#include "quellan/video/ScrollViewDelegateCoordinator.h"

namespace quellan {

// Asks the presenter for its next page shortly before the user has reached the end of what is there.
class InfiniteScrollCoordinator : public ui::Object, public virtual ScrollCoordinatorProtocol {
public:
    explicit InfiniteScrollCoordinator(Weak<PaginatedPresenter> presenter) : presenter_(std::move(presenter)) {}

    double distance() const { return distance_; }  // from the end, where the page is asked for
    void setDistance(double distance) { distance_ = distance; }
    bool isEnabled() const { return isEnabled_; }
    void setEnabled(bool enabled) { isEnabled_ = enabled; }

    void afterDeceleration(std::function<void()> perform);  // at once, unless the list is coming to rest

    void willDecelerate(ui::ScrollView& view) override;
    void didDecelerate(ui::ScrollView& view) override;
    void didScroll(ui::ScrollView& view) override;

private:
    Weak<PaginatedPresenter> presenter_;
    double distance_ = 500;
    bool isEnabled_ = true;
    bool isDecelerating_ = false;
    std::vector<std::function<void()>> afterDecelerationBlocks_;
};

}  // namespace quellan
