/*
 * Declares a layout that flows items into lines, and the delegate that can supply its metrics per
 * item or section. The properties are the fallback for what the delegate leaves open. Changing one
 * invalidates the layout, and prepare() then refills the private state from which the queries
 * answer.
 */
#pragma once

#include "platform/lists/CollectionView.h"
#include "platform/lists/CollectionViewLayout.h"

namespace ui {

// The delegate's methods take a FlowLayout, which is defined only after them.
class FlowLayout;

// Provides the metrics of a FlowLayout. nullopt stands for the layout's own value and, for sizes, for an empty size.
class FlowLayoutDelegate : public virtual CollectionViewDelegate {
public:
    virtual std::optional<Size> sizeForItem(CollectionView&, FlowLayout&, IndexPath) { return {}; }
    virtual std::optional<EdgeInsets> insetForSection(CollectionView&, FlowLayout&, int) { return {}; }
    virtual std::optional<double> minimumLineSpacing(CollectionView&, FlowLayout&, int) { return {}; }
    virtual std::optional<double> minimumInteritemSpacing(CollectionView&, FlowLayout&, int) { return {}; }
    // Only the length along the scroll direction counts for headers and footers: the height in a
    // vertical list, the width in a horizontal one.
    virtual std::optional<Size> headerSize(CollectionView&, FlowLayout&, int) { return {}; }
    virtual std::optional<Size> footerSize(CollectionView&, FlowLayout&, int) { return {}; }
};

enum class ScrollDirection { vertical, horizontal };

// Arranges items in lines, as many as fit, in reading direction. Frames are not rounded to pixels.
class FlowLayout : public CollectionViewLayout {
public:
    // Constructor and destructor are defined in the source file, because sections_ can only be
    // created and destroyed where Section is complete.
    FlowLayout();
    ~FlowLayout() override;

    ScrollDirection scrollDirection() const { return scrollDirection_; }
    void setScrollDirection(ScrollDirection direction);
    EdgeInsets sectionInset() const { return sectionInset_; }
    void setSectionInset(const EdgeInsets& inset);
    double minimumLineSpacing() const { return minimumLineSpacing_; }
    void setMinimumLineSpacing(double spacing);
    double minimumInteritemSpacing() const { return minimumInteritemSpacing_; }
    void setMinimumInteritemSpacing(double spacing);
    int maximumItemsPerLine() const { return maximumItemsPerLine_; }  // 0: as many as fit
    void setMaximumItemsPerLine(int items);

    void prepare() override;
    Size collectionViewContentSize() override;
    bool scrollsSideways() const override { return isHorizontal(); }
    std::optional<std::vector<LayoutAttributes>> layoutAttributesForElements(const Rect& rect) override;
    std::optional<LayoutAttributes> layoutAttributesForItem(IndexPath path) override;
    std::optional<LayoutAttributes> layoutAttributesForSupplementaryView(ElementKind kind, IndexPath path) override;
    InvalidationContext invalidationContext(const Rect& newBounds) override;

private:
    struct Item;
    struct Line;
    struct Section;

    bool isHorizontal() const { return scrollDirection_ == ScrollDirection::horizontal; }
    template <class T>
    void change(T& property, const T& value);

    void readMetrics(FlowLayoutDelegate* delegate, int section);
    void readSize(FlowLayoutDelegate& delegate, IndexPath path);
    Size asIfVertical(std::optional<Size> delegateSize) const;

    LayoutAttributes header(int section) const;
    LayoutAttributes footer(int section) const;
    LayoutAttributes supplementary(ElementKind kind, int section, double y, double height) const;
    LayoutAttributes item(IndexPath path, const Line& line) const;

    ScrollDirection scrollDirection_ = ScrollDirection::vertical;
    EdgeInsets sectionInset_;
    // Lines follow each other along the scroll direction, so in a horizontal list this is the
    // space between columns.
    double minimumLineSpacing_ = 0;
    // A lower bound: the free width of a line is added to it.
    double minimumInteritemSpacing_ = 0;
    int maximumItemsPerLine_ = 0;
    // Filled by prepare(), in vertical axes also for horizontal scrolling.
    std::vector<Section> sections_;
    // In the list's real axes, unlike sections_.
    Size contentSize_;
    LayoutDirection direction_ = LayoutDirection::leftToRight;
    // While it is true, change() stores a new value without invalidating the layout that is just
    // being prepared.
    bool isCallingDelegate_ = false;
};

}  // namespace ui
