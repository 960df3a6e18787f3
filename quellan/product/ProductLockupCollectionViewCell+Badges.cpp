#include "quellan/product/ProductLockupCollectionViewCell.h"
#include "quellan/views/EditorsChoiceView.h"
#include "quellan/views/ReviewRatingView.h"

namespace quellan {

namespace {

std::optional<std::string> valueText(const Badge& badge, bool isCompact) {
    switch (badge.kind) {
        case BadgeKind::rating:
            return isCompact ? std::nullopt : badge.ratingFormatted;
        case BadgeKind::contentRating:
            return badge.contentRating;
        case BadgeKind::chartPosition:
            return badge.chartPosition;
        default:
            return {};
    }
}

Ref<ui::View> makeValueView(const Badge& badge, bool isCompact, bool isRegularPad) {
    if (badge.kind == BadgeKind::editorsChoice) return EditorsChoiceView::productBadge(isRegularPad);
    if (badge.kind != BadgeKind::rating) return nullptr;
    auto stars = make<ReviewRatingView>();
    stars->setRating(badge.rating.value_or(0));
    stars->setStarSize(badge.rating && !isCompact ? StarSize::medium : StarSize::small);
    return stars;
}

}  // namespace

void showBadge(BadgeView& view, const Badge& badge, bool isCompact, const PageTraitEnvironment& page) {
    view.setValueText(valueText(badge, isCompact));
    view.setValueView(makeValueView(badge, isCompact, isRegularPad(page.traitCollection())));
    view.setCaption(isCompact && badge.compactCaption ? badge.compactCaption : badge.caption);
    view.setAlignment(badge.kind == BadgeKind::rating ? ui::TextAlignment::natural : ui::TextAlignment::center);
}

void ProductLockupCollectionViewCell::showBadges(const std::vector<Ref<Badge>>& badges,
                                                 const PageTraitEnvironment& page) {
    constexpr size_t mostInFull = 3;
    bool isCompact = badges.size() > mostInFull && !isRegularPad(page.traitCollection());
    while (badgeStackView_->subviews().size() > badges.size())
        Ref<ui::View>(badgeStackView_->subviews().back())->removeFromSuperview();
    while (badgeStackView_->subviews().size() < badges.size()) badgeStackView_->addSubview(make<BadgeView>());
    for (size_t i = 0; i < badges.size(); ++i)
        showBadge(static_cast<BadgeView&>(*badgeStackView_->subviews()[i]), *badges[i], isCompact, page);
    badgeStackView_->setNeedsLayout();
}

}  // namespace quellan
