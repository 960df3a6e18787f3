#pragma once

#include "platform/lists/OpenRow.h"
#include "platform/lists/TableLayout.h"

namespace ui {

class TableView;

class TableViewDelegate : public virtual TableLayoutDelegate {
public:
    virtual Ref<ReusableView> viewForHeader(TableView&, int /*section*/) { return nullptr; }
    virtual std::optional<std::string> titleForHeader(TableView&, int /*section*/) { return std::nullopt; }
    double heightForHeader(CollectionView& list, int section) override;  // by default the height of titleForHeader()
    virtual bool canEditRow(TableView&, IndexPath) { return true; }

    // Rows with actions can be swiped open. The table closes the row after an action. didEndEditingRow() gets nullopt
    // if the row was closed because the table's rows have changed.
    virtual std::optional<std::vector<SwipeAction>> trailingSwipeActions(TableView&, IndexPath) { return {}; }
    virtual void willBeginEditingRow(TableView&, IndexPath) {}
    virtual void didEndEditingRow(TableView&, std::optional<IndexPath>) {}
};

enum class TableStyle { plain, grouped };
enum class SeparatorStyle { singleLine, none };

// A collection view with a TableLayout. Its rows are the items.
class TableView : public CollectionView {
public:
    static constexpr double defaultRowHeight = TableLayout::defaultRowHeight;

    explicit TableView(TableStyle style = TableStyle::plain);

    TableStyle style() const { return style_; }
    double estimatedRowHeight() const { return estimatedRowHeight_; }  // 0: the heights of all rows are read at once
    void setEstimatedRowHeight(double height);
    double estimatedHeaderHeight() const { return estimatedHeaderHeight_; }
    void setEstimatedHeaderHeight(double height);
    void setSeparatorStyle(SeparatorStyle style);
    Ref<View> tableFooterView() const { return tableFooterView_; }  // keeps its height and gets the table's width
    void setTableFooterView(Ref<View> view);

    using CollectionView::dequeueCell;
    Ref<CollectionViewCell> dequeueCell(std::string_view identifier);  // if null, the caller must create the cell

    // All changes between these calls are one batch. Even an empty batch reads the heights of rows and footer again.
    using CollectionView::beginUpdates;
    using CollectionView::endUpdates;

    // While a row is swiped open, true takes effect after the row has closed, and false closes the row.
    void setEditing(bool editing, bool animated = false) override;
    void layoutSubviews() override;

protected:
    Ref<ReusableView> viewForSupplementary(ElementKind kind, IndexPath path) override;
    void didPlaceElements() override;

private:
    class Rows;
    class SwipeRecognizer;

    TableLayout& rows() const;
    Ref<TableViewDelegate> tableDelegate() const;

    void followMargins();
    void watchSwipes();
    double opening(Point distance) const;
    bool canSwipe(const PanGestureRecognizer& pan);
    void followSwipe(const PanGestureRecognizer& pan);
    void beginEditingRow(IndexPath path, std::vector<SwipeAction> actions);
    void endEditingRow(std::optional<IndexPath> path);

    TableStyle style_;
    double estimatedRowHeight_ = 0;
    double estimatedHeaderHeight_ = 0;
    SeparatorStyle separatorStyle_ = SeparatorStyle::singleLine;
    Ref<View> tableFooterView_;
    EdgeInsets followedMargins_;

    std::optional<IndexPath> swipedPath_;  // the row that a finger is about to open
    std::vector<SwipeAction> swipeActions_;
    double swipeStart_ = 0;  // by how much the row was open before the finger moved
    bool isEditingRow_ = false;
};

}  // namespace ui
