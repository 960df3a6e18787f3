/*
 * Shows an in-app purchase as up to three lines of text with an offer button at their right, above
 * a coloured panel with the icon and the description. The panel's proportions come from one of two
 * tables chosen by the horizontal size class, and the cell's height, the icon's size and the
 * layout read the same tables, so they must be changed together. Layout runs from the button to
 * the texts, whose width depends on it, then to the button's position, which depends on the title,
 * and last to the panel and its contents.
 */
#include "quellan/search/InAppPurchaseSearchResultCollectionViewCell.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/theme/FixedSpaceLabelLayout.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/AspectRatio.h"

namespace quellan {

namespace {

constexpr double roundness = 5;
constexpr double offerButtonMargin = 16;  // between the button and the texts
constexpr Dimension inAppPurchaseLabelSpace{23, FontUseCase::editorialSearchResultType},
    titleLabelSpace{23, FontUseCase::editorialSearchResultTitle},
    subtitleLabelSpace{20, FontUseCase::editorialSearchResultSubtitle};

// Layout of the panel. The icon's size is a fraction of the panel's height, the spaces are fractions of its width.
struct BodyLayout {
    // Ratio of the panel's width to its height.
    AspectRatio aspectRatio;
    double iconDimension, sideEdgeInset, horizontalComponentSpacing;
};
// For a panel 320 wide, this gives a height of 180, an icon of 180 * 51 / 67, about 137, an inset
// of about 17.5 and a spacing of about 14.2.
constexpr BodyLayout compactBody{{16, 9}, 51 / 67.0, 16 / 292.0, 13 / 292.0};
constexpr BodyLayout regularBody{{14, 9}, 113 / 150.0, 13 / 233.0, 13 / 233.0};

const BodyLayout& bodyLayout(ui::SizeClass width) {
    // Every size class other than compact gets the regular layout.
    return width == ui::SizeClass::compact ? compactBody : regularBody;
}

// Null if the parent app or its title is unknown; size() then leaves out the row of the subtitle.
std::optional<std::string> subtitle(const InAppPurchaseLockup& lockup) {
    if (!lockup.parent || !lockup.parent->title) return {};
    return localizedString("SEARCH_RESULT_TYPE_IN_APP_PURCHASE_SUBTITLE_FORMAT", *lockup.parent->title);
}

}  // namespace

constinit const ui::CellClass InAppPurchaseSearchResultCollectionViewCell::cellClass{
    "InAppPurchaseSearchResultCollectionViewCell", ui::makeCell<InAppPurchaseSearchResultCollectionViewCell>};

ui::Size InAppPurchaseSearchResultCollectionViewCell::size(const InAppPurchaseLockup& lockup, double fittingWidth,
                                                           const ui::TraitCollection& traits) {
    // Uses the line height of the default font instead of the labels' fonts, to leave some space below the panel.
    auto row = [&](const Dimension& space, const FontUseCase& useCase) {
        // With a space of 23, an ascender of 13 and a default line height of 17, a row counts as
        // 27.
        return space.value(traits) - useCase.font(ui::systemTextTraits()).ascender() + ui::Font().lineHeight();
    };
    double texts = row(inAppPurchaseLabelSpace, FontUseCase::editorialSearchResultFootnote);
    if (lockup.title) texts += row(titleLabelSpace, FontUseCase::editorialSearchResultTitle);
    if (subtitle(lockup)) texts += row(subtitleLabelSpace, FontUseCase::editorialSearchResultSubtitle);
    texts += Dimension::bodySpace16.value(traits);
    // The panel spans the full width here, so its height follows from the ratio: 180 for a compact
    // width of 320.
    return {fittingWidth, texts + bodyLayout(traits.horizontalSizeClass).aspectRatio.sizeAcross(fittingWidth).height};
}

// Gives the same side as layOutBody() does for a panel of the full width, so that the icon can be
// requested before the panel has been laid out.
ui::Size InAppPurchaseSearchResultCollectionViewCell::iconSize(double itemWidth, const ui::TraitCollection& traits) {
    const BodyLayout& layout = bodyLayout(traits.horizontalSizeClass);
    double side = layout.aspectRatio.sizeAcross(itemWidth).height * layout.iconDimension;
    return {side, side};
}

InAppPurchaseSearchResultCollectionViewCell::InAppPurchaseSearchResultCollectionViewCell()
    : inAppPurchaseLabel_(make<DynamicTypeLabel>(FontUseCase::editorialSearchResultType)),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::editorialSearchResultTitle)),
      subtitleLabel_(make<DynamicTypeLabel>(FontUseCase::editorialSearchResultSubtitle)),
      inAppDescription_(make<DynamicTypeLabel>(FontUseCase::editorialSearchResultFootnote, 0)),
      offerButton_(make<OfferButton>()),
      body_(make<ui::View>()),
      iconView_(make<InAppPurchaseTiledView>()) {
    inAppPurchaseLabel_->setText(localizedString("SEARCH_RESULT_TYPE_IN_APP_PURCHASE"));
    inAppPurchaseLabel_->setFollowsTint(true);
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    inAppDescription_->setTextColor(Theme::secondaryTextColor);
    for (const auto& text : {inAppPurchaseLabel_, titleLabel_, subtitleLabel_, inAppDescription_})
        text->setTextAlignment(ui::TextAlignment::left);  // button and icon are not mirrored either
    body_->setCornerRadius(roundness);
    body_->setBackgroundColor(Theme::inAppPurchaseBackgroundColor);
    iconView_->setBackgroundColor(Theme::inAppPurchaseBackgroundColor);
    contentView().addSubviews({inAppPurchaseLabel_, titleLabel_, subtitleLabel_, offerButton_, body_});
    body_->addSubviews({iconView_, inAppDescription_});
    // Weak, because the cell owns the button and a strong reference back would keep both alive.
    offerButton_->setLayoutDelegate(Weak<ui::View>(*this));
}

void InAppPurchaseSearchResultCollectionViewCell::apply(const InAppPurchaseLockup& lockup, ArtworkLoader& loader) {
    titleLabel_->setText(lockup.title);
    subtitleLabel_->setText(subtitle(lockup));
    inAppDescription_->setText(lockup.descriptionText);
    offerButton_->apply(lockup.offerDisplayProperties, lockup.buttonAction);
    // Uses the cell's bounds, as the frame of body_ may still belong to an earlier layout.
    iconView_->apply(lockup, iconSize(bounds().width, traitCollection()), loader);
    setBackgroundColor(ui::Color::white());
    setNeedsLayout();
}

// Layout.

void InAppPurchaseSearchResultCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Size offer = offerButton_->intrinsicContentSize();
    // The texts get what the button leaves: 320 - 70 - 16 = 234 for a button 70 wide. In a cell
    // too narrow for both, the width is zero rather than negative.
    double textWidth = std::max(bounds().width - offer.width - offerButtonMargin, 0.0);
    FixedSpaceLabelLayout texts{{{inAppPurchaseLabel_, inAppPurchaseLabelSpace, true},
                                 {titleLabel_, titleLabelSpace, true},
                                 {subtitleLabel_, subtitleLabelSpace, true}}};
    double bottom = texts.layout({0, 0, textWidth, bounds().height}, *this);

    // The button's title and titleLabel_ have the same baseline.
    ui::Font font = offerButton_->label().font();
    // Distance from the button's top to its title's baseline, with the title centred vertically: a
    // height of 28, a line height of 18 and an ascender of 14 give 5 + 14 = 19.
    double baseline = (offer.height - font.lineHeight()) / 2 + font.ascender();
    // Needs the title's position from texts.layout() above. A title baseline at 46 and a distance
    // of 19 put the button at 27; without a title, it is centred on the height of the texts.
    double y = titleLabel_->text() ? titleLabel_->lastBaselineMaxY() - baseline : (bottom - offer.height) / 2;
    offerButton_->setFrame({{bounds().width - offer.width, y}, offer});

    double top = bottom + Dimension::bodySpace16.value(traitCollection());
    const AspectRatio& ratio = bodyLayout(traitCollection().horizontalSizeClass).aspectRatio;
    // Limited by the remaining height as well as the width, so in a lower cell the panel shrinks
    // but keeps its ratio.
    body_->setFrame({{0, top}, ratio.sizeFitting({bounds().width, bounds().height - top})});
    // Must follow setFrame(), because it derives all measures from the panel's bounds.
    layOutBody();
}

void InAppPurchaseSearchResultCollectionViewCell::layOutBody() {
    const BodyLayout& layout = bodyLayout(traitCollection().horizontalSizeClass);
    ui::Size body = body_->bounds().size();
    // In a compact panel of 320 by 180, the icon covers about 17.5 to 154.5 and the text starts at
    // about 168.8, which leaves it a width of about 133.7 before the right inset.
    double side = body.height * layout.iconDimension, inset = body.width * layout.sideEdgeInset;
    iconView_->setFrame({inset, (body.height - side) / 2, side, side});
    double x = iconView_->frame().maxX() + body.width * layout.horizontalComponentSpacing;
    // The icon's side is also the height offered to the description. The width is kept from going
    // below zero in a very narrow panel.
    ui::Size text = inAppDescription_->sizeThatFits({std::max(body.width - inset - x, 0.0), side});
    inAppDescription_->setFrame({{x, (body.height - text.height) / 2}, text});
}

}  // namespace quellan
