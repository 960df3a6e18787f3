#include "quellan/theme/DynamicTypeButton.h"

#include "platform/text/ContentSizePreference.h"
#include "platform/text/Label.h"

namespace quellan {

DynamicTypeButton::DynamicTypeButton(const ui::Rect& frame) : Button(frame) {}

DynamicTypeButton::DynamicTypeButton(const FontUseCase& useCase) { setFontUseCase(useCase); }

void DynamicTypeButton::setFontUseCase(const std::optional<FontUseCase>& useCase) {
    fontUseCase_ = useCase;
    updateTitleFont();
}

void DynamicTypeButton::traitCollectionDidChange(const ui::TraitCollection* previous) {
    Button::traitCollectionDidChange(previous);
    updateTitleFont();
}

void DynamicTypeButton::updateTitleFont() {
    if (fontUseCase_) titleLabel().setFont(fontUseCase_->font(ui::systemTextTraits()));
}

}  // namespace quellan
