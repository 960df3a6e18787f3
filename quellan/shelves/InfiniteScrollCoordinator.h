#pragma once

#include <functional>
#include <vector>

#include "kit/presenters/PaginatedPresenter.h"
#include "quellan/video/ScrollViewDelegateCoordinator.h"

namespace quellan {

// Makes the presenter load its next page shortly before the user reaches the end of the list.
class InfiniteScrollCoordinator : public ui::Object, public virtual ScrollCoordinatorProtocol {
public:
    explicit InfiniteScrollCoordinator(Weak<PaginatedPresenter> presenter) : presenter_(std::move(presenter)) {}

    double distance() const { return distance_; }  // distance from the list's end at which loading starts
    void setDistance(double distance) { distance_ = distance; }
    bool isEnabled() const { return isEnabled_; }
    void setEnabled(bool enabled) { isEnabled_ = enabled; }

    void afterDeceleration(std::function<void()> perform);  // runs immediately unless the list is decelerating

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
