#pragma once

#include "platform/layers/GradientLayer.h"
#include "quellan/theme/DynamicTypeButton.h"

namespace ui {
class Label;
}

namespace quellan {

// A button over the end of a line of text, which fades out towards the button.
class FadeInDynamicTypeButton : public DynamicTypeButton {
public:
    FadeInDynamicTypeButton(const FontUseCase& useCase, ui::Color backgroundColor);

    // Places the button over the end of the last line, by the text's own direction, not the app's.
    void placeAtEndOf(const ui::Label& text);

    void layoutSubviews() override;

private:
    const Ref<ui::GradientLayer> fadeLayer_;
    const Ref<ui::View> fade_;
    ui::LayoutDirection textDirection_ = ui::LayoutDirection::leftToRight;
};

Ref<FadeInDynamicTypeButton> moreButton(ui::Color backgroundColor);  // "more", for truncated texts

}  // namespace quellan
