/*
 * Turns an accessory value into a string, a view or a width, depending on the alternative that the
 * variant holds. SeeAll and Button become a HeaderButton, Text a label, TextDisclosure a label
 * with an arrow, and a Symbol one of four views. identifier() and makeAccessoryView() have to
 * handle every alternative to compile, while width() treats the two button kinds itself and makes
 * a view for the rest.
 */
#include "quellan/views/AccessoryType.h"

#include "platform/base/Cases.h"
#include "platform/base/EnumTable.h"
#include "platform/graphics/Pixels.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/AccountButton.h"
#include "quellan/views/SearchButton.h"

namespace quellan {

namespace {

constexpr ui::Color indicatorColor{0.8209842f, 0.82152504f, 0.83747905f};

Ref<HeaderButton> makeButton(const std::optional<std::string>& title) {
    auto button = make<HeaderButton>();
    button->setTitle(title);
    return button;
}

Ref<DynamicTypeLabel> makeLabel(const std::string& text) {
    auto label = make<DynamicTypeLabel>(FontUseCase::emphasizedBody);
    label->setTextColor(Theme::halfTransparentBlackColor);
    label->setText(text);
    return label;
}

Ref<ui::ImageView> makeIndicator(std::string_view imageName) {
    // The image becomes a template so that the tint color below applies to it, and it is flipped
    // in right-to-left layouts.
    auto view = make<ui::ImageView>(bundleImage(imageName)->asTemplate()->mirroredForRightToLeft());
    view->setTintColor(indicatorColor);
    return view;
}

class TextDisclosureView : public ui::View {
public:
    explicit TextDisclosureView(const std::string& text)
        : label_(makeLabel(text)), indicator_(makeDisclosureIndicatorView()) {
        addSubviews({label_, indicator_});
    }

    ui::Size sizeThatFits(ui::Size available) override {
        // Both parts are measured against the full width; layoutSubviews() shortens the label if
        // they do not fit side by side.
        ui::Size label = label_->sizeThatFits(available), indicator = indicator_->sizeThatFits(available);
        return {label.width + gap + indicator.width, std::max(label.height, indicator.height)};
    }
    ui::Size intrinsicContentSize() override { return sizeThatFits({ui::unlimited, ui::unlimited}); }
    double lastBaselineFromBottom() override { return label_->lastBaselineFromBottom(); }

    void layoutSubviews() override {
        ui::Rect area = bounds();
        ui::Size label = label_->sizeThatFits(area.size()), indicator = indicator_->sizeThatFits(area.size());
        double end = area.maxX() - indicator.width;
        // The indicator keeps its width and the label takes what is left. In an area 100 wide,
        // with an indicator of 10 and a label that wants 120, the indicator starts at 90 and the
        // label gets 90 - 4 = 86. A label of 50 keeps its width and starts at 36, next to the
        // indicator. The lower limit prevents a negative width in a very narrow area.
        label.width = std::clamp(end - gap - area.x, 0.0, label.width);
        auto place = [&](ui::View& view, double x, ui::Size size) {
            // Positions are computed for left-to-right reading, and only this step mirrors them
            // within the area.
            view.setFrame(ui::mirrored({{x, area.midY() - size.height / 2}, size}, area, layoutDirection()));
        };
        place(*indicator_, end, indicator);
        place(*label_, end - gap - label.width, label);
    }

private:
    static constexpr double gap = 4;

    Ref<DynamicTypeLabel> label_;
    Ref<ui::ImageView> indicator_;
};

}  // namespace

std::string AccessoryType::identifier() const {
    using enum Symbol;
    static constexpr ui::EnumTable<std::string_view, chevron> symbolNames({
        {accountButton, "accountButton"},
        {searchButton, "searchButton"},
        {disclosureIndicator, "disclosureIndicator"},
        {chevron, "chevron"},
    });
    // The kind is put before its text, so a Button with the text "Open" gives "buttonOpen". A
    // missing title or text counts as empty and leaves just the prefix.
    return std::visit(ui::Cases{
                          [](const SeeAll& type) { return "seeAll" + type.title.value_or(""); },
                          [](const Button& type) { return "button" + type.text.value_or(""); },
                          [](const Text& type) { return "text" + type.text; },
                          [](const TextDisclosure& type) { return "textDisclosure" + type.text; },
                          [](Symbol symbol) { return std::string(symbolNames[symbol]); },
                      },
                      value);
}

Ref<ui::View> AccessoryType::makeAccessoryView() const {
    auto makeSymbol = [](Symbol symbol) -> Ref<ui::View> {
        switch (symbol) {
            case Symbol::accountButton:
                return make<AccountButton>();
            case Symbol::searchButton:
                return make<SearchButton>();
            case Symbol::disclosureIndicator:
                return makeDisclosureIndicatorView();
            case Symbol::chevron:
                return makeIndicator("Chevron");
        }
        return {};
    };
    // The visitors name their return type, because std::visit needs the same one from all of them
    // and the functions they call return different kinds of view.
    return std::visit(
        ui::Cases{
            [](const SeeAll& type) -> Ref<ui::View> { return makeButton(type.title); },
            [](const Button& type) -> Ref<ui::View> { return makeButton(type.text); },
            [](const Text& type) -> Ref<ui::View> { return makeLabel(type.text); },
            [](const TextDisclosure& type) -> Ref<ui::View> { return make<TextDisclosureView>(type.text); },
            makeSymbol,
        },
        value);
}

// Headers are measured in every layout pass, so the width of buttons is calculated without creating one.
double AccessoryType::width() const {
    constexpr ui::Size available{ui::unlimited, ui::unlimited};
    auto buttonWidth = [&](const auto& title) { return HeaderButton::itemSize(title, nullptr, available).width; };
    if (auto* seeAll = std::get_if<SeeAll>(&value)) return buttonWidth(seeAll->title);
    if (auto* button = std::get_if<Button>(&value)) return buttonWidth(button->text);
    // The remaining kinds are measured on a temporary view, which is discarded right after.
    return makeAccessoryView()->sizeThatFits(available).width;
}

Ref<ui::ImageView> makeDisclosureIndicatorView() { return makeIndicator("DisclosureIndicator"); }

}  // namespace quellan
