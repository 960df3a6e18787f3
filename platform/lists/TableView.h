#pragma once

#include "platform/lists/OpenRow.h"
#include "platform/lists/TableLayout.h"

namespace ui {

class TableView;

class TableViewDelegate : public virtual TableLayoutDelegate {
public:
    virtual Ref<ReusableView> viewForHeader(TableView&, int /*section*/) { return nullptr; }
    virtual std::optional<std::string> titleForHeader(TableView&, int /*section*/) { return std::nullopt; }
    double heightForHeader(CollectionView& list, int section) override;  // of the title, if there is one
    virtual bool canEditRow(TableView&, IndexPath) { return true; }

    // Rows with actions can be swiped open. The table closes the row after an action; the end of its editing has no
    // path when it closed because the rows changed.
    virtual std::optional<std::vector<SwipeAction>> trailingSwipeActions(TableView&, IndexPath) { return {}; }
    virtual void willBeginEditingRow(TableView&, IndexPath) {}
    virtual void didEndEditingRow(TableView&, std::optional<IndexPath>) {}
};

enum class TableStyle { plain, grouped };
enum class SeparatorStyle { singleLine, none };

// A collection view with a table layout: a row is an item.
class TableView : public CollectionView {
public:
    static constexpr double defaultRowHeight = TableLayout::defaultRowHeight;

    explicit TableView(TableStyle style = TableStyle::plain);

    TableStyle style() const { return style_; }
    double estimatedRowHeight() const { return estimatedRowHeight_; }  // 0: heights are asked at once
    void setEstimatedRowHeight(double height);
    double estimatedHeaderHeight() const { return estimatedHeaderHeight_; }
    void setEstimatedHeaderHeight(double height);
    SeparatorStyle separatorStyle() const { return separatorStyle_; }
    void setSeparatorStyle(SeparatorStyle style);
    Ref<View> tableFooterView() const { return tableFooterView_; }  // its height by its owner, its width the table's
    void setTableFooterView(Ref<View> view);

    using CollectionView::dequeueCell;
    Ref<CollectionViewCell> dequeueCell(std::string_view identifier);  // may be none: the caller makes the cell

    // Until the end all changes are one batch. Heights and the footer's frame are read again, also without changes.
    using CollectionView::beginUpdates;
    using CollectionView::endUpdates;

    void setEditing(bool editing, bool animated = false) override;  // true waits for an open row, false closes it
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
    double opening(Point way) const;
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

    std::optional<IndexPath> swipedPath_;  // of the row that a finger is about to open
    std::vector<SwipeAction> swipeActions_;
    double swipeStart_ = 0;  // how far the row stood open before the finger moved
    bool isEditingRow_ = false;
};

}  // namespace ui
