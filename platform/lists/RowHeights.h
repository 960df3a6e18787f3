#pragma once

#include <cstddef>
#include <vector>

namespace ui {

// The heights of many rows in little room: neighbours of equal height are one run.
class RowHeights {
public:
    int count() const { return runs_.empty() ? 0 : runs_.back().end; }
    double total() const { return runs_.empty() ? 0 : runs_.back().bottom; }
    double top(int row) const;
    double height(int row) const;
    int rowAt(double y) const;  // the one that reaches below it; the count beyond the last

    void append(int rows, double height, bool isEstimated = false);
    void resize(int count, double estimate);
    void clear() { runs_.clear(); }

    // Estimated ones stand in until they are measured.
    int nextEstimated(int row) const;  // from this row on; the count if there is none
    void measure(int row, double height);
    void forgetMeasurements();  // the heights known so far become the estimates

private:
    struct Run {
        int end;  // the row after it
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
