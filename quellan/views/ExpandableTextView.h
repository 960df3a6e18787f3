#pragma once

#include <functional>
#include <optional>

#include "kit/models/Paragraph.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

class FadeInDynamicTypeButton;

// A text that is cut to its first lines, with "more" at the end of the last one, or shown whole. It never opens by
// itself: whoever uses the view measures the text, says which of the two it is, and hears of a tap on "more".
class ExpandableTextView : public ui::View {
public:
    static constexpr int defaultCollapsedNumberOfLines = 3;
    static constexpr FontUseCase textFontUseCase = FontUseCase::paragraph;

    // As high as the view shows it. Styled texts bring their own fonts. No more lines than the maximum, 0: all.
    static double textHeight(const Paragraph::Text& text, double width, int maximumLines = 0,
                             const FontUseCase& useCase = textFontUseCase);

    explicit ExpandableTextView(const ui::Rect& frame = {});

    // Without a text the view is empty and otherwise stays as it is, without an alignment it keeps the one it has.
    void apply(const std::optional<Paragraph::Text>& text, bool isCollapsed,
               std::optional<ui::TextAlignment> alignment = {});

    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    FadeInDynamicTypeButton& moreButton() const { return *moreButton_; }
    bool hasMoreButton() const { return hasMoreButton_; }
    void setHasMoreButton(bool hasMoreButton);  // else a text is cut without a word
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

void showText(ui::Label& label, const Paragraph::Text& text);  // plain or styled

// A cell with such a text. "more" counts as a tap on the cell.
class ExpandableTextCell {
public:
    virtual ~ExpandableTextCell() = default;

    virtual ExpandableTextView& expandableTextView() const = 0;
};

}  // namespace quellan
