/*
 * Shows a list of categories in a popover and reports the chosen row to a handler. Titles, artwork
 * and check marks come from the data source each time a row is displayed; the artwork arrives
 * later through the loader. A choice calls the handler and then closes the page, while Cancel only
 * closes it. dismissSelf() clears the handler, so one has to be set again before the page can
 * report another choice.
 */
#include "quellan/store/SelectCategoryViewController.h"

#include "kit/models/Artwork.h"
#include "platform/controllers/NavigationController.h"
#include "platform/lists/TableViewCell.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"
#include "quellan/flow/FlowDestination.h"

namespace quellan {

namespace {

constexpr double artworkSize = 22;

// Reserves space for an image that is still loading.
const Ref<ui::Image>& placeholderImage() {
    static const auto image = make<ui::Image>(make<ui::Bitmap>(int(artworkSize), int(artworkSize)));
    return image;
}

}  // namespace

SelectCategoryViewController::SelectCategoryViewController(Ref<DataSource> dataSource, Ref<ArtworkLoader> artworkLoader)
    : PresenterPage(nullptr, std::move(artworkLoader)), dataSource_(std::move(dataSource)) {
    // The page owns this button through its navigation item, so a strong reference in the action
    // would form a cycle and keep the page alive.
    navigationItem().setRightItem(make<ui::BarButtonItem>(
        ui::BarButtonItem::Kind::cancel, [self = Weak<SelectCategoryViewController>(this)](ui::BarButtonItem&) {
            if (auto page = self.lock()) page->dismissSelf();
        }));
}

// The navigation bar has a Cancel button: in narrow windows the page covers everything, so that the user cannot close
// it by a tap outside.
void SelectCategoryViewController::presentFrom(const Ref<ui::BarButtonItem>& anchor, ui::ViewController& page) {
    auto stack = make<ui::NavigationController>();
    stack->setViewControllers({this});
    stack->setModalPresentationStyle(ui::ModalPresentationStyle::popover);
    stack->popoverPresentationController()->setBarButtonItem(anchor);
    // Without a flow controller near `page`, nothing is presented.
    if (auto flow = nearestFlowController(page))
        flow->show({FlowDestination::ViewController{stack}}, FlowPresentationHints::standard);
}

void SelectCategoryViewController::dismissSelf() {
    // Releases what the handler has captured, and keeps a second tap during the closing animation
    // from reporting another row.
    selectionHandler_ = nullptr;
    dismissAnimated(true);
}

// Rows.

Ref<ui::CollectionViewCell> SelectCategoryViewController::cellForItem(ui::CollectionView&, ui::IndexPath) {
    return make<ui::TableViewCell>();
}

void SelectCategoryViewController::willDisplayCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                   ui::IndexPath path) {
    auto& row = dynamic_cast<ui::TableViewCell&>(cell);
    auto artwork = dataSource_->categoryArtwork(path.item);
    row.imageView().setImage(artwork ? placeholderImage() : nullptr);
    if (artwork) {
        // The image view is both the target of the image and the key of the fetch:
        // didEndDisplayingCell() passes the same view to forgetFetch(). The weak reference lets a
        // late result find no view if the row is gone.
        Weak<ui::ImageView> picture = row.imageView();
        artworkLoader()->fetchArtwork(
            artwork->config({artworkSize, artworkSize}, artwork->contentMode()), ResourceLoadReason::display,
            [picture](const Ref<ui::Image>& image, const Ref<ui::Error>&) {
                if (auto view = picture.lock()) view->setImage(image);
            },
            picture);
    }
    row.textLabel().setText(dataSource_->categoryTitle(path.item));
    bool isSelected = dataSource_->isCategorySelected(path.item);
    row.setAccessoryType(isSelected ? ui::CellAccessory::checkmark : ui::CellAccessory::none);
}

void SelectCategoryViewController::didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                        ui::IndexPath) {
    artworkLoader()->forgetFetch(Weak<ui::Object>(dynamic_cast<ui::TableViewCell&>(cell).imageView()));
}

void SelectCategoryViewController::didSelectItem(ui::CollectionView&, ui::IndexPath path) {
    // Calls a copy, since a handler that closes the page itself would reset selectionHandler_ and
    // destroy the function while it runs.
    if (auto handler = selectionHandler_) handler(path.item);
    dismissSelf();
}

}  // namespace quellan
