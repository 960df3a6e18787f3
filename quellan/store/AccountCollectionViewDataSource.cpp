/*
 * Chooses the cell class for a row from its section's type and dequeues it by name, leaving texts
 * and dividers to be set when the list is about to display it. A section without footer text gets
 * a plain, empty view. The views must be registered before the list asks for any.
 */
#include "quellan/store/AccountCollectionViewDataSource.h"

#include "quellan/store/AccountDetailCollectionViewCell.h"
#include "quellan/views/SectionFooterCollectionViewCell.h"
#include "quellan/views/TextInputCollectionViewCell.h"

namespace quellan {

void AccountCollectionViewDataSource::registerViews(ui::CollectionView& list) {
    list.registerCell(TextInputCollectionViewCell::cellClass);
    list.registerCell(AccountDetailCollectionViewCell::cellClass);
    list.registerSupplementary(ui::sectionFooter, SectionFooterCollectionViewCell::cellClass);
}

Ref<ui::CollectionViewCell> AccountCollectionViewDataSource::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    const auto& type = presenter_->sectionType(path.section).value;
    bool isTextInput = std::holds_alternative<AccountSectionType::TextInput>(type);
    const ui::CellClass& cell =
        isTextInput ? TextInputCollectionViewCell::cellClass : AccountDetailCollectionViewCell::cellClass;
    return list.dequeueCell(cell.name, path);
}

Ref<ui::ReusableView> AccountCollectionViewDataSource::viewForSupplementary(ui::CollectionView& list,
                                                                            ui::ElementKind kind, ui::IndexPath path) {
    // The delegate's footerSize() uses the same test on the text and returns an empty size, so the
    // plain view takes no space.
    bool hasFooter = kind == ui::sectionFooter && presenter_->footerText(path.section);
    if (!hasFooter) return make<ui::ReusableView>();
    return list.dequeueSupplementary(kind, SectionFooterCollectionViewCell::cellClass.name, path);
}

}  // namespace quellan
