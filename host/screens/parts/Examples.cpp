/*
 * Lays out examples in columns, grids, named rows and cards, and the cards on a page. Sizes are
 * found from the width down: Page fixes the width of a card, and the containers ask their views
 * how high they get at the width left to them. sizeThatFits() and layoutSubviews() of a container
 * do the same sums, so a gap or margin changed in one has to change in the other. Where sides
 * matter, frames are worked out from left to right and mirrored at the end.
 */
#include "host/screens/parts/Examples.h"

#include <algorithm>
#include <span>

#include "platform/graphics/Pixels.h"

namespace host {

using namespace ui;

namespace {

constexpr double titleGap = 8, titleMargin = 4;  // of a card

// The height is left open, so the view answers with what it needs at this width.
double fittingHeight(View& view, double width) { return view.sizeThatFits({width, unlimited}).height; }

// Takes a frame counted from the left and mirrors it within the superview if the layout runs from
// right to left. The view must have been added to its superview before, and the superview must
// have its final bounds.
void place(View& view, const Rect& frame) {
    const View& around = *view.superview();
    view.setFrame(mirrored(frame, {{}, around.bounds().size()}, around.layoutDirection()));
}

}  // namespace

// Texts.

StyledLabel::StyledLabel(std::string text, TextStyle style, FontTraits traits) : style_(style), traits_(traits) {
    setText(std::move(text));
    // Set here for the first traits; traitCollectionDidChange() repeats it for later ones from the
    // kept style and font traits.
    setFont(Font::preferred(style_, traitCollection(), traits_));
}

void StyledLabel::traitCollectionDidChange(const TraitCollection* previous) {
    Label::traitCollectionDidChange(previous);
    setFont(Font::preferred(style_, traitCollection(), traits_));
}

Ref<Label> caption(std::string text) {
    auto label = make<StyledLabel>(std::move(text), TextStyle::caption1);
    label->setTextColor(captionColor);
    return label;
}

// Column.

Column::Column(double gap, Views views) : gap_(gap) {
    for (auto& view : views) addSubview(std::move(view));
}

Size Column::sizeThatFits(Size available) {
    // Starts one gap below zero, as there is one gap fewer than views: three views of 40 with a
    // gap of 10 give -10 + 3 * 50 = 140. Without views the result would be negative, so it is held
    // at 0.
    double height = -gap_;
    for (const auto& view : subviews()) height += gap_ + fittingHeight(*view, available.width);
    return {available.width, std::max(height, 0.0)};
}

void Column::layoutSubviews() {
    double y = 0, width = bounds().width;
    for (const auto& view : subviews()) {
        double height = fittingHeight(*view, width);
        view->setFrame({0, y, width, height});
        y += height + gap_;
    }
}

// Grid.

Grid::Grid(double leastWidth, std::vector<Example> examples) : leastWidth_(leastWidth) {
    for (Example& example : examples) {
        Cell cell{example.view, caption(example.name)};
        cell.name->setTextAlignment(TextAlignment::center);
        // Zero means any number of lines, so a long name wraps within its cell.
        cell.name->setNumberOfLines(0);
        addSubview(cell.view);
        addSubview(cell.name);
        cells_.push_back(std::move(cell));
    }
}

Size Grid::sizeThatFits(Size available) {
    double height = 0;
    // Takes the deepest name and not the running y of places(), which has a line gap after the
    // last line too.
    for (const Place& place : places(available.width)) height = std::max(height, place.name.maxY());
    return {available.width, height};
}

void Grid::layoutSubviews() {
    std::vector<Place> places = this->places(bounds().width);
    // places() returns its results in the order of cells_, so one index serves both.
    for (size_t i = 0; i < cells_.size(); ++i) {
        place(*cells_[i].view, places[i].view);
        place(*cells_[i].name, places[i].name);
    }
}

std::vector<Grid::Place> Grid::places(double width) const {
    constexpr double gap = 8, nameGap = 6, lineGap = 16;
    // Columns have one gap fewer than their number, so a gap is added to the width before
    // dividing. A width of 332 with a least width of 60 has room for 340 / 68 = 5 columns; four
    // cells make it 4, each 340 / 4 - 8 = 77 wide. There must be at least one cell, as the upper
    // bound may not be below 1.
    size_t columns = std::clamp<size_t>((width + gap) / (leastWidth_ + gap), 1, cells_.size());
    double cellWidth = (width + gap) / columns - gap;
    std::vector<Place> places;
    double y = 0;
    // The number of places found so far is also the index of the next cell. Each turn adds one
    // line, and the last may be shorter.
    while (places.size() < cells_.size()) {
        std::span line = std::span(cells_).subspan(places.size(), std::min(columns, cells_.size() - places.size()));
        double viewHeight = 0, nameHeight = 0;
        // Needed before any cell is placed: all names of a line start below its highest view, and
        // lower views are centred on that height.
        for (const Cell& cell : line) viewHeight = std::max(viewHeight, fittingHeight(*cell.view, cellWidth));
        double x = 0;
        for (const Cell& cell : line) {
            Size view = cell.view->sizeThatFits({cellWidth, unlimited});
            Rect name(x, y + viewHeight + nameGap, cellWidth, fittingHeight(*cell.name, cellWidth));
            places.push_back({{{x + (cellWidth - view.width) / 2, y + (viewHeight - view.height) / 2}, view}, name});
            nameHeight = std::max(nameHeight, name.height);
            x += cellWidth + gap;
        }
        y += viewHeight + nameGap + nameHeight + lineGap;
    }
    return places;
}

// Named row.

NamedRow::NamedRow(Example example)
    : name_(make<StyledLabel>(std::move(example.name), TextStyle::callout)), view_(std::move(example.view)) {
    name_->setNumberOfLines(0);
    addSubview(name_);
    addSubview(view_);
}

Size NamedRow::sizeThatFits(Size available) {
    // At least one line of text high, so that a small view does not cut off the name.
    return {available.width, std::max(fittingHeight(*view_, available.width), name_->font().lineHeight())};
}

void NamedRow::layoutSubviews() {
    constexpr double gap = 16;
    // The view is measured first and the name gets what is left. In a row of 300, a view 50 wide
    // starts at 250 and the name has 234. Should the view take the whole line, the name's width
    // stops at 0.
    Size bounds = this->bounds().size(), size = view_->sizeThatFits({bounds.width, unlimited});
    place(*view_, {bounds.width - size.width, (bounds.height - size.height) / 2, size.width, size.height});
    place(*name_, {0, 0, std::max(bounds.width - size.width - gap, 0.0), bounds.height});
}

// Card.

Card::Card(std::string title, Views rows)
    : title_(make<StyledLabel>(std::move(title), TextStyle::title3, FontTraits{.bold = true})),
      plate_(make<View>()),
      rows_(std::move(rows)) {
    plate_->setBackgroundColor(Color::white());
    plate_->setContinuousCornerRadius(12);
    plate_->setClipsToBounds(true);
    addSubview(title_);
    addSubview(plate_);
    for (const auto& row : rows_) {
        plate_->addSubview(row);
        // Each row gets a line, even the last, so that rows_ and hairlines_ share their indices.
        auto hairline = make<View>();
        hairline->setBackgroundColor(Color::white(0, 0.12));
        plate_->addSubview(hairline);
        hairlines_.push_back(std::move(hairline));
    }
    // Nothing follows the last row, so its line is hidden. This needs a card with at least one
    // row.
    hairlines_.back()->setHidden(true);
}

void Card::setRowMargins(const EdgeInsets& margins) {
    rowMargins_ = margins;
    // Only arranges this card anew. Its height depends on the margins as well, so they should be
    // set before the card is measured.
    setNeedsLayout();
}

Size Card::sizeThatFits(Size available) {
    double height = title_->font().lineHeight() + titleGap;
    double rowWidth = available.width - rowMargins_.left - rowMargins_.right;
    // With the default margins a row of 40 takes 12 + 40 + 12 = 64.
    for (const auto& row : rows_) height += rowMargins_.top + fittingHeight(*row, rowWidth) + rowMargins_.bottom;
    return {available.width, height};
}

void Card::layoutSubviews() {
    double width = bounds().width, titleHeight = title_->font().lineHeight();
    // One pixel of the screen: half a point at a scale of 2.
    double hairline = 1 / usableScale(traitCollection().displayScale);
    title_->setFrame({titleMargin, 0, width - 2 * titleMargin, titleHeight});
    plate_->setFrame({0, titleHeight + titleGap, width, bounds().height - titleHeight - titleGap});
    double y = 0;
    for (size_t i = 0; i < rows_.size(); ++i) {
        double rowWidth = width - rowMargins_.left - rowMargins_.right, height = fittingHeight(*rows_[i], rowWidth);
        rows_[i]->setFrame({rowMargins_.left, y + rowMargins_.top, rowWidth, height});
        y += rowMargins_.top + height + rowMargins_.bottom;
        // Lies on the last pixel of the row's space and runs from the row's leading margin to the
        // far edge of the plate.
        place(*hairlines_[i], {rowMargins_.left, y - hairline, width - rowMargins_.left, hairline});
    }
}

// Page.

Page::Page(Views cards) : cards_(std::move(cards)) {
    setBackgroundColor(pageColor);
    setAlwaysBounceVertical(true);
    for (const auto& card : cards_) addSubview(card);
}

// The next card goes where there is most room.
void Page::layoutSubviews() {
    constexpr double margin = 16, gap = 24, leastWidth = 340;
    double width = bounds().width;
    // Two columns need 2 * 340 + 3 * 16 = 728. At just that width each card is (728 - 48) / 2 =
    // 340 wide.
    size_t columns = width >= 2 * leastWidth + 3 * margin ? 2 : 1;
    double cardWidth = (width - (columns + 1) * margin) / columns;
    // Starts at 16 - 24 = -8, so that the gap added before the first card of a column puts its top
    // at the margin of 16.
    std::vector<double> bottoms(columns, margin - gap);
    for (const auto& card : cards_) {
        // Of equal columns the first is taken, so the first card goes into the leading one.
        auto shortest = std::ranges::min_element(bottoms);
        double x = margin + (shortest - bottoms.begin()) * (cardWidth + margin);
        double height = fittingHeight(*card, cardWidth);
        Rect frame(x, *shortest + gap, cardWidth, height);
        // Only the width matters for mirroring, so the surrounding rectangle has no height.
        card->setFrame(mirrored(frame, {0, 0, width, 0}, layoutDirection()));
        *shortest += gap + height;
    }
    setContentSize({width, std::ranges::max(bottoms) + margin});
    ScrollView::layoutSubviews();
}

}  // namespace host
