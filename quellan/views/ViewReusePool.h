#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// Views that are not shown just now, for those who lay out changing numbers of them without a list.
template <class View>
class ViewReusePool {
public:
    explicit ViewReusePool(size_t limit) : limit_(limit) {}

    // Views that are too many now leave their superview, too.
    void setLimit(size_t limit) {
        limit_ = limit;
        for (; views_.size() > limit; views_.pop_back()) views_.back().view->removeFromSuperview();
    }
    void setCallsRemoveFromSuperview(bool calls) { callsRemoveFromSuperview_ = calls; }
    void setReusePreparationHandler(std::function<void(View&)> handler) { handler_ = std::move(handler); }

    // The one that last stood in this place, else the one that was handed back last; none when the pool is empty.
    Ref<View> dequeue(int place = 0) {
        if (views_.empty()) return {};
        auto former = std::ranges::find(views_.rbegin(), views_.rend(), place, &UsedView::place);
        auto chosen = former == views_.rend() ? views_.end() - 1 : former.base() - 1;
        Ref<View> view = std::move(chosen->view);
        views_.erase(chosen);
        return view;
    }

    // Says whether the pool keeps the view. Either way it is taken out of its superview, unless switched off.
    bool enqueue(const Ref<View>& view, int place = 0) {
        if (callsRemoveFromSuperview_) view->removeFromSuperview();
        if (views_.size() >= limit_) return false;
        if (handler_) handler_(*view);
        views_.push_back({view, place});
        return true;
    }

private:
    struct UsedView {
        Ref<View> view;
        int place;
    };

    std::vector<UsedView> views_;
    size_t limit_;
    bool callsRemoveFromSuperview_ = true;
    std::function<void(View&)> handler_;
};

}  // namespace quellan
