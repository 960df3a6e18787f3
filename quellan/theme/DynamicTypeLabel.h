#pragma once

#include "platform/text/Label.h"
#include "quellan/theme/FontFollower.h"

namespace quellan {

// A label whose font follows the text size.
class DynamicTypeLabel : public FontFollower<ui::Label> {
public:
    explicit DynamicTypeLabel(const ui::Rect& frame = {});  // has the platform's font until setFontUseCase()
    explicit DynamicTypeLabel(const FontUseCase& useCase, int numberOfLines = 1,
                              ui::LineBreak lineBreak = ui::LineBreak::truncateTail);

    static Ref<DynamicTypeLabel> makeInAppPurchaseLabel(ui::TextAlignment alignment);  // a small gray badge
};

}  // namespace quellan
