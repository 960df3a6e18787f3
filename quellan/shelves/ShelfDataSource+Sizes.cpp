/*
 * Computes the item sizes and spacing of a page's shelves from the presenter, the cell classes and
 * the page's traits. sizeForItem() first gets the available size from fittingSize(), then asks the
 * cell class for the size of a single item or, in a horizontal shelf, of the shelf's layout.
 * Column widths and the spacing between items depend on each other: together they must not exceed
 * the line, or the last item wraps. Vertical distances between shelves come from bottomInset()
 * alone.
 */
#include "platform/base/Fatal.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"
#include "quellan/shelves/ShelfDataSource.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

namespace {

ModelViewLayoutAxis axis(bool isHorizontalShelf) {
    return isHorizontalShelf ? ModelViewLayoutAxis::horizontal : ModelViewLayoutAxis::vertical;
}

}  // namespace

// Columns.

bool ShelfDataSource::isMultiColumn(ShelfContentType type, const ui::TraitCollection& traits) const {
    return isRegularPad(traits) && supportsMultiColumn(type);
}

bool ShelfDataSource::shouldLayoutManageMultiColumn(int section, const ui::TraitCollection& traits) const {
    ShelfContentType type = presenter_->contentType(section);
    // All three conditions are needed: the same type has a single column in a narrow window, and a
    // horizontal shelf has no columns in the list.
    return !isHorizontalShelf(section) && isMultiColumnManagedByLayout(type) && isMultiColumn(type, traits);
}

double ShelfDataSource::minimumInteritemSpacing(int section, const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    // The layout itself adds gaps between columns that it manages. With spacing, three items may not fit into a line.
    if (isHorizontalShelf(section) || shouldLayoutManageMultiColumn(section, traits)) return 0;
    return isMultiColumn(presenter_->contentType(section), traits) ? page.pageColumnMargin() : 0;
}

// Items.

// With several columns, true for all items of the last line.
bool ShelfDataSource::isLastItem(ui::IndexPath path, const PageTraitEnvironment& page) const {
    ShelfContentType type = presenter_->contentType(path.section);
    int columns = isMultiColumn(type, page.traitCollection()) ? multiColumnCount(type) : 1;
    // Compares line numbers by integer division. With 2 columns and 5 items, the last line is 4 /
    // 2 = 2, so item 4 is in it and item 3 is not; with 6 items, both 4 and 5 are.
    return path.item / columns == (presenter_->numberOfRows(path.section) - 1) / columns;
}

ui::Size ShelfDataSource::fittingSize(ShelfContentType type, bool isHorizontalShelf, const PageTraitEnvironment& page,
                                      const ui::CollectionView& list) const {
    ui::Size size = list.frame().size();
    // A horizontal shelf gets the list's whole width, without insets, so that its content can
    // scroll to the edges.
    if (isHorizontalShelf) return size;
    ui::EdgeInsets margins = page.pageMarginInsets();
    SideInsets sides = modelViewType(type).horizontalInsets({margins.left, margins.right}, page);
    size.width -= sides.left + sides.right;
    if (!isMultiColumn(type, page.traitCollection())) return size;
    int columns = multiColumnCount(type);
    auto managedMargin = layoutManagedMultiColumnMargin(type);
    // Two columns have one gap, and each gives up half of it: for a width of 700 and a margin of
    // 20, 700 / 2 - 10 = 340, and 340 + 20 + 340 = 700. With three managed columns, 900 / 3 - 17 =
    // 283, which leaves 51 for the layout's gaps.
    size.width = size.width / columns - (managedMargin ? *managedMargin : page.pageColumnMargin() / columns);
    return size;
}

ui::Size ShelfDataSource::sizeForItem(ui::IndexPath path, const PageTraitEnvironment& page, ui::CollectionView& list) {
    ShelfContentType type = presenter_->contentType(path.section);
    const ModelViewClass& cells = modelViewType(type);
    bool isHorizontal = isHorizontalShelf(path.section);
    ui::Size fitting = fittingSize(type, isHorizontal, page, list);
    if (!isHorizontal) {
        auto model = presenter_->model(path);
        // Without a model there is nothing to measure, and the item gets an empty size.
        return model ? cells.size(*model, fitting, isLastItem(path, page), page) : ui::Size();
    }
    if (!cells.horizontalShelfLayout)
        ui::fatal(std::string(cells.name) + " cannot be in a horizontal shelf: add horizontalShelfLayout() to it");
    HorizontalShelfLayout layout = cells.horizontalShelfLayout(
        presenter_->rowsPerColumn(path.section), presenter_->presentationHints(path.section), page, fitting);
    // The item is the shelf itself, as wide as the list and as high as its rows need, and not one
    // of the views that scroll in it.
    return {fitting.width, layout.height()};
}

// Sections. The space between two sections is the bottom inset of the upper one.

ui::EdgeInsets ShelfDataSource::insetForSection(int section, const PageTraitEnvironment& page) {
    // No bottom inset either, or a hidden shelf would add to the space between its neighbors.
    if (presenter_->isShelfHidden(section)) return {};
    ui::EdgeInsets margins = isHorizontalShelf(section) ? ui::EdgeInsets() : page.pageMarginInsets();
    SideInsets sides =
        modelViewType(presenter_->contentType(section)).horizontalInsets({margins.left, margins.right}, page);
    return {0, sides.left, bottomInset(section, nearestShelf(section, Direction::down), page), sides.right};
}

std::optional<int> ShelfDataSource::nearestShelf(int section, Direction direction) const {
    // Moves before it tests, so the result is never the given section. If section 1 is hidden, the
    // nearest shelf above section 2 is 0, and above section 0 there is none.
    do {
        section += int(direction);
        if (section < 0 || section >= presenter_->sectionCount()) return {};
    } while (presenter_->isShelfHidden(section));
    return section;
}

double ShelfDataSource::bottomInset(int section, std::optional<int> next, const PageTraitEnvironment& page) const {
    ShelfContentType type = presenter_->contentType(section);
    std::optional<ShelfContentType> nextType;
    if (next) nextType = presenter_->contentType(*next);
    bool nextHasTitle = next && presenter_->title(*next);
    // The upper shelf decides first, then the lower one, and the default applies if neither does.
    // A space of 0 is a decision as well: the optional is tested and not its value, so a
    // roundedButton shelf keeps its 0.
    auto space = modelViewType(type).spaceBelow(nextType, nextHasTitle, page, axis(isHorizontalShelf(section)));
    // Today cards have no cell class here, and modelViewType() would be fatal for them. Above
    // them, and below the last shelf, the default is used unless the upper shelf has decided.
    if (!space && next && hasCells(*nextType))
        space = modelViewType(*nextType).spaceAbove(type, page, axis(isHorizontalShelf(*next)));
    return space ? *space : Dimension::bodySpace32.value(page.traitCollection());
}

}  // namespace quellan
