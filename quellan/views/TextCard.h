#pragma once

#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

class FadeInDynamicTypeButton;

// Layout of gray cards with a text, such as reviews. Long texts are truncated, with "more" at their end.
struct TextCard {
    static constexpr ui::Color color{0.9022892, 0.9029183, 0.9215015};
    static constexpr double cornerRadius = 8;
    static constexpr ui::EdgeInsets margins{0, 20, 0, 20};
    static constexpr Dimension lineHeight{20, FontUseCase::paragraph};

    // A multiple of the line height, so that cards with the same number of lines have the same height.
    static double textHeight(const std::string& text, int maximumLines, double cardWidth,
                             const PageTraitEnvironment& page);

    static void style(ui::View& card);

    // Returns whether the text is truncated.
    static bool layOutText(DynamicTypeLabel& label, FadeInDynamicTypeButton& moreButton, const ui::Rect& area,
                           double baseline);
};

}  // namespace quellan
