#pragma once

#include <compare>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <tuple>
#include <unordered_set>
#include <vector>

#include "platform/base/MainQueue.h"
#include "platform/layers/Animation.h"
#include "platform/layers/Transaction.h"
#include "platform/lists/CollectionView.h"
#include "platform/lists/ItemMovement.h"
#include "platform/lists/ItemSelection.h"
#include "platform/lists/ListChanges.h"
#include "platform/lists/ReusePool.h"

// Types that the source files of CollectionView share.

namespace ui {

// The height of the bars above the rows. Excludes a page's header that scrolls with the rows, since the page also adds
// its height to the scrollIndicatorInsets().
inline double heightOfBars(const CollectionView& list) {
    return list.effectiveContentInset().top - list.scrollIndicatorInsets().top;
}

// Identifies an element. Cells are sorted before all other elements, by path.
struct CollectionView::ElementKey {
    ElementKey(ElementCategory category, IndexPath path, ElementKind kind = {})
        : category(category), path(path), kind(kind) {}
    explicit ElementKey(const LayoutAttributes& element)
        : ElementKey(element.category, element.indexPath, element.kind) {}

    auto operator<=>(const ElementKey&) const = default;

    ElementCategory category;
    IndexPath path;
    ElementKind kind;
};

// A shown element with its view.
struct CollectionView::Element {
    // Sorts elements from back to front: by zIndex, then decorations, cells, and headers with footers.
    std::tuple<double, int, ElementKey> depth() const {
        constexpr int levels[] = {1, 2, 0};
        return {attributes.zIndex, levels[int(attributes.category)], ElementKey(attributes)};
    }

    Ref<ReusableView> view;
    LayoutAttributes attributes;          // as last applied to the view, but with the present path
    IndexPath formerPath;                 // before the last batch of changes
    std::optional<LayoutAttributes> end;  // where the animation of a disappearing element ends; nullopt: not animated
    int firstPass = 0;                    // number of the layout pass that has created the element
    bool isStillShown = true;
    bool isReloaded = false;  // the next pass replaces the view
};

// An element that disappears. Its display ends when its view has faded out or moved off screen.
struct CollectionView::LeavingElement : Element {
    explicit LeavingElement(Element element) : Element(std::move(element)) {}

    bool isDeleted = false;   // the path is no longer valid
    bool isFinished = false;  // the view has disappeared, but the delegate has not been called yet
    int update = 0;           // number of the update that animates the element; 0 until the next update starts
};

// The changes between beginUpdates() and endUpdates().
struct CollectionView::Batch {
    ListChanges changes;
    std::vector<AnimationCompletion> completions;
    double duration = 0;
    int depth = 1;              // number of nested calls of beginUpdates()
    bool isInsideWork = false;  // begun while isBusy(), so that endUpdates() must reload all data
};

// Changes that the next layout pass shows. Their completions always run, asynchronously.
struct CollectionView::Update {
    explicit Update(double duration = 0, std::vector<AnimationCompletion> completions = {})
        : duration(duration), completions(std::move(completions)) {}
    Update(const Update&) = delete;
    Update& operator=(const Update&) = delete;
    ~Update();

    void merge(Update& former);  // adds a former update that was not shown yet
    bool inserts(IndexPath path) const;
    bool insertsSection(int section) const;

    double duration;
    std::vector<AnimationCompletion> completions;
    std::vector<ListChanges> changes;               // one entry for each batch
    std::map<ElementKey, LayoutAttributes> starts;  // initial attributes of headers, footers, decorations
};

// An element that appears in the present layout pass.
struct CollectionView::Arrival {
    Ref<ReusableView> view;
    LayoutAttributes attributes;
    Point distance;  // by which its neighbors move in the update
};

struct CollectionView::State {
    explicit State(CollectionView& list) : selection(list) {}

    struct ScrollRequest {
        IndexPath path;
        ScrollPosition position;
    };
    struct FirstRow {
        IndexPath path;
        double height;
        double hidden;  // height of the row's part above the visible area; negative if a header is above the row
    };

    Point distanceOfEnd(const std::vector<LayoutAttributes>& elements) const;

    ReusePool pool;
    std::optional<ItemCounts> counts;  // from the data source; nullopt if outdated

    // The shown elements, and the state of the list in the last layout pass.
    std::map<ElementKey, Element> shown;
    std::vector<LeavingElement> leaving;
    Rect visibleBounds;
    Point offset;
    double heightOfBars = 0;
    Size contentSize;
    unsigned layoutRevision = 0;
    int passes = 0;
    int updates = 0;

    bool isInWindow = false;
    bool isWorking = false;     // during layout passes, and while changes are applied
    bool isPassOver = false;    // the present layout pass must stop, because the list has changed
    bool isReloadDue = true;    // the next pass replaces all elements; until then, no item has a view
    bool hasBeenShown = false;  // since the first layout pass in a window
    bool isMissingCellLogged = false;
    std::optional<Batch> batch;
    std::optional<ListChanges> reloads;  // requested while isBusy(); the next pass applies them
    std::unique_ptr<Update> update;
    Ref<CollectionViewLayout> requestedLayout;  // the argument of the last setCollectionViewLayout()

    ItemSelection selection;
    Ref<ItemMovement> movement;                           // null unless an item is being moved
    std::optional<ScrollRequest> scrollRequest;           // from a scrollToItem() before the first pass
    std::unordered_set<IndexPath> prefetched;             // items that have been shown, or prefetched
    std::optional<InvalidationContext> outdatedByBounds;  // from setBounds() until boundsDidChange()
    std::optional<FirstRow> firstRow;                     // from noteFirstRow() until the next pass
};

}  // namespace ui
