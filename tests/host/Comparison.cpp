/*
 * Compares two bitmaps pixel by pixel and reports the result as a bool or as a gtest assertion.
 * Both public functions rest on the same helper, which yields the bounds of the differences, so
 * they agree on what counts as equal.
 */
#include "tests/host/Comparison.h"

#include <algorithm>
#include <filesystem>
#include <optional>

namespace host {

namespace {

// The smallest rectangle that contains all differing pixels. nullopt if there are none.
std::optional<ui::Rect> difference(const ui::Bitmap& one, const ui::Bitmap& other) {
    // Has to come before the loop, which indexes both bitmaps with the size of the first.
    if (one.width() != other.width() || one.height() != other.height())
        return ui::Rect(0, 0, one.width(), one.height());
    // The edges start inverted, so the first difference sets all four. A single one at (3, 5)
    // gives left 3 and right 4, thus width 1.
    int left = one.width(), right = 0, top = one.height(), bottom = 0;
    for (int y = 0; y < one.height(); ++y) {
        for (int x = 0; x < one.width(); ++x) {
            if (one.row(y)[x] == other.row(y)[x]) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    }
    // Any difference makes right at least 1.
    if (right == 0) return {};
    return ui::Rect(left, top, right - left, bottom - top);
}

}  // namespace

bool areSame(const ui::Bitmap& picture, const ui::Bitmap& other) { return !difference(picture, other); }

testing::AssertionResult looksLike(const ui::Bitmap& picture, const ui::Bitmap& expected, const std::string& name) {
    auto differing = difference(picture, expected);
    if (!differing) return testing::AssertionSuccess();

    auto folder = std::filesystem::temp_directory_path() / "quellan-differences";
    std::filesystem::create_directories(folder);
    picture.writePng((folder / (name + ".png")).string());
    expected.writePng((folder / (name + "-expected.png")).string());
    return testing::AssertionFailure() << name << " differs at " << differing->x << ", " << differing->y << " in "
                                       << differing->width << " × " << differing->height << ": see " << folder.string();
}

}  // namespace host
