/*
 * Chooses the view for each position of the updates list from its section and element kind alone,
 * and leaves the view unfilled. registerViews has to run before the list asks for a view, because
 * the other two methods dequeue by the identifiers registered there.
 */
#include "quellan/store/UpdatesCollectionViewDataSource.h"

#include "quellan/shelves/ActionCollectionViewCell.h"
#include "quellan/store/UpdatesLockupCollectionViewCell.h"
#include "quellan/views/DividerView.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

void UpdatesCollectionViewDataSource::registerViews(ui::CollectionView& list) {
    list.registerSupplementary(ui::sectionHeader, TitleHeaderView::cellClass, TitleHeaderView::pageReuseIdentifier);
    list.registerSupplementary(ui::sectionHeader, DividerView::cellClass);
    list.registerSupplementary(ui::sectionFooter, DividerView::cellClass);
    list.registerCell(UpdatesLockupCollectionViewCell::cellClass);
    list.registerCell(ActionCollectionViewCell::cellClass);
}

Ref<ui::CollectionViewCell> UpdatesCollectionViewDataSource::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    bool isLink = UpdatesSection(path.section) == UpdatesSection::links;
    return list.dequeueCell(
        isLink ? ActionCollectionViewCell::cellClass.name : UpdatesLockupCollectionViewCell::cellClass.name, path);
}

Ref<ui::ReusableView> UpdatesCollectionViewDataSource::viewForSupplementary(ui::CollectionView& list,
                                                                            ui::ElementKind kind, ui::IndexPath path) {
    auto section = UpdatesSection(path.section);
    // Links are the exception among the headers: theirs falls through to the plain divider below.
    if (kind == ui::sectionHeader && section != UpdatesSection::links)
        return list.dequeueSupplementary(kind, TitleHeaderView::pageReuseIdentifier, path);
    // A header that gets here belongs to links. Footers have a divider only under the available
    // apps, so a footer of the recent section gets the empty view.
    bool hasDivider = kind == ui::sectionHeader || (kind == ui::sectionFooter && section == UpdatesSection::available);
    if (!hasDivider) return make<ui::ReusableView>();
    return list.dequeueSupplementary(kind, DividerView::cellClass.name, path);
}

}  // namespace quellan
