#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/views/SeparatorView.h"

namespace quellan {

// A hairline between the items of a list, with spacing that depends on its style.
class DividerView : public ui::CollectionViewCell {
public:
    enum class Style { smallLockup, todayCardList, regular, dividerOnly };

    static const ui::CellClass cellClass;
    static constexpr ui::Color separatorColor = SeparatorView::separatorColor;

    static double height(Style style, const ui::TraitCollection& traits);

    DividerView();

    Style style() const { return style_; }
    void setStyle(Style style);  // also sets the left inset, so that the line is aligned with the texts
    const ui::EdgeInsets& separatorInset() const { return separatorInset_; }
    void setSeparatorInset(const ui::EdgeInsets& inset);  // only left and right are used

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    Ref<SeparatorView> separatorView_;
    ui::EdgeInsets separatorInset_;
    Style style_ = Style::regular;
};

}  // namespace quellan
