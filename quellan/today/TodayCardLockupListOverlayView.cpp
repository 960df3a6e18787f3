/*
 * Shows a row of tappable app icons, with or without captions, at the bottom of a card. apply()
 * reuses the item views of earlier cards, adds missing ones and hides the rest; count_ then tells
 * measuring and layout how many are in use. Each item measures itself from its icon and caption,
 * and the overlay centers it in a column of equal width. setExpanded() must be called before
 * apply(), which derives the margins from it.
 */
#include "quellan/today/TodayCardLockupListOverlayView.h"

#include <algorithm>
#include <limits>

#include "quellan/flow/FlowController.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"
#include "quellan/today/CardParts.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

constexpr size_t mostItems = 4;
// iconBottomSpace counts only without a caption; otherwise the two caption spaces replace it.
constexpr Dimension iconTopSpace{15, ui::TextStyle::body}, iconBottomSpace{15, ui::TextStyle::body};
constexpr Dimension captionBaselineSpace{19, FontUseCase::todayCardLockupListItem};  // from the icon to the baseline
constexpr Dimension captionBottomSpace{12, FontUseCase::todayCardLockupListItem};    // below the baseline

}  // namespace

// TodayCardLockupListItemView.

TodayCardLockupListItemView::TodayCardLockupListItemView()
    : artworkView_(ArtworkView::iconArtworkView()),
      label_(make<DynamicTypeLabel>(FontUseCase::todayCardLockupListItem)) {
    artworkView_->setShadow(lockupIconShadow);
    label_->setTextAlignment(ui::TextAlignment::center);
    label_->setTextColor(Theme::secondaryTextColor);
    addSubviews({artworkView_, label_});
    // The handler reads lockup_ at the time of the tap, so it is added once and still fits after
    // the view is reused.
    addTarget(this, ui::ControlEvent::touchUpInside, [this](Control&) {
        if (lockup_ && lockup_->clickAction) perform(*this, lockup_->clickAction, lockup_->clickSender);
    });
}

// `lockup` must not be null. Hiding the label changes the height, hence the new layout.
void TodayCardLockupListItemView::apply(const Ref<Lockup>& lockup, bool displaysLabel, ArtworkLoader& loader) {
    lockup_ = lockup;
    label_->setHidden(!displaysLabel);
    label_->setText(lockup->title);
    showArtwork(*artworkView_, lockup->artwork, iconArtworkSize, loader);
    setNeedsLayout();
}

ui::Size TodayCardLockupListItemView::sizeThatFits(ui::Size) {
    ui::TraitCollection traits = traitCollection();
    auto [width, height] = iconArtworkSize;
    height += iconTopSpace.value(traits);
    if (label_->isHidden()) return {width, height + iconBottomSpace.value(traits)};
    double caption = label_->sizeThatFits({width, std::numeric_limits<double>::max()}).height;
    // Measures from baseline to baseline. With unscaled dimensions, a one-line caption gives 62 +
    // 15 + 19 + 12 = 108, since its first and last baselines coincide; further lines add their
    // distance. Without a caption, the height is 62 + 15 + 15 = 92.
    return {width, height + captionBaselineSpace.value(traits) - label_->firstBaselineFromTop() + caption -
                       label_->lastBaselineFromBottom() + captionBottomSpace.value(traits)};
}

void TodayCardLockupListItemView::layoutSubviews() {
    Control::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    auto [width, height] = iconArtworkSize;
    artworkView_->setFrame({bounds().midX() - width / 2, iconTopSpace.value(traits), width, height});
    if (label_->isHidden()) return;
    // The baseline lies where sizeThatFits() assumes it, at 15 + 62 + 19 = 96 with unscaled
    // dimensions.
    placeLabel(*label_, {0, artworkView_->frame().maxY() + captionBaselineSpace.value(traits)},
               {bounds().width, label_->sizeThatFits(bounds().size()).height});
}

ui::View* TodayCardLockupListItemView::hitTest(ui::Point point) {
    return controlOrSurface(*this, Control::hitTest(point));
}

// TodayCardLockupListOverlayView.

void TodayCardLockupListOverlayView::apply(const TodayCardLockupListOverlay& overlay, TodayCard::Style,
                                           const PageTraitEnvironment& page, ArtworkLoader& loader) {
    // The background is white whatever the style of the card.
    setBackgroundColor(ui::Color::white());
    setLayoutMargins(cardMargins(isExpanded_, page));
    count_ = std::min(overlay.lockups.size(), mostItems);
    // Views are never removed: after a card with four apps, one with two hides the last two views
    // and keeps them for later.
    while (itemViews_.size() < count_) {
        itemViews_.push_back(make<TodayCardLockupListItemView>());
        addSubview(itemViews_.back());
    }
    for (size_t i = 0; i < itemViews_.size(); ++i) {
        itemViews_[i]->setHidden(i >= count_);
        if (i < count_) {
            itemViews_[i]->apply(overlay.lockups[i], overlay.displaysTitles, loader);
        } else {
            // Otherwise a hidden view would hold on to the artwork of the previous card.
            forgetArtwork(*itemViews_[i]->artworkView(), loader);
        }
    }
    setNeedsLayout();
}

void TodayCardLockupListOverlayView::forgetArtworkFetch(ArtworkLoader& loader) {
    for (const auto& item : itemViews_) forgetArtwork(*item->artworkView(), loader);
}

void TodayCardLockupListOverlayView::setExpanded(bool expanded) {
    isExpanded_ = expanded;
    divider_.setStyle(expanded ? std::optional(DividerView::Style::dividerOnly) : std::nullopt);
}

ui::Size TodayCardLockupListOverlayView::sizeThatFits(ui::Size available) {
    // Before the first apply() there is no item view, and front() would be undefined.
    if (count_ == 0) return {};
    return {available.width, itemViews_.front()->sizeThatFits(available).height};
}

void TodayCardLockupListOverlayView::layoutSubviews() {
    View::layoutSubviews();
    divider_.layOut(bounds());
    ui::Rect area = marginRect(*this);
    // The lower limit of 1 avoids a division by zero. With a width of 320 and four apps, a column
    // is 80 wide, and the icons of 62 start at 9, 89, 169 and 249 from the margin.
    double column = area.width / double(std::max(count_, size_t(1)));
    for (size_t i = 0; i < count_; ++i) {
        ui::Size size = itemViews_[i]->sizeThatFits(area.size());
        itemViews_[i]->setFrame({{area.x + column * (double(i) + 0.5) - size.width / 2, area.y}, size});
    }
}

}  // namespace quellan
