#pragma once

#include <array>
#include <vector>

#include "platform/base/DisplayLink.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// Provides the items of a RiverView, which repeats them endlessly.
class RiverRowDataSource {
public:
    virtual ~RiverRowDataSource() = default;

    virtual int numberOfItems() const = 0;
    virtual Ref<ui::View> makeView() = 0;
    virtual void fill(ui::View& view, int index) = 0;  // replaces the view's content
};

// Three endless rows of views of the same size, which move slowly to the left while the river is visible.
class RiverView : public ui::View {
public:
    static constexpr int numberOfRows = 3;

    RiverView(Weak<RiverRowDataSource> dataSource, ui::Size itemSize);

    void reloadItems();  // call when the items have changed
    std::vector<Ref<ui::View>> itemViews() const;

    bool isAnimating() const { return isAnimating_; }
    void setAnimating(bool isAnimating);

    void setHidden(bool hidden) override;
    void setAlpha(double alpha) override;
    void didMoveToWindow() override;
    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    using Row = std::vector<Ref<ui::View>>;  // from left to right

    double pitch() const;  // distance between the left edges of neighboring items
    void updateMotion();
    void drift(const ui::DisplayLink& link);
    void shiftItems(int count);
    void layOut(int number, int itemCount);
    void fill(int number, size_t from);  // updates the row's views from index `from` on

    const Weak<RiverRowDataSource> dataSource_;
    const ui::Size itemSize_;
    const Ref<ui::View> stream_;  // contains all rows, and moves to the left
    std::array<Row, numberOfRows> rows_;
    int firstContentIndex_ = 0;
    double offset_ = 0;  // how far stream_ has moved to the left; less than pitch()
    bool isAnimating_ = true;
    Ref<ui::DisplayLink> displayLink_;
    std::optional<double> lastTimestamp_;
};

}  // namespace quellan
