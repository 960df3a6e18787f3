#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/IndexPath.h"
#include "platform/base/Object.h"
#include "platform/graphics/Geometry.h"
#include "platform/lists/CellClass.h"

namespace ui {

class CollectionView;
class ListChanges;

// Names a kind of headers, footers or decorations. Must refer to a constant, because lists store it without copying.
using ElementKind = std::string_view;

inline constexpr ElementKind sectionHeader = "sectionHeader";
inline constexpr ElementKind sectionFooter = "sectionFooter";

enum class ElementCategory { cell, supplementary, decoration };

// Position and appearance of an element in a list.
struct LayoutAttributes {
    ElementCategory category = ElementCategory::cell;
    ElementKind kind;
    IndexPath indexPath;
    Rect frame;
    double zIndex = 0;  // with equal values, decorations are behind cells, and cells behind headers and footers
    double alpha = 1;
    bool hidden = false;
    double cornerRadius = 0;
    bool hasSeparator = true;  // used by TableViewCell

    bool operator==(const LayoutAttributes&) const = default;
};

// Lists the outdated parts of a layout. An empty context stands for the whole layout.
struct InvalidationContext {
    bool flowLayoutAttributes = false;
    bool delegateMetrics = false;
    std::vector<IndexPath> items;
    std::map<ElementKind, std::vector<IndexPath>> supplementary;

    bool isEmpty() const { return !flowLayoutAttributes && !delegateMetrics && items.empty() && supplementary.empty(); }
    bool namesItemsAlone() const { return !flowLayoutAttributes && !delegateMetrics && !items.empty(); }
    bool namesSupplementaryAlone() const {
        return !flowLayoutAttributes && !delegateMetrics && items.empty() && !supplementary.empty();
    }
};

// Arranges the elements of a collection view. All queries first prepare an outdated layout.
class CollectionViewLayout : public Object {
public:
    CollectionView* collectionView() const { return collectionView_; }  // null if no list uses the layout
    void registerDecoration(ElementKind kind, const CellClass& cellClass);

    void invalidateLayout();  // marks the whole layout as outdated
    virtual void invalidateLayoutWithContext(const InvalidationContext& context);
    virtual void prepare() {}
    virtual Size collectionViewContentSize();
    virtual bool scrollsSideways() const { return false; }

    // Elements whose frames intersect the rectangle. nullopt is treated like an empty list.
    virtual std::optional<std::vector<LayoutAttributes>> layoutAttributesForElements(const Rect& rect);
    virtual std::optional<LayoutAttributes> layoutAttributesForItem(IndexPath path);
    virtual std::optional<LayoutAttributes> layoutAttributesForSupplementaryView(ElementKind kind, IndexPath path);
    virtual std::optional<LayoutAttributes> layoutAttributesForDecorationView(ElementKind kind, IndexPath path);

    virtual bool shouldInvalidateLayout(const Rect& newBounds);
    virtual InvalidationContext invalidationContext(const Rect& newBounds);
    virtual Point targetContentOffset(Point proposed, Point /*velocity*/) { return proposed; }
    virtual void prepareForTransition(CollectionViewLayout& /*to*/) {}
    virtual void renumber(const ListChanges&) {}  // called before prepare() when the items have new index paths
    virtual void finalizeCollectionViewUpdates() {}

    // The attributes from which headers and footers appear in an update, and to which they disappear. nullopt: without
    // animation. A null frame stands for the element's own frame.
    virtual std::optional<LayoutAttributes> initialLayoutAttributesForAppearingSupplementaryElement(ElementKind kind,
                                                                                                    IndexPath path);
    virtual std::optional<LayoutAttributes> finalLayoutAttributesForDisappearingSupplementaryElement(ElementKind kind,
                                                                                                     IndexPath path);
    // Decorations that fade out or in with an update. layoutAttributesForElements() decides which ones exist at all.
    virtual std::vector<IndexPath> indexPathsToDeleteForDecorationView(ElementKind kind);
    virtual std::vector<IndexPath> indexPathsToInsertForDecorationView(ElementKind kind);

protected:
    // Overrides of the queries must begin with this function or the base version. No-op within prepare(), and within a
    // batch of changes.
    void prepareIfNeeded();

    bool canCallDelegate() const;  // false within prepare(), and within a batch, when data source and list may differ
    void elementsDidMove() { ++revision_; }  // call when frames have changed without an invalidation

    // The parts that prepare() must update.
    const InvalidationContext& outdated() const { return outdated_; }

    bool isMeasuring_ = false;  // set while calling the delegate outside of prepare(); defers a change of the layout

private:
    friend class CollectionView;

    CollectionView* collectionView_ = nullptr;
    std::map<ElementKind, const CellClass*> decorations_;
    InvalidationContext invalidated_;  // collected since the last preparation
    InvalidationContext outdated_;
    bool needsPreparation_ = true;
    bool isPreparing_ = false;
    unsigned revision_ = 0;  // incremented whenever elements may have moved
};

}  // namespace ui
