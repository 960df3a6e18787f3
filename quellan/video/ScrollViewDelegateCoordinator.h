#pragma once

#include <memory>
#include <vector>

#include "platform/lists/ScrollView.h"
#include "quellan/Kit.h"

namespace quellan {

// Follows the scrolling of a view beside others that do so.
class ScrollCoordinatorProtocol {
public:
    virtual ~ScrollCoordinatorProtocol() = default;

    virtual void willDecelerate(ui::ScrollView&) {}
    virtual void didDecelerate(ui::ScrollView&) {}
    virtual void didScroll(ui::ScrollView&) {}
    virtual void didEndDragging(ui::ScrollView&) {}
    virtual void willEndDragging(ui::ScrollView&, ui::Point /*velocity*/, ui::Point& /*target*/) {}
};

// Hands the calls of a scroll view to all who follow it, in the order they were added. It may be the view's delegate,
// or be called by it. Whoever is added or removed during a call is so from the next one on.
class ScrollViewDelegateCoordinator : public ui::Object, public virtual ui::ScrollViewDelegate {
public:
    void addScrollCoordinator(const Ref<ScrollCoordinatorProtocol>& coordinator);  // once; none is left out
    void removeScrollCoordinator(const Ref<ScrollCoordinatorProtocol>& coordinator);

    void didScroll(ui::ScrollView& view) override;
    void willEndDragging(ui::ScrollView& view, ui::Point velocity, ui::Point& target) override;
    void didEndDragging(ui::ScrollView& view, bool willDecelerate) override;
    void willBeginDecelerating(ui::ScrollView& view) override;
    void didEndDecelerating(ui::ScrollView& view) override;

private:
    using Coordinators = std::vector<Ref<ScrollCoordinatorProtocol>>;

    template <class Call>
    void tellAll(const Call& call) const;

    std::shared_ptr<const Coordinators> coordinators_ = std::make_shared<Coordinators>();  // replaced, never changed
};

}  // namespace quellan
