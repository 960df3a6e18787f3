#pragma once

#include "platform/controllers/ViewController.h"
#include "quellan/video/FullScreenVideoControls.h"
#include "quellan/video/VideoView.h"
#include "quellan/video/VolumeControl.h"

namespace quellan {

class FullScreenVideoViewController;

class FullScreenVideoViewControllerDelegate {
public:
    virtual ~FullScreenVideoViewControllerDelegate() = default;

    virtual void exitFullScreen(FullScreenVideoViewController& fullScreenViewController) = 0;
};

// A video alone on black, with controls that go away by themselves. A FullScreenVideoTransitionManager brings the video
// and takes it back. At its end the page asks to be left.
class FullScreenVideoViewController : public ui::ViewController,
                                      public virtual ui::GestureDelegate,
                                      public virtual FullScreenVideoControlsDelegate,
                                      public virtual VolumeControlDelegate,
                                      public virtual VideoViewFullScreenDelegate {
public:
    FullScreenVideoViewController();

    void setDelegate(Weak<FullScreenVideoViewControllerDelegate> delegate) { delegate_ = std::move(delegate); }

    const Ref<VideoView>& videoView() const { return videoView_; }
    void setVideoView(Ref<VideoView> video);         // moves into this page, where it stands on the screen
    ui::Rect frameOf(const VideoView& video) const;  // as large as it gets here

    ui::View& controlContainerView() const { return *controlContainerView_; }
    FullScreenVideoControls& fullScreenVideoControls() const { return *fullScreenVideoControls_; }
    VideoControlButton& exitFullScreenButton() const { return *exitFullScreenButton_; }
    VolumeControl& volumeControl() const { return *volumeControl_; }

    void startControlsTimer();    // hides the controls in three seconds
    void setAlpha(double alpha);  // of the page, with the controls if they are shown

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;
    bool prefersStatusBarHidden() const override { return true; }
    ui::InterfaceOrientations supportedInterfaceOrientations() const override { return ui::InterfaceOrientations::all; }
    ui::StatusBarAnimation preferredStatusBarUpdateAnimation() const override { return ui::StatusBarAnimation::slide; }

    bool shouldReceive(ui::GestureRecognizer& recognizer, ui::Touch& touch) override;
    void play() override;
    void pause() override;
    void didDidChangeVolume() override;
    void videoDidPlay(double time, VideoView& video) override;
    void videoDidPlayToEnd(bool isLooping, VideoView& video) override;

private:
    void didTap();
    void exitFullScreen();
    void showVideoControls();
    void hideVideoControls();
    void setAlphaOfControls(double alpha);

    Weak<FullScreenVideoViewControllerDelegate> delegate_;
    Ref<VideoView> videoView_;
    const Ref<ui::View> controlContainerView_ = make<ui::View>();
    const Ref<FullScreenVideoControls> fullScreenVideoControls_ = make<FullScreenVideoControls>();
    const Ref<VideoControlButton> exitFullScreenButton_;
    const Ref<VolumeControl> volumeControl_ = make<VolumeControl>();
    bool isShowingVideoControls_ = true;
    ui::HideTimer controlsTimer_;
};

}  // namespace quellan
