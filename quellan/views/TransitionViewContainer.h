#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// Keeps the place of a view that may travel, as a video does to the full screen, and is filled by it while it is home.
template <class Content>
class TransitionViewContainer : public ui::View {
public:
    explicit TransitionViewContainer(Ref<Content> view) : view_(std::move(view)) { addSubview(view_); }

    Content& view() const { return *view_; }
    bool backingViewIsSubview() const { return view_->superview() == this; }

    void layoutSubviews() override {
        if (backingViewIsSubview()) view_->setFrame(bounds());
    }

private:
    Ref<Content> view_;
};

}  // namespace quellan
