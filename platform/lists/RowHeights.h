#pragma once

#include <cstddef>
#include <vector>

namespace ui {

// The heights of a section's rows. Saves memory by storing consecutive rows of equal height as one run.
class RowHeights {
public:
    int count() const { return runs_.empty() ? 0 : runs_.back().end; }
    double total() const { return runs_.empty() ? 0 : runs_.back().bottom; }
    double top(int row) const;
    double height(int row) const;
    int rowAt(double y) const;  // the row that contains `y`; count() below the last row

    void append(int rows, double height, bool isEstimated = false);
    void resize(int count, double estimate);
    void clear() { runs_.clear(); }

    // Estimated heights, which are replaced when the rows are measured.
    int nextEstimated(int row) const;  // the first estimated row from `row` on; count() if there is none
    void measure(int row, double height);
    void forgetMeasurements();  // turns measured heights into estimates

private:
    struct Run {
        int end;  // the index after the last row
        double height;
        bool isEstimated;
        double bottom = 0;

        bool continues(const Run& other) const { return height == other.height && isEstimated == other.isEstimated; }
    };

    size_t runOf(int row) const;
    void stackFrom(size_t run);

    std::vector<Run> runs_;
};

}  // namespace ui
