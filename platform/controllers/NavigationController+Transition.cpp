#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/base/ScopedFlag.h"
#include "platform/controllers/NavigationController.h"
#include "platform/layers/AnimationEngine.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

constexpr double shadeOfCoveredPage = 0.1;
constexpr double shiftOfCoveredPage = -0.3;  // in widths of the page

// Slides the front page in or out, and shifts and darkens the page behind it. Animates the layers only, so that safe
// areas and layout don't change. The destructor ends the animation with both pages in their normal positions.
class PageSlide {
public:
    PageSlide(View& front, View& back, bool goesBack)
        : front_(front.layer()), back_(back.layer()), width_(front.bounds().width), goesBack_(goesBack) {
        if (front.layoutDirection() == LayoutDirection::rightToLeft) width_ = -width_;
        double aside = width_ * shiftOfCoveredPage;
        move(*front_, goesBack ? 0 : width_, goesBack ? width_ : 0);
        move(*back_, goesBack ? aside : 0, goesBack ? 0 : aside);
        shade_->setBackgroundColor(Color::black());
        shade_->setAlpha(goesBack ? shadeOfCoveredPage : 0);
        back.superview()->insertSubviewBelow(shade_, front);
        shade_->setFrame(back.superview()->bounds());
        Window::beginIgnoringTouches();
    }
    ~PageSlide() {
        for (const auto& layer : {front_, back_}) layer->removeAnimation(key);
        for (const char* each : {key, backgroundKey})
            if (background_) background_->removeAnimation(each);
        shade_->removeFromSuperview();
        Window::endIgnoringTouches();
    }
    PageSlide(const PageSlide&) = delete;
    PageSlide& operator=(const PageSlide&) = delete;

    void shade() { shade_->setAlpha(goesBack_ ? 0 : shadeOfCoveredPage); }  // call inside the animation

    // Moves the bar's background along with its page if only one of the pages has a background. `former` and `present`
    // are the background's opacity on the two pages.
    void moveBackground(View& background, double former, double present) {
        if (former > 0 && present > 0) return;
        double opacity = std::max(former, present);
        double covered = (former > 0) == goesBack_ ? 0 : -width_, aside = covered + width_;
        double from = goesBack_ ? covered : aside, to = goesBack_ ? aside : covered;
        background_ = background.layer();
        animate(*background_, backgroundKey, "opacity", opacity, opacity);
        animate(*background_, key, "transform", Transform::translation(from, 0), Transform::translation(to, 0));
    }

private:
    static constexpr const char *key = "pageSlide", *backgroundKey = "pageSlideGlass";

    static void move(Layer& layer, double from, double to) {
        Point place = layer.position();
        animate(layer, key, "position", Point{place.x + from, place.y}, Point{place.x + to, place.y});
    }

    static void animate(Layer& layer, const char* key, const char* property, AnimatedValue from, AnimatedValue to) {
        RunningAnimation animation;
        animation.key = key;
        animation.basic.property = property;
        animation.basic.from = std::move(from);
        animation.basic.to = std::move(to);
        animation.basic.duration = NavigationController::transitionDuration;
        animation.basic.holdsEnd = true;
        animation.curve = Curve::easeOut;
        AnimationEngine::shared().start(layer, std::move(animation));
    }

    Ref<Layer> front_, back_, background_;
    Ref<View> shade_ = make<View>();
    double width_;
    const bool goesBack_;
};

}  // namespace

struct NavigationController::Change {
    Ref<ViewController> leaving;
    Ref<AppearanceChange> appearance;
    Rect formerBarFrame;
    Ref<View> formerBarContent;  // null if the bar was hidden
    std::unique_ptr<PageSlide> slide;
    Ref<Task> end;
};

TransitionCoordinator* NavigationController::transitionCoordinator() const {
    TransitionCoordinator* own = change_ ? change_->appearance->coordinator() : nullptr;
    return own ? own : ViewController::transitionCoordinator();
}

// The stack may have changed while it was not visible.
void NavigationController::showContent() {
    if (shownPage_ == topViewController()) return;
    removeViewOf(std::exchange(shownPage_, nullptr));
    placeTopPage();
}

void NavigationController::showTopPage(bool animated, bool goesBack) {
    if (shownPage_) AppearanceChange::finishAllWithin(shownPage_->view());  // callbacks may change the stack
    Ref<ViewController> top = topViewController(), former = shownPage_;
    if (top == former || !showsContent()) {
        if (top != former) removeViewOf(std::exchange(shownPage_, nullptr));
        showBarItems();
        return removeFormerPages(std::exchange(removedPages_, {}), pages_);
    }
    bool isAnimated = animated && top && former && isAppeared() && animationsEnabled();
    auto change = std::make_shared<Change>();
    change->leaving = former;
    change->appearance = make<AppearanceChange>(former, top, isAnimated);
    change->appearance->setFinishesEarly([this] { finishChange(); });
    change->formerBarFrame = bar_->frame();
    bool hadBar = !isNavigationBarHidden_;  // read now: the leaving page may change it in viewWillDisappear()
    change_ = change;
    {
        ScopedFlag placing(isPlacingPage_);
        change->appearance->begin([&] {
            if (isAnimated && hadBar) change->formerBarContent = bar_->snapshotOfContent();
            placeTopPage();
            if (goesBack && former && top) view().sendToBack(top->view());
        });
    }
    if (change_ != change) return;  // a callback has ended this transition
    isAnimated ? slide(goesBack) : finishChange();
}

void NavigationController::placeTopPage() {
    shownPage_ = topViewController();
    showBarItems();
    layOutBar();
    if (!shownPage_) return;
    layOutShownPage();
    view().insertSubviewBelow(shownPage_->view(), *bar_);
}

void NavigationController::slide(bool goesBack) {
    Change& change = *change_;
    change.end =
        MainQueue::after(transitionDuration, [stack = Ref<NavigationController>(this)] { stack->finishChange(); });
    View &former = change.leaving->view(), &top = shownPage_->view();
    Rect barFrame = bar_->frame();
    bool hadBar = change.formerBarContent != nullptr, hasBar = !isNavigationBarHidden_;
    double formerOpacity = hadBar ? bar_->backgroundOpacity() : 0;
    withoutAnimation([&] {
        change.slide = std::make_unique<PageSlide>(goesBack ? former : top, goesBack ? top : former, goesBack);
        bar_->setFrame(change.formerBarFrame);
        // The new content fades in after the former one has faded out, since their texts overlap. A bar that is being
        // hidden shows no new content.
        double delay = hasBar ? transitionDuration * 0.4 : transitionDuration;
        bar_->fadeContentIn(transitionDuration * 0.6, delay);
        if (change.formerBarContent) bar_->addSubview(change.formerBarContent);
        bar_->layoutIfNeeded();
    });
    animate(transitionDuration * 0.4, [&] {
        if (change.formerBarContent) change.formerBarContent->setAlpha(0);
    });
    animate(transitionDuration, {.curve = Curve::easeOut}, [&] {
        bar_->setFrame(barFrame);
        bar_->layoutIfNeeded();
        change.slide->shade();
        change.appearance->coordinator()->runAlongside();
    });
    double opacity = hasBar ? bar_->backgroundOpacity() : 0;
    bool movesWithBar = hadBar != hasBar && std::max(formerOpacity, opacity) > 0;
    if (!movesWithBar) change.slide->moveBackground(bar_->background(), formerOpacity, opacity);
}

void NavigationController::finishChange() {
    std::shared_ptr<Change> change = change_;
    if (!change) return;
    Ref<ViewController> self = this;
    change->appearance->end([&] {
        change_ = nullptr;
        if (change->end) change->end->cancel();
        if (change->formerBarContent) change->formerBarContent->removeFromSuperview();
        change->slide = nullptr;
        removeViewOf(change->leaving);
    });
    preferredContentSizeDidChange();
    if (!change_) removeFormerPages(std::exchange(removedPages_, {}), pages_);  // else after the next transition
}

// Ends a running transition without animation.
void NavigationController::finishEarly() {
    if (change_) withoutAnimation([this] { finishChange(); });
}

}  // namespace ui
