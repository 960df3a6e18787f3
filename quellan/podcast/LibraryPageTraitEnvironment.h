#pragma once

#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// The grid of the library's shows, for any width of the page.
double libraryPageMarginInset(double width);  // on each side
double libraryPageColumnMargin(double width);
double libraryPageColumnWidth(double width);

// For pages that stand on it.
class LibraryPageTraitEnvironment : public virtual PageTraitEnvironment {
public:
    ui::EdgeInsets pageMarginInsets() const override {
        double margin = libraryPageMarginInset(pageContainerSize().width);
        return {0, margin, 0, margin};
    }
    double pageColumnMargin() const override { return libraryPageColumnMargin(pageContainerSize().width); }
    double pageColumnWidth() const override { return libraryPageColumnWidth(pageContainerSize().width); }
};

}  // namespace quellan
