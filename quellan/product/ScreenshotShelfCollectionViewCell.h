#pragma once

#include "kit/models/Screenshots.h"
#include "quellan/product/ScreenshotRow.h"
#include "quellan/views/PageControlView.h"

namespace quellan {

// A shelf of screenshots, with a page control below if Screenshots::showsPageControl is set.
class ScreenshotShelfCollectionViewCell : public ScreenshotRow,
                                          public ModelView<ScreenshotShelfCollectionViewCell, Screenshots> {
public:
    static const ModelViewClass cellClass;

    static ui::Size size(const Screenshots& screenshots, ui::Size fitting, bool isLastItem,
                         const PageTraitEnvironment& page);
    // No insets, since the cell contains the page's margins.
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        return 0;
    }

    void apply(Screenshots& screenshots, ModelViewLayoutAxis, bool isLastItem, const Hints&,
               const PageTraitEnvironment& page);

protected:
    void didEndScrolling() override;

private:
    static Content contentOf(const Screenshots& screenshots);

    Weak<ScreenshotPaginationListener> paginationListener_;
};

}  // namespace quellan
