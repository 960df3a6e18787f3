/*
 * Declares a collection view cell for the footer of a section, together with the means to register
 * and measure it. Text, centering and type are applied to the label at once, while the action is
 * only stored until a tap. Type and action are independent: an action has no effect while the type
 * is text.
 */
#pragma once

#include <functional>
#include <string_view>

#include "platform/lists/CollectionViewCell.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace ui {
class TapGestureRecognizer;
}

namespace quellan {

class DynamicTypeLabel;

enum class SectionFooterType { link, text };

// A gray text or a link below a section.
class SectionFooterCollectionViewCell : public ui::CollectionViewCell {
public:
    static const ui::CellClass cellClass;

    // The text and margins must be those the cell will get, otherwise the computed height won't
    // match its layout.
    static ui::Size size(ui::Size fitting, const ui::EdgeInsets& margins, std::string_view text,
                         const PageTraitEnvironment& page);

    SectionFooterCollectionViewCell();

    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    std::optional<std::string> text() const;
    void setText(std::optional<std::string> text);
    SectionFooterType type() const { return type_; }
    void setType(SectionFooterType type);
    bool isCentered() const;
    void setCentered(bool isCentered);
    const std::function<void()>& buttonAction() const { return buttonAction_; }
    // Called when the user taps the link.
    void setButtonAction(std::function<void()> action) { buttonAction_ = std::move(action); }

    void prepareForReuse() override;  // keeps the type
    void layoutSubviews() override;

private:
    // Const references: the label and its recognizer stay the same for the cell's lifetime, and
    // only their properties change.
    const Ref<DynamicTypeLabel> textLabel_;
    const Ref<ui::TapGestureRecognizer> tap_;
    std::function<void()> buttonAction_;
    SectionFooterType type_ = SectionFooterType::text;
};

}  // namespace quellan
