/*
 * Computes the sizes of screenshots and the height of their row from the page alone, without a
 * cell. A grid is chosen by device, window size and orientation, and gives the width of a column
 * span. screenshotSize() narrows that width where needed and derives the height from the picture's
 * aspect ratio, and rowHeight() takes the highest result. Nothing is stored between calls, so
 * equal input gives equal sizes.
 */
#include <algorithm>

#include "quellan/product/ScreenshotCollectionViewCell.h"

namespace quellan {

namespace {

// The columns that one screenshot spans, out of those that fit the page. They are doubles because
// an integer division such as 2 / 3 would give 0.
struct ScreenshotGridConfiguration {
    double numberOfOccupiedColumns, totalNumberOfColumns;

    static const ScreenshotGridConfiguration fullWidth, twoOfThree, twoOfFour, twoOfFive, twoOfSix;
};

// The constants are defined out here because the struct is still incomplete inside its own body,
// where they can't be constexpr.
constexpr ScreenshotGridConfiguration ScreenshotGridConfiguration::fullWidth{1, 1};
constexpr ScreenshotGridConfiguration ScreenshotGridConfiguration::twoOfThree{2, 3};
constexpr ScreenshotGridConfiguration ScreenshotGridConfiguration::twoOfFour{2, 4};
constexpr ScreenshotGridConfiguration ScreenshotGridConfiguration::twoOfFive{2, 5};
constexpr ScreenshotGridConfiguration ScreenshotGridConfiguration::twoOfSix{2, 6};

const ScreenshotGridConfiguration& gridFor(bool isPortrait, const PageTraitEnvironment& page) {
    using Grid = ScreenshotGridConfiguration;
    constexpr double widestPhone = 500;  // in wider windows, portrait screenshots are narrower to limit their height
    ui::Size container = page.pageContainerSize();
    if (!isRegularPad(page.traitCollection())) {
        // A tablet window 600 wide gets two of four columns for portrait screenshots, one 400 wide
        // gets two of three like a phone.
        bool isWindow = page.traitCollection().idiom == ui::InterfaceIdiom::tablet && container.width > widestPhone;
        return !isPortrait ? Grid::fullWidth : isWindow ? Grid::twoOfFour : Grid::twoOfThree;
    }
    // Orientation of the screenshot plays no part from here on. The comparisons are strict: a
    // landscape page 1024 wide has five columns, a wider one six, and a square page counts as
    // portrait.
    if (container.height < container.width) return container.width > 1024 ? Grid::twoOfSix : Grid::twoOfFive;
    return container.width > 768 ? Grid::twoOfFive : Grid::twoOfFour;
}

// A picture without a height or width thus ends up with a size of zero instead of infinity or NaN.
double ratio(double side, double other) { return other > 0 ? side / other : 0; }

ui::Size upright(ui::Size size) { return {std::min(size.width, size.height), std::max(size.width, size.height)}; }

}  // namespace

double ScreenshotCollectionViewCell::screenshotWidth(bool isPortrait, double rowWidth,
                                                     const PageTraitEnvironment& page) {
    const auto& [occupied, total] = gridFor(isPortrait, page);
    ui::EdgeInsets margins = page.pageMarginInsets();
    double gap = page.pageColumnMargin();
    // A span also covers the gaps between its own columns. With a row of 390, margins of 20, a gap
    // of 10 and two of three columns, a column is (350 - 20) / 3 = 110 wide and the result is 2 *
    // 110 + 10 = 230.
    return (occupied - 1) * gap + occupied / total * (rowWidth - margins.left - margins.right - (total - 1) * gap);
}

ui::Size ScreenshotCollectionViewCell::screenshotSize(ui::Size picture, const Row& row, double rowWidth,
                                                      const PageTraitEnvironment& page) {
    ui::Size shape = row.isUpright ? upright(picture) : picture;
    double width = screenshotWidth(row.isUpright || picture.width < picture.height, rowWidth, page);
    if (isRegularPad(page.traitCollection())) {
        constexpr double tallest = 768.0 / 1024;  // height / width of a tablet's screenshot in landscape
        // Limits the height to three quarters of the span. For a span of 300, a 3:4 picture
        // becomes 168.75 wide and 225 high, while a 4:3 picture keeps its 300.
        width = std::min(width, width * tallest * ratio(shape.width, shape.height));
    }
    const ui::EdgeInsets& insets = ScreenshotDisplayConfiguration::forPlatform(row.platform).insets;
    width -= insets.left + insets.right;
    return {width, width * ratio(shape.height, shape.width)};
}

double ScreenshotCollectionViewCell::rowHeight(const std::vector<ui::Size>& pictures, const Row& row, double rowWidth,
                                               const PageTraitEnvironment& page) {
    if (pictures.empty()) {
        AppPlatform platform = row.platform.value_or(AppPlatform::phone);
        // Phone platforms are measured as upright, which selects the portrait grid. A phone span
        // of 230 gives an empty row a height of 230 * 16 / 9, about 409.
        Row empty{platform, runsOnPhones(platform)};
        return screenshotSize(placeholderScreenshotSize(platform), empty, rowWidth, page).height;
    }
    double height = 0;
    for (ui::Size picture : pictures) height = std::max(height, screenshotSize(picture, row, rowWidth, page).height);
    return height;
}

ui::Size ScreenshotCollectionViewCell::placeholderScreenshotSize(AppPlatform platform) {
    // Without a default case, compilers can warn about a platform that is not handled. Such a
    // platform would get the 9:16 of phones.
    switch (platform) {
        case AppPlatform::pad:
            return {3, 4};
        case AppPlatform::watch:
            return {4, 5};
        case AppPlatform::tv:
        case AppPlatform::desktop:
            return {16, 9};
        case AppPlatform::phone:
        case AppPlatform::messages:
        case AppPlatform::other:
            break;
    }
    return {9, 16};
}

}  // namespace quellan
