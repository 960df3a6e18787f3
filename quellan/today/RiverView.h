#pragma once

#include <array>
#include <vector>

#include "platform/base/DisplayLink.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

// What drifts in a river: a few items, which come again and again.
class RiverRowDataSource {
public:
    virtual ~RiverRowDataSource() = default;

    virtual int numberOfItems() const = 0;
    virtual Ref<ui::View> makeView() = 0;
    virtual void fill(ui::View& view, int index) = 0;  // in place of what it showed
};

// Three endless rows of equal views, which drift slowly to the left while somebody can see them.
class RiverView : public ui::View {
public:
    static constexpr int numberOfRows = 3;

    RiverView(Weak<RiverRowDataSource> dataSource, ui::Size itemSize);

    void reloadItems();  // there are others now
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

    double pitch() const;
    void updateMotion();
    void drift(const ui::DisplayLink& link);
    void shiftItems(int count);
    void layOut(int number, int itemCount);
    void fill(int number, size_t from);  // the views of a row behind this one

    const Weak<RiverRowDataSource> dataSource_;
    const ui::Size itemSize_;
    const Ref<ui::View> stream_;  // all rows, moved as one
    std::array<Row, numberOfRows> rows_;
    int firstContentIndex_ = 0;
    double offset_ = 0;  // of the stream, less than a pitch
    bool isAnimating_ = true;
    Ref<ui::DisplayLink> displayLink_;
    std::optional<double> lastTimestamp_;
};

}  // namespace quellan
