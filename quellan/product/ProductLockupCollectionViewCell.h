#pragma once

#include <functional>
#include <vector>

#include "kit/models/Badge.h"
#include "platform/controls/Button.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/offers/ProductBuyStack.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/BadgeView.h"

namespace velmora {
struct Lockup;
}

namespace quellan {

// The header of an app's page: icon, name, developer, buy button and a row of badges. After a few seconds, the tagline
// replaces the developer's name.
class ProductLockupCollectionViewCell : public ui::CollectionViewCell {
public:
    static const ui::CellClass cellClass;

    struct Header {
        Ref<Lockup> lockup;
        std::vector<Ref<Badge>> badges;
        ui::Size iconSize;
        bool isBelowUber = false;  // whether the page has a large header image
    };
    static ui::Size size(const Header& header, double width, const PageTraitEnvironment& page);

    ProductLockupCollectionViewCell();

    void apply(const Header& header, const PageTraitEnvironment& page);  // except the icon: load it into artworkView()
    void setDeveloperAction(std::function<void()> action) { developerAction_ = std::move(action); }
    void setMoreTapHandler(std::function<void(ui::Button&)> handler);  // null hides the button

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& developerLabel() const { return *developerLabel_; }
    DynamicTypeLabel& taglineLabel() const { return *taglineLabel_; }
    ProductBuyStack& buyStack() const { return *buyStack_; }
    ui::Button& moreButton() const { return *moreButton_; }
    StackView& badgeStackView() const { return *badgeStackView_; }
    const Ref<ArtworkView>& artworkView() const { return artworkView_; }

    void layoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

private:
    static constexpr double compactBadgeSpacing = 8;

    void showBadges(bool areCompact);
    void showBadgesFitting(double width);
    void cutCaptionsFitting(double width);

    bool hasTagline() const { return !taglineLabel_->text().value_or("").empty(); }
    void showTaglineSoon();
    void developerLabelTapped();
    void taglineLabelTapped();

    ui::View& subtitleLabel() const { return developerLabel_->isHidden() ? *taglineLabel_ : *developerLabel_; }
    void layOutTexts(const ui::Rect& column);
    void layOutCompact(const ui::Rect& area, const ui::Rect& column);
    void layOutRegular(const ui::Rect& column);

    const Ref<DynamicTypeLabel> titleLabel_, developerLabel_, taglineLabel_;
    const Ref<ProductBuyStack> buyStack_ = make<ProductBuyStack>(true);
    const Ref<ui::Button> moreButton_ = make<ui::Button>();
    const Ref<StackView> badgeStackView_;
    const Ref<ArtworkView> artworkView_ = ArtworkView::iconArtworkView();
    ui::Size iconSize_;
    std::vector<Ref<Badge>> badges_;
    std::optional<double> fittedWidth_;  // the width that the badges were last fitted to; nullopt: fit them again
    bool wasTaglineScheduled_ = false;
    std::function<void()> developerAction_;
    std::function<void(ui::Button&)> moreTapHandler_;
};

void showBadge(BadgeView& view, const Badge& badge, bool isCompact,
               const ui::TraitCollection& traits);  // isCompact: use shorter texts

}  // namespace quellan
