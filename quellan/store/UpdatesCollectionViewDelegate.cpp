/*
 * Measures the updates list and fills its views just before they are shown. Content comes from the
 * presenter and margins, gap and size class from the page, and both are asked again on each call.
 * The number of columns follows from isCompact(), on which row sizes, dividers and collapsed notes
 * all depend, so these have to change together. Taps on the update button, on a link or on the
 * release notes lead back to the presenter.
 */
#include "quellan/store/UpdatesCollectionViewDelegate.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "kit/models/Lockup.h"
#include "quellan/shelves/ActionCollectionViewCell.h"
#include "quellan/store/UpdatesLockupCollectionViewCell.h"
#include "quellan/theme/Dimension.h"
#include "quellan/views/DividerView.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

namespace {

// The separators around links extend to the end of the row, or on very wide pages to the end of the content.
ui::EdgeInsets insetOfLinkLines(const PageTraitEnvironment& page) {
    ui::EdgeInsets inset = page.pageMarginInsets();
    if (spaceBesideContent(page.pageContainerSize().width) == 0) inset.right = 0;
    return inset;
}

}  // namespace

bool UpdatesCollectionViewDelegate::isCompact() const {
    return page_.traitCollection().horizontalSizeClass == ui::SizeClass::compact;
}

// Rows.

double UpdatesCollectionViewDelegate::contentWidth(const ui::CollectionView& list) const {
    ui::EdgeInsets margins = page_.pageMarginInsets();
    return list.frame().width - margins.left - margins.right;
}

// Two columns share what one gap leaves over. With a content width of 700 and a gap of 20, each
// gets (700 - 20) / 2 = 340. The gap has to be the one that minimumInteritemSpacing returns, or
// the two columns would not fill the line exactly.
double UpdatesCollectionViewDelegate::columnWidth(const ui::CollectionView& list) const {
    double width = contentWidth(list);
    return isCompact() ? width : (width - page_.pageGap()) / 2;
}

std::optional<ui::Size> UpdatesCollectionViewDelegate::sizeForItem(ui::CollectionView& list, ui::FlowLayout&,
                                                                   ui::IndexPath path) {
    // Link rows span the whole list, and fill() indents their content with the page margins
    // instead.
    if (UpdatesSection(path.section) == UpdatesSection::links)
        return ui::Size{list.frame().width, ActionCollectionViewCell::preferredHeight};
    // An app that the presenter can't supply measures as an empty size.
    auto size = [&](ui::IndexPath path, bool isCollapsed) {
        auto lockup = presenter_->lockup(path);
        if (!lockup) return ui::Size();
        return UpdatesLockupCollectionViewCell::size(*lockup, isCollapsed, columnWidth(list), page_);
    };
    if (isCompact()) return size(path, presenter_->isReleaseNotesCollapsed(path));
    // Both apps of a line get the height of the taller one, so that their dividers are level.
    // `item ^ 1` flips the lowest bit, which pairs 0 with 1 and 2 with 3. With an odd count, the
    // last app asks for a path just past the end: for the last of five apps, item 4, that is item
    // 5. The presenter must return no lockup there, which makes the neighbour's height 0. Notes
    // are measured collapsed, as fill() shows them in two columns.
    ui::Size own = size(path, true), neighbour = size({path.section, path.item ^ 1}, true);
    return ui::Size{own.width, std::max(own.height, neighbour.height)};
}

std::optional<double> UpdatesCollectionViewDelegate::minimumLineSpacing(ui::CollectionView&, ui::FlowLayout&, int) {
    ui::TraitCollection traits = page_.traitCollection();
    // Leaves equal space above and below the divider. The flow layout puts the divider one
    // bodySpace16 below the app, so its spaceAboveDivider() must change together with this sum.
    return 2 * Dimension::bodySpace16.value(traits) + DividerView::height(DividerView::Style::dividerOnly, traits);
}

std::optional<double> UpdatesCollectionViewDelegate::minimumInteritemSpacing(ui::CollectionView&, ui::FlowLayout&,
                                                                             int) {
    return page_.pageGap();
}

bool UpdatesCollectionViewDelegate::showsDividerBelow(ui::IndexPath path) const {
    auto section = UpdatesSection(path.section);
    if (section == UpdatesSection::links) return false;
    int columns = isCompact() ? 1 : 2, last = presenter_->numberOfItems(section) - 1;
    return path.item / columns < last / columns;  // the last line has no divider
}

ui::Size UpdatesCollectionViewDelegate::dividerSize(const ui::CollectionView& list) const {
    // As wide as one column, so in two columns each app has a divider of its own and the gap stays
    // open.
    return {columnWidth(list), DividerView::height(DividerView::Style::dividerOnly, page_.traitCollection())};
}

// Sections.

std::optional<ui::EdgeInsets> UpdatesCollectionViewDelegate::insetForSection(ui::CollectionView&, ui::FlowLayout&,
                                                                             int section) {
    if (isEmpty(section)) return ui::EdgeInsets();
    ui::TraitCollection traits = page_.traitCollection();
    ui::EdgeInsets margins = page_.pageMarginInsets();
    switch (UpdatesSection(section)) {
        case UpdatesSection::links:
            // No side insets, because link rows are already as wide as the list.
            return ui::EdgeInsets{0, 0, Dimension::bodySpace16.value(traits), 0};
        case UpdatesSection::available:
            return ui::EdgeInsets{0, margins.left, Dimension::bodySpace32.value(traits), margins.right};
        case UpdatesSection::recent:
            break;
    }
    return ui::EdgeInsets{0, margins.left, Dimension::bodySpace16.value(traits), margins.right};
}

std::optional<ui::Size> UpdatesCollectionViewDelegate::headerSize(ui::CollectionView& list, ui::FlowLayout&,
                                                                  int section) {
    if (isEmpty(section)) return ui::Size();
    ui::TraitCollection traits = page_.traitCollection();
    bool isLinks = UpdatesSection(section) == UpdatesSection::links;
    // The heights must follow the same choice as the data source's viewForSupplementary: a divider
    // for links, a title for the others.
    return ui::Size{contentWidth(list), isLinks ? DividerView::height(DividerView::Style::dividerOnly, traits)
                                                : TitleHeaderView::Style::section.height(0, 0, traits)};
}

std::optional<ui::Size> UpdatesCollectionViewDelegate::footerSize(ui::CollectionView& list, ui::FlowLayout&,
                                                                  int section) {
    // The same condition as for the footer divider in the data source. Other footers have an empty
    // view and take no room.
    if (UpdatesSection(section) != UpdatesSection::available || isEmpty(section)) return ui::Size();
    return ui::Size{contentWidth(list), DividerView::height(DividerView::Style::dividerOnly, page_.traitCollection())};
}

void UpdatesCollectionViewDelegate::willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view,
                                                             ui::ElementKind kind, ui::IndexPath path) {
    // The type of the view decides how it is filled. The empty views of the data source match
    // neither cast and are left alone.
    if (auto* header = dynamic_cast<TitleHeaderView*>(&view)) return fill(*header, UpdatesSection(path.section));
    auto* divider = dynamic_cast<DividerView*>(&view);
    // Dividers between apps already have the width of their column from dividerSize(), so a page
    // margin would shorten them wrongly.
    if (!divider || kind == UpdatesCollectionViewFlowLayout::dividerDecorationViewKind) return;
    // A divider in a header belongs to the links, one in a footer to the available apps.
    ui::EdgeInsets inset = kind == ui::sectionHeader ? insetOfLinkLines(page_) : page_.pageMarginInsets();
    // The inset is worked out for left-to-right pages. In the other direction the side that
    // reaches the edge is the left one.
    if (list.layoutDirection() == ui::LayoutDirection::rightToLeft) std::swap(inset.left, inset.right);
    divider->setStyle(DividerView::Style::dividerOnly);
    divider->setSeparatorInset(inset);
}

void UpdatesCollectionViewDelegate::fill(TitleHeaderView& header, UpdatesSection section) {
    ui::EdgeInsets margins = page_.pageMarginInsets();
    header.setLayoutMargins({0, margins.left, 0, margins.right});
    header.setStyle(TitleHeaderView::Style::section);
    header.titleLabel().setText(presenter_->title(section));
    // Headers are reused, so one that last served the available apps still has its button and
    // action. Both must be cleared here.
    if (section != UpdatesSection::available) {
        header.setAccessoryType({});
        return header.setAccessoryAction(nullptr);
    }
    header.setAccessoryType(AccessoryType{AccessoryType::Button{localizedString("UPDATE_ALL")}});
    // The header keeps this action for as long as it exists. The weak reference stops it from
    // keeping the presenter alive, and a tap after the presenter is gone does nothing.
    header.setAccessoryAction([presenter = Weak<UpdatesPresenter>(presenter_)] {
        if (auto receiver = presenter.lock()) receiver->updateAll();
    });
}

// Cells.

void UpdatesCollectionViewDelegate::willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell,
                                                    ui::IndexPath path) {
    if (auto* app = dynamic_cast<UpdatesLockupCollectionViewCell*>(&cell)) {
        fill(*app, list, path);
    } else if (auto* link = dynamic_cast<ActionCollectionViewCell*>(&cell)) {
        fill(*link, path);
    }
}

void UpdatesCollectionViewDelegate::fill(ActionCollectionViewCell& cell, ui::IndexPath path) {
    auto link = presenter_->linkType(path);
    if (!link) return;
    ActionRowContent& row = cell.row();
    ui::EdgeInsets margins = page_.pageMarginInsets();
    row.textLabel().setFontUseCase(FontUseCase::updatesHeaderTitle);
    row.textLabel().setText(displayName(*link));
    row.textLabel().setFollowsTint(true);
    row.setLayoutMargins({0, margins.left, 0, margins.right});
    row.setSeparatorInset(insetOfLinkLines(page_));
    row.setAccessoryType(AccessoryType{AccessoryType::Symbol::disclosureIndicator});
}

void UpdatesCollectionViewDelegate::fill(UpdatesLockupCollectionViewCell& cell, ui::CollectionView& list,
                                         ui::IndexPath path) {
    auto lockup = presenter_->lockup(path);
    if (!lockup) return;
    // Two columns show the notes collapsed whatever the presenter has stored. This must match the
    // flag used in sizeForItem, or the row would be too low or too high for its text.
    cell.apply(*lockup, !isCompact() || presenter_->isReleaseNotesCollapsed(path), page_);
    // The cell's own text view holds this handler, so a strong reference to the cell would form a
    // cycle. All three objects must still exist when the tap comes, otherwise it is ignored.
    cell.expandableTextView().setMoreTapHandler([self = Weak<UpdatesCollectionViewDelegate>(this),
                                                 cell = Weak<ui::ReusableView>(cell),
                                                 list = Weak<ui::CollectionView>(list)] {
        auto delegate = self.lock();
        auto tapped = cell.lock();
        auto view = list.lock();
        if (delegate && tapped && view) delegate->didTapMore(*tapped, *view);
    });
    // The counterpart is forgetArtworkFetch() in didEndDisplayingCell.
    cell.fetchArtwork(lockup->artwork, *artworkLoader_);
}

// Looks up the cell's current position, since apps above it may have been removed after the cell was filled.
void UpdatesCollectionViewDelegate::didTapMore(const ui::ReusableView& cell, ui::CollectionView& list) {
    // A cell without a position in the list has nothing to expand, and its tap is dropped.
    if (auto path = list.indexPath(cell)) presenter_->didTapMoreReleaseNotes(*path, isCompact());
}

void UpdatesCollectionViewDelegate::didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                         ui::IndexPath) {
    // Link cells fetch no artwork, so only app cells have a fetch to forget.
    if (auto* app = dynamic_cast<UpdatesLockupCollectionViewCell*>(&cell)) app->forgetArtworkFetch(*artworkLoader_);
}

}  // namespace quellan
