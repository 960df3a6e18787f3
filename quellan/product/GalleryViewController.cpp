/*
 * Runs a horizontally paged list in which each image fills the whole view. Images are requested
 * when their cell is about to appear and forgotten when it disappears, in a size that pictures_
 * chooses and that only grows. Bars can be hidden by a tap, which the navigation controller
 * handles, or by dragging; both paths end in barsDidChange(), which adapts background and status
 * bar. The navigation bar's state is the single source for all of this, so nothing is stored here.
 */
#include "quellan/product/GalleryViewController.h"

#include "platform/controllers/NavigationController.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/shelves/ArtworkCollectionViewCell.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

using Cell = ArtworkCollectionViewCell;

namespace {

Ref<ui::FlowLayout> makePages() {
    auto pages = make<ui::FlowLayout>();
    pages->setScrollDirection(ui::ScrollDirection::horizontal);
    return pages;
}

}  // namespace

GalleryViewController::GalleryViewController(std::vector<Ref<Artwork>> artwork, Ref<ArtworkLoader> artworkLoader)
    : PresenterPage(nullptr, std::move(artworkLoader), makePages()), artwork_(std::move(artwork)) {
    addDoneItem(*this, *this);
}

void GalleryViewController::viewDidLoad() {
    PresenterPage::viewDidLoad();
    auto swipe = make<ui::SwipeGestureRecognizer>(ui::SwipeDirection::down);
    swipe->addTarget(*this, [this](ui::GestureRecognizer&) { dismissAnimated(true); });
    view().addGestureRecognizer(swipe);

    ui::CollectionView& list = collectionView();
    list.setBackgroundColor(ui::Color::white());
    list.setAllowsSelection(false);
    list.setAlwaysBounceHorizontal(true);
    list.setShowsHorizontalIndicator(false);
    list.setPagingEnabled(true);
    // Pages are as large as the list's bounds. Automatic insets would shift them whenever the bars
    // come or go.
    list.setInsetAdjustment(ui::InsetAdjustment::never);
    list.registerCell(Cell::cellClass);
}

// In a preview, the page has no navigation controller yet.
void GalleryViewController::viewWillAppear(bool animated) {
    PresenterPage::viewWillAppear(animated);
    auto* stack = navigationController();
    // This method can run several times. The setting doubles as a mark that the target was added,
    // so a tap does not call barsDidChange() twice.
    if (!stack || stack->hidesBarsOnTap()) return;
    stack->setHidesBarsOnTap(true);
    stack->barHideOnTapGestureRecognizer().addTarget(*this, [this](ui::GestureRecognizer&) { barsDidChange(); });
}

void GalleryViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    PresenterPage::traitCollectionDidChange(previous);
    // Item sizes follow the bounds and must be queried again. Asking for the list only if it is
    // loaded avoids creating the view too early.
    if (auto* list = collectionViewIfLoaded()) list->collectionViewLayout()->invalidateLayout();
}

// Bars.

bool GalleryViewController::areBarsHidden() const {
    auto* stack = navigationController();
    return stack && stack->isNavigationBarHidden();
}

void GalleryViewController::barsDidChange() {
    ui::animate(ui::barAnimationDuration, [this] {
        collectionView().setBackgroundColor(areBarsHidden() ? ui::Color::black() : ui::Color::white());
    });
    updateStatusBarAppearance();
}

void GalleryViewController::willBeginDragging(ui::ScrollView&) {
    auto* stack = navigationController();
    // Each drag comes through here, but there is nothing to do once the bar is hidden.
    if (!stack || stack->isNavigationBarHidden()) return;
    stack->setNavigationBarHidden(true, true);
    // Hiding the bar from code does not involve the tap recognizer, so its target has to be
    // replaced by a direct call.
    barsDidChange();
}

// Images.

Ref<ui::CollectionViewCell> GalleryViewController::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    return list.dequeueCell(Cell::cellClass.name, path);
}

void GalleryViewController::willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell,
                                            ui::IndexPath path) {
    const Ref<Artwork>& artwork = artwork_[path.item];
    ui::Size page = list.bounds().size();
    // The result can be ignored, because this cell is about to request its image in the new size
    // anyway.
    pictures_.fit(page);
    // pictures_ divides by the artwork's width, so artwork without a size is loaded as large as
    // the page.
    ui::Size size = artwork->hasSize() ? pictures_.size(*artwork) : page;
    showArtwork(*static_cast<Cell&>(cell).artworkView(), artwork, size, *artworkLoader());
}

void GalleryViewController::pageSizeDidChange() {
    // Rotating a page of 375 x 812 keeps the longer side, so nothing is reloaded. Growing to 1100
    // rounds the width up to 1500 and reloads.
    if (pictures_.fit(pageContainerSize())) collectionView().reloadData();
}

void GalleryViewController::didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell, ui::IndexPath) {
    forgetArtwork(*static_cast<Cell&>(cell).artworkView(), *artworkLoader());
}

std::optional<ui::Size> GalleryViewController::sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath) {
    return list.bounds().size();
}

}  // namespace quellan
