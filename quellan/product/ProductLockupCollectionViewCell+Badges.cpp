/*
 * Fills the row of badges and makes it fit the available width. Layout enters through
 * showBadgesFitting(), which chooses between full and compact texts and then lets
 * cutCaptionsFitting() shorten captions if the row is still too wide. The badge views are reused
 * from one pass to the next, so each pass sets all of their contents anew. fittedWidth_ prevents
 * this work from being repeated in every layout pass.
 */
#include <algorithm>
#include <numeric>
#include <ranges>

#include "quellan/product/ProductLockupCollectionViewCell.h"
#include "quellan/views/EditorsChoiceView.h"
#include "quellan/views/ReviewRatingView.h"

namespace quellan {

namespace {

std::optional<std::string> valueText(const Badge& badge, bool isCompact) {
    switch (badge.kind) {
        case BadgeKind::rating:
            // In compact form, the stars from makeValueView() stand alone, without the number.
            return isCompact ? std::nullopt : badge.ratingFormatted;
        case BadgeKind::contentRating:
            return badge.contentRating;
        case BadgeKind::chartPosition:
            return badge.chartPosition;
        case BadgeKind::editorsChoice:
        case BadgeKind::other:
            break;
    }
    return {};
}

Ref<ui::View> makeValueView(const Badge& badge, bool isCompact, bool isRegularPad) {
    if (badge.kind == BadgeKind::editorsChoice) return EditorsChoiceView::productBadge(isRegularPad);
    if (badge.kind != BadgeKind::rating) return nullptr;
    auto stars = make<ReviewRatingView>();
    stars->setRating(badge.rating.value_or(0));
    // A badge without a rating gets small stars with a rating of 0, even if there is room.
    stars->setStarSize(badge.rating && !isCompact ? StarSize::medium : StarSize::small);
    return stars;
}

}  // namespace

void showBadge(BadgeView& view, const Badge& badge, bool isCompact, const ui::TraitCollection& traits) {
    view.setValueText(valueText(badge, isCompact));
    view.setValueView(makeValueView(badge, isCompact, isRegularPad(traits)));
    // A badge without a compact caption keeps its full one, which cutCaptionsFitting() may still
    // shorten.
    view.setCaption(isCompact && badge.compactCaption ? badge.compactCaption : badge.caption);
    view.setAlignment(badge.kind == BadgeKind::rating ? ui::TextAlignment::natural : ui::TextAlignment::center);
}

void ProductLockupCollectionViewCell::showBadges(bool areCompact) {
    // Adjusts the number of views to the badges: with five views and three badges, the last two
    // go. The temporary Ref keeps a view alive while it is being removed from the list that holds
    // it.
    while (badgeStackView_->subviews().size() > badges_.size())
        Ref<ui::View>(badgeStackView_->subviews().back())->removeFromSuperview();
    while (badgeStackView_->subviews().size() < badges_.size()) badgeStackView_->addSubview(make<BadgeView>());
    for (size_t i = 0; i < badges_.size(); ++i) {
        auto& view = static_cast<BadgeView&>(*badgeStackView_->subviews()[i]);
        showBadge(view, *badges_[i], areCompact, traitCollection());
        // Lifts the limit of an earlier cutCaptionsFitting(); otherwise the row would be measured
        // with captions that are already cut.
        view.setWidestCaption(ui::unlimited);
    }
    badgeStackView_->setNeedsLayout();
}

// Uses the compact texts if there are many badges or the full texts do not fit, except on wide tablets.
void ProductLockupCollectionViewCell::showBadgesFitting(double width) {
    constexpr size_t mostInFull = 3;
    // Stores the new width and compares the old one. A second pass with 350 ends here, whereas
    // nullopt differs from every width and forces a new fit.
    if (std::exchange(fittedWidth_, width) == width) return;
    bool isRegular = isRegularPad(traitCollection());
    // Four badges start with compact texts, three are first tried in full.
    showBadges(badges_.size() > mostInFull && !isRegular);
    bool hasRoom = badgeStackView_->sizeThatFits({width, BadgeView::height(traitCollection())}).width <= width;
    if (!hasRoom && !isRegular) showBadges(true);
    cutCaptionsFitting(width);
}

// If the badges do not fit into the width, truncates the longest captions, all to the same width.
void ProductLockupCollectionViewCell::cutCaptionsFitting(double width) {
    const auto& views = badgeStackView_->subviews();
    auto widthOf = [&](const Ref<ui::View>& view) { return view->sizeThatFits({width, ui::unlimited}).width; };
    auto needed = [&] {
        // Three badges have two gaps, 2 * 8 = 16. The small spacing also counts on wide tablets,
        // where layOutRegular() spreads the badges evenly if its larger spacing does not fit.
        double gaps = compactBadgeSpacing * (double(views.size()) - 1);
        return std::accumulate(views.begin(), views.end(), gaps,
                               [&](double sum, const auto& view) { return sum + widthOf(view); });
    };
    // The test for an empty row also protects the search for the maximum below, which needs at
    // least one element.
    if (views.empty() || needed() <= width) return;
    double widest = std::ranges::max(views | std::views::transform(widthOf));
    // Lowers one common limit step by step, so shorter captions stay whole until it reaches them.
    // If captions set the widths, badges of 120, 80 and 60 need 276 with their gaps; for 250, the
    // limit falls to 94 and only the first is cut. At 0 the loop ends even if the row is still too
    // wide.
    do {
        --widest;
        for (const auto& view : views) static_cast<BadgeView&>(*view).setWidestCaption(widest);
    } while (widest > 0 && needed() > width);
}

}  // namespace quellan
