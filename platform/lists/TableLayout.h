#pragma once

#include "platform/lists/CollectionView.h"
#include "platform/lists/TableViewCell.h"

namespace ui {

class OpenRow;

class TableLayoutDelegate : public virtual CollectionViewDelegate {
public:
    virtual double heightForRow(CollectionView& list, IndexPath);  // by default 44, and more for large text sizes
    virtual double heightForHeader(CollectionView&, int /*section*/) { return 0; }
    virtual double heightForFooter(CollectionView&, int /*section*/) { return 0; }
    virtual CellEditingStyle editingStyle(CollectionView&, IndexPath) { return CellEditingStyle::none; }
    virtual bool shouldIndentWhileEditing(CollectionView&, IndexPath) { return true; }
    virtual void commitEditing(CollectionView&, CellEditingStyle, IndexPath) {}
};

// Arranges sections of full-width rows, and handles the editing of rows.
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

    // Replaces the estimated heights of rows near the visible part by their real heights. Returns the distance that the
    // visible rows have moved.
    double measure(const Rect& visible);

    // Editing.
    EditingControls editingControls(const CollectionViewCell& cell);
    void showDeleteButton(CollectionViewCell& cell);  // opens the row to show a delete button

    // The last row that was swiped open, even if isOver(). Null once the list has scrolled or changed.
    const Ref<OpenRow>& openRow() const { return openRow_; }
    void setOpenRow(Ref<OpenRow> row);
    void closeRow(const CollectionViewCell& cell);

protected:
    virtual double estimatedRowHeight() const { return 0; }  // 0: prepare() requests the heights of all rows
    virtual double estimatedHeaderHeight() const { return 0; }
    virtual double footerHeight() const { return 0; }  // the height of a footer below the last section
    virtual bool canEdit(IndexPath) const { return true; }
    virtual bool hasSeparator(IndexPath) const { return true; }

private:
    struct Section;

    Ref<TableLayoutDelegate> delegate() const;
    void readHeights(int section);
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
