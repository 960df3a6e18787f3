/*
 * Swaps the close button's image when the top of the scrolled text passes the top of the button.
 */
#include "quellan/today/ArticleCloseButtonScrollCoordinator.h"

#include "platform/layers/Animation.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/views/ChangeAlongside.h"

namespace quellan {

Ref<ui::Image> closeButtonImage(TodayCard::Style style) {
    return bundleImage(style == TodayCard::Style::dark ? "TodayCloseStyleDark" : "TodayCloseStyleLight");
}

void ArticleCloseButtonScrollCoordinator::didScroll(ui::ScrollView& view) {
    // With the button at y = 40, the text reaches it at an offset of -40. The check below starts
    // one dissolve per crossing.
    bool isOverText = view.contentOffset().y >= -closeButton_->frame().y;
    if (isOverText == isOverText_) return;
    isOverText_ = isOverText;
    ui::crossDissolve(closeButton_->layer(), appearanceChangeDuration(view.velocity().y), [&] {
        closeButton_->setImage(closeButtonImage(isOverText ? TodayCard::Style::white : TodayCard::Style::dark));
    });
}

}  // namespace quellan
