#include "quellan/views/LinkedTextView.h"

#include "platform/graphics/Pixels.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/flow/FlowController.h"

namespace quellan {

namespace {

// The position distinguishes links with the same text.
std::optional<std::string> linkUrl(const std::string& text, size_t position) {
    auto host = ui::percentEncodedForHost(text);
    if (!host) return {};
    return "attr-text://" + *host + "#" + std::to_string(position);
}

}  // namespace

LinkedTextView::LinkedTextView(const ui::Rect& frame, const FontUseCase& useCase)
    : View(frame), textView_(make<DynamicTypeTextView>()) {
    textView_->setFontUseCase(useCase);
    textView_->setDetectedKinds({ui::TextDetection::link});
    textView_->setLineBreak(ui::LineBreak::truncateTail);
    textView_->setDelegate(this);
    addSubview(textView_);
}

void LinkedTextView::setText(std::optional<std::string> text) {
    text_ = std::move(text);
    textView_->setText(text_);
    setNeedsLayout();
}

void LinkedTextView::setText(const std::string& text, std::vector<Item> items) {
    items_ = std::move(items);
    ui::AttributedString linked(text, {.font = textView_->font()});
    for (size_t position = 0; position < items_.size(); ++position) {
        auto range = ui::lastRange(items_[position].text, text);
        auto url = linkUrl(items_[position].text, position);
        if (range && url) linked.set({.link = url}, *range);
    }
    textView_->setAttributedText(std::move(linked));
    setNeedsLayout();
}

ui::Size LinkedTextView::sizeThatFits(ui::Size available) { return textView_->sizeThatFits(available); }

void LinkedTextView::layoutSubviews() {
    View::layoutSubviews();
    const auto& useCase = textView_->fontUseCase();
    if (!useCase) return;
    ui::Font font = useCase->font(ui::systemTextTraits());
    double width = ui::textSize(textView_->text().value_or(""), font, bounds().width).width;
    ui::Rect frame{bounds().minX(), bounds().minY(), width, bounds().height};
    textView_->setFrame(ui::mirrored(frame, bounds(), layoutDirection()));
}

bool LinkedTextView::shouldOpenLink(ui::TextView& view, const std::string& url) {
    for (size_t position = 0; position < items_.size(); ++position) {
        const auto& [text, action] = items_[position];
        if (linkUrl(text, position) != url) continue;
        perform(*this, Ref(action), this);
        return false;
    }
    return true;
}

}  // namespace quellan
