#pragma once

#include <utility>

#include "quellan/views/DividerView.h"

namespace quellan {

inline constexpr double containerSeparatorHeight = 0.5;

// A cell that contains one view, with a separator at the bottom. Base is the cell class of collection views or tables.
template <class Base, class EmbeddedView>
class ContainerCell : public Base {
public:
    EmbeddedView& embeddedView() const { return *embeddedView_; }
    ui::View& separatorView() const { return *separatorView_; }

    const ui::EdgeInsets& providedMargins() const { return providedMargins_; }  // around the embedded view
    void setProvidedMargins(const ui::EdgeInsets& margins) {
        providedMargins_ = margins;
        this->setNeedsLayout();
    }

    void layoutSubviews() override {
        Base::layoutSubviews();
        ui::Rect bounds = this->contentView().bounds();
        separatorView_->setFrame({0, bounds.maxY() - containerSeparatorHeight, bounds.width, containerSeparatorHeight});
        embeddedView_->setFrame(bounds.inset(providedMargins_));
    }

protected:
    explicit ContainerCell(Ref<EmbeddedView> embeddedView)
        : embeddedView_(std::move(embeddedView)), separatorView_(make<ui::View>()) {
        separatorView_->setBackgroundColor(DividerView::separatorColor);
        this->contentView().addSubviews({embeddedView_, separatorView_});
    }

private:
    const Ref<EmbeddedView> embeddedView_;
    const Ref<ui::View> separatorView_;
    ui::EdgeInsets providedMargins_;
};

}  // namespace quellan
