#pragma once

#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// One line of text on a pale strip, at the top of the page on which an in-app purchase is installed.
class InstallPageBannerView : public ui::View {
public:
    // Its height is the sum of both.
    static constexpr Dimension titleHeight{26, FontUseCase::installPageBannerTitle};
    static constexpr double verticalPadding = 16;

    explicit InstallPageBannerView(const ui::Rect& frame = {});

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    void apply(const std::optional<std::string>& message);

    void layoutSubviews() override;

private:
    const Ref<DynamicTypeLabel> titleLabel_;
};

}  // namespace quellan
