/*
 * Implements what the cards share: shadow, rounded surfaces, heading, title, an optional overlay
 * and the switch between collapsed and expanded. showTexts() takes over a card's texts and colors
 * and requests a layout. layoutSubviews() then passes one shrinking rectangle through its steps:
 * the overlay takes the bottom, the labels take the top, and subclasses get the rest in
 * layoutMedia(). Subclasses that override setExpanded() or layoutSubviews() must call the base
 * method to keep this working.
 */
#include "quellan/today/TodayCardCollectionViewCell.h"

#include <algorithm>

#include "platform/views/Window.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/today/CardParts.h"
#include "quellan/views/ShadowView.h"

namespace quellan {

namespace {

constexpr double roundness = 14;
constexpr ui::Color darkGray{48 / 255.0, 48 / 255.0, 51 / 255.0};

ui::Color titleTextColor(TodayCard::Style style) {
    switch (style) {
        case TodayCard::Style::dark:
            return ui::Color::white();
        case TodayCard::Style::light:
            return darkGray;
        default:
            return ui::Color::black();
    }
}

}  // namespace

ui::Color headingTextColor(TodayCard::Style style) {
    switch (style) {
        case TodayCard::Style::dark:
            return ui::Color::white().withAlpha(0.65);
        case TodayCard::Style::light:
            return darkGray.withAlpha(0.45);
        default:
            return ui::Color::gray();
    }
}

ui::Size AnyTodayCardCollectionViewCell::cardSize(bool isExpanded, TodayCardSizeCategory category,
                                                  const PageTraitEnvironment& page, ui::Size fitting) {
    ui::Size card = page.todayPageCardSize(category);
    // Expanding changes only the width: a card of 335 x 400 in a fitting width of 375 becomes 375
    // x 400.
    return isExpanded ? ui::Size(fitting.width, card.height) : card;
}

AnyTodayCardCollectionViewCell::AnyTodayCardCollectionViewCell()
    : shadowView_(make<ShadowView>()),
      headingLabel_(make<DynamicTypeLabel>(FontUseCase::todayCardHeading)),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::todayCardTitle, 3, ui::LineBreak::wordWrap)) {
    shadowView_->setShadow(cardShadow);
    shadowView_->setCorner(roundness, CornerStyle::continuous);
    setBackgroundView(make<ui::View>());
    // Inserted after the background view has been set and at index 0, so that the shadow lies
    // behind it.
    insertSubview(shadowView_, 0);
    // Both surfaces clip their content to the rounded corners. The shadow needs a view outside
    // them, as clipping would cut it off.
    for (ui::View* surface : {backgroundView().get(), &contentView()}) {
        surface->setClipsToBounds(true);
        surface->setContinuousCornerRadius(roundness);
    }
    contentView().addSubviews({headingLabel_, titleLabel_});
}

void AnyTodayCardCollectionViewCell::setExpanded(bool expanded) {
    isExpanded_ = expanded;
    // An expanded card has square corners, so the rounded shadow would no longer match it.
    shadowView_->setHidden(expanded);
    backgroundView()->setContinuousCornerRadius(expanded ? 0 : roundness);
    contentView().setContinuousCornerRadius(expanded ? 0 : roundness);
    if (overlay_) overlay_->setExpanded(expanded);
}

void AnyTodayCardCollectionViewCell::setOverlay(Ref<AnyTodayCardCellOverlay> overlay) {
    if (overlay_) overlay_->view().removeFromSuperview();
    overlay_ = std::move(overlay);
    // Requested before the early return, because removing an overlay also gives its room back to
    // the media.
    setNeedsLayout();
    if (!overlay_) return;
    // The new overlay has missed earlier calls of setExpanded(), so it is told the current state.
    overlay_->setExpanded(isExpanded_);
    contentView().addSubview(overlay_->view());
}

void AnyTodayCardCollectionViewCell::showTexts(const TodayCard& card, const PageTraitEnvironment& page) {
    headingLabel_->setText(card.heading);
    headingLabel_->setTextColor(headingTextColor(card.style));
    titleLabel_->setText(card.title);
    titleLabel_->setTextColor(titleTextColor(card.style));
    backgroundView()->setBackgroundColor(card.backgroundColor.value_or(ui::Color::white()));
    // The margins follow the state at the time of this call, so setExpanded() has to come before
    // it for them to match.
    contentView().setLayoutMargins(cardMargins(isExpanded_, page));
    setNeedsLayout();
}

// Layout.

void AnyTodayCardCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    shadowView_->setFrame(bounds());
    ui::Rect area = contentView().bounds();
    // Runs before the margins are applied, so that the overlay spans the full width of the card.
    layoutOverlay(area);
    ui::EdgeInsets margins = contentView().layoutMargins();
    area = area.inset({0, margins.left, 0, margins.right});
    layoutLabels(area);
    layoutMedia(area);
    layoutBackgrounds();
}

void AnyTodayCardCollectionViewCell::layoutOverlay(ui::Rect& area) {
    // A hidden overlay takes no room.
    if (!overlay_ || overlay_->view().isHidden()) return;
    double height = overlay_->view().sizeThatFits(contentView().bounds().size()).height;
    overlay_->view().setFrame({area.x, area.maxY() - height, area.width, height});
    // With a card height of 400 and an overlay of 60, the overlay starts at 340 and the labels and
    // media get the 340 above it.
    area.height -= height;
}

void AnyTodayCardCollectionViewCell::layoutLabels(ui::Rect& area) {
    ui::TraitCollection traits = traitCollection();
    // Positions are baselines, not frame edges, so the distances hold for fonts of any size.
    double heading = area.y + (isExpanded_ ? expandedHeadingSpace : headingSpace).value(traits);
    placeLabel(*headingLabel_, {area.x, heading}, {area.width, headingLabel_->sizeThatFits(area.size()).height});
    // Measured from the heading's last baseline: a heading that ends at 50 with 5 below its
    // baseline puts the title's first baseline at 45 + titleSpace.
    double title = headingLabel_->frame().maxY() - headingLabel_->lastBaselineFromBottom() + titleSpace.value(traits);
    // A large heading can use up the area, so the height is kept from going negative.
    ui::Size room{area.width, std::max(area.maxY() - title, 0.0)};
    placeLabel(*titleLabel_, {area.x, title}, {area.width, titleLabel_->sizeThatFits(room).height});
    // The area now begins at the title's last baseline, from which subclasses measure their own
    // spacing. If the title ends at 120 with 6 below the baseline, the new top is 114.
    area = area.inset({titleLabel_->frame().maxY() - titleLabel_->lastBaselineFromBottom() - area.y, 0, 0, 0});
}

// In compact widths, backgrounds are as wide as the window, so that they don't move when the card expands.
void AnyTodayCardCollectionViewCell::layoutBackgrounds() {
    ui::Rect area = backgroundView()->bounds();
    bool isCompact = traitCollection().horizontalSizeClass != ui::SizeClass::regular;
    // Outside a window there is no width to take over, so the background view's own width stays.
    // Only the width is changed, and the background view clips what sticks out of a collapsed
    // card.
    if (window() && isCompact) area.width = window()->bounds().width;
    for (const auto& view : backgroundView()->subviews()) view->setFrame(area);
}

// A collapsed card is tappable as a whole. In an expanded card, touches go to the subviews.
ui::View* AnyTodayCardCollectionViewCell::hitTest(ui::Point point) {
    ui::View* hit = CollectionViewCell::hitTest(point);
    return isExpanded_ ? hit : controlOrSurface(*this, hit);
}

}  // namespace quellan
