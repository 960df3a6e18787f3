#include "quellan/views/HeaderButton.h"

namespace quellan {

HeaderButton::HeaderButton() : DynamicTypeButton(FontUseCase::headerButton) { setTouchOutsideMargin({10, 10, 10, 10}); }

ui::Size HeaderButton::itemSize(const std::optional<std::string>& title, const Ref<ui::Image>& image,
                                ui::Size fitting) {
    static const auto& button = *new auto(make<HeaderButton>());
    button->setFontUseCase(
        FontUseCase::headerButton);  // updates the font, since the button is not in a window and gets no new traits
    button->setTitle(title);
    button->setImage(image);
    return button->sizeThatFits(fitting);
}

}  // namespace quellan
