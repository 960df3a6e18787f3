#pragma once

#include "quellan/theme/DynamicTypeButton.h"

namespace quellan {

// A button at the end of a line of text, on the text's background. The text before it fades out.
class FadeInDynamicTypeButton : public DynamicTypeButton {
public:
    FadeInDynamicTypeButton(const FontUseCase& useCase, ui::Color backgroundColor);

    void layoutSubviews() override;

private:
    Ref<ui::View> fade_;  // to the left of the button
};

Ref<DynamicTypeButton> moreButton(ui::Color backgroundColor);  // "more" at the end of a text that was cut

}  // namespace quellan
