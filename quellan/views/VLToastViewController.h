#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"
#include "platform/views/VisualEffectView.h"
#include "quellan/Kit.h"

namespace quellan {

// A transparent window over the app, for alerts and toasts.
class VLToastPresentationWindow : public ui::Window {
public:
    using Completion = std::function<void(bool isPresented)>;

    VLToastPresentationWindow();

    void presentViewController(Ref<ui::ViewController> page, bool animated, Completion completion = {});

    // Presents the alert, unless the window is already presenting a page. Then isPresented is true only if that page is
    // the alert.
    void presentAlertController(Ref<ui::ViewController> alert, bool animated, Completion completion = {});

private:
    ui::ViewController& presentationViewController();
};

// A small card that fades in and, after a moment, fades out automatically.
class VLToastViewController : public ui::ViewController {
public:
    VLToastViewController(std::optional<std::string> title, std::optional<std::string> message, Ref<ui::Image> image);

    using ViewController::present;
    void present();  // in a window of its own that ignores touches, so that the app can still be used

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewDidLayoutSubviews() override;

private:
    void dismissAfter(double delay);

    const std::optional<std::string> message_;
    const Ref<ui::Label> primaryLabel_ = make<ui::Label>(), secondaryLabel_ = make<ui::Label>();
    const Ref<ui::ImageView> imageView_;
    const Ref<ui::VisualEffectView> toastView_ = make<ui::VisualEffectView>(ui::VisualEffect::extraLight);
    Ref<VLToastPresentationWindow> presentationWindow_;
};

}  // namespace quellan
