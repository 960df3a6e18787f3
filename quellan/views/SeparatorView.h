#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

double hairline(const ui::TraitCollection& traits);  // half a point, rounded to whole pixels, at least one

// A hairline between two regions of a page.
class SeparatorView : public ui::View {
public:
    static constexpr ui::Color separatorColor = ui::Color::separator();

    explicit SeparatorView(const ui::Rect& frame = {});

    ui::Size sizeThatFits(ui::Size available) override;
};

}  // namespace quellan
