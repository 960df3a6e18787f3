/*
 * Finds positions and heights of rows by binary search over runs of equal rows. The runs are
 * sorted by their end, and each bottom is the sum of the heights up to there. A method that
 * changes runs must therefore call stackFrom() with the first changed run before positions are
 * read again.
 */
#include "platform/lists/RowHeights.h"

#include <algorithm>

namespace ui {

size_t RowHeights::runOf(int row) const {
    // Finds the first run whose end is greater than the row. With ends 3 and 10, row 3 is in run
    // 1; from count() on, the result is runs_.size(), which is no valid index.
    return size_t(std::ranges::upper_bound(runs_, row, {}, &Run::end) - runs_.begin());
}

double RowHeights::top(int row) const {
    if (row >= count()) return total();
    size_t run = runOf(row);
    int first = run > 0 ? runs_[run - 1].end : 0;
    double top = run > 0 ? runs_[run - 1].bottom : 0;
    // With 3 rows of 44 and then 7 of 60, row 5 begins at 132 + 2 * 60 = 252.
    return top + (row - first) * runs_[run].height;
}

double RowHeights::height(int row) const { return runs_[runOf(row)].height; }

int RowHeights::rowAt(double y) const {
    if (y < 0) return 0;
    size_t run = size_t(std::ranges::upper_bound(runs_, y, {}, &Run::bottom) - runs_.begin());
    if (run == runs_.size()) return count();
    int first = run > 0 ? runs_[run - 1].end : 0;
    double top = run > 0 ? runs_[run - 1].bottom : 0;
    // The run found ends below y and begins at or above it, so its height is not 0. The minimum
    // keeps a quotient that was rounded up from leading into the next run.
    return std::min(first + int((y - top) / runs_[run].height), runs_[run].end - 1);
}

void RowHeights::append(int rows, double height, bool isEstimated) {
    if (rows <= 0) return;
    Run added{count() + rows, height, isEstimated, total() + rows * height};
    // The new end already counts the rows of the last run, so replacing that run extends it: 3
    // rows and 2 more of the same kind become one run with end 5.
    if (!runs_.empty() && runs_.back().continues(added)) runs_.pop_back();
    runs_.push_back(added);
    stackFrom(runs_.size() - 1);
}

void RowHeights::resize(int count, double estimate) {
    // Does nothing when the section shrinks, because append() ignores a negative number of rows.
    append(count - this->count(), estimate, true);
    while (!runs_.empty() && runs_.back().end > count) {
        int first = runs_.size() > 1 ? runs_[runs_.size() - 2].end : 0;
        if (first >= count) {
            runs_.pop_back();
        } else {
            runs_.back().end = count;
            stackFrom(runs_.size() - 1);
        }
    }
}

int RowHeights::nextEstimated(int row) const {
    for (size_t run = runOf(row); run < runs_.size(); ++run) {
        if (runs_[run].isEstimated) return std::max(row, run > 0 ? runs_[run - 1].end : 0);
    }
    return count();
}

// Splits the run that contains the row, and then joins neighboring runs of equal height.
void RowHeights::measure(int row, double height) {
    size_t index = runOf(row);
    Run run = runs_[index];
    int first = index > 0 ? runs_[index - 1].end : 0;
    std::vector<Run> parts;
    if (row > first) parts.push_back({row, run.height, run.isEstimated});
    parts.push_back({row + 1, height, false});
    // The rest keeps the old end. Measuring row 5 in a run of rows 3 to 9 gives the ends 5, 6 and
    // 10.
    if (row + 1 < run.end) parts.push_back(run);

    runs_.insert(runs_.erase(runs_.begin() + long(index)), parts.begin(), parts.end());
    size_t begin = index > 0 ? index - 1 : 0, end = std::min(index + parts.size() + 1, runs_.size());
    // Goes backward, so that erasing does not move the pairs still to be compared. The earlier run
    // of a pair is erased, since the end of the later one covers both.
    for (size_t each = end - 1; each > begin; --each) {
        if (runs_[each].continues(runs_[each - 1])) runs_.erase(runs_.begin() + long(each) - 1);
    }
    stackFrom(begin);
}

void RowHeights::forgetMeasurements() {
    std::vector<Run> runs;
    for (Run run : runs_) {
        run.isEstimated = true;
        if (!runs.empty() && runs.back().continues(run)) runs.pop_back();
        runs.push_back(run);
    }
    runs_ = std::move(runs);
    stackFrom(0);
}

void RowHeights::stackFrom(size_t run) {
    int first = run > 0 ? runs_[run - 1].end : 0;
    double bottom = run > 0 ? runs_[run - 1].bottom : 0;
    for (; run < runs_.size(); ++run) {
        bottom += (runs_[run].end - first) * runs_[run].height;
        first = runs_[run].end;
        runs_[run].bottom = bottom;
    }
}

}  // namespace ui
