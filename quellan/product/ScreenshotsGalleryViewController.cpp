/*
 * Runs a full-screen, horizontally paged gallery of screenshots. The static functions of the cell
 * compute sizes and insets from the list's bounds, and the controller passes them to the flow
 * layout. selectedIndex_ ties the rest together: taps and finished scrolling set it, and the
 * gallery scrolls back to it when it appears or the page size changes. Images arrive through the
 * fetcher, with the placeholders standing in until then.
 */
#include "quellan/product/ScreenshotsGalleryViewController.h"

#include <algorithm>

#include "platform/controllers/NavigationController.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/flow/DoneItem.h"

namespace quellan {

// Cell.

constinit const ui::CellClass ScreenshotGalleryCollectionViewCell::cellClass{
    "ScreenshotGalleryCollectionViewCell", ui::makeCell<ScreenshotGalleryCollectionViewCell>};

// Fits the screenshot between the margins and keeps its shape, without enlarging it beyond its own
// width. It needs a height other than zero. For example, a 600 x 1200 screenshot in 400 x 802 on a
// phone has a height of 802 - 71 - 30 - 1 = 700 and a width of 350. That leaves only 25 at each
// side, less than 30, so the result is 340 x 680.
ui::Size ScreenshotGalleryCollectionViewCell::itemSize(const Artwork& screenshot, AppPlatform platform,
                                                       bool isRegularPad, ui::Size fitting) {
    double shape = screenshot.width / screenshot.height;
    double spacing = minimumLineSpacing(isRegularPad);
    double height = fitting.height - topMargin - bottomMargin(isRegularPad) - (platform == AppPlatform::watch ? 0 : 1);
    double width = shape * height;
    // Each side needs twice the spacing: once for the gap and once for the visible edge of a
    // neighbor of the same width.
    if ((fitting.width - width) / 2 < 2 * spacing) width = fitting.width - 4 * spacing;
    // The lower bound keeps the width from becoming negative while the list is still tiny or has
    // no size.
    width = std::clamp(width, 0.0, screenshot.width);
    return {width, width / shape};
}

// Centers the item vertically only if that leaves more than topMargin above it; otherwise the item
// starts right at topMargin. In a list of 400 x 802, an item of 340 x 680 leaves 51 below, so it
// gets 71 above and 51 below. An item of 340 x 170 leaves 561, so it gets 316 on both sides. The
// side insets are 30 in both cases.
ui::EdgeInsets ScreenshotGalleryCollectionViewCell::sectionInsets(const Artwork& screenshot, AppPlatform platform,
                                                                  bool isRegularPad, ui::Size fitting) {
    ui::Size size = itemSize(screenshot, platform, isRegularPad, fitting);
    double side = (fitting.width - size.width) / 2;
    double below = fitting.height - topMargin - size.height;
    if (below <= topMargin) return {topMargin, side, below, side};
    double vertical = (fitting.height - size.height) / 2;
    return {vertical, side, vertical, side};
}

// Gallery.

ScreenshotsGalleryViewController::ScreenshotsGalleryViewController(std::vector<Ref<Artwork>> screenshots,
                                                                   AppPlatform platform, Images placeholders,
                                                                   Ref<ArtworkLoader> artworkLoader, int selectedIndex)
    : StoreCollectionViewController(make<ScreenshotGalleryCollectionViewFlowLayout>(), nullptr,
                                    std::move(artworkLoader)),
      screenshots_(std::move(screenshots)),
      appPlatform_(platform),
      placeholderImages_(std::move(placeholders)),
      selectedIndex_(selectedIndex) {
    // Remove screenshots without a size, which cannot be shown: the user would scroll through empty cells.
    for (int index = int(screenshots_.size()); index-- > 0;) {
        // Going backwards keeps the indexes still to be checked valid after an erase. Each removal
        // before the selected screenshot moves the selection down by one: with the second of three
        // removed, a selected index of 2 becomes 1.
        if (screenshots_[index]->hasSize()) continue;
        screenshots_.erase(screenshots_.begin() + index);
        if (index < selectedIndex_) --selectedIndex_;
    }
    fullScreenshotFetcher_->setDelegate(this);
    addDoneItem(*this, *this);
}

void ScreenshotsGalleryViewController::viewDidLoad() {
    StoreCollectionViewController::viewDidLoad();
    auto swipe = make<ui::SwipeGestureRecognizer>(ui::SwipeDirection::down);
    swipe->addTarget(*this, [this](ui::GestureRecognizer&) { dismissAnimated(true); });
    view().addGestureRecognizer(swipe);

    ui::CollectionView& list = collectionView();
    list.setBackgroundColor(ui::Color::white());
    list.setAlwaysBounceHorizontal(true);
    list.setShowsHorizontalIndicator(false);
    list.setDecelerationRate(ui::DecelerationRate::fast);
    // The section insets already contain the space for the navigation bar, measured from the full
    // bounds. Automatic insets would be added to it.
    list.setInsetAdjustment(ui::InsetAdjustment::never);
    list.registerCell(Cell::cellClass);
    fetchScreenshots();
}

void ScreenshotsGalleryViewController::fetchScreenshots() {
    if (!pictures_.fit(pageContainerSize())) return;
    std::vector<SizedScreenshot> sized;
    // Keeps the order of screenshots_, because screenshotDidLoad() uses the reported index as the
    // item's number.
    for (const auto& screenshot : screenshots_) sized.push_back({screenshot, pictures_.size(*screenshot)});
    fullScreenshotFetcher_->fetchScreenshots(sized, false, *artworkLoader());

    // The fetcher does not report images that were already cached.
    for (ui::IndexPath path : collectionView().indexPathsForVisibleItems()) {
        auto image = fullScreenshotFetcher_->loadedScreenshot(*screenshots_[path.item]);
        if (image) screenshotDidLoad(*fullScreenshotFetcher_, image, path.item);
    }
}

void ScreenshotsGalleryViewController::pageSizeDidChange() {
    // Other item sizes move every screenshot, so the old offset would no longer center the
    // selected one.
    showSelected(false);
    fetchScreenshots();
}

// Selected screenshot.

void ScreenshotsGalleryViewController::viewWillAppear(bool animated) {
    StoreCollectionViewController::viewWillAppear(animated);
    showSelected(false);
}

void ScreenshotsGalleryViewController::viewDidLayoutSubviews() {
    StoreCollectionViewController::viewDidLayoutSubviews();
    // Repeated after each layout, so that the bar's margins follow those of the page when its size
    // changes.
    if (auto* stack = navigationController()) stack->navigationBar().setLayoutMargins(pageMarginInsets());
}

void ScreenshotsGalleryViewController::showSelected(bool animated) {
    view().layoutIfNeeded();  // the size of the page may have changed
    collectionView().scrollToItem({0, selectedIndex_}, ui::ScrollPosition::centeredHorizontally, animated);
}

void ScreenshotsGalleryViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    StoreCollectionViewController::traitCollectionDidChange(previous);
    // Sizes, insets and spacing depend on isRegularPad(), so a change of traits makes the existing
    // layout outdated. Traits can change before the list is loaded, and then there is nothing to
    // invalidate.
    if (collectionViewIfLoaded()) galleryLayout().invalidateLayout();
}

void ScreenshotsGalleryViewController::didSelectItem(ui::CollectionView&, ui::IndexPath path) {
    // The exchange stores the tapped index and returns the previous one, so a tap on the
    // screenshot already selected does not scroll.
    if (std::exchange(selectedIndex_, path.item) != path.item) showSelected(true);
}

void ScreenshotsGalleryViewController::didEndDragging(ui::ScrollView& list, bool willDecelerate) {
    // Without deceleration, didEndDecelerating() is not called by the list, and the selection
    // would keep its old value.
    if (!willDecelerate) didEndDecelerating(list);
}

void ScreenshotsGalleryViewController::didEndDecelerating(ui::ScrollView&) {
    // If no item is found in the middle, the previous selection stays.
    selectedIndex_ = galleryLayout().itemInMiddle().value_or(selectedIndex_);
}

// Sizes.

std::optional<ui::Size> ScreenshotsGalleryViewController::sizeForItem(ui::CollectionView& list, ui::FlowLayout&,
                                                                      ui::IndexPath path) {
    return Cell::itemSize(*screenshots_[path.item], appPlatform_, isRegularPad(traitCollection()),
                          list.bounds().size());
}

// `left` and `right` center the first and the last screenshot, `top` and `bottom` fit the highest.
std::optional<ui::EdgeInsets> ScreenshotsGalleryViewController::insetForSection(ui::CollectionView& list,
                                                                                ui::FlowLayout& layout, int) {
    ui::EdgeInsets all;
    for (const auto& screenshot : screenshots_) {
        ui::EdgeInsets own =
            Cell::sectionInsets(*screenshot, appPlatform_, isRegularPad(traitCollection()), list.bounds().size());
        bool isFirst = screenshot == screenshots_.front();
        // The smallest `top` and `bottom` belong to the highest item: 71 and 51 from one
        // screenshot and 316 and 316 from another give 71 and 51. `right` is overwritten in each
        // pass, so the value of the last screenshot remains.
        all = {isFirst ? own.top : std::min(all.top, own.top), isFirst ? own.left : all.left,
               isFirst ? own.bottom : std::min(all.bottom, own.bottom), own.right};
    }
    layout.setSectionInset(all);  // read by targetContentOffset() at the end of a drag
    return all;
}

std::optional<double> ScreenshotsGalleryViewController::minimumLineSpacing(ui::CollectionView&, ui::FlowLayout&, int) {
    return Cell::minimumLineSpacing(isRegularPad(traitCollection()));
}

// Images.

Ref<ui::CollectionViewCell> ScreenshotsGalleryViewController::cellForItem(ui::CollectionView& list,
                                                                          ui::IndexPath path) {
    return list.dequeueCell(Cell::cellClass.name, path);
}

void ScreenshotsGalleryViewController::willDisplayCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                       ui::IndexPath path) {
    auto& screenshot = static_cast<Cell&>(cell);
    screenshot.setAppPlatform(appPlatform_);
    const Artwork& artwork = *screenshots_[path.item];
    // The large image takes precedence over the placeholder. It may have been loaded while the
    // cell was off screen.
    auto image = fullScreenshotFetcher_->loadedScreenshot(artwork);
    auto placeholder = placeholderImages_.find(artwork.key());
    if (!image && placeholder != placeholderImages_.end()) image = placeholder->second;
    if (image) screenshot.artworkView()->setImage(image, true);
}

void ScreenshotsGalleryViewController::screenshotDidLoad(ScreenshotFetcher&, const Ref<ui::Image>& image, int index) {
    // Without a visible cell for the index nothing is lost, since willDisplayCell() asks the
    // fetcher for the image later.
    auto* shown = dynamic_cast<Cell*>(collectionView().cellForItem({0, index}).get());
    if (shown) shown->artworkView()->setImage(image, false);
}

}  // namespace quellan
