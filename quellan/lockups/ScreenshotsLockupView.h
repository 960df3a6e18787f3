#pragma once

#include "quellan/lockups/LockupScreenshots.h"
#include "quellan/lockups/SmallLockupView.h"
#include "quellan/shelves/AnyModelView.h"

namespace quellan {

// An app with its screenshots: small lockup, strip of screenshots and a tagline of up to two lines, from top to bottom.
class ScreenshotsLockupView : public ui::View {
public:
    static double preferredHeight(const PageTraitEnvironment& page);  // at the page's column width, for all apps

    explicit ScreenshotsLockupView(const ui::Rect& frame = {});

    void apply(const ScreenshotsLockup& lockup);  // sets all but the images

    SmallLockupView& lockupView() const { return *lockupView_; }
    LockupScreenshots& screenshots() const { return *screenshots_; }
    DynamicTypeLabel& taglineLabel() const { return *taglineLabel_; }

    void layoutSubviews() override;

private:
    const Ref<SmallLockupView> lockupView_ = make<SmallLockupView>();
    const Ref<LockupScreenshots> screenshots_ = make<LockupScreenshots>();
    const Ref<DynamicTypeLabel> taglineLabel_;
};

// The size of a cell with a small lockup, a tagline, and screenshots or a trailer of this height.
ui::Size taglineLockupSize(const Lockup& lockup, double mediaHeight, double width, const PageTraitEnvironment& page);

}  // namespace quellan
