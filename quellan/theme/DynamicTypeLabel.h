#pragma once

#include "platform/text/Label.h"
#include "quellan/theme/FontFollower.h"

namespace quellan {

// The label of all screens: its font follows the text size.
class DynamicTypeLabel : public FontFollower<ui::Label> {
public:
    explicit DynamicTypeLabel(const ui::Rect& frame = {});  // in the platform's font until it gets a use case
    explicit DynamicTypeLabel(const FontUseCase& useCase, int numberOfLines = 1,
                              ui::LineBreak lineBreak = ui::LineBreak::truncateTail);

    static Ref<DynamicTypeLabel> makeInAppPurchaseLabel(ui::TextAlignment alignment);  // the small grey badge
};

}  // namespace quellan
