#pragma once

#include <map>
#include <set>
#include <vector>

#include "platform/lists/FlowLayout.h"
#include "quellan/Kit.h"

namespace quellan {

// Answers for each section of a shelf page.
class CollectionViewDelegateShelfDisplayingFlowLayout : public virtual ui::FlowLayoutDelegate {
public:
    virtual bool shouldProvideBackground(ui::CollectionView&, ui::FlowLayout&, int section) = 0;
    // How far the ground reaches beyond each item, above and below.
    virtual ui::EdgeInsets insetForBackground(ui::CollectionView&, ui::FlowLayout&, int section) = 0;

    // The layout places the items in columns. It moves them within the lines that the flow has made, so the section's
    // spacings must be 0: as many items as there are columns have to fit into a line.
    virtual bool shouldLayoutManageMultiColumn(ui::CollectionView&, ui::FlowLayout&, int section) = 0;
    virtual double totalMultiColumnMargin(ui::CollectionView&, ui::FlowLayout&, int section) = 0;  // all gaps together
    virtual int multiColumnCount(ui::CollectionView&, ui::FlowLayout&, int section) = 0;

    // Rows or sections have come, gone or changed, perhaps next to others whose look depends on them.
    virtual void neighboursDidChange(ui::CollectionView&) {}
};

// A flow layout for shelf pages: a coloured ground behind the items of some sections, a strict grid for others.
class ShelfDisplayingFlowLayout : public ui::FlowLayout {
public:
    static constexpr ui::ElementKind shelfBackgroundReusableViewKind = "shelfBackgroundReusableViewKind";

    ShelfDisplayingFlowLayout();

    std::set<int> visibleSections();  // those with an item on the screen

    void prepare() override;
    std::optional<std::vector<ui::LayoutAttributes>> layoutAttributesForElements(const ui::Rect& rect) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForItem(ui::IndexPath path) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                          ui::IndexPath path) override;
    void finalizeCollectionViewUpdates() override;

protected:
    // The ground behind one item, and where an item stands that this layout places itself.
    std::optional<ui::LayoutAttributes> shelfBackgroundLayoutAttributes(ui::IndexPath item);
    std::optional<ui::Point> multiColumnOrigin(ui::IndexPath item) const;

private:
    using Delegate = CollectionViewDelegateShelfDisplayingFlowLayout;

    Ref<Delegate> shelfDelegate() const;
    std::vector<ui::Point> gridOrigins(Delegate& delegate, int section, int columns);

    std::map<int, ui::EdgeInsets> backgroundInsets_;            // for each section with a ground
    std::map<int, std::vector<ui::Point>> multiColumnOrigins_;  // of the items, for each section in columns
};

}  // namespace quellan
