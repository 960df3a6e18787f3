#include "quellan/views/HeaderButton.h"

namespace quellan {

HeaderButton::HeaderButton() : DynamicTypeButton(FontUseCase::headerButton) { setTouchOutsideMargin({10, 10, 10, 10}); }

ui::Size HeaderButton::itemSize(const std::optional<std::string>& title, const Ref<ui::Image>& image,
                                ui::Size fitting) {
    static const auto& button = *new auto(make<HeaderButton>());
    button->setFontUseCase(FontUseCase::headerButton);  // outside of a window it does not follow the text size
    button->setTitle(title);
    button->setImage(image);
    return button->sizeThatFits(fitting);
}

}  // namespace quellan
