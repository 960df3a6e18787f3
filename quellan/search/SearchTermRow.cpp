/*
 * Supplies the search icon from the bundle and dresses a row with it, tinted in the theme's colour
 * for search placeholders.
 */
#include "quellan/search/SearchTermRow.h"

#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

Ref<ui::Image> magnifyingGlass() { return bundleImage("SearchMagnifyingGlass"); }

void showMagnifyingGlass(DetailCollectionViewCell& row) {
    row.setImage(magnifyingGlass());
    row.imageView().setTintColor(Theme::searchPlaceholderColor);
    row.setSelectable(false);
}

}  // namespace quellan
