/*
 * Turns a sideways pan into an open row with action buttons. Before a pan begins, canSwipe() finds
 * the row and stores its path and actions; followSwipe() has beginEditingRow() make an OpenRow
 * from them and passes the finger's movement on to it. isEditingRow_ stays true until the row's
 * end callback reaches endEditingRow(), and meanwhile setEditing() stores its value and closes the
 * row on false.
 */
#include <cmath>

#include "platform/input/GestureRecognizer.h"
#include "platform/lists/TableView.h"

// Rows that are swiped open. Any change of the table closes them, because their actions may refer to old index paths.

namespace ui {

// Begins on a row with actions when the finger moves towards the row's start, and on an open row in both directions.
class TableView::SwipeRecognizer : public PanGestureRecognizer {
public:
    explicit SwipeRecognizer(Weak<TableView> table) : table_(std::move(table)) {}

protected:
    bool canBegin() override {
        auto table = table_.lock();
        return table && table->canSwipe(*this);
    }

private:
    Weak<TableView> table_;
};

void TableView::watchSwipes() {
    auto swipe = make<SwipeRecognizer>(this);
    swipe->addTarget(this, [this](GestureRecognizer& pan) { followSwipe(static_cast<PanGestureRecognizer&>(pan)); });
    addGestureRecognizer(swipe);
}

// The part of a movement that opens a row; negative if it closes the row.
double TableView::opening(Point distance) const {
    return layoutDirection() == LayoutDirection::rightToLeft ? distance.x : -distance.x;
}

bool TableView::canSwipe(const PanGestureRecognizer& pan) {
    Point distance = pan.translation(this);
    if (std::abs(distance.x) <= std::abs(distance.y)) return false;
    // Subtracting the movement gives the point where the finger came down: at x 188 after moving
    // by -12, that is 200.
    auto path = indexPathForItem(pan.location(this) - distance);
    auto cell = path ? cellForItem(*path) : nullptr;
    if (!cell) return false;
    // Stays empty for the row that is already open, so followSwipe() keeps its OpenRow instead of
    // making another.
    swipedPath_.reset();
    const auto& open = rows().openRow();
    if (open && !open->isOver() && cell == &open->cell()) return true;

    auto delegate = tableDelegate();
    bool isEdited = isEditing() && !isEditingRow_;
    if (!delegate || isEdited || opening(distance) < 0 || !delegate->canEditRow(*this, *path)) return false;
    swipeActions_ = delegate->trailingSwipeActions(*this, *path).value_or(std::vector<SwipeAction>());
    if (swipeActions_.empty()) return false;
    swipedPath_ = path;
    return true;
}

void TableView::followSwipe(const PanGestureRecognizer& pan) {
    bool begins = pan.state() == GestureRecognizer::State::began;
    if (begins && swipedPath_) beginEditingRow(*swipedPath_, std::exchange(swipeActions_, {}));
    Ref<OpenRow> row = rows().openRow();
    if (!row || row->isOver()) return;
    double distance = opening(pan.translation(this));
    if (begins) {
        // If the row is open by 80 when the pan begins at distance 10, this is 70; a pull at the
        // same point gives 80 again, without a jump.
        swipeStart_ = row->shownWidth() - distance;
    } else if (pan.state() == GestureRecognizer::State::changed) {
        row->pull(swipeStart_ + distance);
    } else {
        row->endPull(pan.state() == GestureRecognizer::State::ended ? opening(pan.velocity(this)) : 0);
    }
}

void TableView::beginEditingRow(IndexPath path, std::vector<SwipeAction> actions) {
    auto cell = cellForItem(path);
    rows().setOpenRow({});
    // The delegate may change the table when the former row closes, so the path must still lead to
    // the same cell.
    if (!cell || cellForItem(path) != cell) return;
    isEditingRow_ = true;
    auto end = [table = Weak<TableView>(this)](std::optional<IndexPath> last) {
        if (auto self = table.lock()) self->endEditingRow(last);
    };
    rows().setOpenRow(make<OpenRow>(*this, *cell, std::move(actions), end));
    if (auto delegate = tableDelegate()) delegate->willBeginEditingRow(*this, path);
}

void TableView::endEditingRow(std::optional<IndexPath> path) {
    if (auto delegate = tableDelegate()) delegate->didEndEditingRow(*this, path);
    // Cleared after the delegate's call: a setEditing() from there is only stored, and the next
    // line applies a stored true.
    isEditingRow_ = false;
    if (isEditing()) CollectionView::setEditing(true, true);
}

void TableView::setEditing(bool editing, bool animated) {
    if (!isEditingRow_) return CollectionView::setEditing(editing, animated);
    // Stored before the row closes, because endEditingRow() reads isEditing().
    storeEditing(editing);
    if (!editing) rows().setOpenRow({});
}

}  // namespace ui
