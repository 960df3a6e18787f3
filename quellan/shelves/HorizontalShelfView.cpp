/*
 * Arranges the items of a data source in columns and keeps displayed views just for the visible
 * columns and some beside them. Items fill a column from top to bottom before the next one begins,
 * and horizontal positions follow from columnPitch(). A layout pass first corrects direction and
 * offset, then computes the range to show, recycles the views outside it and installs the missing
 * ones. reloadData() leaves the views alone until that pass, which then recycles and configures
 * the shown items again. Displayed views are in viewsByIndex_, spare ones in viewPool_.
 */
#include "quellan/shelves/HorizontalShelfView.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Application.h"
#include "platform/base/NotificationCenter.h"
#include "platform/input/TouchDelivery.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

HorizontalShelfView::HorizontalShelfView(Ref<HorizontalShelfDataSource> dataSource)
    : dataSource_(std::move(dataSource)),
      coordinators_(make<ScrollViewDelegateCoordinator>()),
      memoryWarning_(ui::NotificationCenter::main().observe(ui::Application::lowMemory, [this](const auto&) {
          // While a finger scrolls the shelf, the spare views are soon needed again, so they are
          // kept. The next layout pass sets the limit anew.
          if (!isTracking() && !isDragging()) viewPool_.setLimit(0);
      })) {
    setShowsHorizontalIndicator(false);
    setShowsVerticalIndicator(false);
    setAlwaysBounceHorizontal(true);
    setDecelerationRate(ui::DecelerationRate::fast);
    setInsetAdjustment(ui::InsetAdjustment::never);
    setDelegate(coordinators_);
    viewPool_.setCallsRemoveFromSuperview(false);
}

HorizontalShelfView::~HorizontalShelfView() = default;

void HorizontalShelfView::setOffscreenColumnCount(int count) {
    offscreenColumnCount_ = count;
    setNeedsLayout();
}

// Geometry.

double HorizontalShelfView::columnPitch() const {
    const HorizontalShelfLayout& layout = dataSource_->layout();
    return layout.itemSize.width + layout.itemSpacing.x;
}

ui::Size HorizontalShelfView::contentSize() const {
    const HorizontalShelfLayout& layout = dataSource_->layout();
    // A column that is partly filled counts in full: 7 items in 2 rows take ceil(3.5) = 4 columns.
    // The width then leaves out the spacing after the last column.
    double columns = std::ceil(double(dataSource_->numberOfItems()) / layout.rowsPerColumn);
    return {layout.contentMargin.left + columns * columnPitch() - layout.itemSpacing.x + layout.contentMargin.right,
            layout.height()};
}

ui::Size HorizontalShelfView::sizeThatFits(ui::Size available) {
    return {available.width, std::min(dataSource_->layout().height(), available.height)};
}

ui::Size HorizontalShelfView::intrinsicContentSize() { return {ui::noIntrinsicSize, dataSource_->layout().height()}; }

// The items of the visible columns and of offscreenColumnCount_ more on each side. Overscrolling does not change them.
HorizontalShelfView::Range HorizontalShelfView::itemsToShow() const {
    double pitch = columnPitch();
    if (pitch <= 0) return {0, 0};
    const HorizontalShelfLayout& layout = dataSource_->layout();
    double left = withinRange(contentOffset()).x - layout.contentMargin.left;
    // With pitch 100, left 250, width 320, 2 rows and 1 offscreen column, the columns run from 2 -
    // 1 = 1 up to but not including 6 + 1 = 7, which gives items 2 to 13.
    double first = std::floor(left / pitch) - offscreenColumnCount_;
    double end = std::ceil((left + bounds().width) / pitch) + offscreenColumnCount_;
    auto itemsBefore = [&](double column) {
        return int(std::clamp(column * layout.rowsPerColumn, 0.0, double(dataSource_->numberOfItems())));
    };
    return {itemsBefore(first), itemsBefore(end)};
}

// An upper bound for itemsToShow() at any offset. A width of 3.2 columns can touch 5 of them when
// both edges cut through a column, hence ceil(3.2) + 1. With 1 offscreen column on each side and 2
// rows, that makes 14 items.
size_t HorizontalShelfView::mostItemsToShow() const {
    double pitch = columnPitch();
    if (pitch <= 0) return 0;
    double columns = std::ceil(bounds().width / pitch) + 1 + 2 * offscreenColumnCount_;
    return size_t(columns * dataSource_->layout().rowsPerColumn);
}

ui::Rect HorizontalShelfView::frameForItem(int index) const {
    const HorizontalShelfLayout& layout = dataSource_->layout();
    int column = index / layout.rowsPerColumn, row = index % layout.rowsPerColumn;
    // With separators, an item also covers the gap to the row below it. The last row has no such
    // gap.
    bool reachesNext = layout.itemsHaveSeparators && row + 1 < layout.rowsPerColumn;
    return {layout.contentMargin.left + column * columnPitch(),
            layout.contentMargin.top + row * (layout.itemSize.height + layout.itemSpacing.y), layout.itemSize.width,
            layout.itemSize.height + (reachesNext ? layout.itemSpacing.y : 0)};
}

std::optional<int> HorizontalShelfView::indexForItem(ui::Point content) const {
    const HorizontalShelfLayout& layout = dataSource_->layout();
    double pitch = columnPitch();
    if (pitch <= 0) return {};
    double column = std::floor((content.x - layout.contentMargin.left) / pitch);
    double row = std::floor((content.y - layout.contentMargin.top) / (layout.itemSize.height + layout.itemSpacing.y));
    if (column < 0 || row < 0 || row >= layout.rowsPerColumn) return {};
    double index = column * layout.rowsPerColumn + row;
    // Compared before the cast, since a point far outside could give an index too large for int.
    // This also rules out the empty places in a last column that is not full.
    return index < dataSource_->numberOfItems() ? std::optional(int(index)) : std::nullopt;
}

// Views.

Ref<ui::CollectionViewCell> HorizontalShelfView::viewForItem(int index) const {
    auto found = viewsByIndex_.find(index);
    return found == viewsByIndex_.end() ? nullptr : found->second;
}

void HorizontalShelfView::reloadData() {
    isReloadDue_ = true;
    // Without a current touch, touchesEnded() ignores the finger that is still down, so it cannot
    // select an item of the new data.
    currentTouch_ = nullptr;
    setMarkedItem(highlightedItem_, {});
    setMarkedItem(selectedItem_, selectedItem_);  // drops the selection if the item no longer exists
    invalidateIntrinsicContentSize();
    setNeedsLayout();
}

void HorizontalShelfView::endDisplay() { recycleAllBut({0, 0}); }

void HorizontalShelfView::setScrollPosition(const ScrollPosition& position) {
    if (position.offset != scrollPosition().offset) setContentOffset({position.offset, 0});
    // Lets settle() convert the offset: 300 measured with pitch 100 is column 3, which becomes 360
    // with pitch 120.
    settledPitch_ = position.columnPitch;
}

void HorizontalShelfView::layoutSubviews() {
    // May make a reload due, so it runs before the flag is read. settle() may move the offset,
    // from which itemsToShow() derives the range.
    followReadingDirection();
    settle();
    Range shown = itemsToShow();
    // Set before views are recycled, since the limit is 0 at first and after a memory warning.
    viewPool_.setLimit(mostItemsToShow());
    recycleAllBut(shown);
    bool isReload = std::exchange(isReloadDue_, false);
    for (int index = shown.first; index < shown.end; ++index) {
        // Recycles each view just before installing its item again, so that the pool can hand back
        // the same view.
        if (isReload && viewsByIndex_.contains(index)) recycleView(index);
        if (!viewsByIndex_.contains(index)) installView(index);
    }
    ScrollView::layoutSubviews();
}

// In right-to-left languages, this view is mirrored, and installView() mirrors each item back.
void HorizontalShelfView::followReadingDirection() {
    bool isMirrored = layoutDirection() == ui::LayoutDirection::rightToLeft;
    if (isMirrored == layer().isMirrored()) return;
    layer().setMirrored(isMirrored);
    isReloadDue_ = true;
}

// Unless scrolling, keeps the first visible column in place after the item width has changed, and moves the offset back
// into the valid range after items were removed.
void HorizontalShelfView::settle() {
    // Leaves settledPitch_ untouched, so that a pitch change during scrolling is made up for once
    // the view rests.
    if (isMoving()) return;
    ui::Point offset = contentOffset();
    double pitch = columnPitch(), former = std::exchange(settledPitch_, pitch);
    if (former > 0 && former != pitch) offset.x = std::round(offset.x / former) * pitch;
    offset = withinRange(offset);
    if (offset != contentOffset()) setContentOffset(offset);
}

void HorizontalShelfView::installView(int index) {
    auto view = viewPool_.dequeue(index);  // preferably the item's former view: a reload keeps its video playing
    if (view) {
        view->setHidden(false);
    } else {
        view = dataSource_->makeView();
        addSubview(view);
    }
    view->layer().setMirrored(layer().isMirrored());
    view->setFrame(frameForItem(index));
    viewsByIndex_[index] = view;
    if (auto delegate = delegate_.lock()) delegate->willDisplay(*view, index);
    dataSource_->configure(*view, index);
    registerVideo(view);
    // recycleView() removed the state from the view, so an item that scrolls back in has to get
    // its own again.
    showState(index);
}

void HorizontalShelfView::recycleAllBut(Range shown) {
    auto isRemoved = [&](const auto& each) { return !shown.contains(each.first); };
    // Searches from the start each time, since recycleView() takes out the entry that the iterator
    // points to.
    while (true) {
        auto removed = std::ranges::find_if(viewsByIndex_, isRemoved);
        if (removed == viewsByIndex_.end()) return;
        recycleView(removed->first);
    }
}

void HorizontalShelfView::recycleView(int index) {
    // The index must be in viewsByIndex_, as mapped() is undefined for an empty node. From here
    // on, viewForItem() no longer finds the view.
    auto view = viewsByIndex_.extract(index).mapped();
    ui::TouchDelivery::shared().cancelPresses(*view);  // the view may be reused in place for another item
    if (auto delegate = delegate_.lock()) delegate->didEndDisplaying(*view, index);
    unregisterVideo(view);
    dataSource_->apply(HorizontalShelfSelectionState::none, *view);
    dataSource_->prepareForReuse(*view);
    view->setHidden(true);
    // A view that the pool does not accept has to leave the view tree, or it would remain there as
    // a hidden subview.
    if (!viewPool_.enqueue(view, index)) view->removeFromSuperview();
}

}  // namespace quellan
