/*
 * Moves rows of views endlessly to the left with only as many views as the width needs. A display
 * link drives drift(), which shifts the common container stream_. Once it has moved by a whole
 * pitch, the offset drops back by that pitch, and the views that have left go to the end of their
 * rows with new items. Because both happen in the same step, the jump can't be seen. Layout
 * decides how many views a row has, and the data source is asked for views and content as needed.
 */
#include "quellan/today/RiverView.h"

#include <algorithm>
#include <cmath>

#include "platform/layers/Animation.h"

namespace quellan {

static constexpr double itemSpacing = 10;
static constexpr double speed = 10;                      // points per second
static constexpr double rowOrigins[] = {-30, -74, -30};  // the middle row is shifted by half an item

RiverView::RiverView(Weak<RiverRowDataSource> dataSource, ui::Size itemSize)
    : dataSource_(std::move(dataSource)), itemSize_(itemSize), stream_(make<ui::View>()) {
    // The rows reach beyond both side edges.
    setClipsToBounds(true);
    addSubview(stream_);
}

double RiverView::pitch() const { return itemSize_.width + itemSpacing; }

ui::Size RiverView::sizeThatFits(ui::Size available) {
    return {available.width, numberOfRows * itemSize_.height + (numberOfRows - 1) * itemSpacing};
}

// Items.

std::vector<Ref<ui::View>> RiverView::itemViews() const {
    std::vector<Ref<ui::View>> views;
    for (const Row& row : rows_) views.insert(views.end(), row.begin(), row.end());
    return views;
}

void RiverView::reloadItems() {
    for (int number = 0; number < numberOfRows; ++number) fill(number, 0);
    // Existing views are refilled above; the layout adds views if there were no items before, and
    // removes them if none are left.
    setNeedsLayout();
}

// Each row starts with another item, so that equal items are not above each other.
void RiverView::fill(int number, size_t from) {
    auto source = dataSource_.lock();
    int count = source ? source->numberOfItems() : 0;
    Row& row = rows_[size_t(number)];
    // With 12 items and firstContentIndex_ 0, the rows start with items 12 / 3 = 4, 12 / 2 = 6 and
    // 12 % 12 = 0. The remainder also keeps the index valid after the number of items has shrunk.
    for (size_t i = from; count > 0 && i < row.size(); ++i)
        source->fill(*row[i], (firstContentIndex_ + count / (numberOfRows - number) + int(i)) % count);
}

void RiverView::layoutSubviews() {
    View::layoutSubviews();
    auto source = dataSource_.lock();
    int count = source ? source->numberOfItems() : 0;
    ui::withoutAnimation([&] {
        stream_->setFrame({{-offset_, 0}, bounds().size()});
        for (int number = 0; number < numberOfRows; ++number) layOut(number, count);
    });
}

void RiverView::layOut(int number, int itemCount) {
    Row& row = rows_[size_t(number)];
    double x = rowOrigins[number], y = number * (itemSize_.height + itemSpacing);
    // With a width of 320, a pitch of 98 and x = -30 this is 448, so the row gets 5 views. The
    // fifth ends at 450 and still covers the right edge when the stream has moved by almost one
    // pitch. Without items the width is 0, and the row loses its views.
    double width = itemCount > 0 ? bounds().width + pitch() - x : 0;  // includes one item beyond the right edge
    size_t count = size_t(std::ceil(std::max(width, 0.0) / pitch())), former = row.size();
    for (; row.size() > count; row.pop_back()) row.back()->removeFromSuperview();
    while (row.size() < count) {
        // The source exists here, since without it itemCount and therefore count would be 0.
        row.push_back(dataSource_.lock()->makeView());
        stream_->addSubview(row.back());
    }
    // Only the added views need content; the others keep theirs.
    fill(number, former);
    for (size_t i = 0; i < count; ++i) row[i]->setFrame({{x + double(i) * pitch(), y}, itemSize_});
}

// Moves the first `count` views of each row to its end and fills them with the next items.
void RiverView::shiftItems(int count) {
    auto source = dataSource_.lock();
    if (!source || source->numberOfItems() <= 0) return;
    // The remaining views keep the right items: each moves `count` places forward while the start
    // index grows by the same number. With 12 items, a start of 10 and a shift of 3, the new start
    // is 1.
    firstContentIndex_ = (firstContentIndex_ + count) % source->numberOfItems();
    for (int number = 0; number < numberOfRows; ++number) {
        Row& row = rows_[size_t(number)];
        // After a long pause between frames, `count` can exceed the row's length. Then the whole
        // row is refilled.
        size_t leaving = std::min(size_t(count), row.size());
        std::ranges::rotate(row, row.begin() + std::ptrdiff_t(leaving));
        fill(number, row.size() - leaving);
    }
}

// Motion.

void RiverView::setAnimating(bool isAnimating) {
    isAnimating_ = isAnimating;
    updateMotion();
}

void RiverView::setHidden(bool hidden) {
    // The base call comes first, here and in the next two methods, because updateMotion() reads
    // the new state back from the view.
    View::setHidden(hidden);
    updateMotion();
}

void RiverView::setAlpha(double alpha) {
    View::setAlpha(alpha);
    updateMotion();
}

void RiverView::didMoveToWindow() {
    View::didMoveToWindow();
    updateMotion();
}

void RiverView::updateMotion() {
    bool isMoving = isAnimating_ && window() && !isHidden() && alpha() > 0;
    // Nothing to do if the link already matches the state, so updateMotion() can be called after
    // each change.
    if (isMoving == bool(displayLink_)) return;
    displayLink_ = nullptr;
    // Otherwise the time spent standing still would count as movement after the restart.
    lastTimestamp_.reset();
    if (!isMoving) return;
    // The river owns the link, so the link's callback holds the river only weakly.
    displayLink_ = make<ui::DisplayLink>([self = Weak<RiverView>(this)](ui::DisplayLink& link) {
        if (auto river = self.lock()) river->drift(link);
    });
}

void RiverView::drift(const ui::DisplayLink& link) {
    // The first call after a start has no former timestamp, so `past` is 0 and the stream stays
    // where it is.
    double time = link.targetTimestamp(), past = time - lastTimestamp_.value_or(time);
    lastTimestamp_ = time;
    offset_ += past * speed;
    // At a pitch of 98, an offset of 98.1 gives one pitch and leaves 0.1. An offset of 250 gives
    // two and leaves 54.
    int pitches = int(offset_ / pitch());
    offset_ -= pitches * pitch();
    ui::withoutAnimation([&] {
        if (pitches > 0) {
            shiftItems(pitches);
            // Rotated views still have the frames of their old places, which layOut() corrects.
            setNeedsLayout();
        }
        stream_->setFrame({{-offset_, 0}, bounds().size()});
    });
}

}  // namespace quellan
