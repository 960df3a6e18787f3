/*
 * Fills a card from the lockup of an in-app purchase and places its views by hand. apply() hands
 * the lockup's parts to the views, and showTexts() also requests a layout. Layout runs from the
 * fixed parts to the flexible ones: the base class places heading and title, offer button and
 * description go to the bottom, name and subtitle fit above them, and the icon takes what is left
 * below the title. The later steps read frames set by the earlier ones, so their order matters.
 */
#include "quellan/today/InAppPurchaseTodayCardCollectionViewCell.h"

#include <algorithm>

#include "platform/text/ContentSizePreference.h"
#include "quellan/lockups/InAppPurchaseTiledView.h"
#include "quellan/lockups/LockupTexts.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/LinkedTextView.h"

namespace quellan {

namespace {

constexpr ui::Size iconSize{191, 191};
// 76 + 191 = 267, the icon's lower edge as long as the name doesn't have to move up.
constexpr double iconBottom = 76 + iconSize.height;  // from the top of the card
constexpr double offerButtonBottomMargin = 20;
constexpr int subtitleLines = 2;
constexpr Dimension nameBaselineSpace{63, FontUseCase::todayCardInAppPurchaseName};  // from the icon to the baseline
constexpr Dimension subtitleBaselineSpace{24, FontUseCase::todayCardInAppPurchaseName};
constexpr Dimension descriptionTrailingSpace{13, ui::TextStyle::footnote};  // between description and offer button

}  // namespace

constinit const TodayCardClass InAppPurchaseTodayCardCollectionViewCell::cellClass =
    todayCardClass<InAppPurchaseTodayCardCollectionViewCell>("TodayCardInAppPurchase");

InAppPurchaseTodayCardCollectionViewCell::InAppPurchaseTodayCardCollectionViewCell()
    : iconView_(make<InAppPurchaseTiledView>()),
      nameLabel_(make<DynamicTypeLabel>(FontUseCase::todayCardInAppPurchaseName)),
      subtitleTextView_(make<LinkedTextView>(ui::Rect(), FontUseCase::todayCardInAppPurchaseName)),
      descriptionLabel_(make<DynamicTypeLabel>(FontUseCase::todayCardInAppPurchaseDescription, 2)),
      offerButton_(make<OfferButton>()) {
    descriptionLabel_->setTextColor(Theme::secondaryTextColor);
    contentView().addSubviews({iconView_, nameLabel_, subtitleTextView_, descriptionLabel_, offerButton_});
}

void InAppPurchaseTodayCardCollectionViewCell::apply(const TodayCard& card, const TodayCardInAppPurchase& media,
                                                     TodayCardSizeCategory, const PageTraitEnvironment& page,
                                                     ArtworkLoader& loader) {
    const InAppPurchaseLockup& lockup = *media.lockup;
    showTexts(card, page);
    // The tiles get the same color as the card, including the white fallback that showTexts() uses
    // for the background.
    iconView_->setBackgroundColor(card.backgroundColor.value_or(ui::Color::white()));
    // The full size is passed here, whatever side layOutIcon() later gives the view.
    iconView_->apply(lockup, iconSize, loader);
    nameLabel_->setText(lockup.title);
    showApp(lockup);
    descriptionLabel_->setText(lockup.descriptionText);
    offerButton_->apply(lockup.offerDisplayProperties, lockup.buttonAction);
}

void InAppPurchaseTodayCardCollectionViewCell::forgetArtworkFetch(ArtworkLoader& loader) {
    iconView_->forgetArtwork(loader);
}

void InAppPurchaseTodayCardCollectionViewCell::showApp(const InAppPurchaseLockup& lockup) {
    auto text = addOnNote(lockup);
    // Without a note or a parentAction there is nothing to link, so the text is set plain. A null
    // text is passed on as it is.
    if (!text || !lockup.parentAction) return subtitleTextView_->setText(text);
    // Only the parent's title is linked, not the whole note. This path dereferences the parent and
    // its title, so both must be set whenever there is a note and a parentAction.
    subtitleTextView_->setText(*text, {{*lockup.parent->title, lockup.parentAction}});
}

// Layout.

void InAppPurchaseTodayCardCollectionViewCell::layoutSubviews() {
    // The base pass comes first because layOutIcon() needs the title's new frame.
    TodayCardCollectionViewCell::layoutSubviews();
    ui::Rect content = marginRect(contentView());
    layOutOffer(content);
    layOutTexts(content);
    layOutIcon(content);
}

// Large texts move up, since the offer button and the description below are fixed. The icon shrinks accordingly.
void InAppPurchaseTodayCardCollectionViewCell::layOutTexts(const ui::Rect& content) {
    ui::TraitCollection traits = traitCollection();
    ui::Font font = FontUseCase::todayCardInAppPurchaseName.font(ui::systemTextTraits());
    double nameHeight = nameLabel_->sizeThatFits(content.size()).height;
    double subtitleHeight =
        std::min(subtitleTextView_->sizeThatFits(content.size()).height, subtitleLines * font.lineHeight());
    // The distance from the name's baseline to the subtitle's top.
    double subtitle = subtitleBaselineSpace.value(traits) - font.ascender();
    // The upper edge of the button or the description, whichever reaches higher. Both frames come
    // from layOutOffer(), which must have run in this pass.
    double end = std::min(offerButton_->frame().y, descriptionLabel_->frame().y);
    // The second value is the lowest baseline at which the subtitle still ends at `end`. With end
    // 400, subtitleHeight 40 and subtitle 8 it is 352: a preferred baseline of 330 is kept, while
    // one of 360 is raised to 352.
    double baseline = std::min(iconBottom + nameBaselineSpace.value(traits), end - subtitleHeight - subtitle);
    placeLabel(*nameLabel_, {content.x, baseline}, {content.width, nameHeight});
    subtitleTextView_->setFrame({content.x, baseline + subtitle, content.width, subtitleHeight});
}

void InAppPurchaseTodayCardCollectionViewCell::layOutIcon(const ui::Rect& content) {
    // If the name's top has moved up to 240 and the title ends at 90, the side is 150 and the icon
    // fills the gap from 90 to 240. If the texts meet, the clamp gives 0 instead of a negative
    // size.
    double bottom = std::min(iconBottom, nameLabel_->frame().y);
    double side = std::clamp(bottom - titleLabel().frame().maxY(), 0.0, iconSize.height);
    iconView_->setFrame({content.midX() - side / 2, bottom - side, side, side});
}

void InAppPurchaseTodayCardCollectionViewCell::layOutOffer(const ui::Rect& content) {
    ui::Size offer = offerButton_->intrinsicContentSize();
    double bottom = content.maxY() - offerButtonBottomMargin;
    offerButton_->setFrame({{content.maxX() - offer.width, bottom - offer.height}, offer});
    // A wide button could leave less than nothing for the description, hence the lower limit of 0.
    double width = std::max(content.width - offer.width - descriptionTrailingSpace.value(traitCollection()), 0.0);
    double height = descriptionLabel_->sizeThatFits({width, content.height}).height;
    // The description's last baseline, not its frame, sits on the button's bottom edge, so the
    // frame reaches below that edge by lastBaselineFromBottom().
    descriptionLabel_->setFrame(
        {content.x, bottom - height + descriptionLabel_->lastBaselineFromBottom(), width, height});
}

}  // namespace quellan
