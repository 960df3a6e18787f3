#pragma once

#include "quellan/shelves/PreparationObserver.h"
#include "quellan/shelves/ShelfDisplayingFlowLayout.h"

namespace quellan {

class CollectionViewDelegateTableFlowLayout : public virtual CollectionViewDelegateShelfDisplayingFlowLayout {
public:
    virtual double heightForGlobalHeaderView(ui::CollectionView&, ui::FlowLayout&) = 0;  // 0: no header
};

// A layout for shelf pages that adds one global header above all sections.
class CollectionViewTableFlowLayout : public ShelfDisplayingFlowLayout, public PreparationObserver {
public:
    static constexpr ui::ElementKind globalHeaderElementKind = "CollectionViewTableFlowLayout.globalHeaderElementKind";
    static constexpr ui::IndexPath globalHeaderPath = ui::IndexPath::single(0);

    // Whether the global header stays at the top of the page while the page is pulled down.
    bool globalHeaderAvoidsOverscroll() const { return globalHeaderAvoidsOverscroll_; }
    void setGlobalHeaderAvoidsOverscroll(bool avoids) { globalHeaderAvoidsOverscroll_ = avoids; }

    void prepare() override;
    ui::Size collectionViewContentSize() override;
    std::optional<std::vector<ui::LayoutAttributes>> layoutAttributesForElements(const ui::Rect& rect) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForItem(ui::IndexPath path) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForSupplementaryView(ui::ElementKind kind,
                                                                             ui::IndexPath path) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                          ui::IndexPath path) override;

    // If the global header avoids overscroll, scrolling invalidates only the header's frame.
    bool shouldInvalidateLayout(const ui::Rect& newBounds) override;
    ui::InvalidationContext invalidationContext(const ui::Rect& newBounds) override;
    void invalidateLayoutWithContext(const ui::InvalidationContext& context) override;

private:
    double headerHeight() const { return globalHeaderFrame_.height; }
    double headerTop(const ui::Rect& bounds) const;
    std::optional<ui::LayoutAttributes> belowHeader(std::optional<ui::LayoutAttributes> element) const;

    ui::Rect globalHeaderFrame_;
    bool globalHeaderAvoidsOverscroll_ = false;
};

}  // namespace quellan
