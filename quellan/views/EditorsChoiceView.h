#pragma once

#include "platform/views/ImageView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

enum class EditorsChoiceSize { xSmall, small, large };
enum class EditorsChoiceLineCount { one = 1, two = 2 };

// The badge of products chosen by the editors: a title between two laurels, in the tint color.
class EditorsChoiceView : public ui::View {
public:
    static Ref<EditorsChoiceView> productBadge(bool isRegularPad);

    // Uses two lines if the title does not fit on one.
    EditorsChoiceView(EditorsChoiceSize size, EditorsChoiceLineCount preferredLineCount);

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }

    ui::Size sizeThatFits(ui::Size available) override;
    double lastBaselineMaxY() override { return frame().y + titleLabel_->lastBaselineMaxY(); }
    void layoutSubviews() override;
    void tintColorDidChange() override { titleLabel_->setTextColor(tintColor()); }

private:
    struct Look;
    struct Title {
        std::string text;
        EditorsChoiceLineCount lineCount;
        double width;
    };

    static const Look& look(EditorsChoiceSize size);

    Title title(double available) const;  // text and line count for a badge of this width
    double laurelsWidth() const;          // including the spacing between laurels and title

    const Look& look_;
    const EditorsChoiceLineCount preferredLineCount_;
    const Ref<ui::ImageView> leftLaurel_, rightLaurel_;
    const Ref<DynamicTypeLabel> titleLabel_;
};

}  // namespace quellan
