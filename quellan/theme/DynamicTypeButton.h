#pragma once

#include <optional>

#include "platform/controls/Button.h"
#include "quellan/theme/FontUseCase.h"

namespace quellan {

// A button whose title follows the user's own text size, whatever the views around it override.
class DynamicTypeButton : public ui::Button {
public:
    explicit DynamicTypeButton(const ui::Rect& frame = {});  // in the platform's font until it gets a use case
    explicit DynamicTypeButton(const FontUseCase& useCase);

    static Ref<DynamicTypeButton> adTransparencyButton();  // the plate that marks an item as advertised

    const std::optional<FontUseCase>& fontUseCase() const { return fontUseCase_; }
    void setFontUseCase(const std::optional<FontUseCase>& useCase);

    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

private:
    void updateTitleFont();

    std::optional<FontUseCase> fontUseCase_;
};

}  // namespace quellan
