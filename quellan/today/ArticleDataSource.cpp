/*
 * Decides the space around the shelves of an article. Evenly spaced types get the same distance
 * below them, and one above only where hasSpaceAbove() finds nothing else that provides it. Other
 * types and hidden shelves keep the insets of ShelfDataSource.
 */
#include "quellan/today/ArticleDataSource.h"

#include "quellan/shelves/ShelfContentType+ModelView.h"

namespace quellan {

namespace {

constexpr Dimension sectionSpacing{36, ui::TextStyle::body};

bool isSpacedEvenly(ShelfContentType type) {
    switch (type) {
        case ShelfContentType::smallLockup:
        case ShelfContentType::mediumLockup:
        case ShelfContentType::largeLockup:
        case ShelfContentType::paragraph:
        case ShelfContentType::link:
        case ShelfContentType::quote:
        case ShelfContentType::framedArtwork:
        case ShelfContentType::framedVideo:
            return true;
        default:
            return false;
    }
}

}  // namespace

double ArticleDataSource::spaceAtTop(const PageTraitEnvironment& page) const {
    // The search starts at -1 so that section 0 is a candidate, too. Without a first shelf, the
    // result is 0.
    auto first = nearestShelf(-1, Direction::down);
    bool hasSpace = first && isSpacedEvenly(presenter()->contentType(*first)) && hasSpaceAbove(*first);
    return hasSpace ? sectionSpacing.value(page.traitCollection()) : 0;
}

// Whether the section has space at its top: only at the start of the article or below a showcase, and not if it has a
// title, which has its own spacing.
bool ArticleDataSource::hasSpaceAbove(int section) const {
    if (presenter()->title(section)) return false;
    auto above = nearestShelf(section, Direction::up);
    if (!above) return true;
    ShelfContentType type = presenter()->contentType(*above);
    return type == ShelfContentType::appShowcase || type == ShelfContentType::inAppPurchaseShowcase;
}

ui::EdgeInsets ArticleDataSource::insetForSection(int section, const PageTraitEnvironment& page) {
    ShelfContentType type = presenter()->contentType(section);
    if (!isSpacedEvenly(type) || presenter()->isShelfHidden(section))
        return ShelfDataSource::insetForSection(section, page);
    double spacing = sectionSpacing.value(page.traitCollection());
    // Horizontal shelves start without page margins, so their side insets are up to
    // horizontalInsets().
    ui::EdgeInsets margins = isHorizontalShelf(section) ? ui::EdgeInsets() : page.pageMarginInsets();
    SideInsets sides = modelViewType(type).horizontalInsets({margins.left, margins.right}, page);
    // Between two evenly spaced sections, the upper one's bottom inset is the whole distance. A
    // top inset on the lower one as well would double it.
    return {hasSpaceAbove(section) ? spacing : 0, sides.left, spacing, sides.right};
}

}  // namespace quellan
