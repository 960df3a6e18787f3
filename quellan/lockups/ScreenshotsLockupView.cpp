/*
 * Stacks a small lockup, screenshots and a tagline, and computes heights for this stack without a
 * view. apply() fills the parts and requests a layout; layoutSubviews() then places them from top
 * to bottom, each below the frame of the one before. The spaces used for measuring and for layout
 * must stay the same, or the content no longer fits the measured height.
 */
#include "quellan/lockups/ScreenshotsLockupView.h"

#include "platform/text/ContentSizePreference.h"
#include "quellan/lockups/ContentResultScreenshots.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

static constexpr int taglineLineCount = 2;
static constexpr Dimension taglineLineHeight{22, FontUseCase::screenshotsLockupTagline};

// Reserves both tagline lines even if the text is shorter. For example, a lockup of 62,
// screenshots of 200, spaces of 16 and lines of 22 give 62 + 200 + 2 * 16 + 2 * 22 = 338.
double ScreenshotsLockupView::preferredHeight(const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    return SmallLockupView::preferredHeight(traits) + LockupScreenshots::itemSize(page.pageColumnWidth()).height +
           2 * Dimension::bodySpace16.value(traits) + taglineLineCount * taglineLineHeight.value(traits);
}

ScreenshotsLockupView::ScreenshotsLockupView(const ui::Rect& frame)
    : View(frame), taglineLabel_(make<DynamicTypeLabel>(FontUseCase::screenshotsLockupTagline, taglineLineCount)) {
    addSubviews({lockupView_, screenshots_, taglineLabel_});
}

void ScreenshotsLockupView::apply(const ScreenshotsLockup& lockup) {
    lockupView_->apply(lockup);
    screenshots_->configureLockupScreenshots(screenshotsOf(lockup), nullptr, traitCollection());
    taglineLabel_->setText(lockup.tagline);
    // The tagline's height depends on its text, so the frames must be computed again.
    setNeedsLayout();
}

void ScreenshotsLockupView::layoutSubviews() {
    View::layoutSubviews();
    ui::Rect content = marginRect(*this);
    // Unlimited height lets the parts report the height they need at the content's width.
    ui::Size room{content.width, ui::unlimited};
    double space = Dimension::bodySpace16.value(traitCollection());
    lockupView_->setFrame({content.origin(), lockupView_->sizeThatFits(room)});
    // Uses the frame set just above, so the order of these calls matters. With a lockup of 62 and
    // spaces of 16, screenshots of height 200 begin at 78 and the tagline at 78 + 200 + 16 = 294,
    // relative to the content's top.
    screenshots_->setFrame({{content.x, lockupView_->frame().maxY() + space}, screenshots_->sizeThatFits(room)});
    taglineLabel_->setFrame(
        {content.x, screenshots_->frame().maxY() + space, content.width, taglineLabel_->sizeThatFits(room).height});
}

ui::Size taglineLockupSize(const Lockup& lockup, double mediaHeight, double width, const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    ui::Font font = FontUseCase::lockupTagline.font(ui::systemTextTraits());
    double line = lockup.subtitle ? font.lineHeight() : 0;
    return {width, SmallLockupView::preferredHeight(traits) + mediaHeight + 2 * Dimension::bodySpace16.value(traits) +
                       line + font.descender()};
}

}  // namespace quellan
