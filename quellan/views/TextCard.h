#pragma once

#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

class FadeInDynamicTypeButton;

// Grey cards for what people have to say. A long text is cut, with "more" at its end.
struct TextCard {
    static constexpr ui::Color color{0.9022892, 0.9029183, 0.9215015};
    static constexpr double cornerRadius = 8;
    static constexpr ui::EdgeInsets margins{0, 20, 0, 20};
    static constexpr Dimension lineHeight{20, FontUseCase::paragraph};

    // In whole lines, so that cards of texts with the same number of lines are equally high.
    static double textHeight(const std::string& text, int maximumLines, double cardWidth,
                             const PageTraitEnvironment& page);

    static void style(ui::View& card);

    // Whether the text is cut.
    static bool layOutText(DynamicTypeLabel& label, FadeInDynamicTypeButton& moreButton, const ui::Rect& area,
                           double baseline);
};

}  // namespace quellan
