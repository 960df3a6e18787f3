/*
 * Measures and fills the rows of the hint list from the presenter's suggestions. The insets, the
 * row size and the visible text each come from one helper that the callbacks share, so that what
 * is measured is also what is shown. The page traits must have been set through update() before
 * the list asks for a size.
 */
#include "quellan/search/SearchHintsCollectionViewDelegate.h"

#include <algorithm>

#include "platform/base/Text.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/search/SearchBar.h"
#include "quellan/search/SearchHeaderView.h"
#include "quellan/search/SearchTermRow.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/Theme.h"

namespace quellan {

// Layout.

// Aligns the magnifying glasses of the rows with the one in the search field.
ui::EdgeInsets SearchHintsCollectionViewDelegate::sectionInsets(const ui::CollectionView& list) const {
    ui::TraitCollection traits = pageTraits().traitCollection();
    ui::EdgeInsets insets = pageTraits().pageMarginInsets();
    double width = list.bounds().width;
    ui::Rect readable = list.readableFrame();
    // Centers a column as wide as the search field. In a list 1000 wide with a readable width of
    // 600, the smaller value is 477 and the left inset (1000 - 477) / 2 = 261.5.
    if (traits.horizontalSizeClass != ui::SizeClass::compact)
        insets.left = (width - std::min(readable.width, SearchHeaderView::maxSearchBarWidth)) / 2;
    // The right edge moves in only if the readable area is narrower than the space between the
    // layout margins. If it ends at 800 of 1000, the right inset is 200; otherwise the page margin
    // stays.
    if (traits.horizontalSizeClass == ui::SizeClass::regular &&
        readable.width < width - list.layoutMargins().left - list.layoutMargins().right)
        insets.right = width - readable.maxX();
    return {Dimension::bodySpace16.value(traits), insets.left + SearchBar::accessoryViewPadding, 0, insets.right};
}

std::optional<ui::EdgeInsets> SearchHintsCollectionViewDelegate::insetForSection(ui::CollectionView& list,
                                                                                 ui::FlowLayout&, int) {
    return sectionInsets(list);
}

std::optional<ui::Size> SearchHintsCollectionViewDelegate::sizeForItem(ui::CollectionView& list, ui::FlowLayout&,
                                                                       ui::IndexPath path) {
    // Uses the same icon and attributed text as willDisplayCell(); a change to one without the
    // other would give rows the wrong height.
    return DetailCollectionViewCell::itemSize({.image = magnifyingGlass(), .attributedTitle = hint(path.item)},
                                              pageTraits().traitCollection(),
                                              list.bounds().inset(sectionInsets(list)).size());
}

// Rows.

ui::AttributedString SearchHintsCollectionViewDelegate::hint(int index) const {
    std::string text = ui::lowerCased(presenter_->action(index)->term);
    ui::AttributedString hint(text, {.font = FontUseCase::searchHintsTitle.font(ui::systemTextTraits()),
                                     .color = Theme::searchPlaceholderColor});
    // The whole hint starts in the placeholder color, and only the first matching range turns
    // black. A hint without a match keeps the placeholder color throughout.
    if (auto typed = ui::firstMatch(ui::evenlySpaced(presenter_->term().value_or("")), text))
        hint.set({.color = ui::Color::black()}, *typed);
    return hint;
}

void SearchHintsCollectionViewDelegate::willDisplayCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                        ui::IndexPath path) {
    auto* row = dynamic_cast<DetailCollectionViewCell*>(&cell);
    if (!row) return;
    row->titleLabel().setFontUseCase(FontUseCase::searchHintsTitle);
    row->titleLabel().setAttributedText(hint(path.item));
    showMagnifyingGlass(*row);
}

void SearchHintsCollectionViewDelegate::didSelectItem(ui::CollectionView&, ui::IndexPath path) {
    presenter_->didSelectItem(path.item);
}

}  // namespace quellan
