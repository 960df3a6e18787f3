/*
 * Provides the headers and footers of a page's shelves: their registration, views, sizes and
 * content. The list needs registerSupplementaryViews() before it can dequeue a view.
 * viewForSupplementaryElement() returns that view unfilled, and willDisplaySupplementary() fills
 * it just before it appears. Sizes are computed separately from the presenter, so the size
 * functions and showHeader() have to use the same title, style and accessory.
 */
#include "kit/actions/Action.h"
#include "quellan/shelves/InfiniteScrollFooterView.h"
#include "quellan/shelves/ShelfDataSource.h"
#include "quellan/shelves/ShelfDisplayingFlowLayout.h"
#include "quellan/views/HeaderButton.h"

namespace quellan {

static constexpr int titleLines = 2;

void ShelfDataSource::registerSupplementaryViews(ui::CollectionView* list) {
    if (!list) return;
    list->registerSupplementary(ui::sectionHeader, TitleHeaderView::cellClass);
    list->registerSupplementary(ui::sectionFooter, InfiniteScrollFooterView::cellClass);
}

// Also returns a footer if no page is loading any more: the layout may contain the footer until its next prepare().
Ref<ui::ReusableView> ShelfDataSource::viewForSupplementaryElement(ui::ElementKind kind, ui::IndexPath path,
                                                                   ui::CollectionView& list) {
    if (kind == ui::sectionHeader) return list.dequeueSupplementary(kind, TitleHeaderView::cellClass.name, path);
    if (kind == ui::sectionFooter)
        return list.dequeueSupplementary(kind, InfiniteScrollFooterView::cellClass.name, path);
    // Shelf backgrounds must not be requested here either, as their kind is neither a header nor a
    // footer.
    ui::fatal("Unknown reusable view kind " + std::string(kind));
}

void ShelfDataSource::willDisplaySupplementary(ui::ReusableView& view, ui::ElementKind kind, int section,
                                               const PageTraitEnvironment& page) {
    if (auto* header = dynamic_cast<TitleHeaderView*>(&view)) {
        showHeader(*header, section, page);
    } else if (auto* footer = dynamic_cast<InfiniteScrollFooterView*>(&view)) {
        // Started at each display, as the footer may have been reused.
        footer->setAnimating(true);
    } else if (kind == ShelfDisplayingFlowLayout::shelfBackgroundReusableViewKind) {
        if (auto color = presenter_->shelfBackgroundColor(section)) view.setBackgroundColor(color);
    }
}

// Headers.

// Adjacent sections are separated by a line if they have the same background color.
TitleHeaderView::Style ShelfDataSource::headerStyle(int section) {
    auto above = nearestShelf(section, Direction::up);
    // The first visible shelf has none above and gets the separator style. Two shelves without a
    // background color count as equal. Hidden shelves are skipped, so the comparison is with the
    // shelf that the user sees above.
    bool hasSameBackground =
        !above || presenter_->shelfBackgroundColor(section) == presenter_->shelfBackgroundColor(*above);
    return hasSameBackground ? TitleHeaderView::Style::sectionWithSeparator : TitleHeaderView::Style::purchasesSection;
}

ui::Size ShelfDataSource::referenceSizeForHeader(int section, const PageTraitEnvironment& page,
                                                 ui::CollectionView& list) {
    // A hidden shelf must not leave a gap, even if it has a title.
    if (presenter_->isShelfHidden(section)) return {};
    ui::Size size = list.frame().size();
    auto title = presenter_->title(section);
    // A see-all action alone does not make a header: without a title the height is 0.
    if (!title) return {size.width, 0};
    auto accessory = headerAccessory(section);
    double accessoryWidth = accessory ? accessory->width() : 0;
    // The accessory's width counts because it leaves less room for the title, which may then need
    // its second line. Style and line limit are those that showHeader() sets; otherwise the title
    // could be cut off.
    return {size.width, TitleHeaderView::height(accessoryWidth, page.pageMarginInsets(), size.width, title, titleLines,
                                                headerStyle(section), page.traitCollection())};
}

std::optional<AccessoryType> ShelfDataSource::headerAccessory(int section) const {
    auto action = presenter_->seeAllAction(section);
    return action ? std::optional(AccessoryType{AccessoryType::SeeAll{action->title}}) : std::nullopt;
}

// Sets each property even if it has no value for this section, since a reused header still has
// those of another shelf.
void ShelfDataSource::showHeader(TitleHeaderView& header, int section, const PageTraitEnvironment& page) {
    ui::EdgeInsets margins = page.pageMarginInsets();
    header.setLayoutMargins(margins);
    header.setSeparatorInset(margins);
    header.setStyle(headerStyle(section));
    header.setBackgroundColor(presenter_->shelfBackgroundColor(section).value_or(ui::Color::white()));
    header.titleLabel().setNumberOfLines(titleLines);
    header.titleLabel().setText(presenter_->title(section));
    header.setAccessoryType(headerAccessory(section));
    // The section comes from the position passed at the time of the tap. The argument `section`
    // may be outdated by then, if shelves have been inserted or removed above.
    header.setAccessoryAction(
        atPositionOf(header, [this](const Position& position) { presenter_->didSelectSeeAll(position.path.section); }));
}

// Footers.

ui::Size ShelfDataSource::referenceSizeForFooter(int section, const PageTraitEnvironment& page,
                                                 const ui::CollectionView& list) const {
    // The footer belongs to the whole page, so it goes below the last section: with 5 sections,
    // section 4 has it while the next page is being prepared.
    if (!isPreparingNextPage_ || section != presenter_->sectionCount() - 1) return {};
    return {list.frame().width, InfiniteScrollFooterView::preferredHeight(page.traitCollection())};
}

}  // namespace quellan
