/*
 * Shows apps as rows at the bottom of a card and turns taps on them into actions. apply() only
 * stores the lockups and the loader and marks the rows as stale; cells are created, filled and
 * placed in layoutMedia(), once the number of rows is known. Rows are reused between layouts and
 * filled again only if their lockup differs from the one they show. The touched row is remembered
 * by index, so code that replaces the lockups or drops that row also ends the touch.
 */
#include "quellan/today/ListTodayCardCollectionViewCell.h"

#include <algorithm>

#include "kit/artwork/ArtworkLoader.h"
#include "platform/input/Touch.h"
#include "platform/layers/Animation.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/flow/FlowController.h"
#include "quellan/lockups/SmallLockupCollectionViewCell.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/today/CardParts.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

constexpr int titleLines = 2;
constexpr Dimension listTopSpace{34, FontUseCase::todayCardTitle};  // from the title's last baseline to the first row
constexpr double listBottomMargin = 12;
constexpr DividerView::Style dividerStyle = DividerView::Style::todayCardList;

double rowHeight(const ui::TraitCollection& traits) {
    return SmallLockupView::preferredHeight(traits, cardLockupArtworkSize);
}

double listHeight(size_t rows, const ui::TraitCollection& traits) {
    // Without this case, rows - 1 would wrap around, as size_t is unsigned. Three rows of 60 with
    // dividers of 1 give 182.
    if (rows == 0) return 0;
    return double(rows) * rowHeight(traits) + double(rows - 1) * DividerView::height(dividerStyle, traits);
}

// The height of a text below its first baseline.
double textHeight(const std::optional<std::string>& text, const FontUseCase& useCase, double width, int lines) {
    ui::Font font = useCase.font(ui::systemTextTraits());
    // A text of height 40 with an ascender of 16 gives 24. A missing text gives -16, which takes
    // its ascender off the sum in size().
    return (text ? ui::textSize(*text, font, width, lines).height : 0) - font.ascender();
}

}  // namespace

constinit const TodayCardClass ListTodayCardCollectionViewCell::cellClass =
    todayCardClass<ListTodayCardCollectionViewCell>("TodayCardMediaList");

ui::Size ListTodayCardCollectionViewCell::size(const TodayCard& card, const TodayCardMediaList& media, bool isExpanded,
                                               TodayCardSizeCategory category, const PageTraitEnvironment& page,
                                               ui::Size fitting) {
    // A collapsed card has the fixed size of its category and shows only the rows that fit. An
    // expanded card ignores the category and grows with the number of lockups.
    if (!isExpanded) return cardSize(false, category, page, fitting);
    ui::TraitCollection traits = page.traitCollection();
    ui::EdgeInsets margins = cardMargins(true, page);
    double width = fitting.width - margins.left - margins.right;
    return {fitting.width,
            expandedHeadingSpace.value(traits) + textHeight(card.heading, FontUseCase::todayCardHeading, width, 1) +
                titleSpace.value(traits) + textHeight(card.title, FontUseCase::todayCardTitle, width, titleLines) +
                listTopSpace.value(traits) + listHeight(media.lockups.size(), traits) + listBottomMargin};
}

ListTodayCardCollectionViewCell::ListTodayCardCollectionViewCell() { titleLabel().setNumberOfLines(titleLines); }
ListTodayCardCollectionViewCell::~ListTodayCardCollectionViewCell() = default;

void ListTodayCardCollectionViewCell::apply(const TodayCard& card, const TodayCardMediaList& media,
                                            TodayCardSizeCategory, const PageTraitEnvironment& page,
                                            ArtworkLoader& loader) {
    // Must come before the lockups change, since the highlighted index refers to the old list.
    endTouch();
    lockups_ = media.lockups;
    artworkLoader_ = loader;
    // A null lockup makes fill() load the row again, even if the new list has the same lockup at
    // this index. showTexts() then requests the layout that does it.
    for (Row& row : rows_) row.lockup = nullptr;
    showTexts(card, page);
}

void ListTodayCardCollectionViewCell::forgetArtworkFetch(ArtworkLoader& loader) {
    for (Row& row : rows_) {
        forgetArtwork(*row.cell->artworkView(), loader);
        row.lockup = nullptr;
    }
    lockups_.clear();
    // From here on layoutMedia() does nothing, so the existing cells stay in place until the next
    // apply().
    artworkLoader_ = nullptr;
    endTouch();
}

void ListTodayCardCollectionViewCell::setExpanded(bool expanded) {
    // The comparison needs the old state, so it precedes the base call. The number of rows depends
    // on the state, and touches are tracked only in expanded cards.
    if (expanded != isExpanded()) {
        endTouch();
        setNeedsLayout();
    }
    TodayCardCollectionViewCell::setExpanded(expanded);
}

// Layout. The rows are at the bottom of the card.

void ListTodayCardCollectionViewCell::layoutMedia(const ui::Rect& area) {
    // setRowCount() and fill() dereference the loader.
    if (!artworkLoader_) return;
    ui::TraitCollection traits = traitCollection();
    size_t count = lockups_.size();
    if (!isExpanded()) {
        // The area begins at the title's last baseline, where layoutLabels() has cut it, so
        // listTopSpace is taken off in full.
        double room = area.height - listTopSpace.value(traits) - listBottomMargin;
        // The cast rounds down: a room of 250 and rows of 60 give 4. Large text can make the room
        // negative, which must not reach the cast to an unsigned type.
        count = std::min(count, size_t(std::max(room / rowHeight(traits), 0.0)));
    }
    setRowCount(count);
    // Counting up from the bottom edge keeps the list there, and any spare room goes between title
    // and list.
    double y = area.maxY() - listHeight(count, traits) - listBottomMargin;
    for (size_t i = 0; i < count; ++i) {
        bool isLast = i + 1 == count;
        fill(rows_[i], lockups_[i], isLast);
        ui::Rect frame{area.x, y, area.width,
                       rowHeight(traits) + (isLast ? 0 : DividerView::height(dividerStyle, traits))};
        ui::View& cell = *rows_[i].cell;
        // If the layout runs inside an animation, a new row would otherwise grow from an empty
        // frame. It gets its place at once, while existing rows move with the animation.
        if (cell.bounds().size() == ui::Size()) ui::withoutAnimation([&] { cell.setFrame(frame); });  // a new row
        cell.setFrame(frame);
        y = frame.maxY();
    }
}

void ListTodayCardCollectionViewCell::setRowCount(size_t count) {
    // endTouch() reads rows_ at the highlighted index, so it has to run before that row is
    // removed.
    if (highlightedRow_ && *highlightedRow_ >= count) endTouch();
    for (; rows_.size() > count; rows_.pop_back()) {
        // The fetch is given up while the cell is still at hand. This needs the loader, which
        // layoutMedia() has checked.
        forgetArtwork(*rows_.back().cell->artworkView(), *artworkLoader_);
        rows_.back().cell->removeFromSuperview();
    }
    while (rows_.size() < count) {
        auto cell = make<SmallLockupCollectionViewCell>();
        styleCardLockup(cell->lockupView());
        contentView().addSubview(cell);
        rows_.push_back({cell, nullptr});
    }
}

void ListTodayCardCollectionViewCell::fill(Row& row, const Ref<Lockup>& lockup, bool isLast) {
    // Set before the early return, because a row can become the last one, or cease to be, while
    // its lockup stays the same.
    row.cell->setDividerStyle(isLast ? std::nullopt : std::optional(dividerStyle));
    if (row.lockup == lockup) return;
    row.lockup = lockup;
    row.cell->lockupView().apply(*lockup);
    showArtwork(*row.cell->artworkView(), lockup->artwork, cardLockupArtworkSize, *artworkLoader_);
}

// Touches. Only one touch is handled at a time, by the row in which it began, even if it ends elsewhere.

void ListTodayCardCollectionViewCell::touchesBegan(const ui::Touches& touches) {
    if (isExpanded() && !currentTouch_ && !touches.empty()) {
        // The touch is kept even if it hits no row. Further touches are then ignored until this
        // one ends or is cancelled.
        currentTouch_ = touches.front();
        for (size_t i = 0; i < rows_.size(); ++i) {
            if (!rows_[i].cell->pointInside(currentTouch_->location(rows_[i].cell.get()))) continue;
            highlightedRow_ = i;
            rows_[i].cell->setHighlighted(true);
            break;
        }
    }
    TodayCardCollectionViewCell::touchesBegan(touches);
}

void ListTodayCardCollectionViewCell::touchesEnded(const ui::Touches& touches) {
    if (currentTouch_ && std::ranges::find(touches, currentTouch_) != touches.end()) {
        // The lockup is fetched before endTouch() clears the index. A drag yields null, so
        // scrolling that starts on a row doesn't open its app.
        auto lockup = highlightedRow_ && !isDragging() ? lockups_[*highlightedRow_] : nullptr;
        endTouch();
        // Runs after the highlight is gone, so the action meets a cell with no touch in progress.
        if (lockup && lockup->clickAction) perform(*this, lockup->clickAction, lockup->clickSender);
    }
    TodayCardCollectionViewCell::touchesEnded(touches);
}

void ListTodayCardCollectionViewCell::touchesCancelled(const ui::Touches& touches) {
    endTouch();
    TodayCardCollectionViewCell::touchesCancelled(touches);
}

void ListTodayCardCollectionViewCell::endTouch() {
    currentTouch_ = nullptr;
    // The exchange clears the index and returns the former one, so repeated calls do nothing more.
    if (auto row = std::exchange(highlightedRow_, std::nullopt)) rows_[*row].cell->setHighlighted(false);
}

}  // namespace quellan
