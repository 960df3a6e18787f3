#pragma once

#include "quellan/shelves/PreparationObserver.h"
#include "quellan/shelves/ShelfDisplayingFlowLayout.h"

namespace quellan {

// The layout of product pages. Where the page is pulled past its ends, or is shorter than the screen, a ground is seen
// that the page colours.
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
