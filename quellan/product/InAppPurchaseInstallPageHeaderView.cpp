/*
 * Fills and lays out a header with an icon on the left and three lines of text beside it. apply()
 * takes texts and icon from a lockup and requests a layout. layoutSubviews() then works from the
 * icon outwards: its frame determines where the texts start and how wide they are, and the title's
 * baseline determines the two lines below.
 */
#include "quellan/product/InAppPurchaseInstallPageHeaderView.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "kit/models/OfferDisplayProperties.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr Dimension labelBaselineSpace{18, FontUseCase::inAppPurchaseInstallPageSubtitle};

Ref<DynamicTypeLabel> makeLabel(const FontUseCase& font, ui::Color color) {
    auto label = make<DynamicTypeLabel>(font);
    label->setTextColor(color);
    label->setTextAlignment(ui::TextAlignment::left);  // the icon is on the left in right-to-left languages, too
    return label;
}

}  // namespace

InAppPurchaseInstallPageHeaderView::InAppPurchaseInstallPageHeaderView(const ui::Rect& frame)
    : View(frame),
      titleLabel_(makeLabel(FontUseCase::inAppPurchaseInstallPageTitle, ui::Color::black())),
      subtitleLabel_(makeLabel(FontUseCase::inAppPurchaseInstallPageSubtitle, Theme::secondaryTextColor)),
      offerLabel_(makeLabel(FontUseCase::inAppPurchaseInstallPageSubtitle, Theme::secondaryTextColor)) {
    inAppPurchaseTiledIcon_->setBackgroundColor(ui::Color::white());
    addSubviews({titleLabel_, subtitleLabel_, offerLabel_, inAppPurchaseTiledIcon_});
}

void InAppPurchaseInstallPageHeaderView::apply(const InAppPurchaseLockup& lockup, ArtworkLoader& loader) {
    inAppPurchaseTiledIcon_->apply(lockup, preferredIconSize, loader);
    titleLabel_->setText(lockup.title);
    // Both the app and its name are optional, and the text needs the name.
    if (lockup.parent && lockup.parent->title)
        subtitleLabel_->setText(localizedString("IN_APP_PURCHASE_FOR", *lockup.parent->title));
    const auto& offer = lockup.offerDisplayProperties;
    if (offer && offer->title) offerLabel_->setText(offer->title);
    setNeedsLayout();
}

void InAppPurchaseInstallPageHeaderView::layoutSubviews() {
    ui::Rect area = marginRect(*this);
    inAppPurchaseTiledIcon_->setFrame({{area.x, iconVerticalPadding}, preferredIconSize});

    ui::Rect icon = inAppPurchaseTiledIcon_->frame();
    double start = icon.maxX() + iconHorizontalPadding, width = std::max(area.maxX() - start, 0.0);
    double space = labelBaselineSpace.value(traitCollection());
    auto height = [&](ui::View& label) { return label.sizeThatFits({width, area.height}).height; };
    // The title is placed by its top edge, one and a half line distances above the icon's middle,
    // which roughly centers the three lines. With the icon from 18 to 83 and an unscaled distance
    // of 18, that is 50.5 - 27 = 23.5.
    titleLabel_->setFrame({start, icon.midY() - 1.5 * space, width, height(*titleLabel_)});
    // Available only after the title has its frame. Each pass of the loop moves it down by one
    // distance, so the order of the labels is their order on screen, and an empty subtitle still
    // keeps its line.
    double baseline = titleLabel_->lastBaselineMaxY();
    for (const auto& label : {subtitleLabel_, offerLabel_})
        placeLabel(*label, {start, baseline += space}, {width, height(*label)});
}

}  // namespace quellan
