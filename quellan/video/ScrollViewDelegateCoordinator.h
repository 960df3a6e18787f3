#pragma once

#include <vector>

#include "platform/lists/ScrollView.h"
#include "quellan/Kit.h"

namespace quellan {

// Observes a scroll view through a ScrollViewDelegateCoordinator.
class ScrollCoordinatorProtocol {
public:
    virtual ~ScrollCoordinatorProtocol() = default;

    virtual void willDecelerate(ui::ScrollView&) {}
    virtual void didDecelerate(ui::ScrollView&) {}
    virtual void didScroll(ui::ScrollView&) {}
    virtual void didEndDragging(ui::ScrollView&) {}
    virtual void willEndDragging(ui::ScrollView&, ui::Point /*velocity*/, ui::Point& /*target*/) {}
};

// Forwards the calls of a scroll view to the added coordinators, in order. Set this object as the scroll view's
// delegate, or forward the delegate's calls to it. Additions and removals during a call apply from the next call on.
class ScrollViewDelegateCoordinator : public ui::Object, public virtual ui::ScrollViewDelegate {
public:
    void addScrollCoordinator(const Ref<ScrollCoordinatorProtocol>& coordinator);  // no-op for null or if already added
    void removeScrollCoordinator(const Ref<ScrollCoordinatorProtocol>& coordinator);

    void didScroll(ui::ScrollView& view) override;
    void willEndDragging(ui::ScrollView& view, ui::Point velocity, ui::Point& target) override;
    void didEndDragging(ui::ScrollView& view, bool willDecelerate) override;
    void willBeginDecelerating(ui::ScrollView& view) override;
    void didEndDecelerating(ui::ScrollView& view) override;

private:
    template <class Call>
    void callAll(const Call& call) const;

    std::vector<Ref<ScrollCoordinatorProtocol>> coordinators_;
};

}  // namespace quellan
