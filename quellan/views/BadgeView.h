#pragma once

#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/StackView.h"

namespace quellan {

// One fact about a product: its value, as a text, a view or both, over a caption. All badges of a row are equally high,
// whatever they hold.
class BadgeView : public ui::View {
public:
    static double height(const ui::TraitCollection& traits);

    BadgeView();

    std::optional<std::string> valueText() const { return valueLabel_ ? valueLabel_->text() : std::nullopt; }
    void setValueText(std::optional<std::string> text);
    Ref<ui::View> valueView() const { return valueView_; }
    void setValueView(Ref<ui::View> view);  // stands after the text, in the badge's tint
    std::optional<std::string> caption() const { return captionLabel_->text(); }
    void setCaption(std::optional<std::string> caption);
    void setWidestCaption(double width);                        // a longer one is cut
    ui::TextAlignment alignment() const { return alignment_; }  // natural: the value stands at the left, else centred
    void setAlignment(ui::TextAlignment alignment);

    ui::Size sizeThatFits(ui::Size available) override;  // the height does not depend on it
    void layoutSubviews() override;
    void tintColorDidChange() override;

private:
    ui::Size valueSize(ui::Size available);

    Ref<StackView> valueStackView_;
    Ref<DynamicTypeLabel> valueLabel_;  // while there is a text
    Ref<ui::View> valueView_;
    Ref<DynamicTypeLabel> captionLabel_;
    double widestCaption_ = ui::unlimited;
    ui::TextAlignment alignment_ = ui::TextAlignment::natural;
};

}  // namespace quellan
