#pragma once

#include "platform/layers/GradientLayer.h"
#include "quellan/theme/DynamicTypeButton.h"

namespace quellan {

// A button at the end of a line of text, on the text's background. The text before it fades out.
class FadeInDynamicTypeButton : public DynamicTypeButton {
public:
    FadeInDynamicTypeButton(const FontUseCase& useCase, ui::Color backgroundColor);

    void layoutSubviews() override;

private:
    Ref<ui::GradientLayer> fadeLayer_;  // to the left of the button
};

Ref<DynamicTypeButton> moreButton(ui::Color backgroundColor);  // "more" at the end of a text that was cut

}  // namespace quellan
