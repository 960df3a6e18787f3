#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// Contains a view that can be moved elsewhere, such as a video to full screen. Sizes the view while it is a subview.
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
