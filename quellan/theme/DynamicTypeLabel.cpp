/*
 * Builds labels from a use case, which FontFollower then applies again when traits change. The
 * badge takes the same path, so its font is resolved again too, until a caller sets a font
 * directly.
 */
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/Theme.h"

#include "kit/base/LocalizedString.h"

namespace quellan {

DynamicTypeLabel::DynamicTypeLabel(const ui::Rect& frame) : FontFollower(frame) {}

DynamicTypeLabel::DynamicTypeLabel(const FontUseCase& useCase, int numberOfLines, ui::LineBreak lineBreak) {
    setNumberOfLines(numberOfLines);
    setLineBreak(lineBreak);
    setFontUseCase(useCase);
}

Ref<DynamicTypeLabel> DynamicTypeLabel::makeInAppPurchaseLabel(ui::TextAlignment alignment) {
    auto label = make<DynamicTypeLabel>(FontUseCase::inAppPurchase, 0, ui::LineBreak::wordWrap);
    label->setTextAlignment(alignment);
    label->setTextColor(Theme::secondaryTextColor);
    label->setText(localizedString("BADGE_IN_APP_PURCHASES"));
    return label;
}

}  // namespace quellan
