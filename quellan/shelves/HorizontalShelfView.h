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

// The items of a shelf and the views that show them.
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

// A row that scrolls sideways, its items in columns of one or several. It makes views for what is in sight and uses
// them again. Where people read from right to left the first column stands on the right; offsets and frames count from
// there.
class HorizontalShelfView : public ui::ScrollView {
public:
    explicit HorizontalShelfView(Ref<HorizontalShelfDataSource> dataSource);
    ~HorizontalShelfView() override;

    void setHorizontalShelfDelegate(Weak<HorizontalShelfDelegate> delegate) { delegate_ = std::move(delegate); }
    void setDidSelectHandler(std::function<bool(int index)> handler);  // true: the item does not stay selected

    int offscreenColumnCount() const { return offscreenColumnCount_; }  // kept ready on each side
    void setOffscreenColumnCount(int count);
    bool snapToColumnAfterScrolling() const { return pagingCoordinator_ != nullptr; }
    void setSnapToColumnAfterScrolling(bool snaps);
    bool isPagingEnabled() const override { return false; }
    void setPagingEnabled(bool enabled) override;
    Ref<ScrollCoordinatorProtocol> scrollCoordinator() const { return scrollCoordinator_; }
    void setScrollCoordinator(Ref<ScrollCoordinatorProtocol> coordinator);

    void reloadData();  // fills all views anew, by the layout of that moment; a touch under way selects nothing
    void endDisplay();  // of all items; the next layout pass shows them again

    // Where it rests or comes to rest, with columns of this pitch. A row may be given the place of another.
    struct Place {
        double offset = 0, columnPitch = 0;
    };
    Place place() const;
    void setPlace(const Place& place);

    std::optional<int> indexForItem(ui::Point content) const;  // a column's gaps belong to the item before them
    Ref<ui::CollectionViewCell> viewForItem(int index) const;  // none unless shown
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
    double columnPitch() const;  // from one column to the next
    Range itemsToShow() const;
    size_t mostItemsToShow() const;
    ui::Rect frameForItem(int index) const;

    void followReadingDirection();
    void settle();
    void installView(int index);
    void recycleView(int index);
    void recycleAllBut(Range shown);

    // The item under the finger and the selected one. Both may be gone by now: then they count as none.
    std::optional<int> itemHolding(const ui::View* view) const;
    void change(std::optional<int>& marked, std::optional<int> index);
    void showState(std::optional<int> index);

    const Ref<HorizontalShelfDataSource> dataSource_;
    Weak<HorizontalShelfDelegate> delegate_;
    std::function<bool(int)> didSelectHandler_;

    const Ref<ScrollViewDelegateCoordinator> coordinators_;
    Ref<ScrollCoordinatorProtocol> scrollCoordinator_;
    Ref<SnapToColumnScrollCoordinator> pagingCoordinator_;

    int offscreenColumnCount_ = 1;
    bool isReloadDue_ = false;
    double settledPitch_ = 0;  // the columns' when it last came to rest
    std::map<int, Ref<ui::CollectionViewCell>> viewsByIndex_;
    ViewReusePool<ui::CollectionViewCell> viewPool_{0};  // hidden subviews

    Ref<ui::Touch> currentTouch_;
    std::optional<int> highlightedItem_, selectedItem_;
    const ui::Subscription memoryWarning_;
};

}  // namespace quellan
