/*
 * Connects a player with the picture, the controls and a failure message. Changes of rate, status
 * and time lead to showState() or showProgress(), which read the current state afresh instead of
 * using the reported values. In the other direction, the play button and the seek bar call
 * togglePlaying() and seek(). A drag holds playback and runs one seek at a time, while
 * requestedFraction_ keeps the latest position that is still to be sought.
 */
#include "platform/media/PlayerViewController.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Bundle.h"
#include "platform/base/NotificationCenter.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"

namespace ui {

PlayerViewController::PlayerViewController() {
    message_->setText(Bundle::main().text("VIDEO_PLAYBACK_FAILED"));
    message_->setTextColor(Color::white());
    message_->setTextAlignment(TextAlignment::center);
    message_->setNumberOfLines(0);
    doneButton_->setTitle(Bundle::main().text("ACTION_DONE"));
    doneButton_->setTitleColor(Color::white());
    doneButton_->addTarget(this, ControlEvent::touchUpInside, [this](Control&) { dismissAnimated(true); });
    bar_->playButton().addTarget(this, ControlEvent::touchUpInside, [this](Control&) { togglePlaying(); });
    bar_->seekBar().addTarget(this, ControlEvent::valueChanged, [this](Control&) { seek(); });
}

void PlayerViewController::setPlayer(Ref<Player> player) {
    player_ = std::move(player);
    // Before the view is loaded, nothing is observed; viewDidLoad() catches up on this.
    if (isViewLoaded()) observePlayer();
}

void PlayerViewController::viewDidLoad() {
    ViewController::viewDidLoad();
    view().setBackgroundColor(Color::black());
    view().addSubviews({picture_, message_, controls_});
    donePane_->contentView().addSubview(doneButton_);
    controls_->addSubviews({donePane_, bar_});
    auto tap = make<TapGestureRecognizer>();
    tap->addTarget(this, [this](GestureRecognizer&) { showControls(!isShowingControls()); });
    view().addGestureRecognizer(tap);
    observePlayer();
}

void PlayerViewController::viewWillAppear(bool animated) {
    ViewController::viewWillAppear(animated);
    donePane_->setHidden(!presentingViewController());
}

// Playback.

void PlayerViewController::observePlayer() {
    // Ends the subscriptions to the previous player and item, whose reports would otherwise still
    // change this page.
    observations_.clear();
    hasEnded_ = false;
    pictureLayer_->setPlayer(player_);
    auto update = [this](auto change) {
        // Takes any arguments, so that one helper fits handlers of different signatures. The
        // reference is weak because the page owns the player, and a handler that owned the page
        // would close a cycle.
        return [self = Weak<PlayerViewController>(this), change](const auto&...) {
            if (auto page = self.lock()) ((*page).*change)();
        };
    };
    if (player_) {
        observations_.push_back(player_->rate().observe(update(&PlayerViewController::showState)));
        observations_.push_back(player_->observeTime(update(&PlayerViewController::showProgress)));
    }
    if (Ref<PlayerItem> item = this->item()) {
        observations_.push_back(item->status().observe(update(&PlayerViewController::showState)));
        observations_.push_back(NotificationCenter::main().observeFrom(item, PlayerItem::didPlayToEnd,
                                                                       update(&PlayerViewController::didPlayToEnd)));
    }
    showState();
}

void PlayerViewController::showState() {
    message_->setHidden(!isFaulty());
    bar_->setHidden(!player_ || isFaulty());
    bar_->playButton().setPlaying(isPlaying());
    showProgress();
    // During playback this only restarts the timer, so controls that a tap has hidden stay hidden.
    // When playback stops or fails, they come back.
    isPlaying() ? startControlsTimer() : showControls(true);
}

void PlayerViewController::showProgress() {
    if (Ref<PlayerItem> item = this->item()) bar_->setTimes(item->currentTime(), item->duration());
}

void PlayerViewController::togglePlaying() {
    if (isPlaying()) return player_->pause();
    // Player::play() does not rewind. Clearing the flag here makes the next tap after a pause
    // resume in place.
    if (std::exchange(hasEnded_, false)) player_->seek(0);
    player_->play();
}

// Playback is held during the drag, or the video could end meanwhile.
void PlayerViewController::seek() {
    startControlsTimer();
    // The event after the drag ends the hold, and playback goes on if the rate is still 1. A
    // position that is still requested is kept, and the running seek's completion takes care of
    // it.
    if (!bar_->seekBar().isTracking()) return heldPlayback_.reset();
    if (player_ && !heldPlayback_) heldPlayback_ = player_->holdPlayback();
    requestedFraction_ = bar_->seekBar().fraction();
    // If 0.3 and 0.4 arrive while the seek to 0.2 is running, its completion goes straight to 0.4.
    if (!isSeeking_) seekToRequestedPosition();
}

// Seeks to the latest position on the seek bar, then again if the user has moved on meanwhile.
void PlayerViewController::seekToRequestedPosition() {
    // Taking the request out ends the chain: a completion that finds no newer request sets
    // isSeeking_ to false.
    auto fraction = std::exchange(requestedFraction_, std::nullopt);
    Ref<PlayerItem> item = this->item();
    // Without a finite duration, a fraction has no position, so the request is dropped.
    isSeeking_ = fraction && item && std::isfinite(item->duration());
    if (!isSeeking_) return;
    hasEnded_ = false;
    constexpr double lastPicture = 0.25;  // seeking to the very end would show no video frame
    // In a video of 60 seconds, a fraction of 0.5 gives 30, and 1 gives 59.75 instead of 60. For
    // videos shorter than 0.25 seconds the result is negative, which PlayerItem::seek() raises to
    // 0.
    double place = std::min(*fraction * item->duration(), item->duration() - lastPicture);
    item->seek(place, [self = Weak<PlayerViewController>(this)] {
        if (auto page = self.lock()) page->seekToRequestedPosition();
    });
    // Updates the elapsed time at once, since the display link reports nothing while playback is
    // held.
    showProgress();
}

// Controls.

void PlayerViewController::showControls(bool shows) {
    constexpr double fadeDuration = 0.2;
    animate(fadeDuration, {.allowsTouches = true}, [&] { controls_->setAlpha(shows ? 1 : 0); });
    if (shows) startControlsTimer();
}

void PlayerViewController::startControlsTimer() {
    constexpr double timeToHide = 3;
    controlsTimer_.start(timeToHide, [self = Weak<PlayerViewController>(this)] {
        Ref<PlayerViewController> page = self.lock();
        // The state is checked when the time is up, not when the timer starts: controls of a
        // paused or failed video stay visible.
        if (!page || !page->isPlaying()) return;
        // Controls must not vanish under the finger, so a drag gets another three seconds.
        page->bar_->seekBar().isTracking() ? page->startControlsTimer() : page->showControls(false);
    });
}

void PlayerViewController::viewDidLayoutSubviews() {
    ViewController::viewDidLayoutSubviews();
    constexpr double margin = 15;
    Rect page = view().bounds(), area = view().safeAreaFrame().inset(margin, margin);
    picture_->setFrame(page);
    controls_->setFrame(page);
    // The message may wrap to several lines, so its height is measured for the available width
    // before it is centred.
    double messageHeight = message_->sizeThatFits({area.width, unlimited}).height;
    message_->setFrame({area.x, page.midY() - messageHeight / 2, area.width, messageHeight});

    double doneWidth = doneButton_->sizeThatFits(area.size()).width + 2 * margin;
    donePane_->setFrame({area.x, area.y, doneWidth, PlayerPane::height});
    doneButton_->setFrame(donePane_->bounds());

    bool isWide = traitCollection().horizontalSizeClass == SizeClass::regular;
    // On wide pages the bar is limited to the readable width, but it never exceeds the area inside
    // the margins.
    double width = isWide ? std::min(view().readableFrame().width, area.width) : area.width;
    bar_->setFrame({page.midX() - width / 2, area.maxY() - PlayerPane::height, width, PlayerPane::height});
}

}  // namespace ui
