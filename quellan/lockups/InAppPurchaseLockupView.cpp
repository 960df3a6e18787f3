/*
 * Lays out an in-app purchase as an icon with a column of texts and an offer button beside it. The
 * type given at construction decides which icon view exists and whether there is a line naming the
 * app; apply() sets theme, texts and offer, but leaves the images to the owner. preferredHeight()
 * estimates the height from fonts and spacings alone, whereas layoutSubviews() places the labels
 * by their real baselines. Both use the same spacing constants, so a change to one affects the
 * other.
 */
#include "quellan/lockups/InAppPurchaseLockupView.h"

#include <algorithm>
#include <cmath>

#include "quellan/lockups/LockupTexts.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

// Distances from the baseline above. descriptionLineSpace reserves space for the description's second line.
constexpr Dimension subtitleBaselineSpace{19, ui::TextStyle::body};
constexpr Dimension descriptionBaselineSpace{22, ui::TextStyle::footnote};
// Used only for measuring; in the layout the label's real height makes this room.
constexpr Dimension descriptionLineSpace{18, ui::TextStyle::footnote};
constexpr Dimension offerButtonSpace{10, ui::TextStyle::footnote};

Ref<DynamicTypeLabel> makeLabel(const FontUseCase& useCase, int lines) {
    auto label = make<DynamicTypeLabel>(useCase, lines);
    label->setTextAlignment(ui::TextAlignment::left);  // the icon is on the left in all languages
    return label;
}

// Gives the last occurrence of the app's name the link color, since the text before it may contain the same word.
std::optional<ui::AttributedString> appLine(const InAppPurchaseLockup& lockup) {
    auto line = addOnNote(lockup);
    if (!line) return {};
    const std::string& app = *lockup.parent->title;
    ui::AttributedString styled(*line);
    size_t start = line->rfind(app);
    // The range is a start and a length in bytes: a 5-byte name at the end of a 20-byte line gives
    // {15, 5}. If the name is not found, the line stays uncolored.
    if (start != std::string::npos) styled.set({.color = Theme::linkTintColor}, {start, app.size()});
    return styled;
}

}  // namespace

// Adds up the column: the title's ascender down to its first baseline, the four spacings (69
// points at their base values) and the button. Both types get the same height: where the tiled one
// has its subtitle, the standard one has room for a second title line.
double InAppPurchaseLockupView::preferredHeight(const ui::TraitCollection& traits, bool isInSpotlight) {
    double texts = FontUseCase::lockupTitle.font(traits).ascender() + OfferButton::estimatedHeight();
    for (const Dimension& space :
         {subtitleBaselineSpace, descriptionBaselineSpace, descriptionLineSpace, offerButtonSpace})
        texts += space.value(traits);
    // The icon sets the minimum. Texts of 100 points still give 113, or 133 in the spotlight.
    return std::max(std::nearbyint(texts), preferredIconDimension) + (isInSpotlight ? 2 * spotlightPadding : 0);
}

// Exactly one of the two icon views is created. type() and mainArtworkView() depend on this.
InAppPurchaseLockupView::InAppPurchaseLockupView(Type type)
    : iconView_(type == Type::standard ? make<InAppPurchaseView>() : nullptr),
      tiledIconView_(type == Type::tiled ? make<InAppPurchaseTiledView>() : nullptr),
      titleLabel_(makeLabel(FontUseCase::lockupTitle, type == Type::tiled ? 1 : 2)),
      subtitleLabel_(type == Type::tiled ? makeLabel(FontUseCase::lockupTitle, 1) : nullptr),
      descriptionLabel_(makeLabel(FontUseCase::lockupSubtitle, 2)),
      offerButton_(make<OfferButton>()) {
    // The parts that the type lacks are null in this list and are skipped.
    for (const Ref<ui::View>& view : std::initializer_list<Ref<ui::View>>{
             iconView_, tiledIconView_, titleLabel_, subtitleLabel_, descriptionLabel_, offerButton_})
        if (view) addSubview(view);
}

void InAppPurchaseLockupView::apply(const InAppPurchaseLockup& lockup) {
    // The theme comes before the texts, so the link color of the app's name is set after the
    // label's general text color.
    setTheme(lockup.theme);
    titleLabel_->setText(lockup.title);
    if (subtitleLabel_) subtitleLabel_->setAttributedText(appLine(lockup));
    descriptionLabel_->setText(lockup.descriptionText);
    offerButton_->apply(lockup.offerDisplayProperties, lockup.buttonAction);
    setNeedsLayout();
}

void InAppPurchaseLockupView::setTheme(InAppPurchaseTheme theme) {
    theme_ = theme;
    if (iconView_) iconView_->setTheme(theme);
    if (tiledIconView_) tiledIconView_->setTheme(theme);
    bool isInSpotlight = theme == InAppPurchaseTheme::spotlight;
    ui::Color titleColor = isInSpotlight ? Theme::systemBlueColor : Theme::blackColor;
    titleLabel_->setTextColor(titleColor);
    if (subtitleLabel_) subtitleLabel_->setTextColor(titleColor);
    descriptionLabel_->setTextColor(isInSpotlight ? Theme::systemBlueColor : Theme::secondaryTextColor);
}

const Ref<ArtworkView>& InAppPurchaseLockupView::mainArtworkView() const {
    // If there is no tiled view, iconView_ exists, so it needs no check.
    return tiledIconView_ ? tiledIconView_->mainArtworkView() : iconView_->artworkView();
}

ui::Size InAppPurchaseLockupView::sizeThatFits(ui::Size available) {
    return {available.width, preferredHeight(traitCollection(), theme_ == InAppPurchaseTheme::spotlight)};
}

void InAppPurchaseLockupView::layoutSubviews() {
    View::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    ui::Rect content = marginRect(*this);
    ui::Rect icon{content.x, content.y, preferredIconDimension, preferredIconDimension};
    if (iconView_) iconView_->setFrame(icon);
    if (tiledIconView_) tiledIconView_->setFrame(icon);

    // With content starting at 0, the texts start at 113 + 14 = 127. A content width of 300 leaves
    // them 173; a width of 100 would leave -27, which becomes 0.
    double x = icon.maxX() + imageTextMargin, width = std::max(content.maxX() - x, 0.0);
    auto sizeOf = [&](ui::Label& label) { return ui::Size(width, label.sizeThatFits({width, content.height}).height); };
    titleLabel_->setFrame({{x, content.y}, sizeOf(*titleLabel_)});
    // Each text hangs from the last baseline of the one above, so a title that wraps pushes the
    // rest down. Without a subtitle the description follows the title.
    double baseline = titleLabel_->lastBaselineMaxY();
    if (subtitleLabel_) {
        placeLabel(*subtitleLabel_, {x, baseline + subtitleBaselineSpace.value(traits)}, sizeOf(*subtitleLabel_));
        baseline = subtitleLabel_->lastBaselineMaxY();
    }
    placeLabel(*descriptionLabel_, {x, baseline + descriptionBaselineSpace.value(traits)}, sizeOf(*descriptionLabel_));

    ui::Size offer = offerButton_->intrinsicContentSize();
    double belowTexts = descriptionLabel_->lastBaselineMaxY() + offerButtonSpace.value(traits);
    // The button sits at the bottom unless the texts reach further. In content 113 high, a button
    // of 28 starts at 85, but at 90 if the texts need that much, and then extends below the
    // content.
    offerButton_->setFrame({{x, std::max(belowTexts, content.maxY() - offer.height)}, offer});
}

}  // namespace quellan
