/*
 * Provides a section title with a separator for different base classes. The style gives the
 * distances above and below the baseline, from which both the height and the title's position
 * follow. The class doesn't override layoutSubviews() itself: derived classes call layOutTitle()
 * with the insets and the room they want.
 */
#pragma once

#include "platform/graphics/Screen.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/HeaderLayout.h"
#include "quellan/views/SeparatorView.h"

namespace quellan {

struct TableTitleStyle {
    FontUseCase textUseCase;
    Dimension textSpace;    // above the baseline
    Dimension bottomSpace;  // below the baseline
    bool hasSeparator;

    // The height is the sum of the two baseline distances and doesn't depend on the label's own
    // height, so all titles with equal traits are equally high.
    double height(const ui::TraitCollection& traits) const {
        return textSpace.value(traits) + bottomSpace.value(traits);
    }

    // Only declared here, because the struct is incomplete inside its own definition; the
    // constexpr value follows below.
    static const TableTitleStyle large;
};

inline constexpr TableTitleStyle TableTitleStyle::large{
    .textUseCase = FontUseCase::titleHeaderTitle,
    .textSpace = {32, ui::TextStyle::title2},
    .bottomSpace = Dimension::bodySpace16,
    .hasSeparator = true,
};

// The title of a section in a table: one line below a hairline. Base is ui::TableHeaderFooterView for headers, and
// ui::TableViewCell for rows.
template <class Base>
class TableTitle : public Base {
public:
    using Style = TableTitleStyle;

    TableTitle() : titleTextLabel_(make<DynamicTypeLabel>(style.textUseCase)), separatorView_(make<SeparatorView>()) {
        // Base depends on the template parameter, so its members are found only through this->.
        this->layer().setBackgroundColor(ui::Color::white());
        separatorView_->setHidden(!style.hasSeparator);
        this->addSubviews({separatorView_, titleTextLabel_});
    }

    DynamicTypeLabel& titleTextLabel() const { return *titleTextLabel_; }
    ui::View& separatorView() const { return *separatorView_; }
    bool hasSeparator() const { return !separatorView_->isHidden(); }
    // The separator's hidden flag is the only record of this state; hiding the view directly
    // changes hasSeparator() too.
    void setHasSeparator(bool hasSeparator) { separatorView_->setHidden(!hasSeparator); }

    ui::Size sizeThatFits(ui::Size available) override {
        ui::EdgeInsets margins = this->layoutMargins();
        // Falls back to the width of the screen when the caller gives no width.
        double width = available.width > 0 ? available.width : ui::Screen::main().bounds().width;
        // With distances of 32 and 16 and margins of 8 above and below, the height is 8 + 48 + 8 =
        // 64.
        return {width, margins.top + style.height(this->traitCollection()) + margins.bottom};
    }

protected:
    static constexpr const Style& style = Style::large;

    // Measured from the top of the header's content area, in the coordinates that layOutTitle()
    // passes on to placeLabel().
    double baseline() const { return headerContentRect(*this).y + style.textSpace.value(this->traitCollection()); }

    void layOutTitle(const ui::EdgeInsets& separatorInset, const ui::Rect& room) {
        placeHeaderSeparator(*separatorView_, *this, separatorInset);
        // The room limits the label's measurement and sets its left edge and width; its vertical
        // position comes from baseline(), so room.y has no effect.
        double height = titleTextLabel_->sizeThatFits(room.size()).height;
        placeLabel(*titleTextLabel_, {room.x, baseline()}, {room.width, height});
    }

private:
    Ref<DynamicTypeLabel> titleTextLabel_;
    Ref<SeparatorView> separatorView_;
};

}  // namespace quellan
