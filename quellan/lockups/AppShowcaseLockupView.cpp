/*
 * Stacks an app's icon, title, description, offer button and purchase badge, with the texts placed
 * by their baselines. height() adds up the distances without any view, for the cell's size as well
 * as for sizeThatFits(), and layoutSubviews() walks through the same distances to set the frames.
 * A change to one has to be made in the other, or the contents no longer match the height. apply()
 * sets the type and the texts, while the icon arrives separately through fetchIcon().
 */
#include "quellan/lockups/AppShowcaseLockupView.h"

#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/lockups/LockupTexts.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

struct VerticalLayout {
    double iconHeight;
    Dimension titleSpace;        // from the icon to the title's baseline
    Dimension descriptionSpace;  // from the title's to the description's first baseline
    int descriptionLineCount;
    Dimension offerSpace;  // from the last baseline of the texts to the offer button
};

constexpr VerticalLayout largeLayout{.iconHeight = 88,
                                     .titleSpace = {32, FontUseCase::appShowcaseTitle},
                                     .descriptionSpace = {30, FontUseCase::showcaseDescription},
                                     .descriptionLineCount = 2,
                                     .offerSpace = {18, FontUseCase::showcaseDescription}};
constexpr VerticalLayout compactLayout{.iconHeight = 47,
                                       .titleSpace = {24, FontUseCase::showcaseDescription},
                                       .descriptionSpace = {18, FontUseCase::showcaseDescription},
                                       .descriptionLineCount = 1,
                                       .offerSpace = {15, FontUseCase::showcaseDescription}};

constexpr double badgeSpace = 3;  // between the offer button and the badge

// Both compact types share one set of distances; within this view they differ only in how the
// contents are aligned.
constexpr const VerticalLayout& layoutOf(AppShowcaseType type) {
    return type == AppShowcaseType::large ? largeLayout : compactLayout;
}

// The view's height, which ends at the lower edge of the offer button or, with a badge, at the badge's baseline.
double height(AppShowcaseType type, const std::optional<std::string>& description, bool hasBadge, double width,
              const ui::TraitCollection& traits) {
    const VerticalLayout& layout = layoutOf(type);
    ui::TraitCollection textTraits = ui::systemTextTraits();
    // With the plain numbers of the large layout, the title's baseline is at 88 + 32 = 120 and the
    // description's first baseline at 120 + 30 = 150.
    double total = layout.iconHeight + layout.titleSpace.value(traits);
    if (description) {
        ui::Font font = FontUseCase::showcaseDescription.font(textTraits);
        double textHeight = ui::textSize(*description, font, width, layout.descriptionLineCount).height;
        // The space already leads to the first baseline, so only the distance from there to the
        // last baseline is added, not the full text height.
        total += layout.descriptionSpace.value(traits) + betweenBaselines(textHeight, font);
    }
    // This function has no button to measure, hence the estimate. Without a description, the space
    // starts at the title's baseline.
    total += layout.offerSpace.value(traits) + OfferButton::estimatedHeight();
    return hasBadge ? total + badgeSpace + FontUseCase::inAppPurchase.font(textTraits).ascender() : total;
}

}  // namespace

double AppShowcaseLockupView::preferredHeight(const AppShowcase& showcase, double width,
                                              const ui::TraitCollection& traits) {
    // The same note becomes the badge's text in apply(), so this height and sizeThatFits() agree
    // on whether there is a badge.
    bool hasBadge = inAppPurchasesNote(*showcase.lockup).has_value();
    return height(showcase.type, showcase.descriptionText, hasBadge, width, traits);
}

ui::Size AppShowcaseLockupView::preferredIconSize(AppShowcaseType type, std::optional<ArtworkStyle> style) {
    double height = layoutOf(type).iconHeight;
    return {iconWidth(style, height), height};
}

// Content.

AppShowcaseLockupView::AppShowcaseLockupView(const ui::Rect& frame)
    : View(frame),
      iconView_(ArtworkView::iconArtworkView()),
      titleLabel_(make<DynamicTypeLabel>()),
      descriptionLabel_(make<DynamicTypeLabel>(FontUseCase::showcaseDescription)),
      offerButton_(make<OfferButton>()),
      offerBadgeLabel_(DynamicTypeLabel::makeInAppPurchaseLabel(ui::TextAlignment::center)) {
    descriptionLabel_->setTextColor(Theme::secondaryTextColor);
    addSubviews({iconView_, titleLabel_, descriptionLabel_, offerButton_, offerBadgeLabel_});
    // Gives the labels their alignment, line limit and title style before the first apply().
    setType(type_);
}

void AppShowcaseLockupView::apply(const AppShowcase& showcase) {
    const Lockup& lockup = *showcase.lockup;
    setType(showcase.type);
    titleLabel_->setText(lockup.title);
    descriptionLabel_->setText(showcase.descriptionText);
    offerButton_->apply(lockup.offerDisplayProperties, lockup.buttonAction);
    offerBadgeLabel_->setText(inAppPurchasesNote(lockup));
    setNeedsLayout();
}

void AppShowcaseLockupView::setType(AppShowcaseType type) {
    type_ = type;
    bool isLarge = type == AppShowcaseType::large;
    auto alignment = type == AppShowcaseType::compactLeading ? ui::TextAlignment::left : ui::TextAlignment::center;
    titleLabel_->setTextAlignment(alignment);
    descriptionLabel_->setTextAlignment(alignment);
    // Only large showcases tint the title and give it a font of its own; the compact types use the
    // description's font for both.
    titleLabel_->setTextColor(isLarge ? Theme::linkTintColor : Theme::blackColor);
    titleLabel_->setFontUseCase(isLarge ? FontUseCase::appShowcaseTitle : FontUseCase::showcaseDescription);
    descriptionLabel_->setNumberOfLines(layoutOf(type).descriptionLineCount);
    setNeedsLayout();
}

void AppShowcaseLockupView::fetchIcon(const AppShowcase& showcase, ArtworkLoader& loader) {
    const Ref<Artwork>& icon = showcase.lockup->artwork;
    auto style = icon ? icon->style : std::nullopt;
    showArtwork(*iconView_, icon, preferredIconSize(showcase.type, style), loader);
    setNeedsLayout();  // the icon's width depends on its style
}

// Layout.

ui::Size AppShowcaseLockupView::sizeThatFits(ui::Size available) {
    // Reads the texts back from the labels, so apply() must have run. The height offered is
    // ignored and the full width is taken.
    return {available.width, height(type_, descriptionLabel_->text(), offerBadgeLabel_->text().has_value(),
                                    available.width, traitCollection())};
}

void AppShowcaseLockupView::layoutSubviews() {
    View::layoutSubviews();
    const VerticalLayout& layout = layoutOf(type_);
    ui::TraitCollection traits = traitCollection();
    ui::Rect content = marginRect(*this);
    // Left edge of an item: in a content from 0 to 300, an icon 88 wide starts at 150 - 44 = 106,
    // or at 0 if the type is compactLeading.
    auto startOf = [&](double width) {
        return type_ == AppShowcaseType::compactLeading ? content.x : content.midX() - width / 2;
    };

    ui::Size icon = preferredIconSize(type_, iconView_->style());
    iconView_->setFrame({{startOf(icon.width), content.y}, icon});

    double baseline = iconView_->frame().maxY() + layout.titleSpace.value(traits);
    double titleHeight = titleLabel_->sizeThatFits(content.size()).height;
    // The label spans the whole width, so its text alignment rather than startOf() places the
    // text.
    placeLabel(*titleLabel_, {content.x, baseline}, {content.width, titleHeight});
    if (descriptionLabel_->text()) {
        double textHeight = descriptionLabel_->sizeThatFits(content.size()).height;
        placeLabel(*descriptionLabel_, {content.x, baseline + layout.descriptionSpace.value(traits)},
                   {content.width, textHeight});
        // The button hangs from the last line, so a second line pushes it down. Without a
        // description, the title's baseline stays in force.
        baseline = descriptionLabel_->lastBaselineMaxY();
    } else {
        // An earlier showcase may have left a frame behind.
        descriptionLabel_->setFrame({});
    }

    ui::Size offer = offerButton_->intrinsicContentSize();
    offerButton_->setFrame({{startOf(offer.width), baseline + layout.offerSpace.value(traits)}, offer});
    ui::Rect button = offerButton_->frame();
    ui::Size badge = offerBadgeLabel_->sizeThatFits(content.size());
    // Centred on the button rather than placed by startOf(), so the badge stays in the middle
    // below the button even if the contents are leading.
    offerBadgeLabel_->setFrame({{button.midX() - badge.width / 2, button.maxY() + badgeSpace}, badge});
}

}  // namespace quellan
