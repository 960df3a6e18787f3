#pragma once

#include "platform/lists/CollectionView.h"
#include "platform/lists/TableViewCell.h"

namespace ui {

class OpenRow;

class TableLayoutDelegate : public virtual CollectionViewDelegate {
public:
    virtual double heightForRow(CollectionView& list, IndexPath);  // 44, and more for large texts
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

    TableLayout();
    ~TableLayout() override;

    void prepare() override;
    Size collectionViewContentSize() override;
    std::optional<std::vector<LayoutAttributes>> layoutAttributesForElements(const Rect& rect) override;
    std::optional<LayoutAttributes> layoutAttributesForItem(IndexPath path) override;
    std::optional<LayoutAttributes> layoutAttributesForSupplementaryView(ElementKind kind, IndexPath path) override;
    bool shouldInvalidateLayout(const Rect& newBounds) override;
    InvalidationContext invalidationContext(const Rect& newBounds) override;
    void invalidateLayoutWithContext(const InvalidationContext& context) override;
    void renumber(const ListChanges& changes) override;

    // Estimated heights are asked for when their rows come near the visible part. Answers how far that has moved what
    // stands below its top.
    double measure(const Rect& visible);

    // Rows that are being edited.
    EditingControls editingControls(const CollectionViewCell& cell);
    void offerToRemove(CollectionViewCell& cell);

    // One row at a time stands open. It closes when the list scrolls or changes.
    const Ref<OpenRow>& openRow() const { return openRow_; }
    void setOpenRow(Ref<OpenRow> row);
    void closeRow(const CollectionViewCell& cell);

protected:
    virtual double estimatedRowHeight() const { return 0; }  // 0: heights are asked at once
    virtual double estimatedHeaderHeight() const { return 0; }
    virtual double footerHeight() const { return 0; }  // below the last row
    virtual bool canEdit(IndexPath) const { return true; }
    virtual bool hasSeparator(IndexPath) const { return true; }

private:
    struct Section;

    Ref<TableLayoutDelegate> delegate() const;
    void askForHeights(int section);
    void stack();
    double measureBetween(double top, double bottom, double edge);
    LayoutAttributes row(IndexPath path) const;
    LayoutAttributes supplementary(ElementKind kind, int section) const;

    std::vector<Section> sections_;
    Size contentSize_;
    int preparations_ = 0;
    Ref<OpenRow> openRow_;
};

}  // namespace ui
