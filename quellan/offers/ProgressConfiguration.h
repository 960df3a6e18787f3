#pragma once

#include "quellan/offers/OfferButtonConfiguration.h"

namespace quellan {

// The progress of a download, as a ring.
struct ProgressConfiguration : OfferButtonConfiguration {
    explicit ProgressConfiguration(double progress) : progress(progress) {}

    static constexpr ui::Size ringSize{24, 24};
    static constexpr double lineWidth = 2;
    static const ui::Path& ringPath();
    static void applyRing(ui::ShapeLayer& outline);  // morphs the button's outline to a gray ring

    const double progress;  // up to 1

    void apply(OfferButtonConfigurable& button) override;
    void layout(const ui::Rect& rect, OfferButtonConfigurable& button) override;
    ui::Size intrinsicContentSize() const override { return ringSize; }
};

}  // namespace quellan
