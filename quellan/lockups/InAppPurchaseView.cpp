/*
 * Draws the icon of an in-app purchase in layers: a colored plate, the artwork clipped to rounded
 * corners, and a plus sign. The constructor builds the layers and applies the default theme. Later
 * calls of setTheme() change only colors and need no layout, while layoutSubviews() derives the
 * artwork's inset and the plus sign's size from the height.
 */
#include "quellan/lockups/InAppPurchaseView.h"

#include <cmath>

#include "quellan/theme/BundleImage.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr double plateCornerRadius = 4;

struct Colors {
    ui::Color plate, plus;
};

Colors colorsOf(InAppPurchaseTheme theme) {
    switch (theme) {
        case InAppPurchaseTheme::shaded:
            return {Theme::inAppPurchaseShadeColor1, Theme::inAppPurchaseShadeColor3};
        case InAppPurchaseTheme::spotlight:
            return {ui::Color::white(), Theme::inAppPurchaseShadeColor2};
        case InAppPurchaseTheme::standard:
        case InAppPurchaseTheme::light:
            break;
    }
    return {Theme::inAppPurchaseBackgroundColor, Theme::inAppPurchaseShadeColor2};
}

}  // namespace

InAppPurchaseView::InAppPurchaseView(const ui::Rect& frame)
    : View(frame), plusImageView_(make<ui::ImageView>(bundleImage("IAPPlus")->asTemplate())) {
    plate_->setCornerRadius(plateCornerRadius);
    artworkHolder_->setCornerRadius(plateCornerRadius);
    artworkHolder_->setClipsToBounds(true);
    setTheme(theme_);
    addSubview(plate_);
    plate_->addSubviews({artworkHolder_, plusImageView_});
    artworkHolder_->addSubview(artworkView_);
}

void InAppPurchaseView::setTheme(InAppPurchaseTheme theme) {
    theme_ = theme;
    Colors colors = colorsOf(theme);
    plate_->setBackgroundColor(colors.plate);
    plusImageView_->setTintColor(colors.plus);
}

void InAppPurchaseView::layoutSubviews() {
    ui::Rect area = marginRect(*this);
    plate_->setFrame(area);
    // A height of 60 gives floor(4.8) = 4. Below 12.5 the inset is 0, and the plus sign has no
    // size.
    double inset = std::floor(area.height * 0.08);
    artworkHolder_->setFrame(bounds().inset(inset, inset));
    artworkView_->setFrame(artworkHolder_->bounds());
    // With an area from 0 to 60 and an inset of 4, the plus sign spans 52 to 56.
    plusImageView_->setFrame({area.maxX() - 2 * inset, inset, inset, inset});
}

}  // namespace quellan
