#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// Stores unused views for layouts with a changing number of views, outside of lists.
template <class View>
class ViewReusePool {
public:
    explicit ViewReusePool(size_t limit) : limit_(limit) {}

    // Also removes surplus views from their superviews.
    void setLimit(size_t limit) {
        limit_ = limit;
        for (; views_.size() > limit; views_.pop_back()) views_.back().view->removeFromSuperview();
    }
    void setCallsRemoveFromSuperview(bool calls) { callsRemoveFromSuperview_ = calls; }
    void setReusePreparationHandler(std::function<void(View&)> handler) { handler_ = std::move(handler); }

    // Returns the view that was last used at `place`, else the one that was enqueued last, else null.
    Ref<View> dequeue(int place = 0) {
        if (views_.empty()) return {};
        auto former = std::ranges::find(views_.rbegin(), views_.rend(), place, &UsedView::place);
        auto chosen = former == views_.rend() ? views_.end() - 1 : former.base() - 1;
        Ref<View> view = std::move(chosen->view);
        views_.erase(chosen);
        return view;
    }

    // Stores the view unless the limit is reached, and returns whether it was stored. In both cases, the view is
    // removed from its superview, unless setCallsRemoveFromSuperview(false) was called.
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
