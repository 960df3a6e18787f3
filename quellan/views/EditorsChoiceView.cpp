#include "quellan/views/EditorsChoiceView.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "platform/base/EnumTable.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/BundleImage.h"

namespace quellan {

struct EditorsChoiceView::Look {
    std::string_view leftLaurel, rightLaurel;
    const ScaledFont* titleFont;
    double titleSpacing;  // on each side of the title
};

const EditorsChoiceView::Look& EditorsChoiceView::look(EditorsChoiceSize size) {
    using enum EditorsChoiceSize;
    static constexpr ui::EnumTable<Look, large> looks({
        {xSmall, {"LaurelLeftXSmall", "LaurelRightXSmall", &FontUseCase::editorsChoiceTitleXSmall, 1}},
        {small, {"LaurelLeftSmall", "LaurelRightSmall", &FontUseCase::editorsChoiceTitleSmall, 4}},
        {large, {"LaurelLeftLarge", "LaurelRightLarge", &FontUseCase::editorsChoiceTitleLarge, 12}},
    });
    return looks[size];
}

Ref<EditorsChoiceView> EditorsChoiceView::productBadge(bool isRegularPad) {
    return make<EditorsChoiceView>(isRegularPad ? EditorsChoiceSize::small : EditorsChoiceSize::xSmall,
                                   EditorsChoiceLineCount::two);
}

EditorsChoiceView::EditorsChoiceView(EditorsChoiceSize size, EditorsChoiceLineCount preferredLineCount)
    : look_(look(size)),
      preferredLineCount_(preferredLineCount),
      leftLaurel_(make<ui::ImageView>(bundleImage(look_.leftLaurel)->asTemplate())),
      rightLaurel_(make<ui::ImageView>(bundleImage(look_.rightLaurel)->asTemplate())),
      titleLabel_(make<DynamicTypeLabel>(*look_.titleFont, int(preferredLineCount), ui::LineBreak::wordWrap)) {
    titleLabel_->setTextColor(tintColor());
    titleLabel_->setTextAlignment(ui::TextAlignment::center);
    for (const auto& laurel : {leftLaurel_, rightLaurel_}) {
        laurel->setContentMode(ui::ContentMode::aspectFit);
        addSubview(laurel);
    }
    addSubview(titleLabel_);
}

double EditorsChoiceView::laurelsWidth() const {
    return leftLaurel_->image()->size().width + 2 * look_.titleSpacing + rightLaurel_->image()->size().width;
}

EditorsChoiceView::Title EditorsChoiceView::title(double available) const {
    ui::Font font = look_.titleFont->font(ui::systemTextTraits());
    double room = available - laurelsWidth();
    auto titleIn = [&](EditorsChoiceLineCount lineCount, std::string text) {
        double width = ui::textSize(text, font, room + 1, int(lineCount)).width;
        return Title{std::move(text), lineCount, width};
    };
    if (preferredLineCount_ == EditorsChoiceLineCount::one) {
        Title title = titleIn(EditorsChoiceLineCount::one, localizedString("EDITORS_CHOICE_SINGLE_LINE"));
        if (ui::lineSize(title.text, font).width <= room) return title;
    }
    return titleIn(EditorsChoiceLineCount::two, localizedString("EDITORS_CHOICE_TWO_LINE"));
}

ui::Size EditorsChoiceView::sizeThatFits(ui::Size available) {
    return {std::min(laurelsWidth() + title(available.width).width, available.width),
            std::max(leftLaurel_->image()->size().height, rightLaurel_->image()->size().height)};
}

void EditorsChoiceView::layoutSubviews() {
    ui::Rect area = bounds();
    auto laurelSize = [&](const ui::ImageView& laurel) {
        ui::Size size = laurel.image()->size();
        double scale = std::min(area.height / size.height, 1.0);
        return ui::Size(size.width * scale, size.height * scale);
    };
    ui::Size left = laurelSize(*leftLaurel_), right = laurelSize(*rightLaurel_);
    leftLaurel_->setFrame({{area.x, area.midY() - left.height / 2}, left});
    rightLaurel_->setFrame({{area.maxX() - right.width, area.midY() - right.height / 2}, right});

    Title title = this->title(area.width);
    titleLabel_->setNumberOfLines(int(title.lineCount));
    titleLabel_->setText(title.text);
    double width = std::max(area.width - laurelsWidth(), 0.0);
    double height = titleLabel_->sizeThatFits({width, area.height}).height;
    titleLabel_->setFrame(
        {leftLaurel_->image()->size().width + look_.titleSpacing, area.midY() - height / 2, width, height});
}

}  // namespace quellan
