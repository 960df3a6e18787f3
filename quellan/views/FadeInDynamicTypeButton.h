#pragma once

#include "platform/layers/GradientLayer.h"
#include "quellan/theme/DynamicTypeButton.h"

namespace ui {
class Label;
}

namespace quellan {

// A button at the end of a line of text, on the text's background. The text before it fades out.
class FadeInDynamicTypeButton : public DynamicTypeButton {
public:
    FadeInDynamicTypeButton(const FontUseCase& useCase, ui::Color backgroundColor);

    // Over the end of its last line: on the left where the text reads from right to left, whatever the app does.
    void standAtEndOf(const ui::Label& text);

    void layoutSubviews() override;

private:
    const Ref<ui::GradientLayer> fadeLayer_;
    const Ref<ui::View> fade_;
    ui::LayoutDirection textDirection_ = ui::LayoutDirection::leftToRight;
};

Ref<FadeInDynamicTypeButton> moreButton(ui::Color backgroundColor);  // "more" at the end of a text that was cut

}  // namespace quellan
