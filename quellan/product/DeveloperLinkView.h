#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/views/ImageView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// A link with the name of a product's developer: a row, on wide tablets a narrow column.
class DeveloperLinkView : public ui::View {
public:
    static double preferredHeight(const ui::TraitCollection& traits);

    explicit DeveloperLinkView(const ui::Rect& frame = {});

    void apply(std::optional<std::string> title, std::function<void()> tapHandler);

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    void layOutCompact(const ui::Rect& area);
    void layOutRegular(const ui::Rect& area);

    const Ref<ui::ImageView> iconImageView_, accessoryImageView_;
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
    std::function<void()> tapHandler_;
};

}  // namespace quellan
