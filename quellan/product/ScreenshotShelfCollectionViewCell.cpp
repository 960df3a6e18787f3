/*
 * Turns a Screenshots model into the content of a horizontally scrolling row and, if the model
 * asks for it, puts page dots below. Measuring and applying both go through contentOf(), so height
 * and row rest on the same data. Afterwards row and dots follow each other: a new value in the
 * dots scrolls the row, and the end of a drag updates the dots.
 */
#include "quellan/product/ScreenshotShelfCollectionViewCell.h"

#include <algorithm>

namespace quellan {

static constexpr double dotsHeight = 64;  // reserved even without a page control

constinit const ModelViewClass ScreenshotShelfCollectionViewCell::cellClass =
    modelViewClass<ScreenshotShelfCollectionViewCell>("ScreenshotShelfCollectionViewCell");

ScreenshotRow::Content ScreenshotShelfCollectionViewCell::contentOf(const Screenshots& screenshots) {
    bool isForPhones = screenshots.platform && runsOnPhones(*screenshots.platform);
    auto isPortrait = [](const Ref<Artwork>& screenshot) { return screenshot->isPortrait(); };
    // One portrait screenshot among several landscape ones is enough for true, but without a
    // platform the flag stays false.
    return {screenshots.artwork,
            {screenshots.platform, isForPhones && std::ranges::any_of(screenshots.artwork, isPortrait)}};
}

ui::Size ScreenshotShelfCollectionViewCell::size(const Screenshots& screenshots, ui::Size fitting, bool,
                                                 const PageTraitEnvironment& page) {
    return {fitting.width, height(contentOf(screenshots), 0, dotsHeight, fitting.width, page)};
}

void ScreenshotShelfCollectionViewCell::apply(Screenshots& screenshots, ModelViewLayoutAxis, bool, const Hints&,
                                              const PageTraitEnvironment& page) {
    show(contentOf(screenshots), page);
    if (!screenshots.showsPageControl) return setBottomAccessoryView(nullptr);
    auto dots = make<PageControlView>(int(screenshots.artwork.size()));
    dots->setFrame({0, 0, bounds().width, dotsHeight});
    // The cell owns the dots as its accessory view, so a strong reference back to the cell would
    // form a cycle that keeps both alive.
    dots->setValueChangedHandler([row = Weak<ScreenshotShelfCollectionViewCell>(this)](int screenshot) {
        if (auto self = row.lock()) self->scrollTo(screenshot);
    });
    dots->focusedScreenshotDidChange(itemInFront());
    paginationListener_ = dots;
    setBottomAccessoryView(dots);
}

void ScreenshotShelfCollectionViewCell::didEndScrolling() {
    if (auto listener = paginationListener_.lock()) listener->focusedScreenshotDidChange(itemInFront());
}

}  // namespace quellan
