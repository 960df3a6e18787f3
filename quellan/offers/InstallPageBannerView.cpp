/*
 * Shows one label on a pale background, and keeps its baseline at a distance from the top that
 * depends on the label's traits.
 */
#include "quellan/offers/InstallPageBannerView.h"

#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

InstallPageBannerView::InstallPageBannerView(const ui::Rect& frame)
    : View(frame), titleLabel_(make<DynamicTypeLabel>(FontUseCase::installPageBannerTitle)) {
    setBackgroundColor(ui::Color{0.937092, 0.936944, 0.957545});
    titleLabel_->setTextColor(Theme::secondaryTextColor);
    addSubview(titleLabel_);
}

void InstallPageBannerView::apply(const std::optional<std::string>& message) { titleLabel_->setText(message); }

void InstallPageBannerView::layoutSubviews() {
    ui::Rect area = marginRect(*this);
    // The title's y is counted from the top of the view, not of the margin area, while its x and
    // width follow the margins.
    placeLabel(*titleLabel_, {area.x, titleHeight.value(titleLabel_->traitCollection())},
               {area.width, titleLabel_->sizeThatFits(area.size()).height});
}

}  // namespace quellan
