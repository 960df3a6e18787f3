/*
 * Keeps a status, optional titles per status and a display style, and derives from them which of
 * four subviews exist: capsule, title, icon or progress ring. Most changes end in updateContent(),
 * which builds the subviews afresh from the stored values, so setters store first and update
 * afterwards. Two paths avoid that: progress within a running download only moves the ring, and an
 * animated finish fills the ring before a delayed update. The spinner is an animation on the
 * icon's layer that has to be started again at several points.
 */
#include "quellan/offers/LyraneLibraryAddKeepLocalControl.h"

#include <cmath>
#include <limits>

#include "platform/base/Application.h"
#include "platform/base/Bundle.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/UserDefaults.h"
#include "platform/input/TouchDelivery.h"
#include "platform/layers/Animation.h"
#include "quellan/theme/LyraneAppTheme.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr double progressDuration = 0.25;
constexpr std::string_view turning = "waitingSpinner";

Ref<ui::Image> hostImage(std::string_view name) { return ui::Image::named(name, ui::Bundle::main()); }

// Creates the view if it is needed and missing, and removes it if it is no longer needed. Returns `isNeeded`.
template <class V>
bool createOrRemove(Ref<V>& view, bool isNeeded, ui::View& content) {
    // A view that exists and is still needed is kept, so repeated updates reuse it instead of
    // adding a second one.
    if (isNeeded && !view) {
        view = make<V>();
        content.addSubview(view);
    } else if (!isNeeded && view) {
        view->removeFromSuperview();
        view = nullptr;
    }
    // On false the callers return at once; after true they can use the view without a null test.
    return isNeeded;
}

}  // namespace

LyraneLibraryAddKeepLocalControl::LyraneLibraryAddKeepLocalControl() {
    constexpr double touchMargin = 16;
    setTouchOutsideMargin({touchMargin, touchMargin, touchMargin, touchMargin});
    setAbsorbsDoubleTaps(true);
    addSubview(contentView_);
}

// Status.

void LyraneLibraryAddKeepLocalControl::setControlStatus(Status status, bool animated) {
    // About 1.2e-7. With an unchanged type, a step from 0.5 to 0.50000001 is ignored, and one to
    // 0.51 is shown. Ignored values are not stored, so tiny steps add up against the last accepted
    // one until they count.
    constexpr double noticeable = std::numeric_limits<float>::epsilon();
    Status former = controlStatus_;
    bool isSameType = status.statusType == former.statusType;
    if (isSameType && std::abs(status.downloadProgress - former.downloadProgress) <= noticeable) return;
    controlStatus_ = status;
    // Makes an update still pending from closeRing() outdated. If that one was scheduled at
    // revision 7, it finds 8 and does nothing.
    ++statusRevision_;
    if (!isSameType) ui::TouchDelivery::shared().cancelPresses(*this);  // a tap now has another effect

    // The observer exists only while the status is waiting. The test for an existing subscription
    // keeps it from being registered twice.
    if (status.statusType != Status::waiting) {
        willEnterForeground_.reset();
    } else if (!willEnterForeground_) {
        willEnterForeground_ = ui::NotificationCenter::main().observe(ui::Application::willEnterForeground,
                                                                      [this](const auto&) { rotateWhileWaiting(); });
    }
    // The ring is already there, so only its value has to move; a full update would set it without
    // this animation.
    if (isSameType && status.statusType == Status::downloading) {
        showProgress(status.downloadProgress, animated);
    } else if (animated && former.statusType == Status::downloading && status.statusType == Status::downloaded) {
        closeRing();
    } else {
        updateContent();
    }
}

// Without a ring nothing is lost: the progress is already stored in controlStatus_, and
// updateProgressView() reads it when it creates the ring.
void LyraneLibraryAddKeepLocalControl::showProgress(double progress, bool animated) {
    if (!progressView_) return;
    ui::animate(animated ? progressDuration : 0, {.allowsTouches = true},
                [&] { progressView_->setDownloadProgress(progress); });
}

// Shows the full ring for a moment before the icon of a finished download replaces it.
void LyraneLibraryAddKeepLocalControl::closeRing() {
    // In seconds, counted from the end of the 0.25 s animation, so the icon appears about 0.35 s
    // after the status change.
    constexpr double timeToSee = 0.1;
    // Holds the control weakly, because it may be gone when the delay ends, and remembers the
    // revision, because the status may have changed by then. Until this runs, the ring stays
    // although the stored status is already downloaded.
    auto update = [control = Weak<LyraneLibraryAddKeepLocalControl>(this), revision = statusRevision_] {
        auto self = control.lock();
        if (self && self->statusRevision_ == revision) self->updateContent();
    };
    ui::animate(
        progressDuration, {.allowsTouches = true},
        [this] {
            if (progressView_) progressView_->setDownloadProgress(1);
        },
        [update](bool) { ui::MainQueue::after(timeToSee, update); });
}

void LyraneLibraryAddKeepLocalControl::setDisplayStyle(DisplayStyle style) {
    if (style == displayStyle_) return;
    displayStyle_ = style;
    updateContent();
}

void LyraneLibraryAddKeepLocalControl::setAllowsAddImage(bool allows) {
    if (allows == allowsAddImage_) return;
    allowsAddImage_ = allows;
    // Only the addable icon depends on this flag; in other statuses the stored value waits for the
    // next update.
    if (controlStatus_.statusType == Status::addable) updateContent();
}

std::optional<std::string> LyraneLibraryAddKeepLocalControl::title(Status::Type type) const {
    auto found = titles_.find(type);
    return found == titles_.end() ? std::nullopt : std::optional(found->second);
}

// Null removes the title. An empty string is stored, but looks the same, since updateTitleLabel()
// shows no label for either. A title for another status is only stored and appears when that
// status is set.
void LyraneLibraryAddKeepLocalControl::setTitle(const std::optional<std::string>& title, Status::Type type) {
    if (title) {
        titles_[type] = *title;
    } else {
        titles_.erase(type);
    }
    if (type == controlStatus_.statusType) updateContent();
}

// Appearance.

void LyraneLibraryAddKeepLocalControl::updateContent() {
    if (!(traitCollection().displayScale > 0)) return;  // not in a window yet: called again when the traits are set
    // The order of the subviews does not depend on the order of these calls, because the
    // background is sent to the back explicitly.
    updateBackgroundView();
    updateProgressView();
    updateImageView();
    updateTitleLabel();
    setNeedsLayout();
}

void LyraneLibraryAddKeepLocalControl::updateBackgroundView() {
    bool isFilled = controlStatus_.statusType == Status::addable && displayStyle_ == DisplayStyle::filled;
    if (!createOrRemove(backgroundView_, isFilled, *contentView_)) return;
    contentView_->sendToBack(*backgroundView_);
    backgroundView_->setBackgroundColor(tintColor());
}

void LyraneLibraryAddKeepLocalControl::updateProgressView() {
    if (!createOrRemove(progressView_, controlStatus_.statusType == Status::downloading, *contentView_)) return;
    progressView_->setCenterImage(hostImage("UniversalDownloadProgressStopButton"));
    progressView_->setOuterRingColor(LyraneAppTheme::systemLightGrayColor);
    progressView_->setDownloadProgress(controlStatus_.downloadProgress);
}

void LyraneLibraryAddKeepLocalControl::updateImageView() {
    // The image decides whether the view exists: a status without an icon has no image view at
    // all.
    auto image = statusImage();
    if (!createOrRemove(imageView_, bool(image), *contentView_)) return;
    imageView_->setTintColor(statusImageTint());
    imageView_->setImage(image);
    // Needed after each update: a new image view has no animation yet, and one kept from the
    // waiting status must stop turning.
    rotateWhileWaiting();
}

Ref<ui::Image> LyraneLibraryAddKeepLocalControl::statusImage() const {
    switch (controlStatus_.statusType) {
        case Status::addable:
            return allowsAddImage_ ? hostImage("UniversalAddControlAdd") : nullptr;
        case Status::downloadable:
            // The tint color goes into the image itself, which is why tintColorDidChange() runs a
            // full update for this status.
            return LyraneAppTheme::cloudDownloadImage(tintColor());
        case Status::waiting:
            return hostImage("UniversalAddControlWaiting");
        case Status::downloaded: {
            auto setting = ui::UserDefaults::standard().value(showsDownloadedIndicatorKey);
            // The mark accompanies a title; without one, it appears only if the user default is
            // set and true.
            bool isShown = !title(Status::downloaded).value_or("").empty() || (setting && setting->truth());
            return isShown ? hostImage("UniversalAddControlDownloaded") : nullptr;
        }
        default:
            return nullptr;
    }
}

// nullopt: the inherited tint color.
std::optional<ui::Color> LyraneLibraryAddKeepLocalControl::statusImageTint() const {
    bool isFilled = displayStyle_ == DisplayStyle::filled;
    if (controlStatus_.statusType == Status::downloaded) {
        return isFilled ? ui::Color::gray() : LyraneAppTheme::systemLightGrayColor;
    }
    if (controlStatus_.statusType == Status::addable && isFilled) return ui::Color::white();
    return {};
}

void LyraneLibraryAddKeepLocalControl::updateTitleLabel() {
    std::string title = this->title(controlStatus_.statusType).value_or("");
    if (!createOrRemove(titleLabel_, !title.empty(), *contentView_)) return;
    titleLabel_->setFont(titleFont(controlStatus_.statusType));
    titleLabel_->setText(title);
    // Comes last because it works on the existing label, and is separate so that a new tint color
    // can be applied without rebuilding the text.
    updateTitleColor();
}

void LyraneLibraryAddKeepLocalControl::updateTitleColor() {
    if (!titleLabel_) return;
    if (controlStatus_.statusType == Status::downloaded) {
        titleLabel_->setTextColor(Theme::secondaryTextColor);
    } else {
        titleLabel_->setTextColor(displayStyle_ == DisplayStyle::filled ? ui::Color::white() : tintColor());
    }
}

// Starts at a full second of the clock, so that all spinners on a page are synchronized.
void LyraneLibraryAddKeepLocalControl::rotateWhileWaiting() {
    if (!imageView_) return;
    if (controlStatus_.statusType != Status::waiting) {
        imageView_->layer().removeAnimation(turning);
        return;
    }
    // Rounding down puts the start slightly in the past: spinners started at 12.2 and 12.7 both
    // count from 12.
    ui::rotateForever(imageView_->layer(), turning, std::floor(ui::MainQueue::clock()->time()));
}

void LyraneLibraryAddKeepLocalControl::tintColorDidChange() {
    Control::tintColorDidChange();
    if (backgroundView_) backgroundView_->setBackgroundColor(tintColor());
    updateTitleColor();
    // The other statuses need no new image; the capsule and the title have been recolored above.
    if (controlStatus_.statusType == Status::downloadable) updateContent();
}

void LyraneLibraryAddKeepLocalControl::traitCollectionDidChange(const ui::TraitCollection* previous) {
    Control::traitCollectionDidChange(previous);
    // A change of scale from 0 to a real value is what lets updateContent() get past its first
    // test. Other trait changes leave the content alone.
    if (!previous || previous->displayScale != traitCollection().displayScale) updateContent();
}

void LyraneLibraryAddKeepLocalControl::didMoveToWindow() {
    Control::didMoveToWindow();
    // Entering a window starts the rotation again; if the status is not waiting, the call just
    // removes the animation.
    if (window()) rotateWhileWaiting();
}

// Touches.

// The first highlight of a touch appears at once; later changes are animated.
void LyraneLibraryAddKeepLocalControl::setHighlighted(bool highlighted) {
    // A repeated value must not use up the immediate first change.
    if (highlighted == isHighlighted()) return;
    Control::setHighlighted(highlighted);
    // Pressing gives true and a duration of 0. Releasing, or dragging out and back in, gives false
    // and 0.47 s, until the end or cancellation of tracking resets the flag.
    bool isFirst = !std::exchange(hadFirstTouchHighlight_, true);
    ui::animate(isFirst ? 0 : 0.47, {.allowsTouches = true}, [&] { contentView_->setAlpha(highlighted ? 0.2 : 1); });
}

ui::View* LyraneLibraryAddKeepLocalControl::hitTest(ui::Point point) {
    // Returns the control itself and never a subview, so touches on the icon, label or ring all
    // belong to the control.
    return isEnabled() && pointInside(point) ? this : nullptr;
}

bool LyraneLibraryAddKeepLocalControl::pointInside(ui::Point point) {
    // With no icon, title or ring, or with empty bounds, the control takes no touches, whatever
    // its touch margin is.
    bool showsSomething = imageView_ || titleLabel_ || progressView_;
    return showsSomething && !bounds().isEmpty() && Control::pointInside(point);
}

}  // namespace quellan
