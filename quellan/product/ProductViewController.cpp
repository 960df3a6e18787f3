/*
 * Runs the page of an app between its presenter and the list. Header and media cells are dequeued
 * in cellForItem() and filled only in willDisplayCell(); other sections are left to the base
 * class. The presenter delivers content through reloadData() or loadRemainingSections(), both of
 * which end in contentDidChange(), and processLockup() brings the product into the navigation bar
 * and links the page to the app's purchase state.
 */
#include "quellan/product/ProductViewController.h"

#include "kit/models/OfferDisplayProperties.h"
#include "kit/state/AppStateController.h"
#include "quellan/product/ProductLayout.h"
#include "quellan/product/ProductMediaCollectionViewCell.h"

namespace quellan {

using HeaderCell = ProductLockupCollectionViewCell;
using MediaCell = ProductMediaCollectionViewCell;

static constexpr int headerSection = ProductPresenter::headerSection;

// The base class receives a copy of the presenter before the parameter is moved into the member.
// After that the parameter is empty, which is why appearance_ is given presenter_.
ProductViewController::ProductViewController(Ref<ProductPresenter> presenter,
                                             Ref<AppStateController> appStateController,
                                             Ref<ArtworkLoader> artworkLoader)
    : ProductPageViewController(presenter, artworkLoader),
      presenter_(std::move(presenter)),
      appStateController_(std::move(appStateController)),
      appearance_(presenter_, artworkLoader, videoPlaybackCoordinator_) {
    presenter_->setView(this);
    setUber(presenter_->uberArtwork());
}

// Lifecycle and size.

void ProductViewController::viewDidLoad() {
    ProductPageViewController::viewDidLoad();
    collectionView().registerCell(HeaderCell::cellClass);
    collectionView().registerCell(MediaCell::cellClass);
    iconRecipients().add(titleView_->iconView());
    navigationItem().setTitleView(titleView_);
    // Comes last, so that whatever the presenter does in response finds the cells registered and
    // the title view in place.
    presenter_->viewDidLoad();
}

void ProductViewController::viewDidAppear(bool animated) {
    ProductPageViewController::viewDidAppear(animated);
    // Paired with end() in viewWillDisappear().
    appearance_.begin();
}

void ProductViewController::viewWillDisappear(bool animated) {
    ProductPageViewController::viewWillDisappear(animated);
    appearance_.end();
}

void ProductViewController::didScroll(ui::ScrollView& list) {
    ProductPageViewController::didScroll(list);
    videoPlaybackCoordinator_->didScroll(list);
}

void ProductViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    ProductPageViewController::traitCollectionDidChange(previous);
    // The icon's size depends on the traits, so the icon shown now is requested again in the new
    // size.
    fetchIcon(iconRecipients().icon());
    invalidateContentInsets();
}

// On narrow pages, the title's capital letters start at the top of the list. Accents above them need additional space.
void ProductViewController::adjustContentInsets() {
    constexpr double roomForAccents = 8;
    // Has to precede the base class, which adds the list's top inset to the header's height to
    // find the scroll distance. With a large header image the inset is not touched here.
    if (!uber()) collectionView().setContentInset({isRegularPad(traitCollection()) ? 0 : roomForAccents, 0, 0, 0});
    ProductPageViewController::adjustContentInsets();
}

// Previews. They have no navigation bar, so the list starts a little lower, unless there is a large header image.

void ProductViewController::flowPreviewingDidEnterPeek() {
    constexpr double peekTopSpace = 20;
    moveList(peekTopSpace);
}

void ProductViewController::flowPreviewingDidPop() { moveList(0); }

// With a large header image the list stays at the top, whatever `top` says.
void ProductViewController::moveList(double top) {
    ui::Rect frame = collectionView().frame();
    frame.y = uber() ? 0 : top;
    collectionView().setFrame(frame);
}

// Content.

void ProductViewController::hideLoading() {
    ProductPageViewController::hideLoading();
    appearance_.loadingDidEnd();
}

void ProductViewController::showUpdateError(const Ref<ui::Error>& error) {
    setOverlayView(makeErrorShieldView(error, *presenter_));
}

void ProductViewController::reloadData() {
    ProductPageViewController::reloadData();
    contentDidChange();
}

// Applies a later part of the content to a list that already shows the first sections. Before the
// list is loaded there is nothing to update, and the call has no effect.
void ProductViewController::loadRemainingSections(const IndexSet& sectionsToInsert, const IndexSet& sectionsToReload,
                                                  const std::vector<int>& sectionsToMoveFrom,
                                                  const std::vector<int>& sectionsToMoveTo) {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    // One batch takes the list from the old to the new section numbers in a single step, without
    // showing a state in between.
    list->performBatchUpdates([&] {
        list->insertSections(sectionsToInsert);
        // Sections move in pairs, and surplus entries of the longer vector are ignored: from {2,
        // 3} to {4} only moves 2 to 4.
        size_t moved = std::min(sectionsToMoveFrom.size(), sectionsToMoveTo.size());
        for (size_t i = 0; i < moved; ++i) list->moveSection(sectionsToMoveFrom[i], sectionsToMoveTo[i]);
        list->reloadSections(sectionsToReload);
    });
    // The inserted or reloaded sections may have changed the header, so its distance is measured
    // again after the batch.
    updateNavigationBar();
    contentDidChange();
}

void ProductViewController::contentDidChange() {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    auto layout = ui::as<ProductLayout>(list->collectionViewLayout());
    // The callback asks for the visible sections when it runs, so it prefetches for the position
    // at that time and not for the present one.
    appearance_.contentDidChange(*layout, [self = Weak<ProductViewController>(this), layout = layout.get()] {
        if (auto page = self.lock()) page->prefetchHorizontalShelves(page->collectionView(), layout->visibleSections());
    });
    layout->invalidateLayout();  // may be prepared already: the callback above needs another preparation
}

// The product in the navigation bar.

void ProductViewController::processLockup(const std::string& tolmId, const Ref<Artwork>& icon, const Ref<Action>& offer,
                                          const Ref<OfferDisplayProperties>& displayProperties) {
    fetchIcon(icon);
    setUber(presenter_->uberArtwork());
    if (uber()) moveList(0);  // the header image may be set during a preview

    app_ = appStateController_->stateMachine(TolmId(tolmId));
    // Reads the state through app_ and passes on just one fact, whether the app has been
    // purchased.
    auto update = [this](const auto&) { presenter_->update(app_->currentState().hasBeenPurchased()); };
    app_->addObserver(this, update);
    // Also called directly, so the presenter learns the present state without waiting for a
    // change.
    update(*app_);

    ui::Size iconSize = lockupIconSize();
    // Only the proportions matter here. The title view scales the icon to its own width, so 100 by
    // 100 becomes 28 by 28.
    titleView_->setIconAspectRatio(AspectRatio{iconSize.width, iconSize.height});
    ProductBuyStack& buyStack = titleView_->offerStack();
    buyStack.offerButton()->apply(displayProperties, offer, OfferButton::Theme::tinted);
    // Missing display properties count as having no in-app purchases.
    buyStack.setInAppPurchaseLabelHidden(!displayProperties || !displayProperties->hasInAppPurchases);
    // The new offer can change the width of the buy button, and with it the room left for the
    // icon.
    titleView_->setNeedsLayout();
}

// Can be called with the same mode repeatedly, as each new header distance reports the current
// mode again.
void ProductViewController::headerVisibilityDidChange(ProductNavigationBarMode mode, double velocity) {
    titleView_->updateTitleView(mode, velocity);
}

// Wide tablets are recognized first, regardless of the view's width. Otherwise the width decides,
// with the limit included: 320 is narrow, 321 is not.
ui::Size ProductViewController::lockupIconSize() {
    using Category = ProductPresenter::IconSizeCategory;
    constexpr double narrowPhoneWidth = 320;
    if (isRegularPad(traitCollection())) return presenter_->lockupIconSize(Category::regularPad);
    bool isNarrow = view().bounds().width <= narrowPhoneWidth;
    return presenter_->lockupIconSize(isNarrow ? Category::narrowPhone : Category::phone);
}

void ProductViewController::fetchIcon(const Ref<Artwork>& icon) {
    iconRecipients().fetch(icon, lockupIconSize(), *artworkLoader());
}

// List. This class shows the header and the media, the base class shows the shelves.

HeaderCell::Header ProductViewController::header() {
    // Kept in a variable because the names bound on the next line refer to parts of it. The
    // section must contain an item, and that item must hold a header.
    auto item = presenter_->item({headerSection, 0});
    const auto& [lockup, badges] = std::get<ProductPageItem::Header>(item->value);
    return {lockup, badges, lockupIconSize(), bool(uber())};
}

int ProductViewController::numberOfItems(ui::CollectionView& list, int section) {
    if (section == headerSection || isMedia(section)) return presenter_->numberOfItems(section);
    return ProductPageViewController::numberOfItems(list, section);
}

// The cells returned here for the header and the media have no contents yet.
Ref<ui::CollectionViewCell> ProductViewController::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    if (path.section == headerSection) return list.dequeueCell(HeaderCell::cellClass.name, path);
    if (isMedia(path.section)) return list.dequeueCell(MediaCell::cellClass.name, path);
    return ProductPageViewController::cellForItem(list, path);
}

// Sizes are computed without a cell, from the same header() and media() that later fill it, so
// size and contents agree.
std::optional<ui::Size> ProductViewController::sizeForItem(ui::CollectionView& list, ui::FlowLayout& layout,
                                                           ui::IndexPath path) {
    if (path.section == headerSection) return HeaderCell::size(header(), list.bounds().width, *this);
    if (isMedia(path.section)) return MediaCell::size(media(path), list.bounds().width, *this);
    return ProductPageViewController::sizeForItem(list, layout, path);
}

void ProductViewController::willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell,
                                            ui::IndexPath path) {
    // Returns without calling the base class, which therefore never sees the header or media
    // cells.
    if (path.section == headerSection) return showHeader(cell);
    if (isMedia(path.section)) return showMedia(cell, media(path));
    ProductPageViewController::willDisplayCell(list, cell, path);
}

void ProductViewController::showHeader(ui::CollectionViewCell& cell) {
    // The cast is unchecked. It relies on cellForItem() having dequeued this class for the header
    // section.
    auto& lockup = static_cast<HeaderCell&>(cell);
    lockup.apply(header(), *this);
    // Without an action the handler is empty.
    lockup.setMoreTapHandler(makeTapHandler(presenter_->moreAction()));
    lockup.setDeveloperAction([presenter = Weak<ProductPresenter>(presenter_)] {
        if (auto current = presenter.lock()) current->didSelectDeveloper();
    });
    // The header's icon joins the one in the navigation bar, so a single fetchIcon() serves both.
    iconRecipients().add(lockup.artworkView());
}

// Colors the backgrounds above and below the content.
void ProductViewController::willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view,
                                                     ui::ElementKind kind, ui::IndexPath path) {
    // Both colors are read from the presenter each time a background is about to be displayed.
    // Other kinds go on to the base class.
    if (kind == ProductLayout::topBackgroundReusableViewKind)
        return view.setBackgroundColor(presenter_->topBackgroundColor());
    if (kind == ProductLayout::bottomBackgroundReusableViewKind)
        return view.setBackgroundColor(presenter_->bottomBackgroundColor());
    ProductPageViewController::willDisplaySupplementary(list, view, kind, path);
}

}  // namespace quellan
