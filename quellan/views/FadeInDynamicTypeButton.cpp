#include "quellan/views/FadeInDynamicTypeButton.h"

#include "kit/base/LocalizedString.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/views/GradientView.h"

namespace quellan {

namespace {

constexpr double maximumFadeWidth = 100;

}  // namespace

FadeInDynamicTypeButton::FadeInDynamicTypeButton(const FontUseCase& useCase, ui::Color backgroundColor)
    : DynamicTypeButton(useCase), fade_(make<ui::View>(ui::Rect(), textFadeLayer(backgroundColor))) {
    setBackgroundColor(backgroundColor);
    fade_->setUserInteractionEnabled(false);
    addSubview(fade_);
}

void FadeInDynamicTypeButton::layoutSubviews() {
    DynamicTypeButton::layoutSubviews();
    if (!fontUseCase()) return;
    double lineHeight = fontUseCase()->font(ui::systemTextTraits()).lineHeight();
    double width = std::min(2 * lineHeight, maximumFadeWidth);
    ui::Rect area = bounds();
    fade_->setFrame({area.minX() - width, area.minY(), width, area.height});
}

Ref<DynamicTypeButton> moreButton(ui::Color backgroundColor) {
    auto button = make<FadeInDynamicTypeButton>(FontUseCase::paragraph, backgroundColor);
    button->setTitle(localizedString("ACTION_MORE"));
    button->setDimsImageWhenHighlighted(false);
    return button;
}

}  // namespace quellan
