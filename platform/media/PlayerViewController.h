#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/controls/Button.h"
#include "platform/media/HideTimer.h"
#include "platform/media/PlayerControls.h"
#include "platform/media/PlayerLayer.h"

namespace ui {

// A page for one video on black. Its controls come with a tap, and go by themselves while it plays. It has a way out
// where somebody presents it.
class PlayerViewController : public ViewController {
public:
    PlayerViewController();

    const Ref<Player>& player() const { return player_; }
    void setPlayer(Ref<Player> player);  // none: an empty page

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
    void goToSoughtPlace();

    bool isShowingControls() const { return controls_->alpha() > 0; }
    void showControls(bool shows);
    void startControlsTimer();

    Ref<Player> player_;
    std::vector<Subscription> observations_;
    bool hasEnded_ = false;
    bool isSeeking_ = false;
    std::optional<double> soughtFraction_;  // asked for meanwhile
    Subscription stillness_;                // while a finger is on the bar

    const Ref<PlayerLayer> pictureLayer_ = make<PlayerLayer>();
    const Ref<View> picture_ = make<View>(Rect(), pictureLayer_), controls_ = make<View>();
    const Ref<Label> message_ = make<Label>();
    const Ref<PlayerPane> donePane_ = make<PlayerPane>();
    const Ref<Button> doneButton_ = make<Button>();
    const Ref<PlayerBar> bar_ = make<PlayerBar>();
    HideTimer controlsTimer_;
};

}  // namespace ui
