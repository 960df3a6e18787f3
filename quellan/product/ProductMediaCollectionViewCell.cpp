/*
 * Shows a product's screenshots and videos for one platform, with a platform selector above or
 * below them. devicesFor() decides on the selector and the divider for both size() and apply(), so
 * that the measured height matches the views. ScreenshotRow provides the row itself; the overrides
 * here substitute video cells where needed and register them for playback while they are
 * displayed. They rely on media_, which is set by apply() and cleared by prepareForReuse().
 */
#include "quellan/product/ProductMediaCollectionViewCell.h"

#include "kit/models/ProductMedia.h"
#include "quellan/product/PlatformSelectorView.h"
#include "quellan/video/VideoCollectionViewCell.h"
#include "quellan/video/VideoContent.h"

namespace quellan {

namespace {

using Media = ProductMediaCollectionViewCell::Media;

constexpr auto dividerStyle = DividerView::Style::dividerOnly;

// While the platforms are collapsed, only the first one's media is shown: of phone and tablet, the
// tablet's gets an empty size until expansion. Without any platforms, nothing is shown in the
// collapsed state.
bool isShown(const Media& media) {
    return media.platformsExpanded || (!media.platforms.empty() && media.platforms.front() == media.media->platform);
}

// The content and position of the PlatformSelectorView.
struct Devices {
    PlatformSelectorView::Content content;
    bool areAbove = false;  // above the screenshots if the only platform is neither phone nor tablet
    bool haveDivider = true;
};

Devices devicesFor(const Media& media) {
    AppPlatform platform = media.media->platform;
    bool isOnly = media.platforms.size() == 1;
    // Several collapsed platforms: the selector goes below the row and the divider stays, as set
    // by the defaults of Devices.
    if (!isOnly && !media.platformsExpanded) return {PlatformSelectorView::contentForOthers(media.platforms)};
    // Reached for a single platform or after expansion. Expanded platforms each have their own
    // row, and only the last one gets the divider, so that the rows read as one group.
    return {.content = PlatformSelectorView::contentFor(platform, media.platforms),
            .areAbove = isOnly && !isPhoneOrTablet(platform),
            .haveDivider = !media.platformsExpanded || media.platforms.back() == platform};
}

double heightOf(const Devices& devices, double width, const PageTraitEnvironment& page) {
    return PlatformSelectorView::size(devices.content, {width, 0}, page).height;
}

}  // namespace

constinit const ui::CellClass ProductMediaCollectionViewCell::cellClass{"ProductMediaCollectionViewCell",
                                                                        ui::makeCell<ProductMediaCollectionViewCell>};

ScreenshotRow::Content ProductMediaCollectionViewCell::contentOf(const ProductMedia& media) {
    Content content{.row = {media.platform, media.hasPortraitPhoneArtwork()}};
    // Adds exactly one picture per item, in the same order, so that an index in the row is also
    // valid for the items in videoAt().
    for (const ProductMediaItem& item : media.items) content.pictures.push_back(item.artwork());
    return content;
}

ui::Size ProductMediaCollectionViewCell::size(const Media& media, double width, const PageTraitEnvironment& page) {
    if (!isShown(media)) return {};
    Devices devices = devicesFor(media);
    double beside = heightOf(devices, width, page);
    double divider = devices.haveDivider ? DividerView::height(dividerStyle, page.traitCollection()) : 0;
    // The selector's height counts on one side only, the side where apply() puts the view.
    double above = devices.areAbove ? beside : 0, below = devices.areAbove ? 0 : beside;
    return {width, height(contentOf(*media.media), above, below, width, page) + divider};
}

std::vector<SizedScreenshot> ProductMediaCollectionViewCell::sizedScreenshots(const ProductMedia& media, double width,
                                                                              const PageTraitEnvironment& page) {
    return ScreenshotRow::sizedScreenshots(contentOf(media), width, page);
}

ProductMediaCollectionViewCell::ProductMediaCollectionViewCell() : divider_(*this, contentView()) {
    // Has to be registered before cellForItem() dequeues the first video cell.
    collectionView().registerCell(VideoCollectionViewCell::cellClass);
}

void ProductMediaCollectionViewCell::apply(const Media& media, const PageTraitEnvironment& page,
                                           std::function<void()> expandPlatforms) {
    // Set before show(), since the row may then ask for cells and videoAt() dereferences media_
    // unchecked.
    media_ = media.media;
    show(contentOf(*media_), page);

    Devices devices = devicesFor(media);
    // Uses the same heightOf() as size(), so the selector fills just the space that was reserved
    // for it.
    auto selector = make<PlatformSelectorView>(ui::Rect(0, 0, bounds().width, heightOf(devices, bounds().width, page)));
    selector->apply(devices.content, page);
    // Without a disclosure there is nothing to expand, so the callback is dropped.
    if (devices.content.showsDisclosure) selector->setDidSelectHandler(std::move(expandPlatforms));
    // Both sides are set each time: the null removes a selector that a reused cell may still have
    // on the other side.
    setTopAccessoryView(devices.areAbove ? selector : nullptr);
    setBottomAccessoryView(devices.areAbove ? nullptr : selector);

    divider_.setStyle(devices.haveDivider ? std::optional(dividerStyle) : std::nullopt);
    // Only valid with a style set, as there is no divider to adjust otherwise.
    if (devices.haveDivider) divider_.view()->setSeparatorInset(page.pageMarginInsets());
}

ui::Rect ProductMediaCollectionViewCell::rowArea() {
    ui::Rect area = ScreenshotRow::rowArea();
    // The divider takes its strip from the area and leaves the rest to the row; with the selector
    // above, the divider moves to the top, too.
    return topAccessoryView() ? divider_.layOutAtTop(area) : divider_.layOut(area);
}

void ProductMediaCollectionViewCell::prepareForReuse() {
    ScreenshotRow::prepareForReuse();
    // From here until the next apply(), videoAt() must not be called.
    media_ = nullptr;
}

// Videos.

Ref<Video> ProductMediaCollectionViewCell::videoAt(ui::IndexPath path) const {
    const ProductMediaItem& item = media_->items[path.item];
    // An item with both a screenshot and a video counts as a screenshot.
    return item.screenshot ? nullptr : item.video;
}

Ref<ui::CollectionViewCell> ProductMediaCollectionViewCell::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    if (videoAt(path)) return list.dequeueCell(VideoCollectionViewCell::cellClass.name, path);
    return ScreenshotRow::cellForItem(list, path);
}

void ProductMediaCollectionViewCell::showPicture(ui::CollectionViewCell& cell, const Ref<ui::Image>& image,
                                                 bool animated) {
    ScreenshotRow::showPicture(cell, image, animated);
    // Null for cells that are not video cells; for them the base class has done all the work.
    auto* video = dynamic_cast<VideoCollectionViewCell*>(&cell);
    if (video) video->videoView()->setImage(image->withOrientation(ui::Image::Orientation::up));
}

void ProductMediaCollectionViewCell::willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell,
                                                     ui::IndexPath path) {
    ScreenshotRow::willDisplayCell(list, cell, path);
    auto video = videoAt(path);
    if (!video) return;
    // The cast is valid because cellForItem() creates this type of cell under the same videoAt()
    // condition.
    showVideo(*static_cast<VideoCollectionViewCell&>(cell).videoView(), video,
              {.fillMode = VideoFillMode::scaleAspectFit,
               .aspectRatio = previewAspectRatio(video),
               .showAudioControl = true,
               .canPlayFullScreen = true,
               .roundedCorners = true});
    registerVideo(cell);
}

void ProductMediaCollectionViewCell::didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                          ui::IndexPath) {
    // Runs for screenshot cells as well and does not ask videoAt(), because media_ may already be
    // null or belong to another product by now.
    unregisterVideo(cell);
}

// Another video may be visible now and play automatically.
void ProductMediaCollectionViewCell::didScroll(ui::ScrollView& list) {
    if (auto coordinator = nearestVideoPlaybackCoordinator(*this)) coordinator->didScroll(list);
}

}  // namespace quellan
