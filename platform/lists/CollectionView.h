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
    virtual Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path);  // whoever has items makes cells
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

// Shows a data source's items as its layout says, making views for the visible part alone.
class CollectionView : public ScrollView {
public:
    explicit CollectionView(Ref<CollectionViewLayout> layout);
    ~CollectionView() override;

    const Weak<CollectionViewDataSource>& dataSource() const { return dataSource_; }
    void setDataSource(Weak<CollectionViewDataSource> source);
    const Weak<PrefetchDataSource>& prefetchDataSource() const { return prefetchDataSource_; }
    void setPrefetchDataSource(Weak<PrefetchDataSource> source) { prefetchDataSource_ = std::move(source); }

    // What it can make. Without an identifier the class's name is it.
    void registerCell(const CellClass& cellClass, std::string_view identifier = {});
    void registerSupplementary(ElementKind kind, const CellClass& cellClass, std::string_view identifier = {});
    Ref<CollectionViewCell> dequeueCell(std::string_view identifier, IndexPath path);
    Ref<ReusableView> dequeueSupplementary(ElementKind kind, std::string_view identifier, IndexPath path);

    // What is there and what is shown.
    int numberOfSections();
    int numberOfItems(int section);
    Ref<CollectionViewCell> cellForItem(IndexPath path);                         // none unless shown
    Ref<ReusableView> supplementaryView(ElementKind kind, IndexPath path);       // none unless shown
    std::optional<IndexPath> indexPath(const ReusableView& view);                // of a shown one
    std::optional<IndexPath> indexPathForItem(Point content);                    // left and top edge belong to the item
    std::vector<Ref<CollectionViewCell>> visibleCells();                         // by path
    std::vector<IndexPath> indexPathsForVisibleItems();                          // in order
    std::vector<Ref<ReusableView>> visibleSupplementaryViews(ElementKind kind);  // by path
    Rect visibleBounds();  // its bounds less what enclosing scroll views cut off

    // Changes. Delete, reload and move-from count in the old numbering, insert and move-to in the new.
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
    void endDisplay();                           // of everything shown
    static void endDisplayIn(const View& view);  // of all lists in it, as a page that is left does

    // What is at the top of the screen stays there, whatever these changes bring or take away above it. So they are not
    // animated, but where the list rests at its start and shows what has come.
    void keepPlaceDuring(const std::function<void()>& changes);

    Ref<CollectionViewLayout> collectionViewLayout() const { return layout_; }

    // Waits for the next turn of the main queue if called during a layout pass, or by a function of the delegate that
    // the present layout calls.
    void setCollectionViewLayout(Ref<CollectionViewLayout> layout, bool animated = false);

    // Selection.
    void selectItem(std::optional<IndexPath> path, bool animated);  // none clears all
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

    // Moving an item by hand, by a long press or its grip. Points count in the content.
    bool beginMovement(IndexPath path);
    void updateMovement(Point point);
    void endMovement();
    void cancelMovement();

    Size contentSize() const override;  // by the layout, also before anything is shown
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
    // All changes until the matching end are one batch.
    void beginUpdates();
    void endUpdates();

    Point targetContentOffset(Point proposed, Point velocity) override;
    void boundsDidChange() override;

    virtual Ref<ReusableView> viewForSupplementary(ElementKind kind, IndexPath path);  // the data source's
    virtual void didPlaceElements() {}                         // at the end of a pass that did, inside its animation
    void storeEditing(bool editing) { isEditing_ = editing; }  // without telling the cells
    Ref<CollectionViewCell> dequeueUsedCell(std::string_view identifier);  // may be none, see ReusePool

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

    // The first row in sight, while the width changes.
    void noteFirstRow();
    std::optional<double> topOfFirstRow();

    // A pass, in this order.
    void layOutElements();
    void followContentSize();
    void followReadingDirection();
    void displayElements();
    void fulfilScrollWish();
    std::vector<LayoutAttributes> elementsInSight();
    void letEverythingGo();
    void letGoOfAllBut(const std::vector<LayoutAttributes>& elements, bool isAnimated);
    void takeBack(const LayoutAttributes& place);
    bool endDisplayOfThoseOver();
    bool endDisplayOf(const ReusableView& view);
    bool endNextDisplay();
    void endDisplay(const Element& element);
    Ref<ReusableView> display(const LayoutAttributes& element);
    Ref<ReusableView> makeView(const LayoutAttributes& element);
    void insert(const Element& element);
    void tellWillDisplay(ReusableView& view, const LayoutAttributes& element);
    void place(const std::vector<LayoutAttributes>& elements);
    void arrange();
    void prefetchAhead(bool isGoingBack);

    // Updates.
    void change(const std::function<void(ListChanges&)>& describe);
    void reload(const std::function<void(ListChanges&)>& describe);
    bool isUpdating() const;  // a batch is being made
    bool isBusy() const;
    void takeOver(ListChanges changes, std::unique_ptr<Update> update);
    void renumber(const ListChanges& changes);
    void askForAnimations(Update& update);
    void showWithNextPass(std::unique_ptr<Update> update);
    std::vector<Point> waysTo(const std::vector<LayoutAttributes>& elements, const Update& update) const;
    void moveWith(std::unique_ptr<Update> update, const std::vector<LayoutAttributes>& elements,
                  const std::vector<Arrival>& arrivals);
    void endDisplayOfThoseLeft(int update);

    // Lists in the rows of others.
    static std::vector<CollectionView*>& all();
    static void followPlaces();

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
