#pragma once

#include "platform/media/PlayerViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// The page of FlowPage::video. Pauses when it disappears, and closes at the end of the video.
class PlayerViewController : public ui::PlayerViewController {
public:
    PlayerViewController() = default;
    explicit PlayerViewController(Ref<ui::Player> player);  // autoplays
    explicit PlayerViewController(const ui::Url& url);      // autoplays

    bool autoplay() const { return autoplay_; }  // whether to play each time the page appears
    void setAutoplay(bool autoplay) { autoplay_ = autoplay; }
    bool shouldDismissWhenPlaysToEnd() const { return shouldDismissWhenPlaysToEnd_; }
    void setShouldDismissWhenPlaysToEnd(bool dismisses) { shouldDismissWhenPlaysToEnd_ = dismisses; }
    // Set for a page inside another page. A presented page would have no Done button.
    bool alwaysShowDoneButton() const { return alwaysShowDoneButton_; }
    void setAlwaysShowDoneButton(bool always) { alwaysShowDoneButton_ = always; }

    void viewDidLoad() override;
    void viewDidAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;
    ui::ViewController* presentingViewController() const override;

private:
    void playerItemDidPlayToEnd();

    bool autoplay_ = false;
    bool shouldDismissWhenPlaysToEnd_ = true;
    bool alwaysShowDoneButton_ = false;
    ui::Subscription itemsEnd_;
};

}  // namespace quellan
