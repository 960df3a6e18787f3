#pragma once

#include <functional>
#include <optional>

#include "kit/models/Paragraph.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

class FadeInDynamicTypeButton;

// Shows a whole text, or its first lines with "more" at their end. Does not expand automatically: the owner measures
// the text, sets whether it is collapsed, and handles taps on "more".
class ExpandableTextView : public ui::View {
public:
    static constexpr int defaultCollapsedNumberOfLines = 3;
    static constexpr FontUseCase textFontUseCase = FontUseCase::paragraph;

    // The height of the text in this view. Styled texts have their own fonts. maximumLines: 0 for all.
    static double textHeight(const Paragraph::Text& text, double width, int maximumLines = 0,
                             const FontUseCase& useCase = textFontUseCase);

    explicit ExpandableTextView(const ui::Rect& frame = {});

    // text: nullopt empties the view and changes nothing else. alignment: nullopt keeps the current one.
    void apply(const std::optional<Paragraph::Text>& text, bool isCollapsed,
               std::optional<ui::TextAlignment> alignment = {});

    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    FadeInDynamicTypeButton& moreButton() const { return *moreButton_; }
    bool hasMoreButton() const { return hasMoreButton_; }
    void setHasMoreButton(bool hasMoreButton);  // false: a truncated text has no "more"
    int collapsedNumberOfLines() const { return collapsedNumberOfLines_; }
    void setCollapsedNumberOfLines(int lines);
    bool isCollapsed() const { return isCollapsed_; }
    void setCollapsed(bool isCollapsed);
    void setMoreTapHandler(std::function<void()> handler) { moreTapHandler_ = std::move(handler); }

    ui::Size sizeThatFits(ui::Size available) override;
    double firstBaselineFromTop() override { return textLabel_->firstBaselineFromTop(); }
    double lastBaselineFromBottom() override { return textLabel_->lastBaselineFromBottom(); }
    void layoutSubviews() override;
    void tintColorDidChange() override;

private:
    void showState();

    const Ref<DynamicTypeLabel> textLabel_;
    const Ref<FadeInDynamicTypeButton> moreButton_;
    std::function<void()> moreTapHandler_;
    int collapsedNumberOfLines_ = defaultCollapsedNumberOfLines;
    bool hasMoreButton_ = true;
    bool isCollapsed_ = true;
};

void showText(ui::Label& label, const Paragraph::Text& text);  // text: plain or styled

// A cell with an ExpandableTextView. A tap on "more" selects the cell.
class ExpandableTextCell {
public:
    virtual ~ExpandableTextCell() = default;

    virtual ExpandableTextView& expandableTextView() const = 0;
};

}  // namespace quellan
