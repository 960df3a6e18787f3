/*
 * Keeps the title font in step with a use case by computing it again when the use case or the
 * traits change. The ad button is an ordinary instance with a background plate, so it follows the
 * text size too.
 */
#include "quellan/theme/DynamicTypeButton.h"

#include "platform/text/ContentSizePreference.h"
#include "platform/text/Label.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Theme.h"

namespace quellan {

DynamicTypeButton::DynamicTypeButton(const ui::Rect& frame) : Button(frame) {}

DynamicTypeButton::DynamicTypeButton(const FontUseCase& useCase) { setFontUseCase(useCase); }

Ref<DynamicTypeButton> DynamicTypeButton::adTransparencyButton() {
    auto button = make<DynamicTypeButton>(FontUseCase::lockupSubtitle);
    auto plate = bundleImage("adTransparencyButton");
    button->setBackgroundImage(plate);
    button->setContentInsets(plate->capInsets());
    button->setTintColor(Theme::smallLockupHighlightColor);
    return button;
}

void DynamicTypeButton::setFontUseCase(const std::optional<FontUseCase>& useCase) {
    fontUseCase_ = useCase;
    updateTitleFont();
}

void DynamicTypeButton::traitCollectionDidChange(const ui::TraitCollection* previous) {
    Button::traitCollectionDidChange(previous);
    updateTitleFont();
}

void DynamicTypeButton::updateTitleFont() {
    // Passes the system's traits, not the button's own traitCollection(). Clearing the use case
    // leaves the last font in place.
    if (fontUseCase_) titleLabel().setFont(fontUseCase_->font(ui::systemTextTraits()));
}

}  // namespace quellan
