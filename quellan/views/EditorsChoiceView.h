#pragma once

#include "platform/views/ImageView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

enum class EditorsChoiceSize { xSmall, small, large };
enum class EditorsChoiceLineCount { one = 1, two = 2 };

// The badge of products that the editors love: two laurels with the title between them, in the tint colour.
class EditorsChoiceView : public ui::View {
public:
    static Ref<EditorsChoiceView> productBadge(bool isRegularPad);

    // A title that does not fit on one line takes two.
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

    Title title(double available) const;  // as it fits between the laurels of a badge that wide
    double laurelsWidth() const;          // with the room between them and the title

    const Look& look_;
    const EditorsChoiceLineCount preferredLineCount_;
    const Ref<ui::ImageView> leftLaurel_, rightLaurel_;
    const Ref<DynamicTypeLabel> titleLabel_;
};

}  // namespace quellan
