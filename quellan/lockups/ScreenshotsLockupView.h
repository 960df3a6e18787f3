#pragma once

#include "quellan/lockups/LockupScreenshots.h"
#include "quellan/lockups/SmallLockupView.h"
#include "quellan/shelves/AnyModelView.h"

namespace quellan {

// An app with what it looks like: below its small lockup a strip of screenshots, and up to two lines about it.
class ScreenshotsLockupView : public ui::View {
public:
    static double preferredHeight(const PageTraitEnvironment& page);  // in a column of the page; the same for all

    explicit ScreenshotsLockupView(const ui::Rect& frame = {});

    void apply(const ScreenshotsLockup& lockup);  // all but the pictures

    SmallLockupView& lockupView() const { return *lockupView_; }
    LockupScreenshots& screenshots() const { return *screenshots_; }
    DynamicTypeLabel& taglineLabel() const { return *taglineLabel_; }

    void layoutSubviews() override;

private:
    const Ref<SmallLockupView> lockupView_ = make<SmallLockupView>();
    const Ref<LockupScreenshots> screenshots_ = make<LockupScreenshots>();
    const Ref<DynamicTypeLabel> taglineLabel_;
};

// A small lockup with screenshots or a trailer of this height and a line about it, one below the other.
ui::Size taglineLockupSize(const Lockup& lockup, double mediaHeight, double width, const PageTraitEnvironment& page);

}  // namespace quellan
