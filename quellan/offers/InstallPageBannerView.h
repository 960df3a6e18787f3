#pragma once

#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// One line of text on a pale background, at the top of the install page of an in-app purchase.
class InstallPageBannerView : public ui::View {
public:
    // The height of the view is titleHeight + verticalPadding.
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
