#include "quellan/views/FadeInDynamicTypeButton.h"

#include "kit/base/LocalizedString.h"
#include "platform/graphics/Pixels.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/Label.h"
#include "platform/text/ShapedText.h"
#include "quellan/views/GradientView.h"

namespace quellan {

namespace {

constexpr double maximumFadeWidth = 100;

}  // namespace

FadeInDynamicTypeButton::FadeInDynamicTypeButton(const FontUseCase& useCase, ui::Color backgroundColor)
    : DynamicTypeButton(useCase),
      fadeLayer_(textFadeLayer(backgroundColor)),
      fade_(make<ui::View>(ui::Rect(), fadeLayer_)) {
    setBackgroundColor(backgroundColor);
    fade_->setUserInteractionEnabled(false);
    addSubview(fade_);
}

void FadeInDynamicTypeButton::placeAtEndOf(const ui::Label& text) {
    textDirection_ = ui::writingDirection(text.text().value_or(""));
    ui::Rect lines = text.frame();
    ui::Size size = sizeThatFits(lines.size());
    setFrame(ui::mirrored({{lines.maxX() - size.width, lines.maxY() - size.height}, size}, lines, textDirection_));
    setNeedsLayout();
}

void FadeInDynamicTypeButton::layoutSubviews() {
    DynamicTypeButton::layoutSubviews();
    if (!fontUseCase()) return;
    double lineHeight = fontUseCase()->font(ui::systemTextTraits()).lineHeight();
    double width = std::min(2 * lineHeight, maximumFadeWidth);
    ui::Rect area = bounds();
    fade_->setFrame(ui::mirrored({area.minX() - width, area.minY(), width, area.height}, area, textDirection_));
    bool fadesLeft = textDirection_ == ui::LayoutDirection::rightToLeft;
    fadeLayer_->setStartPoint({fadesLeft ? 1.0 : 0.0, 0.5});
    fadeLayer_->setEndPoint({fadesLeft ? 0.0 : 1.0, 0.5});
}

Ref<FadeInDynamicTypeButton> moreButton(ui::Color backgroundColor) {
    auto button = make<FadeInDynamicTypeButton>(FontUseCase::paragraph, backgroundColor);
    button->setTitle(localizedString("ACTION_MORE"));
    button->setDimsImageWhenHighlighted(false);
    return button;
}

}  // namespace quellan
