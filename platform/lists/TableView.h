#pragma once

#include "platform/lists/TableLayout.h"

namespace ui {

class TableView;

// An action behind a row that is swiped open. The table closes the row after it.
struct SwipeAction {
    std::string title;
    Color color;
    std::function<void(View& source)> handler;
};

class TableViewDelegate : public virtual TableLayoutDelegate {
public:
    virtual Ref<View> viewForHeader(TableView&, int /*section*/) { return nullptr; }
    virtual std::optional<std::string> titleForHeader(TableView&, int /*section*/) { return std::nullopt; }
    virtual bool canEditRow(TableView&, IndexPath) { return true; }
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
    ~TableView() override;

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

    void beginUpdates();  // until endUpdates all changes are one batch
    void endUpdates();

    void setEditing(bool editing, bool animated = false) override;
    void layoutSubviews() override;

private:
    struct OpenRow;  // swiped open

    TableStyle style_;
    double estimatedRowHeight_ = 0;
    double estimatedHeaderHeight_ = 0;
    SeparatorStyle separatorStyle_ = SeparatorStyle::singleLine;
    Ref<View> tableFooterView_;
    std::unique_ptr<OpenRow> openRow_;
};

}  // namespace ui
