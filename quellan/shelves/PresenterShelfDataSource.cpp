/*
 * Feeds a horizontal shelf from one section of a presenter, which is held weakly and locked again
 * for each use. The constructor picks the cell class from the section's content type, then runs
 * updateLayout(), which stores the section, title, page traits and layout that the other methods
 * read. configure() fills a view and starts its artwork fetch; prepareForReuse() undoes that
 * pairing. Once the presenter is gone, the shelf reports no items and configure() leaves views as
 * they are.
 */
#include "quellan/shelves/PresenterShelfDataSource.h"

#include "kit/artwork/ArtworkLoader.h"
#include "kit/presenters/ShelfPresenter.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"

namespace quellan {

PresenterShelfDataSource::PresenterShelfDataSource(const Ref<ShelfPresenter>& presenter, ArtworkLoader& artworkLoader,
                                                   int section, int rowsPerColumn, ui::Size containerSize,
                                                   const PageTraitEnvironment& page)
    : presenter_(presenter), artworkLoader_(artworkLoader), cellClass_(modelViewType(presenter->contentType(section))) {
    updateLayout(rowsPerColumn, section, containerSize, page);
}

void PresenterShelfDataSource::updateLayout(int rowsPerColumn, int section, ui::Size containerSize,
                                            const PageTraitEnvironment& page) {
    // Must come before the layout is computed below, because presentationHints() reads section_.
    section_ = section;
    auto presenter = presenter_.lock();
    title_ = presenter ? presenter->title(section) : std::nullopt;
    // configure() runs later, without a page argument, and takes the traits from this snapshot.
    page_ = page.snapshotPageTraitEnvironment();
    layout_ = cellClass_.horizontalShelfLayout(rowsPerColumn, presentationHints(), page, containerSize);
}

std::optional<ShelfPresentationHints> PresenterShelfDataSource::presentationHints() const {
    auto presenter = presenter_.lock();
    return presenter ? presenter->presentationHints(section_) : std::nullopt;
}

int PresenterShelfDataSource::numberOfItems() const {
    auto presenter = presenter_.lock();
    return presenter ? presenter->numberOfRows(section_) : 0;
}

Ref<ui::CollectionViewCell> PresenterShelfDataSource::makeView() {
    auto view = ui::as<ui::CollectionViewCell>(cellClass_.make());
    view->setFrame({{}, layout_.itemSize});
    return view;
}

void PresenterShelfDataSource::configure(ui::CollectionViewCell& view, int index) {
    auto presenter = presenter_.lock();
    auto model = presenter ? presenter->model({section_, index}) : nullptr;
    if (!model) return;
    // Items fill one column before the next starts: with 3 rows per column, indexes 2 and 5 end a
    // column. With 7 items, index 6 stands alone in its column but does not count as its last.
    bool isLastOfColumn = (index + 1) % layout_.rowsPerColumn == 0;
    dynamic_cast<AnyModelView&>(view).applyModel(*model, ModelViewLayoutAxis::horizontal, isLastOfColumn,
                                                 presentationHints(), *page_);
    if (auto loader = artworkLoader_.lock()) fetchArtwork(model, view, *loader);
}

void PresenterShelfDataSource::prepareForReuse(ui::CollectionViewCell& view) {
    view.prepareForReuse();
    if (auto loader = artworkLoader_.lock()) forgetArtworkFetch(view, *loader);
}

void PresenterShelfDataSource::apply(HorizontalShelfSelectionState state, ui::CollectionViewCell& view) {
    view.setHighlighted(state == HorizontalShelfSelectionState::highlighted);
    view.setSelected(state == HorizontalShelfSelectionState::selected);
}

}  // namespace quellan
