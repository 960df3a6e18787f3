/*
 * Shows a row of equally wide titles with a marker behind the selected one, and turns touches into
 * a selection. showSelection() derives colors, dividers and the marker's visibility from the
 * selected and touched indices and requests a layout, in which layoutSubviews() places everything.
 * While a finger moves, only the touched index follows it. The selection changes in endTracking(),
 * which then sends valueChanged, whereas setSelectedIndex() sends no event.
 */
#include "platform/controls/SegmentedControl.h"

#include "platform/graphics/Pixels.h"
#include "platform/input/Touch.h"
#include "platform/layers/Animation.h"
#include "platform/text/Label.h"
#include "platform/text/TextMeasure.h"

namespace ui {

namespace {

constexpr double height = 28;
constexpr double markerMargin = 2;
constexpr double roundness = 8;
constexpr double titleMargin = 10;
constexpr double largestText = 17, smallestText = 11;  // limits of the titles' font size
constexpr Color idleColor = Color::white(0.42);

}  // namespace

SegmentedControl::SegmentedControl(const std::vector<std::string>& titles) : marker_(make<View>()) {
    setBackgroundColor(Color::gray().withAlpha(0.16));
    setContinuousCornerRadius(roundness);
    marker_->setUserInteractionEnabled(false);
    marker_->setBackgroundColor(Color::white());
    marker_->setContinuousCornerRadius(roundness - markerMargin);
    marker_->layer().setShadowColor(Color::black());
    marker_->layer().setShadowOpacity(0.12);
    marker_->layer().setShadowRadius(2);
    marker_->layer().setShadowOffset({0, 1});
    // The marker must be added before the first segment, since insertSegment() puts dividers below
    // it and labels on top.
    addSubview(marker_);
    for (const std::string& title : titles) insertSegment(title, numberOfSegments());
    // Needs the segments inserted above: three segments whose widest title measures 40 give a
    // frame of 180 by 28.
    setFrame({{}, SegmentedControl::sizeThatFits({unlimited, unlimited})});
}

void SegmentedControl::insertSegment(std::optional<std::string> title, int index) {
    index = std::clamp(index, 0, numberOfSegments());
    Segment segment{make<Label>(), make<View>()};
    segment.label->setText(std::move(title));
    segment.label->setTextAlignment(TextAlignment::center);
    segment.divider->setUserInteractionEnabled(false);
    segment.divider->setBackgroundColor(Color::gray().withAlpha(0.4));
    insertSubviewBelow(segment.divider, *marker_);
    addSubview(segment.label);
    segments_.insert(segments_.begin() + index, std::move(segment));
    // With segment 1 selected, inserting at 0 or 1 moves the selection to 2, and inserting at 2
    // leaves it. Without a selection, -1 is below every clamped index and stays `none`.
    if (selectedIndex_ >= index) ++selectedIndex_;
    showSelection();
}

void SegmentedControl::removeAllSegments() {
    for (const Segment& segment : segments_) {
        segment.label->removeFromSuperview();
        segment.divider->removeFromSuperview();
    }
    segments_.clear();
    selectedIndex_ = touchedIndex_ = none;
    showSelection();
}

void SegmentedControl::setSelectedIndex(int index) {
    if (index < 0 || index >= numberOfSegments()) index = none;
    if (index == selectedIndex_) return;
    selectedIndex_ = index;
    showSelection();
}

void SegmentedControl::setEnabled(bool enabled) {
    Control::setEnabled(enabled);
    showSelection();
}

// The touched segment is dimmed only while the control is highlighted, so this change must be
// shown even if the touched index stays the same.
void SegmentedControl::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    showSelection();
}

Font SegmentedControl::titleFont() const {
    double size = Font::preferred(TextStyle::footnote, traitCollection()).pointSize;
    return Font::system(std::min(size, largestText), FontWeight::medium);
}

// Returns the same font for all titles, reduced until the longest title fits into `room`.
Font SegmentedControl::titleFont(double room) const {
    Font font = titleFont();
    // Goes down in steps of half a point, for example 13, 12.5, 12, and stops at 11 even if the
    // longest title is still too wide. A font that starts at 11 or below is returned as it is.
    while (font.pointSize > smallestText && widestTitle(font) > room)
        font = Font::system(std::max(font.pointSize - 0.5, smallestText), FontWeight::medium);
    return font;
}

double SegmentedControl::widestTitle(const Font& font) const {
    double widest = 0;
    for (const Segment& segment : segments_)
        widest = std::max(widest, lineSize(segment.label->text().value_or(""), font).width);
    return widest;
}

Size SegmentedControl::sizeThatFits(Size available) {
    // The widest title sets the width of all segments: titles of 30, 50 and 40 need (50 + 20) * 3
    // = 210.
    double natural = (widestTitle(titleFont()) + 2 * titleMargin) * numberOfSegments();
    return {available.width > 0 ? std::min(natural, available.width) : natural, height};
}

Size SegmentedControl::intrinsicContentSize() { return sizeThatFits({unlimited, unlimited}); }

void SegmentedControl::layoutSubviews() {
    if (segments_.empty()) return;
    // The room is the segment's width minus 5 on each side, the same insets that the labels get
    // below. Titles can thus use up half of their natural margin before the font shrinks.
    Font font = titleFont(segmentFrame(0).width - titleMargin);
    for (int index = 0; index < numberOfSegments(); ++index) {
        const Segment& segment = segments_[index];
        Rect frame = segmentFrame(index);
        segment.label->setFont(font);
        segment.label->setFrame(frame.inset({0, titleMargin / 2, 0, titleMargin / 2}));
        // The divider is centered on the leading edge, which is the right edge of the frame if the
        // layout runs from right to left.
        double start = layoutDirection() == LayoutDirection::rightToLeft ? frame.maxX() : frame.x;
        segment.divider->setFrame({start - 0.5, frame.y + frame.height / 4, 1, frame.height / 2});
    }
    if (selectedIndex_ == none) return;
    EdgeInsets margins{markerMargin, markerMargin, markerMargin, markerMargin};
    marker_->setFrame(segmentFrame(selectedIndex_).inset(margins));
}

void SegmentedControl::traitCollectionDidChange(const TraitCollection* previous) {
    Control::traitCollectionDidChange(previous);
    showSelection();
}

bool SegmentedControl::beginTracking(Touch& touch) { return continueTracking(touch); }

bool SegmentedControl::continueTracking(Touch& touch) {
    int index = indexAt(touch);
    if (index == touchedIndex_) return true;
    touchedIndex_ = index;
    showSelection();
    return true;
}

void SegmentedControl::endTracking(Touch* touch) {
    touchedIndex_ = none;
    // A null touch, or one that ends outside the control, gives `none` and leaves the selection as
    // it was.
    int index = touch && pointInside(touch->location(this)) ? indexAt(*touch) : none;
    if (index == none || index == selectedIndex_) return;
    bool isMove = selectedIndex_ != none;
    selectedIndex_ = index;
    // The first selection has a duration of 0, so the marker appears in its place instead of
    // sliding there from an outdated frame.
    animate(isMove ? 0.2 : 0, {.allowsTouches = true}, [this] {
        showSelection();
        // showSelection() only requests a layout. It has to happen inside this block for the
        // marker's new frame to be animated.
        layoutIfNeeded();
    });
    sendEvent(ControlEvent::valueChanged);
}

Rect SegmentedControl::segmentFrame(int index) const {
    Rect bounds = this->bounds();
    double width = bounds.width / numberOfSegments();
    return mirrored({bounds.x + index * width, bounds.y, width, bounds.height}, bounds, layoutDirection());
}

int SegmentedControl::indexAt(const Touch& touch) const {
    if (segments_.empty() || bounds().isEmpty()) return none;
    // With three segments in a width of 300, x = 250 gives 2.5 and thus index 2, or 0 from right
    // to left. Places beyond the ends count as the first or last segment.
    double place = (touch.location(this).x - bounds().x) / segmentFrame(0).width;
    int index = std::clamp(int(place), 0, numberOfSegments() - 1);
    return layoutDirection() == LayoutDirection::rightToLeft ? numberOfSegments() - 1 - index : index;
}

void SegmentedControl::showSelection() {
    for (int index = 0; index < numberOfSegments(); ++index) {
        const Segment& segment = segments_[index];
        bool isSelected = index == selectedIndex_;
        bool isTouched = isHighlighted() && index == touchedIndex_ && !isSelected;
        segment.label->setTextColor(isSelected ? Color::black() : idleColor);
        segment.label->setAlpha(!isEnabled() ? 0.35 : isTouched ? 0.4 : 1);
        // With segment 1 selected, dividers 0, 1 and 2 are hidden: the first lies on the control's
        // edge, the others border the marker.
        segment.divider->setAlpha(index == 0 || isSelected || index - 1 == selectedIndex_ ? 0 : 1);
    }
    marker_->setHidden(selectedIndex_ == none);
    setNeedsLayout();
}

}  // namespace ui
