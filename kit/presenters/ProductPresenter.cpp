/*
 * Drives a product page whose header can appear before the rest. A lockup given to the constructor
 * fills the header section alone; load() then brings the whole page, and showContent() passes
 * either state to the view. Sections 0 and 1 are answered here from lockup_ and media_, while
 * later sections go to the base class. update() receives whether the app was bought, which decides
 * if the shelves for owners are hidden.
 */
#include "kit/presenters/ProductPresenter.h"

#include <algorithm>

#include "kit/models/Artwork.h"
#include "kit/models/Badge.h"
#include "kit/models/Lockup.h"
#include "kit/models/ProductMedia.h"
#include "platform/base/EnumTable.h"

namespace velmora {

static bool isForOwners(ShelfContentType type) {
    return type == ShelfContentType::tapToRate || type == ShelfContentType::reviewActions;
}

ProductPresenter::ProductPresenter(Ref<StoreDataProviderProtocol> store, ui::Url productUrl, Ref<Lockup> lockup)
    : store_(std::move(store)), url_(std::move(productUrl)), lockup_(std::move(lockup)) {
    if (!lockup_) return;
    setHeaderOnly();
    setInitialContent(InitialContent::part);
}

std::optional<MetricsPage> ProductPresenter::metricsPage() const {
    return MetricsPage{PageMetricsEvent(nullptr, url_.text())};
}

Load ProductPresenter::load() {
    return {store_->product(url_), [this](const Ref<ProductPage>& page) -> Ref<ui::Error> {
                // Checked before a field is assigned, so a page without a lockup leaves the header
                // that is already shown untouched. showContent() dereferences lockup_ and relies
                // on this.
                if (!page->lockup) return make<LoadError>(LoadError::Kind::unreadable, "the product has no lockup");
                page_ = page;
                lockup_ = page->lockup;
                // item() reads the platform of each entry without a null check, and the index in
                // media_ is also the row, so null entries must go here.
                media_ = withoutNull(page->media);
                badges_ = withoutNull(page->badges);
                setShelvesOfPage(page->shelves);
                return nullptr;
            }};
}

void ProductPresenter::showContent() {
    prepareToShow();
    auto view = viewAs<ProductPresenterView>();
    if (!view) return;
    // The view may call update() from within processLockup(). The flag makes update() only store
    // the value then, because the sections are not reloaded until the calls below.
    isProcessingLockup_ = true;
    view->processLockup(lockup_->tolmId.text(), lockup_->artwork, lockup_->buttonAction,
                        lockup_->offerDisplayProperties);
    isProcessingLockup_ = false;

    // Stores whether only the header is shown now and tests what was shown before. With a lockup,
    // the first call has no page_ and reloads everything; the next one with page_ inserts the
    // rest; later ones reload again.
    if (std::exchange(isHeaderAloneShown_, !page_) && page_) {
        IndexSet rest;
        // With three shelves this gives sections 1 to 4: the media and the shelves. The header
        // already exists in the view, so it is reloaded instead of inserted.
        for (int section = headerSection + 1; section < sectionCount(); ++section) rest.insert(section);
        view->loadRemainingSections(rest, {headerSection}, {}, {});
    } else {
        view->reloadData();
    }
    loadDeferredShelves(store_);
}

// Sections.

ProductPageSection ProductPresenter::section(int section) const {
    if (section == headerSection) return {ProductPageSectionType::lockup};
    if (section == mediaPlace) return {ProductPageSectionType::media};
    return {ProductPageSectionType::shelf, true};
}

// Section 1 does not exist while the header is shown alone.
std::optional<int> ProductPresenter::mediaSection() const { return page_ ? std::optional(mediaPlace) : std::nullopt; }

int ProductPresenter::numberOfItems(int section) const {
    if (section == headerSection) return lockup_ ? 1 : 0;
    if (section == mediaPlace) return int(media_.size());
    return ProductShelvesPresenter::numberOfItems(section);
}

std::optional<ProductPageItem> ProductPresenter::item(ui::IndexPath path) const {
    using Item = ProductPageItem;
    // Guards media_[path.item] below, and also rejects the header while lockup_ is null, since it
    // has no items then.
    if (path.item < 0 || path.item >= numberOfItems(path.section)) return {};
    if (path.section == headerSection) {
        return Item{Item::Header{lockup_, badges_}};
    }
    if (path.section == mediaPlace) {
        std::vector<AppPlatform> platforms;
        // Has one entry for each item of media_, in the same order, so a platform shared by two
        // items appears twice.
        for (const auto& media : media_) platforms.push_back(media->platform);
        return Item{Item::Media{media_[path.item], std::move(platforms), arePlatformsExpanded_}};
    }
    return Item{Item::Model{model(path), contentType(path.section)}};
}

bool ProductPresenter::isShelfHidden(int section) const {
    return (!hasBeenPurchased_ && isForOwners(contentType(section))) || ProductShelvesPresenter::isShelfHidden(section);
}

void ProductPresenter::update(bool hasBeenPurchased) {
    // The new value is stored before either early return, so isShelfHidden() uses it even if no
    // reload is requested here.
    if (std::exchange(hasBeenPurchased_, hasBeenPurchased) == hasBeenPurchased || isProcessingLockup_) return;
    IndexSet changed;
    // While only the header exists, there is no section from firstShelf on, so nothing is
    // reloaded.
    for (int section = firstShelf; section < sectionCount(); ++section)
        if (isForOwners(contentType(section))) changed.insert(section);
    auto view = viewAs<ProductPresenterView>();
    if (view && !changed.empty()) view->reloadShelves(changed);
}

void ProductPresenter::expandPlatforms() {
    arePlatformsExpanded_ = true;
    if (auto view = viewAs<ProductPresenterView>()) view->reloadSection(mediaPlace);
}

// Header and background.

ui::Size ProductPresenter::lockupIconSize(IconSizeCategory category) const {
    using enum IconSizeCategory;
    static constexpr ui::EnumTable<double, narrowPhone> widths({{regularPad, 160}, {phone, 118}, {narrowPhone, 100}});
    double width = widths[category];
    // The category fixes the width, such as 118 for phone, and the height follows from the
    // artwork's style, or from nullopt if there is no artwork.
    return {width, iconHeight(lockup_ && lockup_->artwork ? lockup_->artwork->style : std::nullopt, width)};
}

Ref<Artwork> ProductPresenter::uberArtwork() const { return page_ ? page_->uberArtwork : nullptr; }

std::optional<ui::Color> ProductPresenter::topBackgroundColor() const {
    return page_ ? page_->topBackgroundColor : std::nullopt;
}
std::optional<ui::Color> ProductPresenter::bottomBackgroundColor() const {
    return page_ ? page_->bottomBackgroundColor : std::nullopt;
}

Ref<Action> ProductPresenter::moreAction() const { return page_ ? page_->moreAction : nullptr; }

void ProductPresenter::didSelectDeveloper() {
    // The lockup goes along as the sender. Before the page is loaded, a tap does nothing.
    if (page_) perform(page_->developerAction, lockup_);
}

}  // namespace velmora
