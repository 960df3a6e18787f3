#include <cmath>

#include "platform/input/GestureRecognizer.h"
#include "platform/lists/TableView.h"

// Rows that are swiped open. What they offer holds for the rows as they are: any change closes them first.

namespace ui {

// Begins on a row with actions, when the finger moves towards its start.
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

// How much of a way opens a row.
double TableView::opening(Point way) const {
    return layoutDirection() == LayoutDirection::rightToLeft ? way.x : -way.x;
}

bool TableView::canSwipe(const PanGestureRecognizer& pan) {
    Point way = pan.translation(this);
    if (std::abs(way.x) <= std::abs(way.y)) return false;
    auto path = indexPathForItem(pan.location(this) - way);
    auto cell = path ? cellForItem(*path) : nullptr;
    if (!cell) return false;
    swipedPath_.reset();
    const auto& open = rows().openRow();
    if (open && !open->isOver() && cell == &open->cell()) return true;

    auto delegate = tableDelegate();
    bool isEdited = isEditing() && !isEditingRow_;
    if (!delegate || isEdited || opening(way) < 0 || !delegate->canEditRow(*this, *path)) return false;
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
    double way = opening(pan.translation(this));
    if (begins) {
        swipeStart_ = row->shownWidth() - way;
    } else if (pan.state() == GestureRecognizer::State::changed) {
        row->pull(swipeStart_ + way);
    } else {
        row->letGo(pan.state() == GestureRecognizer::State::ended ? opening(pan.velocity(this)) : 0);
    }
}

void TableView::beginEditingRow(IndexPath path, std::vector<SwipeAction> actions) {
    auto cell = cellForItem(path);
    rows().setOpenRow({});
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
    isEditingRow_ = false;
    if (isEditing()) CollectionView::setEditing(true, true);
}

void TableView::setEditing(bool editing, bool animated) {
    if (!isEditingRow_) return CollectionView::setEditing(editing, animated);
    storeEditing(editing);
    if (!editing) rows().setOpenRow({});
}

}  // namespace ui
