#pragma once

#include "platform/lists/CollectionView.h"
#include "platform/lists/TableViewCell.h"

namespace ui {

class TableLayoutDelegate : public virtual CollectionViewDelegate {
public:
    virtual double heightForRow(CollectionView&, IndexPath);  // 44
    virtual double heightForHeader(CollectionView&, int /*section*/) { return 0; }
    virtual double heightForFooter(CollectionView&, int /*section*/) { return 0; }
    virtual CellEditingStyle editingStyle(CollectionView&, IndexPath) { return CellEditingStyle::none; }
    virtual bool shouldIndentWhileEditing(CollectionView&, IndexPath) { return true; }
    virtual void commitEditing(CollectionView&, CellEditingStyle, IndexPath) {}
};

// Full-width rows stacked by section, with editing.
class TableLayout : public CollectionViewLayout {
public:
    static constexpr double defaultRowHeight = 44;

    void prepare() override;
    Size collectionViewContentSize() override;
    std::optional<std::vector<LayoutAttributes>> layoutAttributesForElements(const Rect& rect) override;
    std::optional<LayoutAttributes> layoutAttributesForItem(IndexPath path) override;
    std::optional<LayoutAttributes> layoutAttributesForSupplementaryView(ElementKind kind, IndexPath path) override;
    bool shouldInvalidateLayout(const Rect& newBounds) override;

protected:
    virtual double estimatedRowHeight() const { return 0; }  // 0: heights are asked at once
    virtual double estimatedHeaderHeight() const { return 0; }
    virtual double footerHeight() const { return 0; }  // below the last row

private:
    struct Section;

    std::vector<std::shared_ptr<Section>> sections_;
    Size contentSize_;
};

}  // namespace ui
