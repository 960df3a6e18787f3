/*
 * Sizes and fills the review cells of a page, and remembers by index path which of their texts are
 * expanded. A tap on "more" either marks a text as expanded and reloads the item or, on wide
 * tablets, passes the review to the owner's handler. Sizing and filling both take the state from
 * expansion(), so that a cell's height matches the texts it shows. Models other than reviews are
 * left to ShelfDataSource.
 */
#include "quellan/reviews/ReviewsPageDataSource.h"

#include "quellan/theme/Dimension.h"

namespace quellan {

ReviewsPageDataSource::Expansion ReviewsPageDataSource::expansion(ui::IndexPath path,
                                                                  const PageTraitEnvironment& page) const {
    auto expanded = expandedIndexes_.find(path);
    // On wide tablets the stored state is ignored but kept, so it applies again if the page
    // becomes narrow.
    return expanded == expandedIndexes_.end() || isRegularPad(page.traitCollection()) ? Expansion() : expanded->second;
}

double ReviewsPageDataSource::minimumLineSpacing(int, const PageTraitEnvironment& page) {
    return Dimension::bodySpace16.value(page.traitCollection());
}

ui::Size ReviewsPageDataSource::sizeForItem(ui::IndexPath path, const PageTraitEnvironment& page,
                                            ui::CollectionView& list) {
    ShelfContentType type = presenter()->contentType(path.section);
    // In a horizontal shelf the base class sizes reviews too, without regard to expansion.
    auto review = isHorizontalShelf(path.section) ? nullptr : ui::as<Review>(presenter()->model(path));
    if (!review) return ShelfDataSource::sizeForItem(path, page, list);
    double width = fittingSize(type, false, page, list).width;
    return ProductReviewCollectionViewCell::size(*review, expansion(path, page), width, page);
}

// apply() must come last, since it replaces the handlers if the review has an action.
void ReviewsPageDataSource::willDisplay(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                                        const PageTraitEnvironment& page, ui::CollectionView& list) {
    auto* reviewCell = dynamic_cast<ProductReviewCollectionViewCell*>(&cell);
    auto review = reviewCell ? ui::as<Review>(presenter()->model(path)) : nullptr;
    if (!review) return ShelfDataSource::willDisplay(cell, path, loader, page, list);
    bool isWide = isRegularPad(page.traitCollection());
    reviewCell->setMoreReviewTapHandler(isWide ? presentHandler(cell) : expandHandler(&Expansion::review, cell));
    reviewCell->setMoreResponseTapHandler(isWide ? presentHandler(cell) : expandHandler(&Expansion::response, cell));
    reviewCell->apply(*review, expansion(path, page));
}

std::function<void()> ReviewsPageDataSource::expandHandler(bool Expansion::*part, ui::CollectionViewCell& cell) {
    return atPositionOf(cell, [this, part](const Position& position) {
        // A missing entry is created with both texts collapsed, so expanding one text leaves the
        // other as it was. The entry must be set before the reload, which asks for the size and
        // the contents again.
        expandedIndexes_[position.path].*part = true;
        position.list->reloadItems({position.path});
    });
}

std::function<void()> ReviewsPageDataSource::presentHandler(ui::CollectionViewCell& cell) {
    return atPositionOf(cell, [this](const Position& position) {
        auto review = ui::as<Review>(presenter()->model(position.path));
        // The handler is optional; without one the tap has no effect.
        if (review && presentModalReviewHandler_) presentModalReviewHandler_(review, position.path);
    });
}

}  // namespace quellan
