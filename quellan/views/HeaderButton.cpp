#include "quellan/views/HeaderButton.h"

#include "platform/text/ContentSizePreference.h"

namespace quellan {

HeaderButton::HeaderButton() : DynamicTypeButton(FontUseCase::headerButton) { setTouchOutsideMargin({10, 10, 10, 10}); }

ui::Size HeaderButton::itemSize(const std::optional<std::string>& title, const Ref<ui::Image>& image,
                                ui::Size fitting) {
    HeaderButton& button = sizingButton();
    button.setTitle(title);
    button.setImage(image);
    ui::Size size = button.sizeThatFits(fitting);
    button.setTitle({});
    button.setImage({});
    return size;
}

// Never on screen, it is not told of a new text size.
HeaderButton& HeaderButton::sizingButton() {
    static const Ref<HeaderButton> button = make<HeaderButton>();
    static ui::ContentSizeCategory category = ui::systemTextTraits().contentSizeCategory;
    ui::ContentSizeCategory preferred = ui::systemTextTraits().contentSizeCategory;
    if (std::exchange(category, preferred) != preferred) button->setFontUseCase(FontUseCase::headerButton);
    return *button;
}

}  // namespace quellan
