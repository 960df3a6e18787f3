#pragma once

#include "quellan/shelves/PreparationObserver.h"
#include "quellan/shelves/ShelfDisplayingFlowLayout.h"

namespace quellan {

// The layout of product pages, with backgrounds above and below the content: visible while the page is pulled beyond
// its ends or if it is shorter than the screen. The page sets their colors in willDisplaySupplementary().
class ProductLayout : public ShelfDisplayingFlowLayout, public PreparationObserver {
public:
    static constexpr ui::ElementKind topBackgroundReusableViewKind = "topBackground";
    static constexpr ui::ElementKind bottomBackgroundReusableViewKind = "bottomBackground";

    ProductLayout();

    void prepare() override;
    std::optional<std::vector<ui::LayoutAttributes>> layoutAttributesForElements(const ui::Rect& rect) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                          ui::IndexPath path) override;

private:
    bool hasSections() const;

    ui::Rect topBackgroundFrame_, bottomBackgroundFrame_;  // each as large as the screen
};

}  // namespace quellan
