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

// What the source files of CollectionView share.

namespace ui {

// What stays above the rows. A header that scrolls away with them takes the indicators along.
inline double heightOfBars(const CollectionView& list) {
    return list.effectiveContentInset().top - list.scrollIndicatorInsets().top;
}

// Cells come first, by path.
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

// A view that is shown.
struct CollectionView::Element {
    // Back to front: by z, then decorations, cells, headers and footers.
    std::tuple<double, int, ElementKey> depth() const {
        constexpr int levels[] = {1, 2, 0};
        return {place.zIndex, levels[int(place.category)], ElementKey(place)};
    }

    Ref<ReusableView> view;
    LayoutAttributes place;               // as last applied, under its present path
    IndexPath formerPath;                 // before the last changes
    std::optional<LayoutAttributes> end;  // where it goes should it leave with an update; none: it leaves at once
    int firstPass = 0;
    bool isInSight = true;
    bool isReloaded = false;  // the next pass displays it anew
};

// A view whose display ends when it has faded or slid away, or is over and waits to be told so.
struct CollectionView::LeavingElement : Element {
    explicit LeavingElement(Element element) : Element(std::move(element)) {}

    bool isDeleted = false;  // its path belongs to another item or to none
    bool isOver = false;
    int update = 0;  // the one it leaves with; 0: the coming one
};

// Changes in the making.
struct CollectionView::Batch {
    ListChanges changes;
    std::vector<AnimationCompletion> completions;
    double duration = 0;
    int depth = 1;
    bool isInsideWork = false;
};

// Changes that the next pass shows. However it ends, its completions come, and later.
struct CollectionView::Update {
    explicit Update(double duration = 0, std::vector<AnimationCompletion> completions = {})
        : duration(duration), completions(std::move(completions)) {}
    Update(const Update&) = delete;
    Update& operator=(const Update&) = delete;
    ~Update();

    void follow(Update& former);  // both are shown together
    bool inserts(IndexPath path) const;
    bool insertsSection(int section) const;

    double duration;
    std::vector<AnimationCompletion> completions;
    std::vector<ListChanges> changes;               // of each batch
    std::map<ElementKey, LayoutAttributes> starts;  // of headers, footers and decorations that come with an animation
};

// A view that comes into sight in this pass.
struct CollectionView::Arrival {
    Ref<ReusableView> view;
    LayoutAttributes place;
    Point way;  // how far its neighbours have come with the update
};

struct CollectionView::State {
    explicit State(CollectionView& list) : selection(list) {}

    struct ScrollWish {
        IndexPath path;
        ScrollPosition position;
    };
    struct FirstRow {
        IndexPath path;
        double height;
        double hidden;  // of it, above what can be seen; below 0 where a header comes first
    };

    Point wayOfEnd(const std::vector<LayoutAttributes>& elements) const;  // of all in sight, since the last pass

    ReusePool pool;
    std::optional<ItemCounts> counts;  // as last asked

    // What is shown, and what the last pass went by.
    std::map<ElementKey, Element> shown;
    std::vector<LeavingElement> leaving;
    Rect sight;
    Point offset;
    double heightOfBars = 0;
    Size contentSize;
    unsigned layoutRevision = 0;
    int passes = 0;
    int updates = 0;

    bool isInWindow = false;
    bool isWorking = false;     // in a layout pass, or taking over changes
    bool isPassOver = false;    // something has ended it early
    bool isReloadDue = true;    // nothing has a path until the next pass
    bool hasBeenShown = false;  // in a pass
    bool isMissingCellLogged = false;
    std::optional<Batch> batch;
    std::optional<ListChanges> reloads;  // asked for while it was working
    std::unique_ptr<Update> update;
    Ref<CollectionViewLayout> requestedLayout;  // by the last setCollectionViewLayout()

    ItemSelection selection;
    Ref<ItemMovement> movement;                           // null unless an item is being moved
    std::optional<ScrollWish> scrollWish;                 // from before the first pass
    std::unordered_set<IndexPath> prefetched;             // items that have been shown, or prefetched
    std::optional<InvalidationContext> outdatedByBounds;  // while the bounds change
    std::optional<FirstRow> firstRow;                     // from before the list got another width
};

}  // namespace ui
