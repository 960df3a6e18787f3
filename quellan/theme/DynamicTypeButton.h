#pragma once

#include <optional>

#include "platform/controls/Button.h"
#include "quellan/theme/FontUseCase.h"

namespace quellan {

// A button whose font follows the user's text size, even if a superview overrides the text size of its traits.
class DynamicTypeButton : public ui::Button {
public:
    explicit DynamicTypeButton(const ui::Rect& frame = {});  // has the platform's font until setFontUseCase()
    explicit DynamicTypeButton(const FontUseCase& useCase);

    static Ref<DynamicTypeButton> adTransparencyButton();  // marks an item as an advertisement

    const std::optional<FontUseCase>& fontUseCase() const { return fontUseCase_; }
    void setFontUseCase(const std::optional<FontUseCase>& useCase);

    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

private:
    void updateTitleFont();

    std::optional<FontUseCase> fontUseCase_;
};

}  // namespace quellan
