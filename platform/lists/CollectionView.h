#pragma once

#include <set>
#include <vector>

#include "platform/base/IndexPath.h"
#include "platform/lists/CollectionViewCell.h"
#include "platform/lists/CollectionViewLayout.h"
#include "platform/lists/ScrollView.h"

namespace ui {

class CollectionView;
class ListChanges;

class CollectionViewDataSource {
public:
    virtual ~CollectionViewDataSource() = default;

    virtual int numberOfSections(CollectionView&) { return 1; }
    virtual int numberOfItems(CollectionView&, int /*section*/) { return 0; }
    virtual Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path);  // override if there are items
    virtual Ref<ReusableView> viewForSupplementary(CollectionView&, ElementKind, IndexPath) { return {}; }
    virtual bool canMoveItem(CollectionView&, IndexPath) { return false; }
    virtual void moveItem(CollectionView&, IndexPath /*from*/, IndexPath /*to*/) {}
};

class CollectionViewDelegate : public virtual ScrollViewDelegate {
public:
    virtual void willDisplayCell(CollectionView&, CollectionViewCell&, IndexPath) {}
    virtual void didEndDisplayingCell(CollectionView&, CollectionViewCell&, IndexPath) {}
    virtual void willDisplaySupplementary(CollectionView&, ReusableView&, ElementKind, IndexPath) {}
    virtual void didEndDisplayingSupplementary(CollectionView&, ReusableView&, ElementKind, IndexPath) {}
    virtual bool shouldHighlightItem(CollectionView&, IndexPath) { return true; }
    virtual bool shouldSelectItem(CollectionView&, IndexPath) { return true; }
    virtual void didSelectItem(CollectionView&, IndexPath) {}
    virtual void didDeselectItem(CollectionView&, IndexPath) {}
    virtual IndexPath targetForMove(CollectionView&, IndexPath /*from*/, IndexPath proposed) { return proposed; }
};

class PrefetchDataSource {
public:
    virtual ~PrefetchDataSource() = default;

    virtual void prefetchItems(CollectionView&, const std::vector<IndexPath>& paths) = 0;
};

enum class ScrollPosition { top, left, centeredHorizontally };

// Shows the items of a data source, arranged by a layout. Creates views only for the visible part.
class CollectionView : public ScrollView {
public:
    explicit CollectionView(Ref<CollectionViewLayout> layout);
    ~CollectionView() override;

    const Weak<CollectionViewDataSource>& dataSource() const { return dataSource_; }
    void setDataSource(Weak<CollectionViewDataSource> source);
    const Weak<PrefetchDataSource>& prefetchDataSource() const { return prefetchDataSource_; }
    void setPrefetchDataSource(Weak<PrefetchDataSource> source) { prefetchDataSource_ = std::move(source); }

    // Reuse. The default identifier is the name of the class. Dequeuing is fatal if no class is registered.
    void registerCell(const CellClass& cellClass, std::string_view identifier = {});
    void registerSupplementary(ElementKind kind, const CellClass& cellClass, std::string_view identifier = {});
    Ref<CollectionViewCell> dequeueCell(std::string_view identifier, IndexPath path);
    Ref<ReusableView> dequeueSupplementary(ElementKind kind, std::string_view identifier, IndexPath path);

    // Items, and the views that are shown at present.
    int numberOfSections();
    int numberOfItems(int section);
    Ref<CollectionViewCell> cellForItem(IndexPath path);                         // null unless shown
    Ref<ReusableView> supplementaryView(ElementKind kind, IndexPath path);       // null unless shown
    std::optional<IndexPath> indexPath(const ReusableView& view);                // nullopt unless shown
    std::optional<IndexPath> indexPathForItem(Point point);                      // `point` is in the content
    std::vector<Ref<CollectionViewCell>> visibleCells();                         // sorted by index path
    std::vector<IndexPath> indexPathsForVisibleItems();                          // sorted
    std::vector<Ref<ReusableView>> visibleSupplementaryViews(ElementKind kind);  // sorted by index path
    Rect visibleBounds();  // the part of the bounds that is not clipped by scroll views around the list

    // Changes. Call after the data has changed, or change the data within performBatchUpdates(). Deleted, reloaded and
    // moved items are given by their old paths, inserted items and the targets of moves by their new paths.
    void reloadData();
    void reloadSections(const std::set<int>& sections);
    void reloadItems(const std::vector<IndexPath>& paths);
    void insertItems(const std::vector<IndexPath>& paths);
    void deleteItems(const std::vector<IndexPath>& paths);
    void moveItem(IndexPath from, IndexPath to);
    void insertSections(const std::set<int>& sections);
    void deleteSections(const std::set<int>& sections);
    void moveSection(int from, int to);
    void performBatchUpdates(const std::function<void()>& changes, std::function<void(bool finished)> completion = {});
    void endDisplay();                           // releases all cells and other elements until the next layout
    static void endDisplayIn(const View& view);  // calls endDisplay() on all lists in the view

    // Keeps the first visible row in place while `changes` inserts or removes rows above it. The changes are not
    // animated. A list at its top stays there instead, and animates them.
    void changeKeepingPosition(const std::function<void()>& changes);

    Ref<CollectionViewLayout> collectionViewLayout() const { return layout_; }

    // Waits for the next turn of the main queue if called during a layout pass, or by a function of the delegate that
    // the present layout calls.
    void setCollectionViewLayout(Ref<CollectionViewLayout> layout, bool animated = false);

    // Selection.
    void selectItem(std::optional<IndexPath> path, bool animated);  // nullopt deselects all items
    void deselectItem(IndexPath path, bool animated);
    std::vector<IndexPath> indexPathsForSelectedItems() const;
    bool allowsSelection() const { return allowsSelection_; }
    void setAllowsSelection(bool allows) { allowsSelection_ = allows; }
    bool allowsMultipleSelection() const { return allowsMultipleSelection_; }
    void setAllowsMultipleSelection(bool allows) { allowsMultipleSelection_ = allows; }
    bool allowsSelectionWhileEditing() const { return allowsSelectionWhileEditing_; }
    void setAllowsSelectionWhileEditing(bool allows) { allowsSelectionWhileEditing_ = allows; }
    bool allowsMultipleSelectionWhileEditing() const { return allowsMultipleSelectionWhileEditing_; }
    void setAllowsMultipleSelectionWhileEditing(bool allows) { allowsMultipleSelectionWhileEditing_ = allows; }

    bool isEditing() const { return isEditing_; }
    virtual void setEditing(bool editing, bool animated = false);
    void scrollToItem(IndexPath path, ScrollPosition position, bool animated);

    // Movement of an item by hand. Call from a gesture recognizer, with the finger's location in the content.
    bool beginMovement(IndexPath path);
    void updateMovement(Point point);
    void endMovement();
    void cancelMovement();

    Size contentSize() const override;  // calculated by the layout, also before the list is shown
    void setContentOffset(Point offset, bool animated = false) override;
    void setBounds(const Rect& bounds) override;
    void layoutSubviews() override;
    void didMoveToWindow() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;
    void touchesBegan(const Touches& touches) override;
    void touchesMoved(const Touches& touches) override;
    void touchesEnded(const Touches& touches) override;
    void touchesCancelled(const Touches& touches) override;

protected:
    // All changes between these calls are one batch. The calls can be nested.
    void beginUpdates();
    void endUpdates();

    Point targetContentOffset(Point proposed, Point velocity) override;
    void boundsDidChange() override;

    virtual Ref<ReusableView> viewForSupplementary(ElementKind kind, IndexPath path);  // from the data source
    virtual void didPlaceElements() {}  // called when the frames of elements were set, within the same animation
    void storeEditing(bool editing) { isEditing_ = editing; }              // without updating the cells
    Ref<CollectionViewCell> dequeueUsedCell(std::string_view identifier);  // if null, the caller must create the cell

private:
    friend class CollectionViewLayout;
    class ItemMovement;
    class ItemSelection;
    struct State;
    struct ElementKey;
    struct Element;
    struct LeavingElement;
    struct Arrival;
    struct Batch;
    struct Update;

    Ref<CollectionViewDelegate> listDelegate() const;
    const std::vector<int>& itemCounts();
    bool contains(IndexPath path);
    const Element* shownElement(const ElementKey& key) const;
    std::optional<IndexPath> itemHolding(const View* view) const;  // the item whose cell contains `view`

    // The first visible row, which stays in place when the width changes.
    void noteFirstRow();
    std::optional<double> topOfFirstRow();

    // Layout pass.
    void layOutElements();
    void followContentSize();
    void followReadingDirection();
    void displayElements();
    void scrollToRequestedItem();
    std::vector<LayoutAttributes> visibleElements();
    void releaseAll();
    void releaseAllExcept(const std::vector<LayoutAttributes>& elements, bool isAnimated);
    void restore(const LayoutAttributes& attributes);
    bool endFinishedDisplays();
    bool endDisplayOf(const ReusableView& view);
    bool endNextFinishedDisplay();
    void endDisplay(const Element& element);
    Ref<ReusableView> display(const LayoutAttributes& element);
    Ref<ReusableView> makeView(const LayoutAttributes& element);
    void insert(const Element& element);
    void notifyWillDisplay(ReusableView& view, const LayoutAttributes& element);
    void place(const std::vector<LayoutAttributes>& elements);
    void sortSubviews();
    void prefetchAhead(bool isGoingBack);

    // Updates.
    void change(const std::function<void(ListChanges&)>& describe);
    void reload(const std::function<void(ListChanges&)>& describe);
    bool isUpdating() const;  // between beginUpdates() and endUpdates()
    bool isBusy() const;      // during layout passes, preparations of the layout, and while changes are applied
    void applyChanges(ListChanges changes, std::unique_ptr<Update> update);
    void renumber(const ListChanges& changes);
    void collectAnimations(Update& update);
    void showWithNextPass(std::unique_ptr<Update> update);
    std::vector<Point> distancesTo(const std::vector<LayoutAttributes>& elements, const Update& update) const;
    void animateUpdate(std::unique_ptr<Update> update, const std::vector<LayoutAttributes>& elements,
                       const std::vector<Arrival>& arrivals);
    void endDisplaysOfUpdate(int update);

    // All existing lists. observeVisibleBounds() lays out a list again when its visibleBounds() have changed.
    static std::vector<CollectionView*>& all();
    static void observeVisibleBounds();

    Weak<CollectionViewDataSource> dataSource_;
    Weak<PrefetchDataSource> prefetchDataSource_;
    Ref<CollectionViewLayout> layout_;
    bool allowsSelection_ = true;
    bool allowsMultipleSelection_ = false;
    bool allowsSelectionWhileEditing_ = false;
    bool allowsMultipleSelectionWhileEditing_ = false;
    bool isEditing_ = false;
    std::unique_ptr<State> state_;
};

}  // namespace ui
