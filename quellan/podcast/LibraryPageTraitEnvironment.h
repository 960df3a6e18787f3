#pragma once

#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// The grid of shows on a page of this width: side margins, space between columns, column width.
double libraryPageMarginInset(double width);
double libraryPageColumnMargin(double width);
double libraryPageColumnWidth(double width);

// Base of pages with the grid of shows.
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
