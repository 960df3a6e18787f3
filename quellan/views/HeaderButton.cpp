#include "quellan/views/HeaderButton.h"

namespace quellan {

HeaderButton::HeaderButton() : DynamicTypeButton(FontUseCase::headerButton) { setTouchOutsideMargin({10, 10, 10, 10}); }

ui::Size HeaderButton::itemSize(const std::optional<std::string>& title, const Ref<ui::Image>& image,
                                ui::Size fitting) {
    static const auto& button = *new auto(make<HeaderButton>());
    // Updates the font: the button is not in a window, so it is not notified when the text size changes.
    button->setFontUseCase(FontUseCase::headerButton);
    button->setTitle(title);
    button->setImage(image);
    return button->sizeThatFits(fitting);
}

}  // namespace quellan
