#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/controls/Button.h"
#include "platform/media/HideTimer.h"
#include "platform/media/PlayerControls.h"
#include "platform/media/PlayerLayer.h"

namespace ui {

// Shows a video on a black page. A tap shows or hides the controls, which also hide automatically during playback. If
// the page is presented, it has a Done button.
class PlayerViewController : public ViewController {
public:
    PlayerViewController();

    const Ref<Player>& player() const { return player_; }
    void setPlayer(Ref<Player> player);  // null empties the page

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewDidLayoutSubviews() override;
    InterfaceOrientations supportedInterfaceOrientations() const override { return InterfaceOrientations::all; }
    StatusBarStyle preferredStatusBarStyle() const override { return StatusBarStyle::lightContent; }

private:
    Ref<PlayerItem> item() const { return player_ ? player_->currentItem() : nullptr; }
    bool isFaulty() const { return item() && item()->status().get() == PlayerItem::Status::failed; }
    bool isPlaying() const { return player_ && player_->rate().get() > 0 && !isFaulty(); }

    void observePlayer();
    void showState();
    void showProgress();
    void didPlayToEnd() { hasEnded_ = true; }
    void togglePlaying();
    void seek();
    void seekToRequestedPosition();

    bool isShowingControls() const { return controls_->alpha() > 0; }
    void showControls(bool shows);
    void startControlsTimer();

    Ref<Player> player_;
    std::vector<Subscription> observations_;
    bool hasEnded_ = false;
    bool isSeeking_ = false;
    std::optional<double> requestedFraction_;  // position on the seek bar to seek to after the running seek
    Subscription heldPlayback_;                // holds playback while the user drags on the seek bar

    const Ref<PlayerLayer> pictureLayer_ = make<PlayerLayer>();
    const Ref<View> picture_ = make<View>(Rect(), pictureLayer_), controls_ = make<View>();
    const Ref<Label> message_ = make<Label>();
    const Ref<PlayerPane> donePane_ = make<PlayerPane>();
    const Ref<Button> doneButton_ = make<Button>();
    const Ref<PlayerBar> bar_ = make<PlayerBar>();
    HideTimer controlsTimer_;
};

}  // namespace ui
