#pragma once

#include "platform/lists/ReusableView.h"
#include "quellan/Kit.h"

namespace ui {
class ActivityIndicator;
}

namespace quellan {

// A spinner below the last shelf while the next page is loading. Start it with setAnimating(); it stops when the footer
// is removed from the list.
class InfiniteScrollFooterView : public ui::ReusableView {
public:
    static const ui::CellClass cellClass;
    static double preferredHeight(const ui::TraitCollection& traits);

    InfiniteScrollFooterView();

    ui::Color color() const;  // the spinner's color
    void setColor(ui::Color color);
    bool isAnimating() const;
    void setAnimating(bool animating);

    ui::Size sizeThatFits(ui::Size available) override;
    ui::Size intrinsicContentSize() override;
    void layoutSubviews() override;
    void prepareForReuse() override;
    void willMoveToSuperview(ui::View* superview) override;

private:
    const Ref<ui::ActivityIndicator> activityIndicator_;
};

}  // namespace quellan
