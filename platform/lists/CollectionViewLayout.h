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

// The name of a kind of headers, footers or decorations: a constant, compared as text.
using ElementKind = std::string_view;

inline constexpr ElementKind sectionHeader = "sectionHeader";
inline constexpr ElementKind sectionFooter = "sectionFooter";

enum class ElementCategory { cell, supplementary, decoration };

// Where and how one element of a list stands.
struct LayoutAttributes {
    ElementCategory category = ElementCategory::cell;
    ElementKind kind;
    IndexPath indexPath;
    Rect frame;
    double zIndex = 0;  // equal ones: decorations behind cells behind headers
    double alpha = 1;
    bool hidden = false;
    double cornerRadius = 0;
    bool hasSeparator = true;  // a table's row

    bool operator==(const LayoutAttributes&) const = default;
};

// What of a layout is outdated. An empty one means everything.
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

// Decides where a collection view's elements stand. Every query prepares an outdated layout first.
class CollectionViewLayout : public Object {
public:
    CollectionView* collectionView() const { return collectionView_; }  // none when detached
    void registerDecoration(ElementKind kind, const CellClass& cellClass);

    void invalidateLayout();  // all of it
    virtual void invalidateLayoutWithContext(const InvalidationContext& context);
    virtual void prepare() {}
    virtual Size collectionViewContentSize();
    virtual bool scrollsSideways() const { return false; }

    // No list shows nothing; an empty list is an empty page.
    virtual std::optional<std::vector<LayoutAttributes>> layoutAttributesForElements(const Rect& rect);
    virtual std::optional<LayoutAttributes> layoutAttributesForItem(IndexPath path);
    virtual std::optional<LayoutAttributes> layoutAttributesForSupplementaryView(ElementKind kind, IndexPath path);
    virtual std::optional<LayoutAttributes> layoutAttributesForDecorationView(ElementKind kind, IndexPath path);

    virtual bool shouldInvalidateLayout(const Rect& newBounds);
    virtual InvalidationContext invalidationContext(const Rect& newBounds);
    virtual Point targetContentOffset(Point proposed, Point /*velocity*/) { return proposed; }
    virtual void prepareForTransition(CollectionViewLayout& /*to*/) {}
    virtual void renumber(const ListChanges&) {}  // what it knows of items, before it is prepared for the new data
    virtual void finalizeCollectionViewUpdates() {}

    // For headers and footers that come or go with an update: where they start from and where they end. None: without
    // animation. A null frame is their own.
    virtual std::optional<LayoutAttributes> initialLayoutAttributesForAppearingSupplementaryElement(ElementKind kind,
                                                                                                    IndexPath path);
    virtual std::optional<LayoutAttributes> finalLayoutAttributesForDisappearingSupplementaryElement(ElementKind kind,
                                                                                                     IndexPath path);
    // The decorations that fade with an update. Which ones there are is what the rectangle query answers.
    virtual std::vector<IndexPath> indexPathsToDeleteForDecorationView(ElementKind kind);
    virtual std::vector<IndexPath> indexPathsToInsertForDecorationView(ElementKind kind);

protected:
    // The base versions of all queries begin with it. Nothing is prepared inside a preparation or while a batch of
    // changes is still being made.
    void prepareIfNeeded();

    bool canAskPage() const;                 // its data fits what the list knows
    void elementsDidMove() { ++revision_; }  // though nothing was outdated

    // What the running preparation must renew.
    const InvalidationContext& outdated() const { return outdated_; }

private:
    friend class CollectionView;

    CollectionView* collectionView_ = nullptr;
    std::map<ElementKind, const CellClass*> decorations_;
    InvalidationContext invalidated_;  // since the last preparation
    InvalidationContext outdated_;
    bool needsPreparation_ = true;
    bool isPreparing_ = false;
    unsigned revision_ = 0;  // grows with everything that may have moved an element
};

}  // namespace ui
