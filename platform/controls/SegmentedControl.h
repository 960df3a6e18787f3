#pragma once

#include <string>

#include "platform/controls/Control.h"
#include "platform/text/Font.h"

namespace ui {

class Label;

// A row of options, of which one can be selected.
class SegmentedControl : public Control {
public:
    static constexpr int none = -1;

    explicit SegmentedControl(const std::vector<std::string>& titles = {});

    void insertSegment(std::optional<std::string> title, int index);  // keeps the selected segment selected
    void removeAllSegments();
    int numberOfSegments() const { return int(segments_.size()); }
    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);  // an index without a segment counts as `none`

    void setEnabled(bool enabled) override;
    void setHighlighted(bool highlighted) override;
    Size sizeThatFits(Size available) override;
    Size intrinsicContentSize() override;
    void layoutSubviews() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

protected:
    bool beginTracking(Touch& touch) override;
    bool continueTracking(Touch& touch) override;
    void endTracking(Touch* touch) override;

private:
    struct Segment {
        Ref<Label> label;
        Ref<View> divider;  // at the segment's leading edge
    };

    Font titleFont() const;  // in the user's text size, up to a limit
    Font titleFont(double room) const;
    double widestTitle(const Font& font) const;
    Rect segmentFrame(int index) const;
    int indexAt(const Touch& touch) const;
    void showSelection();

    std::vector<Segment> segments_;
    int selectedIndex_ = none;
    int touchedIndex_ = none;
    Ref<View> marker_;  // the background of the selected segment
};

}  // namespace ui
