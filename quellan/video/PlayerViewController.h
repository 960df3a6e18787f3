#pragma once

#include "platform/media/PlayerViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// The page of a video that is a destination of its own. It pauses when the page is left, and closes the page at its
// end.
class PlayerViewController : public ui::PlayerViewController {
public:
    PlayerViewController() = default;
    explicit PlayerViewController(Ref<ui::Player> player);  // starts by itself
    explicit PlayerViewController(const ui::Url& url);      // likewise

    bool autoplay() const { return autoplay_; }  // each time the page appears
    void setAutoplay(bool autoplay) { autoplay_ = autoplay; }
    bool shouldDismissWhenPlaysToEnd() const { return shouldDismissWhenPlaysToEnd_; }
    void setShouldDismissWhenPlaysToEnd(bool dismisses) { shouldDismissWhenPlaysToEnd_ = dismisses; }
    bool alwaysShowDoneButton() const { return alwaysShowDoneButton_; }  // also as a part of another page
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
