/*
 * Declares the link panel, which can be measured in two ways: height() works from texts alone,
 * before a view exists, and sizeThatFits() from the texts that apply() has put into the labels.
 */
#pragma once

#include <optional>
#include <string>

#include "kit/models/Link.h"
#include "platform/views/ImageView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// A gray panel with the description and the summary of a link.
class LinkView : public ui::View {
public:
    // Also the default argument of height(). A view with other margins must pass them there, or
    // the text is measured at the wrong width.
    static constexpr ui::EdgeInsets defaultLayoutMargins{0, 16, 0, 16};
    static constexpr ui::Color defaultBackgroundColor{229 / 255.0, 229 / 255.0, 234 / 255.0};
    static constexpr double panelCornerRadius = 8;

    static double height(const std::optional<std::string>& description, const std::optional<std::string>& summary,
                         double width, const ui::TraitCollection& traits,
                         const ui::EdgeInsets& layoutMargins = defaultLayoutMargins);

    explicit LinkView(const ui::Rect& frame = {});

    void apply(const Link& link);

    DynamicTypeLabel& descriptionLabel() const { return *descriptionLabel_; }
    DynamicTypeLabel& summaryLabel() const { return *summaryLabel_; }

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    // Created in the constructor and never replaced, so references from the accessors stay valid
    // as long as the view.
    const Ref<DynamicTypeLabel> descriptionLabel_, summaryLabel_;
    const Ref<ui::ImageView> disclosureIndicator_;
};

}  // namespace quellan
