/*
 * Supplies a today page with the sizes, spacing, cells and headers of its shelves. Items and
 * sections without cards are passed on to ShelfDataSource. A card goes through sizeForItem(),
 * cellForItem(), which returns a cell without content, and willDisplay(), which fills it and lends
 * it an overlay from the pool. didEndDisplaying() undoes this and returns the overlay. The cell
 * classes must be registered with registerCards() before the first cell is dequeued.
 */
#include "quellan/today/TodayCardDataSource.h"

#include <array>

#include "platform/base/Text.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

// The base is initialized before presenter_, so it receives the reference before that is moved
// from.
TodayCardDataSource::TodayCardDataSource(Ref<TodayPagePresenter> presenter)
    : ShelfDataSource(presenter), presenter_(std::move(presenter)) {}

bool TodayCardDataSource::holdsCards(int section) const {
    return presenter_->contentType(section) == ShelfContentType::todayCard;
}

// Returns null for a model that isn't a card; the callers use this to choose the base's behavior.
Ref<TodayCard> TodayCardDataSource::cardAt(ui::IndexPath path) const {
    return ui::as<TodayCard>(presenter_->model(path));
}

// Sizes.

// On the widest pages, the widths depend on the number of cards, so that the cards fill their rows.
TodayCardSizeCategory TodayCardDataSource::sizeCategory(int index, int itemCount, const PageTraitEnvironment& page) {
    constexpr double widest = 1366;
    constexpr std::array<std::string_view, 10> patterns = {
        // indexed by the number of cards; the last pattern is repeated for more cards
        "", "E", "EE", "WNN", "EEEE", "WNNEE", "WNNNWN", "EENWNEE", "EENWNWNN", "WNNNWNNNW"};
    if (!isRegularPad(page.traitCollection())) return TodayCardSizeCategory::normal;
    ui::Size size = page.pageContainerSize();
    // In portrait or on narrower pages, the widths repeat every four cards as wide, normal,
    // normal, wide, so the wide card changes sides from row to row.
    if (size.height >= size.width || size.width < widest) {
        bool isWide = index % 4 == 0 || index % 4 == 3;
        return isWide ? TodayCardSizeCategory::wide : TodayCardSizeCategory::normal;
    }
    // `itemCount` must not be 0, whose empty pattern would make the modulo below divide by zero.
    // With 5 cards, the pattern is WNNEE and index 3 is extra wide. With 12 cards, the last
    // pattern is used, and index 10 wraps around to 1, a normal card.
    std::string_view pattern = patterns[std::min(size_t(itemCount), patterns.size() - 1)];
    switch (pattern[size_t(index) % pattern.size()]) {
        case 'E':
            return TodayCardSizeCategory::extraWide;
        case 'W':
            return TodayCardSizeCategory::wide;
        default:
            return TodayCardSizeCategory::normal;
    }
}

TodayCardSizeCategory TodayCardDataSource::sizeCategory(ui::IndexPath path, const PageTraitEnvironment& page) const {
    return sizeCategory(path.item, presenter_->numberOfRows(path.section), page);
}

ui::Size TodayCardDataSource::sizeForItem(ui::IndexPath path, const PageTraitEnvironment& page,
                                          ui::CollectionView& list) {
    auto card = cardAt(path);
    if (!card) return ShelfDataSource::sizeForItem(path, page, list);
    // Cards in the list are always collapsed, hence `false`. The card must have media, whose kind
    // selects the cell class here and in cellForItem().
    return todayCardCellClass(card->media->kind)
        .size(*card, false, sizeCategory(path, page), page, list.frame().size());
}

ui::EdgeInsets TodayCardDataSource::insetForSection(int section, const PageTraitEnvironment& page) {
    if (!holdsCards(section) || presenter_->isShelfHidden(section))
        return ShelfDataSource::insetForSection(section, page);
    ui::EdgeInsets margins = page.todayPageMarginInsets();
    double top = DimensionEdgeInsets::bodyVerticalInsets16.value(page.traitCollection()).top;
    // The bottom inset equals the line spacing, so the last row has the same space below it as the
    // rows before.
    return {top, margins.left, page.todayPageRowMargin(), margins.right};
}

double TodayCardDataSource::minimumInteritemSpacing(int section, const PageTraitEnvironment& page) {
    return holdsCards(section) ? page.todayPageColumnMargin() : ShelfDataSource::minimumInteritemSpacing(section, page);
}

double TodayCardDataSource::minimumLineSpacing(int section, const PageTraitEnvironment& page) {
    return holdsCards(section) ? page.todayPageRowMargin() : ShelfDataSource::minimumLineSpacing(section, page);
}

// Cards.

void TodayCardDataSource::registerCards(ui::CollectionView& list) {
    // Registers the same names that cellForItem() dequeues by.
    for (const TodayCardClass* cards : todayCardClasses) list.registerCell(*cards);
}

Ref<ui::CollectionViewCell> TodayCardDataSource::cellForItem(ui::IndexPath path, ui::CollectionView& list) {
    auto card = cardAt(path);
    return card ? list.dequeueCell(todayCardCellClass(card->media->kind).name, path)
                : ShelfDataSource::cellForItem(path, list);
}

void TodayCardDataSource::willDisplay(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                                      const PageTraitEnvironment& page, ui::CollectionView& list) {
    auto* shown = dynamic_cast<AnyTodayCardCollectionViewCell*>(&cell);
    auto card = cardAt(path);
    if (!shown || !card) return ShelfDataSource::willDisplay(cell, path, loader, page, list);
    // Without an overlay in the model, or if the pool returns null, the card is shown without one.
    if (auto overlay = card->overlay ? overlayReusePool_.dequeueOverlay(card->overlay->kind) : nullptr) {
        shown->setOverlay(overlay);
        overlay->applyModel(*card->overlay, card->style, page, loader);
    }
    // Uses the same category as sizeForItem(), so that the artwork is requested for the size the
    // cell was given.
    shown->applyCard(*card, sizeCategory(path, page), page, loader);
    registerVideo(cell);
}

// Looks at the cell instead of the model, since the presenter may already have another model for `path`.
void TodayCardDataSource::didEndDisplaying(ui::CollectionViewCell& cell, ui::IndexPath path, ArtworkLoader& loader,
                                           ui::CollectionView& list) {
    auto* shown = dynamic_cast<AnyTodayCardCollectionViewCell*>(&cell);
    if (!shown) return ShelfDataSource::didEndDisplaying(cell, path, loader, list);
    // Done before the cell can be reused, so that a late image doesn't end up in another card.
    shown->forgetArtworkFetch(loader);
    unregisterVideo(cell);
    // This reference keeps the overlay alive after the cell lets go of it. It is detached before
    // it enters the pool, so that two cells never share it.
    Ref<AnyTodayCardCellOverlay> overlay = shown->overlay();
    if (!overlay) return;
    shown->setOverlay(nullptr);
    overlay->forgetArtworkFetch(loader);
    overlayReusePool_.enqueue(overlay);
}

// Leaves the card selected, unlike ShelfDataSource::didSelectItem().
void TodayCardDataSource::didSelectItem(ui::IndexPath shown, ui::IndexPath inPresenter, ui::CollectionView& list) {
    // The card is looked up by the presenter's path, which can differ from the path in the list.
    if (!cardAt(inPresenter)) return ShelfDataSource::didSelectItem(shown, inPresenter, list);
    Ref<ui::Object> self(this);  // the presenter may close the page
    presenter_->didSelectItem(inPresenter);
}

// Headers.

TitleHeaderView::Style TodayCardDataSource::headerStyle(int section) {
    // willDisplaySupplementary() fills the detail label of this style.
    return holdsCards(section) ? TitleHeaderView::Style::pageWithDetail : ShelfDataSource::headerStyle(section);
}

void TodayCardDataSource::willDisplaySupplementary(ui::ReusableView& view, ui::ElementKind kind, int section,
                                                   const PageTraitEnvironment& page) {
    // The base goes first, so that the changes below have the last word.
    ShelfDataSource::willDisplaySupplementary(view, kind, section, page);
    auto* header = dynamic_cast<TitleHeaderView*>(&view);
    if (!header || !header->detailLabel() || !holdsCards(section)) return;
    header->setBackgroundColor(std::nullopt);  // else it would cover the shadows of the cards above
    auto detail = presenter_->detail(section);
    // A missing detail clears the label, else a reused header would keep the text of another
    // section.
    header->detailLabel()->setText(detail ? std::optional(ui::upperCased(*detail)) : std::nullopt);
}

}  // namespace quellan
