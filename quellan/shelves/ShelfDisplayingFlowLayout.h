#pragma once

#include <map>
#include <set>
#include <vector>

#include "platform/lists/FlowLayout.h"
#include "quellan/Kit.h"

namespace quellan {

// Provides the layout with the parameters of each section of a shelf page.
class CollectionViewDelegateShelfDisplayingFlowLayout : public virtual ui::FlowLayoutDelegate {
public:
    virtual bool shouldProvideBackground(ui::CollectionView&, ui::FlowLayout&, int section) = 0;
    // How far the background extends above and below each item.
    virtual ui::EdgeInsets insetForBackground(ui::CollectionView&, ui::FlowLayout&, int section) = 0;

    // Whether the layout arranges the section's items in columns. The section's spacings must then be 0, so that each
    // line of the base class's layout contains one item for each column.
    virtual bool shouldLayoutManageMultiColumn(ui::CollectionView&, ui::FlowLayout&, int section) = 0;
    virtual double totalMultiColumnMargin(ui::CollectionView&, ui::FlowLayout&, int section) = 0;  // sum of all gaps
    virtual int multiColumnCount(ui::CollectionView&, ui::FlowLayout&, int section) = 0;

    // Called after items or sections have changed, since the appearance of their neighbors may depend on them.
    virtual void neighborsDidChange(ui::CollectionView&) {}
};

// A flow layout for shelf pages. Adds colored backgrounds to some sections, and arranges others in a strict grid.
class ShelfDisplayingFlowLayout : public ui::FlowLayout {
public:
    static constexpr ui::ElementKind shelfBackgroundReusableViewKind = "shelfBackgroundReusableViewKind";

    ShelfDisplayingFlowLayout();

    std::set<int> visibleSections();  // with at least one visible item

    void prepare() override;
    std::optional<std::vector<ui::LayoutAttributes>> layoutAttributesForElements(const ui::Rect& rect) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForItem(ui::IndexPath path) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                          ui::IndexPath path) override;
    void finalizeCollectionViewUpdates() override;

protected:
    // The background behind an item, and the origin of an item in a grid. Nullopt in all other sections.
    std::optional<ui::LayoutAttributes> shelfBackgroundLayoutAttributes(ui::IndexPath item);
    std::optional<ui::Point> multiColumnOrigin(ui::IndexPath item) const;

private:
    using Delegate = CollectionViewDelegateShelfDisplayingFlowLayout;

    Ref<Delegate> shelfDelegate() const;
    std::vector<ui::Point> gridOrigins(Delegate& delegate, int section, int columns);

    std::map<int, ui::EdgeInsets> backgroundInsets_;            // for each section with a background
    std::map<int, std::vector<ui::Point>> multiColumnOrigins_;  // origins of the items, for each section in a grid
};

}  // namespace quellan
