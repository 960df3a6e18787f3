/*
 * Shows a card with an image, a title and a message in a window of its own and takes it away again
 * after a moment. present() creates the window and presents the page in it. viewWillAppear() fades
 * the card in, the end of that animation starts dismissAfter(), and the end of the second
 * animation dismisses the page. The card has a fixed width, and its height follows the texts
 * within limits.
 */
#include "quellan/views/VLToastViewController.h"

#include <cmath>

#include "platform/base/MainQueue.h"
#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"

namespace quellan {

namespace {

constexpr double cardWidth = 250, minimumHeight = 250, maximumHeight = 450, cornerRadius = 9;
constexpr ui::EdgeInsets insets{32, 25, 25, 25};
constexpr ui::Size imageSize{110, 111};
constexpr double spaceAboveTitle = 18, spaceBetweenBaselines = 25.5;
constexpr double contentOpacity = 0.64;

// From the start of the fade-in to the dismissal it takes about 0.2 + 1.5 + 0.2 = 1.9 seconds.
constexpr double fadingTime = 0.2, timeOnScreen = 1.5;
// The card grows from this scale when it appears, and the whole page shrinks to it when it
// disappears.
constexpr ui::Transform hiddenScale = ui::Transform::scale(0.88, 0.88);

void setUp(ui::Label& label, ui::Font font, int lines) {
    label.setFont(font);
    label.setNumberOfLines(lines);
    label.setTextAlignment(ui::TextAlignment::center);
    label.setTextColor(ui::Color::white(0, contentOpacity));
}

// Rounds up to whole points, ignoring rounding errors of sums.
double roundedUp(double length) { return std::ceil(static_cast<float>(length)); }

// Lays out labels from top to bottom by the distances between their baselines.
class LabelColumn {
public:
    explicit LabelColumn(const ui::Rect& room) : room_(room) {}

    // Each label gets at most the height that the labels before it have left, down to 0.
    void add(ui::Label& label, double spacing) {
        double height = std::min(label.sizeThatFits(room_.size()).height, room_.height);
        // The conversion to float in roundedUp() matters for sums: 120.00000000001 becomes 120,
        // not 121.
        ui::Rect frame{room_.x, room_.y + spacing, room_.width, roundedUp(height)};
        // A baseline of 0 means that this is the first label, which keeps its distance from the
        // top of the room. For a later one, a baseline at 200, a spacing of 25.5 and a first
        // baseline 15 below the label's top give 210.5, so the label starts at 211.
        if (baseline_ > 0) frame.y = roundedUp(baseline_ + spacing - label.firstBaselineFromTop());
        label.setFrame(frame);
        room_.height = std::max(room_.height - frame.height, 0.0);
        baseline_ = frame.maxY() - label.lastBaselineFromBottom();
        bottom_ = frame.maxY();
    }

    double bottom() const { return bottom_; }

private:
    ui::Rect room_;
    double baseline_ = 0, bottom_ = 0;
};

}  // namespace

// Window.

VLToastPresentationWindow::VLToastPresentationWindow() : Window(ui::WindowLevel::alert) {}

// Creates an empty root page on first use, from which the other pages are presented.
ui::ViewController& VLToastPresentationWindow::presentationViewController() {
    if (!rootViewController()) setRootViewController(make<ui::ViewController>());
    return *rootViewController();
}

void VLToastPresentationWindow::presentViewController(Ref<ui::ViewController> page, bool animated,
                                                      Completion completion) {
    // The presentation reports no result, so the completion gets true whenever it runs.
    presentationViewController().present(std::move(page), animated, [completion = std::move(completion)] {
        if (completion) completion(true);
    });
}

void VLToastPresentationWindow::presentAlertController(Ref<ui::ViewController> alert, bool animated,
                                                       Completion completion) {
    ui::ViewController* presented = presentationViewController().presentedViewController();
    // If a page is already presented, the alert is not presented, and the completion learns
    // whether that page is this same alert.
    if (!presented) return presentViewController(std::move(alert), animated, std::move(completion));
    // Posted, so that the completion does not run inside this call. The captured raw pointer is
    // only compared, so it does not matter if its page is gone by then.
    if (completion) ui::MainQueue::post([=] { completion(alert == presented); });
}

// Card.

VLToastViewController::VLToastViewController(std::optional<std::string> title, std::optional<std::string> message,
                                             Ref<ui::Image> image)
    : message_(std::move(message)), imageView_(make<ui::ImageView>(std::move(image))) {
    setTitle(std::move(title));
    setModalPresentationStyle(ui::ModalPresentationStyle::overCurrentContext);
    toastView_->setClipsToBounds(true);
    toastView_->setContinuousCornerRadius(cornerRadius);
}

// Presents without an animation, which would also move the card and block touches. viewWillAppear() fades the card in.
void VLToastViewController::present() {
    presentationWindow_ = make<VLToastPresentationWindow>();
    // Lets the user go on working with the app below while the toast is visible.
    presentationWindow_->setUserInteractionEnabled(false);
    presentationWindow_->setHidden(false);
    presentationWindow_->presentViewController(this, false);
}

void VLToastViewController::viewDidLoad() {
    ViewController::viewDidLoad();
    if (auto presentation = presentationController()) presentation->setContainerIgnoresDirectTouches(true);

    imageView_->setAlpha(contentOpacity);
    imageView_->setTintColor(ui::Color::black());
    setUp(*primaryLabel_, ui::Font::system(22, ui::FontWeight::semibold), 2);
    primaryLabel_->setText(title());
    setUp(*secondaryLabel_, ui::Font::system(16), 4);
    if (message_) {
        ui::ParagraphStyle paragraph{.alignment = ui::TextAlignment::center, .lineSpacing = 2};
        secondaryLabel_->setAttributedText(ui::AttributedString(*message_, {.paragraph = paragraph}));
    }

    ui::View& content = toastView_->contentView();
    content.addSubviews({imageView_, primaryLabel_, secondaryLabel_});
    // The fade-in starts from this state, so it has to be set before the page appears.
    toastView_->setTransform(hiddenScale);
    toastView_->setAlpha(0);
    view().addSubview(toastView_);
}

void VLToastViewController::viewWillAppear(bool animated) {
    ViewController::viewWillAppear(animated);
    // The completion refers to the page weakly, so it does not keep the page alive and does
    // nothing if the page is gone.
    ui::animate(
        fadingTime, {.allowsTouches = true},
        [this] {
            toastView_->setTransform({});
            toastView_->setAlpha(1);
        },
        [weakSelf = Weak<VLToastViewController>(this)](bool) {
            if (auto self = weakSelf.lock()) self->dismissAfter(timeOnScreen);
        });
}

void VLToastViewController::viewDidLayoutSubviews() {
    ViewController::viewDidLayoutSubviews();
    double scale = traitCollection().displayScale;
    // The texts are laid out in a card of the maximum height, which is shortened to fit them
    // afterwards.
    ui::Rect card{0, 0, cardWidth, maximumHeight};
    ui::Rect room = card.inset(insets);
    imageView_->setFrame(ui::centeredHorizontally({{0, room.y}, imageSize}, card, scale));

    // The image takes 111 from the top, so the column starts at 32 + 111 = 143, and the title's
    // label at 143 + 18 = 161.
    LabelColumn labels(room.inset({.top = imageSize.height}));
    labels.add(*primaryLabel_, spaceAboveTitle);
    labels.add(*secondaryLabel_, spaceBetweenBaselines);

    // Labels ending at 215 would need 240 and get the minimum of 250; labels ending at 240 give
    // 265.
    card.height = roundedUp(std::clamp(labels.bottom() + insets.bottom, minimumHeight, maximumHeight));
    // Bounds and center are set instead of the frame, because the card may still be scaled and a
    // frame would include the transform.
    toastView_->setBounds(card);
    toastView_->setCenter(ui::centered(card, view().bounds(), scale).center());
}

// The window, its page and the toast retain each other until the dismissal.
void VLToastViewController::dismissAfter(double delay) {
    ui::animate(
        fadingTime, {.delay = delay, .allowsTouches = true},
        [this] {
            toastView_->setAlpha(0);
            toastView_->setBackgroundColor(ui::Color::clear());
            view().setTransform(hiddenScale);
        },
        [weakSelf = Weak<VLToastViewController>(this)](bool) {
            // The strong reference keeps the page alive until the end of this block, even if the
            // dismissal releases the others.
            auto self = weakSelf.lock();
            if (!self) return;
            // Undoes the scale of the fade-out before the page is dismissed.
            self->view().setTransform({});
            // No animation is needed, since the card is already transparent.
            self->dismiss(false);
        });
}

}  // namespace quellan
