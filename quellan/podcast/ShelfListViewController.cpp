/*
 * Keeps a collection in step with a ShelfListPresenter and tells the surrounding page how high the
 * content is. The presenter's calls arrive as reloads or batch updates, and the cells are filled
 * by the shared data source. Updates can come before the view is loaded, so these methods use
 * collectionViewIfLoaded(). Changes of content end in reportHeight(), and full reloads and layout
 * passes also decide whether the message for an empty list is visible.
 */
#include "quellan/podcast/ShelfListViewController.h"

#include "platform/layers/Animation.h"
#include "quellan/podcast/EmptyListMessage.h"
#include "quellan/shelves/FlowPreviewing.h"
#include "quellan/shelves/PresenterUpdates.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

// flowPreviewing_ is made from the member presenter_, as the parameter has been moved from by
// then. This relies on presenter_ being declared first.
ShelfListViewController::ShelfListViewController(Ref<ui::CollectionViewLayout> layout,
                                                 Ref<ShelfListPresenter> presenter, Ref<ArtworkLoader> artworkLoader,
                                                 Ref<ShelfDataSource> dataSource)
    : EmbeddablePage(presenter, artworkLoader, std::move(layout)),
      ShelfListDelegate(std::move(dataSource), artworkLoader, *this),
      presenter_(std::move(presenter)),
      flowPreviewing_(make<FlowPreviewing>(*this, presenter_)) {
    navigationItem().setLargeTitleMode(ui::LargeTitleMode::never);
}

// Defined here, where the types that the header only forward-declares for its Ref members are
// complete.
ShelfListViewController::~ShelfListViewController() = default;

void ShelfListViewController::viewDidLoad() {
    EmbeddablePage::viewDidLoad();
    setOffersPreviews(true);
    collectionView().setBackgroundColor(ui::Color::white());
    collectionView().setAllowsSelectionWhileEditing(true);
    // Registered before the presenter starts, so that a reload it causes finds the views. The
    // title is read after the start.
    ShelfDataSource::registerSupplementaryViews(&collectionView());
    presenter_->viewDidLoad();
    setTitle(presenter_->pageTitle());
}

void ShelfListViewController::setOffersPreviews(bool offers) {
    // The old registration goes first, so repeated calls don't leave two. viewDidLoad() turns
    // previews on; a subclass that doesn't want them has to turn them off after calling it.
    if (previewingContext_) ui::unregisterPreviewing(*previewingContext_);
    previewingContext_ = offers ? ui::registerPreviewing(flowPreviewing_, view()) : nullptr;
}

// Height. Every change that may affect it is reported to the container.

void ShelfListViewController::viewDidLayoutSubviews() {
    EmbeddablePage::viewDidLayoutSubviews();
    reportHeight();
    if (emptyListMessage_) emptyListMessage_->layOutOver(collectionView());
    updateEmptyListMessage();
}

void ShelfListViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    EmbeddablePage::traitCollectionDidChange(previous);
    // Fonts and spacing depend on the traits, so cells and sizes have to be worked out again.
    reloadData();
}

// Content.

void ShelfListViewController::prepareToDisplay(const ShelfContentTypeSet& types) {
    ShelfDataSource::registerCells(types, collectionViewIfLoaded());
}

void ShelfListViewController::reloadData() {
    if (auto* list = collectionViewIfLoaded()) list->reloadData();
    reportHeight();
    updateEmptyListMessage();
}

void ShelfListViewController::reloadItem(ui::IndexPath path) {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    // The presenter's path is converted before the list is asked for anything.
    path = pathInList(path);
    auto cell = list->cellForItem(path);
    // There is no cell for an item that is off screen, so the list is left to reload it. A visible
    // cell is filled again in place, which avoids replacing it.
    if (!cell) return list->reloadItems({path});
    shelfDataSource().willDisplay(*cell, path, *artworkLoader(), *this, *list);
    reportHeight();
}

void ShelfListViewController::reloadShelves(const IndexSet& sections) {
    auto* list = collectionViewIfLoaded();
    if (!list) return;
    // Makes the layout ask for sizes again, since the new content of the sections may have other
    // heights.
    list->collectionViewLayout()->invalidateLayout();
    ui::withoutAnimation([&] { list->reloadSections(sections); });
    reportHeight();
}

void ShelfListViewController::showShelfError(const Ref<ui::Error>& error, int) {
    showUpdateError(error);
    reloadData();
}

void ShelfListViewController::performUpdates(const CollectionPresenterViewUpdates& updates,
                                             std::function<void()> applyData, std::function<void()> completion) {
    constexpr double duration = 0.3;
    // Runs after this function has returned, so it owns its copy of the completion and holds the
    // page only weakly. If the page is gone, the height report is dropped but the caller's
    // completion is still called.
    auto whenDone = [self = Weak<ShelfListViewController>(this), completion = std::move(completion)] {
        if (auto page = self.lock()) page->reportHeight();
        if (completion) completion();
    };
    ui::animate(duration, [&] { quellan::performUpdates(collectionViewIfLoaded(), updates, applyData, whenDone); });
}

void ShelfListViewController::setEmptyListMessage(std::string_view textName) {
    emptyListMessage_ = make<EmptyListMessage>(textName);
}

// The message stays hidden until the content has loaded.
void ShelfListViewController::updateEmptyListMessage() {
    // Only the last section counts: of three sections, section 2 decides, even if the others have
    // rows. Without sections, last is -1 and the message stays hidden.
    int last = presenter_->sectionCount() - 1;
    if (emptyListMessage_) emptyListMessage_->setHidden(last < 0 || presenter_->numberOfRows(last) > 0);
}

Sender ShelfListViewController::senderAt(ui::IndexPath path) {
    auto* list = collectionViewIfLoaded();
    return list ? cellShowing(path, *list) : nullptr;
}

// Grid.

std::optional<ui::EdgeInsets> ShelfListViewController::insetForSection(ui::CollectionView& list, ui::FlowLayout& layout,
                                                                       int section) {
    auto insets = ShelfListDelegate::insetForSection(list, layout, section);
    bool isGrid = presenter_->contentType(section) == ShelfContentType::editableLockup;
    // Only an inset that the base class supplies is changed. The dereference needs
    // minimumLineSpacing() to return a value, so an override must not return nullopt for a grid.
    if (insets && isGrid && isAtTop(section)) insets->top = *minimumLineSpacing(list, layout, section);
    return insets;
}

// Empty sections above don't count: section 2 without a title is at the top if sections 0 and 1
// have no items, but not if section 0 has one.
bool ShelfListViewController::isAtTop(int section) const {
    if (presenter_->title(section)) return false;
    while (--section >= 0) {
        if (shelfDataSource().numberOfItems(section) > 0) return false;
    }
    return true;
}

std::optional<double> ShelfListViewController::minimumLineSpacing(ui::CollectionView&, ui::FlowLayout&, int) {
    return Dimension::bodySpace16.value(traitCollection());
}

}  // namespace quellan
