#pragma once

#include "platform/base/Observable.h"
#include "platform/views/VisualEffectView.h"
#include "quellan/Kit.h"

namespace quellan {

// The tinted and blurred background of bars and headers.
class PaletteBackgroundView : public ui::VisualEffectView {
public:
    static Ref<PaletteBackgroundView> navigationBarStyled();  // in the color of all navigation bars

    explicit PaletteBackgroundView(std::optional<ui::VisualEffect> effect = {});

    std::optional<ui::Color> backgroundTintColor() const { return tintView_->backgroundColor(); }
    void setBackgroundTintColor(std::optional<ui::Color> color) { tintView_->setBackgroundColor(color); }

private:
    Ref<ui::View> tintView_;
    ui::Subscription barTintSubscription_;
};

}  // namespace quellan
