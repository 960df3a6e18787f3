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

bool ArticleDataSource::beginsWithSpace() const {
    return presenter()->sectionCount() > 0 && !presenter()->isShelfHidden(0) &&
           isSpacedEvenly(presenter()->contentType(0)) && !presenter()->title(0);
}

// Elsewhere the section above has left room below it.
bool ArticleDataSource::hasSpaceAbove(int section) const {
    if (section == 0) return true;
    ShelfContentType above = presenter()->contentType(section - 1);
    return above == ShelfContentType::appShowcase || above == ShelfContentType::inAppPurchaseShowcase;
}

ui::EdgeInsets ArticleDataSource::insetForSection(int section, PageTraits page) {
    ShelfContentType type = presenter()->contentType(section);
    if (!isSpacedEvenly(type) || presenter()->isShelfHidden(section))
        return ShelfDataSource::insetForSection(section, page);
    double spacing = sectionSpacing.value(page.traitCollection());
    ui::EdgeInsets margins = isHorizontalShelf(section) ? ui::EdgeInsets() : page.pageMarginInsets();
    SideInsets sides = modelViewType(type).horizontalInsets({margins.left, margins.right}, page);
    return {hasSpaceAbove(section) ? spacing : 0, sides.left, spacing, sides.right};
}

}  // namespace quellan
