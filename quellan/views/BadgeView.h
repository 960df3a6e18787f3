#pragma once

#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/StackView.h"

namespace quellan {

// Shows a fact about a product: a value, as text, view or both, above a caption. All badges have the same height.
class BadgeView : public ui::View {
public:
    static double height(const ui::TraitCollection& traits);

    BadgeView();

    std::optional<std::string> valueText() const { return valueLabel_ ? valueLabel_->text() : std::nullopt; }
    void setValueText(std::optional<std::string> text);
    Ref<ui::View> valueView() const { return valueView_; }
    void setValueView(Ref<ui::View> view);  // displayed after the text, in the badge's tint color
    std::optional<std::string> caption() const { return captionLabel_->text(); }
    void setCaption(std::optional<std::string> caption);
    void setWidestCaption(double width);                        // longer captions are truncated
    ui::TextAlignment alignment() const { return alignment_; }  // natural: the value is on the left, otherwise centered
    void setAlignment(ui::TextAlignment alignment);

    ui::Size sizeThatFits(ui::Size available) override;  // the height does not depend on `available`
    void layoutSubviews() override;
    void tintColorDidChange() override;

private:
    ui::Size valueSize(ui::Size available);

    Ref<StackView> valueStackView_;
    Ref<DynamicTypeLabel> valueLabel_;  // null without a text
    Ref<ui::View> valueView_;
    Ref<DynamicTypeLabel> captionLabel_;
    double widestCaption_ = ui::unlimited;
    ui::TextAlignment alignment_ = ui::TextAlignment::natural;
};

}  // namespace quellan
