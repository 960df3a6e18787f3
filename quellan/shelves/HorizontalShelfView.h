#pragma once

#include <functional>
#include <map>
#include <optional>
#include <utility>

#include "platform/base/Observable.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/HorizontalShelfLayout.h"
#include "quellan/video/ScrollViewDelegateCoordinator.h"
#include "quellan/views/ViewReusePool.h"

namespace quellan {

enum class HorizontalShelfSelectionState { none, highlighted, selected };

// Provides the items of a shelf and their views.
class HorizontalShelfDataSource {
public:
    virtual ~HorizontalShelfDataSource() = default;

    virtual const HorizontalShelfLayout& layout() const = 0;
    virtual int numberOfItems() const = 0;
    virtual Ref<ui::CollectionViewCell> makeView() = 0;
    virtual void configure(ui::CollectionViewCell& view, int index) = 0;
    virtual void prepareForReuse(ui::CollectionViewCell& view) = 0;
    virtual void apply(HorizontalShelfSelectionState state, ui::CollectionViewCell& view) = 0;
};

class HorizontalShelfDelegate {
public:
    virtual ~HorizontalShelfDelegate() = default;

    virtual void willDisplay(ui::CollectionViewCell& view, int index) = 0;
    virtual void didEndDisplaying(ui::CollectionViewCell& view, int index) = 0;
};

// A horizontally scrolling row of items, arranged in columns. Creates and recycles views for the visible columns and a
// few beside them. In right-to-left languages, the whole view is mirrored: the first column is on the right, and
// offsets and frames are relative to the right edge.
class HorizontalShelfView : public ui::ScrollView {
public:
    explicit HorizontalShelfView(Ref<HorizontalShelfDataSource> dataSource);
    ~HorizontalShelfView() override;

    void setHorizontalShelfDelegate(Weak<HorizontalShelfDelegate> delegate) { delegate_ = std::move(delegate); }
    void setDidSelectHandler(std::function<bool(int index)> handler);  // the handler returns true to deselect the item

    int offscreenColumnCount() const { return offscreenColumnCount_; }  // columns prepared on each side
    void setOffscreenColumnCount(int count);
    bool snapToColumnAfterScrolling() const { return pagingCoordinator_ != nullptr; }
    void setSnapToColumnAfterScrolling(bool snaps);
    bool isPagingEnabled() const override { return false; }
    void setPagingEnabled(bool enabled) override;
    Ref<ScrollCoordinatorProtocol> scrollCoordinator() const { return scrollCoordinator_; }
    void setScrollCoordinator(Ref<ScrollCoordinatorProtocol> coordinator);

    void reloadData();  // configures all items again in the next layout pass; cancels the current touch
    void endDisplay();  // recycles all items; the next layout pass displays them again

    // The scroll offset (while decelerating, the target offset) and the columnPitch() that it was measured with, to
    // restore the position when the shelf is displayed again, maybe by another view.
    struct ScrollPosition {
        double offset = 0, columnPitch = 0;
    };
    ScrollPosition scrollPosition() const;
    void setScrollPosition(const ScrollPosition& position);

    std::optional<int> indexForItem(ui::Point content) const;  // a gap counts as part of the item before it
    Ref<ui::CollectionViewCell> viewForItem(int index) const;  // null unless displayed
    void selectItem(int index);
    void deselectItem();

    ui::Size contentSize() const override;
    ui::Size sizeThatFits(ui::Size available) override;
    ui::Size intrinsicContentSize() override;
    void layoutSubviews() override;

    void touchesBegan(const ui::Touches& touches) override;
    void touchesEnded(const ui::Touches& touches) override;
    void touchesCancelled(const ui::Touches& touches) override;

private:
    class SnapToColumnScrollCoordinator;
    struct Range {
        int first, end;

        bool contains(int index) const { return index >= first && index < end; }
    };

    // Geometry.
    double columnPitch() const;  // distance from the start of one column to the next
    Range itemsToShow() const;
    size_t mostItemsToShow() const;
    ui::Rect frameForItem(int index) const;

    void followReadingDirection();
    void settle();
    void installView(int index);
    void recycleView(int index);
    void recycleAllBut(Range shown);

    // Highlighting and selection.
    std::optional<int> itemHolding(const ui::View* view) const;
    void setMarkedItem(std::optional<int>& marked, std::optional<int> index);
    void showState(std::optional<int> index);

    const Ref<HorizontalShelfDataSource> dataSource_;
    Weak<HorizontalShelfDelegate> delegate_;
    std::function<bool(int)> didSelectHandler_;

    const Ref<ScrollViewDelegateCoordinator> coordinators_;
    Ref<ScrollCoordinatorProtocol> scrollCoordinator_;
    Ref<SnapToColumnScrollCoordinator> pagingCoordinator_;

    int offscreenColumnCount_ = 1;
    bool isReloadDue_ = false;
    double settledPitch_ = 0;  // columnPitch() when last laid out at rest
    std::map<int, Ref<ui::CollectionViewCell>> viewsByIndex_;
    ViewReusePool<ui::CollectionViewCell> viewPool_{0};  // its views are hidden subviews

    Ref<ui::Touch> currentTouch_;
    std::optional<int> highlightedItem_, selectedItem_;
    const ui::Subscription memoryWarning_;
};

}  // namespace quellan
