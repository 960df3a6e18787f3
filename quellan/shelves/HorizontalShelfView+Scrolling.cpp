#include <cmath>

#include "platform/base/Fatal.h"
#include "quellan/shelves/HorizontalShelfView.h"

namespace quellan {

// Makes each drag end at the start of a column, in the direction of its velocity. If that is 0, the previous drag's
// velocity counts; if both are 0, the shelf moves forward. Does not change targets at either end of the content.
class HorizontalShelfView::SnapToColumnScrollCoordinator : public ui::Object, public virtual ScrollCoordinatorProtocol {
public:
    explicit SnapToColumnScrollCoordinator(const HorizontalShelfView& shelf) : shelf_(shelf) {}

    void willEndDragging(ui::ScrollView&, ui::Point velocity, ui::Point& target) override {
        if (target.x > 0 && target.x < shelf_.contentSize().width - shelf_.bounds().width) {
            double direction = velocity.x != 0 ? velocity.x : previousVelocity_;
            double column = std::floor(target.x / shelf_.columnPitch());
            target.x = (direction < 0 ? column : column + 1) * shelf_.columnPitch();
            previousVelocity_ = velocity.x;
        }
        destination_ = target.x;
    }

    double destination() const { return destination_; }  // target offset of the last drag

private:
    const HorizontalShelfView& shelf_;  // owns this coordinator
    double previousVelocity_ = 0;
    double destination_ = 0;
};

HorizontalShelfView::ScrollPosition HorizontalShelfView::scrollPosition() const {
    bool isUnderWay = isDecelerating() && pagingCoordinator_;
    return {isUnderWay ? pagingCoordinator_->destination() : contentOffset().x, settledPitch_};
}

void HorizontalShelfView::setSnapToColumnAfterScrolling(bool snaps) {
    if (snaps == snapToColumnAfterScrolling()) return;
    coordinators_->removeScrollCoordinator(pagingCoordinator_);
    pagingCoordinator_ = snaps ? make<SnapToColumnScrollCoordinator>(*this) : nullptr;
    coordinators_->addScrollCoordinator(pagingCoordinator_);
}

void HorizontalShelfView::setPagingEnabled(bool) {
    ui::logLine("isPagingEnabled is not available, use snapToColumnAfterScrolling");
}

void HorizontalShelfView::setScrollCoordinator(Ref<ScrollCoordinatorProtocol> coordinator) {
    if (coordinator == scrollCoordinator_) return;
    coordinators_->removeScrollCoordinator(scrollCoordinator_);
    scrollCoordinator_ = std::move(coordinator);
    coordinators_->addScrollCoordinator(scrollCoordinator_);
}

}  // namespace quellan
