/*
 * Shows screenshots in a horizontal list between two optional accessory views. show() stores the
 * content and the page's traits, which sizing and fetching depend on, so it comes before
 * fetchManagedArtwork(). An image reaches its cell through screenshotDidLoad() if the cell is
 * visible at that moment, or else through willDisplayCell() when it appears. itemInFront_ carries
 * the scroll position: drags and scrollTo() update it, and layoutSubviews() restores the offset
 * from it.
 */
#include "quellan/product/ScreenshotRow.h"

namespace quellan {

namespace {

// These refer to dimensions, not numbers, because the values depend on the traits. height() and
// layoutSubviews() must use the same ones, or the row is measured differently from how it is laid
// out.
constexpr const Dimension& topMargin = Dimension::bodySpace20;
constexpr const Dimension& bottomMargin = Dimension::bodySpace20;
constexpr const Dimension& accessorySpacing = Dimension::bodySpace16;

std::vector<std::string> keysOf(const std::vector<Ref<Artwork>>& pictures) {
    std::vector<std::string> keys;
    // A missing picture still takes a place, so the lists also differ if a gap moves.
    for (const auto& picture : pictures) keys.push_back(picture ? picture->key() : "");
    return keys;
}

}  // namespace

ScreenshotRow::ScreenshotRow() {
    collectionView_->setDecelerationRate(ui::DecelerationRate::fast);
    collectionView_->setBackgroundColor(ui::Color::clear());
    collectionView_->setAlwaysBounceHorizontal(true);
    collectionView_->setShowsHorizontalIndicator(false);
    collectionView_->setDataSource(this);
    collectionView_->setDelegate(this);
    collectionView_->registerCell(ScreenshotCollectionViewCell::cellClass);
    contentView().addSubview(collectionView_);
}

// Measuring.

double ScreenshotRow::height(const Content& content, double above, double below, double width,
                             const PageTraitEnvironment& page) {
    // Stands in for a missing picture, which thus counts as a square and keeps the list from being
    // measured as an empty row.
    constexpr ui::Size unknown{1, 1};
    std::vector<ui::Size> pictures;
    for (const auto& picture : content.pictures) pictures.push_back(picture ? picture->size() : unknown);

    ui::TraitCollection traits = page.traitCollection();
    ui::EdgeInsets margins = page.pageMarginInsets();
    // An accessory without height takes no spacing either: with a spacing of 10, a height of 44
    // adds 54 and a height of 0 adds nothing.
    auto withSpace = [&](double accessory) { return accessory > 0 ? accessory + accessorySpacing.value(traits) : 0; };
    return margins.top + topMargin.value(traits) + withSpace(above) +
           ScreenshotCollectionViewCell::rowHeight(pictures, content.row, width, page) + withSpace(below) +
           bottomMargin.value(traits) + margins.bottom;
}

std::vector<SizedScreenshot> ScreenshotRow::sizedScreenshots(const Content& content, double width,
                                                             const PageTraitEnvironment& page) {
    std::vector<SizedScreenshot> sized;
    for (const auto& picture : content.pictures) {
        // The result can be shorter than the content's pictures, so its indexes are not item
        // numbers. screenshotDidLoad() converts them back.
        if (!picture) continue;
        ui::Size size = ScreenshotCollectionViewCell::screenshotSize(picture->size(), content.row, width, page);
        sized.push_back({picture, size});
    }
    return sized;
}

// Content.

void ScreenshotRow::show(Content content, const PageTraitEnvironment& page) {
    content_ = std::move(content);
    // A snapshot, since sizes are computed from it long after this call has returned.
    page_ = page.snapshotPageTraitEnvironment();
    flowLayout_->setSectionInset(page_->pageMarginInsets());
    flowLayout_->setMinimumLineSpacing(page_->pageColumnMargin());
    // Comes after the content, insets and spacing are set, because the list then asks for its
    // items and their sizes anew.
    collectionView_->reloadData();

    auto pictures = keysOf(content_.pictures);
    // Stores the new keys and compares the old ones. If the same pictures are shown again, the row
    // keeps its position, otherwise it starts at the first item.
    bool isSame = std::exchange(keysOfPictures_, pictures) == pictures;
    if (!isSame) itemInFront_ = 0;
    needsScrollToItemInFront_ = !isSame || !collectionView_->isMoving();  // a reload must not interrupt scrolling
    setNeedsLayout();
}

void ScreenshotRow::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    setTopAccessoryView(nullptr);
    setBottomAccessoryView(nullptr);
    // Loads still under way hold the fetcher weakly and so do not bring it back. The keys and
    // itemInFront_ are kept, so a cell that gets the same pictures again returns to its position.
    screenshotFetcher_ = nullptr;
    content_ = {};
    // Needed after clearing the content, since willDisplayCell() and sizeForItem() index the
    // pictures without a check.
    collectionView_->reloadData();
}

// Null just removes the old accessory. As `view` is held by value, passing the current accessory
// again is fine: it survives its removal and is added back.
void ScreenshotRow::replace(Ref<ui::View>& accessory, Ref<ui::View> view) {
    if (accessory) accessory->removeFromSuperview();
    accessory = std::move(view);
    if (accessory) contentView().addSubview(accessory);
    setNeedsLayout();
}

// Images.

void ScreenshotRow::fetchManagedArtwork(const Ref<ModelProtocol>&, ArtworkLoader& loader) {
    if (!page_) return;
    // A new fetcher for each request, so that indexes of an earlier list of pictures are not
    // applied to the current one. The delegate is set before fetching so that no image is
    // delivered unreported.
    screenshotFetcher_ = make<ScreenshotFetcher>();
    screenshotFetcher_->setDelegate(this);
    screenshotFetcher_->fetchScreenshots(sizedScreenshots(content_, bounds().width, *page_), content_.row.isUpright,
                                         loader);
}

// `index` does not count the items without an image.
void ScreenshotRow::screenshotDidLoad(ScreenshotFetcher&, const Ref<ui::Image>& image, int index) {
    // For pictures a, null, b and index 1, the item is 2: a lowers the index to 0, the gap leaves
    // it alone, and b matches.
    int item = 0;
    for (; item < int(content_.pictures.size()); ++item)
        if (content_.pictures[item] && index-- == 0) break;
    if (auto cell = collectionView_->cellForItem({0, item})) showPicture(*cell, image, true);
}

void ScreenshotRow::showPicture(ui::CollectionViewCell& cell, const Ref<ui::Image>& image, bool animated) {
    auto* screenshot = dynamic_cast<ScreenshotCollectionViewCell*>(&cell);
    // Fades in an image if the cell was empty. A sharper version of a visible screenshot replaces
    // it without animation.
    if (screenshot) screenshot->artworkView()->setImage(image, animated && !screenshot->artworkView()->image());
}

// List.

Ref<ui::CollectionViewCell> ScreenshotRow::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    return list.dequeueCell(ScreenshotCollectionViewCell::cellClass.name, path);
}

void ScreenshotRow::willDisplayCell(ui::CollectionView&, ui::CollectionViewCell& cell, ui::IndexPath path) {
    if (auto* screenshot = dynamic_cast<ScreenshotCollectionViewCell*>(&cell)) {
        // Set separately because setAppPlatform() leaves the look alone if there is no platform,
        // and a cell last used for a watch would keep its insets.
        screenshot->setDisplayConfiguration(ScreenshotDisplayConfiguration::forPlatform(content_.row.platform));
        screenshot->setAppPlatform(content_.row.platform);
    }
    const Ref<Artwork>& picture = content_.pictures[path.item];
    // There is no fetcher until fetchManagedArtwork() has run. The cell then stays without an
    // image until one is loaded.
    auto image = picture && screenshotFetcher_ ? screenshotFetcher_->loadedScreenshot(*picture) : nullptr;
    if (image) showPicture(cell, image, false);
}

std::optional<ui::Size> ScreenshotRow::sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath path) {
    const Ref<Artwork>& picture = content_.pictures[path.item];
    // The page's traits are read without a check below, which works because the list has items
    // only after show() has stored both.
    if (!picture || list.bounds().isEmpty()) return ui::Size();
    return ScreenshotCollectionViewCell::screenshotSize(picture->size(), content_.row, list.bounds().width, *page_);
}

void ScreenshotRow::didSelectItem(ui::CollectionView& list, ui::IndexPath path) {
    // The handler may cause the row or its list to be released, so the list is retained for the
    // deselection that follows.
    Ref<ui::CollectionView> keptList(list);
    // Calls a copy, so the handler may replace didSelectHandler_ while it runs.
    if (auto handler = didSelectHandler_) handler(content_.pictures[path.item], path.item);
    keptList->deselectItem(path, true);
}

// Scroll position and layout.

void ScreenshotRow::scrollTo(int item) {
    itemInFront_ = item;
    collectionView_->setContentOffset(collectionView_->withinRange({flowLayout_->restingOffset(item), 0}), true);
}

void ScreenshotRow::willEndDragging(ui::ScrollView&, ui::Point, ui::Point& target) {
    // Notes the item at which scrolling will come to rest, so that a layout during the
    // deceleration already aims for it.
    itemInFront_ = flowLayout_->itemInFront(target.x);
}

void ScreenshotRow::didEndDragging(ui::ScrollView& list, bool willDecelerate) {
    // A drag released without momentum has no deceleration to report its end, so it is finished
    // here.
    if (!willDecelerate) didEndDecelerating(list);
}

void ScreenshotRow::didEndDecelerating(ui::ScrollView& list) {
    itemInFront_ = flowLayout_->itemInFront(list.contentOffset().x);
    didEndScrolling();
}

void ScreenshotRow::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    double spacing = accessorySpacing.value(traits);
    ui::Rect area = rowArea();
    // The accessories take their share from this area and the list gets the rest. With 500 left
    // after the margins, a spacing of 16 and accessories of 40 and 30, the list is 500 - 56 - 46 =
    // 398 high.
    area = area.inset({topMargin.value(traits), 0, bottomMargin.value(traits), 0});
    if (topAccessoryView_) {
        double height = topAccessoryView_->frame().height;
        topAccessoryView_->setFrame({area.x, area.y, area.width, height});
        area = area.inset({height + spacing, 0, 0, 0});
    }
    if (bottomAccessoryView_) {
        double height = bottomAccessoryView_->frame().height;
        bottomAccessoryView_->setFrame({area.x, area.maxY() - height, area.width, height});
        area = area.inset({0, 0, height + spacing, 0});
    }
    // Compared before the new frame is set, as the old size is lost afterwards. A mere change of
    // position does not count.
    bool isResized = collectionView_->frame().size() != area.size();
    collectionView_->setFrame(area);
    // The exchange stands first so that the flag is cleared even if the list was resized; in the
    // other order it could survive and cause a jump in a later layout. A new size changes the
    // widths of the items, so the old offset no longer fits.
    if (std::exchange(needsScrollToItemInFront_, false) || isResized)
        collectionView_->setContentOffset(collectionView_->withinRange({flowLayout_->restingOffset(itemInFront_), 0}));
}

}  // namespace quellan
