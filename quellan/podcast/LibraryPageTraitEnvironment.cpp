/*
 * Picks margins and a column count from a table by the page's width, and derives the column width
 * from them.
 */
#include "quellan/podcast/LibraryPageTraitEnvironment.h"

#include <algorithm>
#include <limits>

namespace quellan {

namespace {

struct Grid {
    double margin, columnMargin;
    int columns;
};

struct Step {
    double width;  // minimum width of the page for this grid
    Grid grid;
};
constexpr Step steps[] = {
    {0, {16, 16, 2}},   {375, {20, 20, 2}},  {634.5, {20, 20, 4}},
    {768, {34, 20, 4}}, {1024, {52, 30, 5}}, {1366, {51, 24, 7}},
};
constexpr Grid gridWithoutWidth{34, 24, 5};

Grid gridFor(double width) {
    // Written as a negation so that NaN, for which both comparisons are false, also gets the
    // fallback grid, as do negative and infinite widths.
    if (!(width >= 0 && width < std::numeric_limits<double>::max())) return gridWithoutWidth;
    // Takes the last step that is not wider than the page: 700 gives the step of 634.5, and
    // exactly 768 gives that of 768. The steps must stay in ascending order and start at 0, or
    // std::prev could leave the array.
    Grid grid = std::prev(std::ranges::upper_bound(steps, width, {}, &Step::width))->grid;
    grid.margin += spaceBesideContent(width);
    return grid;
}

}  // namespace

double libraryPageMarginInset(double width) { return gridFor(width).margin; }
double libraryPageColumnMargin(double width) { return gridFor(width).columnMargin; }

double libraryPageColumnWidth(double width) {
    auto [margin, columnMargin, columns] = gridFor(width);
    // With a margin of 20, a width of 375 gives (375 - 1 * 20 - 2 * 20) / 2 = 157.5.
    return (width - (columns - 1) * columnMargin - 2 * margin) / columns;
}

}  // namespace quellan
