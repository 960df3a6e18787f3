#pragma once

#include <string>

#include "platform/controls/Control.h"

namespace ui {

class Label;

// A few choices side by side, one of them taken.
class SegmentedControl : public Control {
public:
    static constexpr int none = -1;

    explicit SegmentedControl(const std::vector<std::string>& titles = {});

    void insertSegment(std::optional<std::string> title, int index);
    void removeAllSegments();
    int numberOfSegments() const { return int(labels_.size()); }
    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);

    Size sizeThatFits(Size available) override;
    Size intrinsicContentSize() override;
    void layoutSubviews() override;
    void tintColorDidChange() override;
    void draw(Canvas& canvas) override;

protected:
    void endTracking(Touch* touch) override;

private:
    void showSelection();

    std::vector<Ref<Label>> labels_;
    int selectedIndex_ = none;
};

}  // namespace ui
