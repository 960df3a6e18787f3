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

// Shows a video in full screen, with controls that hide automatically. A FullScreenVideoTransitionManager moves the
// video here and back. At the end of the video, the delegate is asked to close the page.
class FullScreenVideoViewController : public ui::ViewController,
                                      public virtual ui::GestureDelegate,
                                      public virtual FullScreenVideoControlsDelegate,
                                      public virtual VolumeControlDelegate,
                                      public virtual VideoViewFullScreenDelegate {
public:
    FullScreenVideoViewController();

    void setDelegate(Weak<FullScreenVideoViewControllerDelegate> delegate) { delegate_ = std::move(delegate); }

    const Ref<VideoView>& videoView() const { return videoView_; }
    // Moves the video into this page without changing its position on the screen.
    void setVideoView(Ref<VideoView> video);
    ui::Rect frameOf(const VideoView& video) const;  // its final frame on this page

    ui::View& controlContainerView() const { return *controlContainerView_; }
    FullScreenVideoControls& fullScreenVideoControls() const { return *fullScreenVideoControls_; }
    VideoControlButton& exitFullScreenButton() const { return *exitFullScreenButton_; }
    VolumeControl& volumeControl() const { return *volumeControl_; }

    void startControlsTimer();    // hides the controls in three seconds
    void setAlpha(double alpha);  // of the background, and of the controls if they are visible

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
