#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/base/Within.h"
#include "platform/controllers/NavigationController.h"
#include "platform/layers/AnimationEngine.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

constexpr double shadeOfCoveredPage = 0.1;
constexpr double shiftOfCoveredPage = -0.3;  // of the width

// Two pages on their way: the front one between the edge and its place, the one behind it a little aside and darker.
// Neither view is touched, and so neither safe area nor layout. When this goes, both stand in their places.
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
        for (const char* each : {key, glassKey})
            if (glass_) glass_->removeAnimation(each);
        shade_->removeFromSuperview();
        Window::endIgnoringTouches();
    }
    PageSlide(const PageSlide&) = delete;
    PageSlide& operator=(const PageSlide&) = delete;

    void shade() { shade_->setAlpha(goesBack_ ? 0 : shadeOfCoveredPage); }  // inside the animation

    // The bar's, as strong as each page has it. What only one of them has covers this one alone, up to the edge between
    // the two.
    void moveGlass(View& glass, double former, double present) {
        if (former > 0 && present > 0) return;
        double opacity = std::max(former, present);
        double covered = (former > 0) == goesBack_ ? 0 : -width_, aside = covered + width_;
        double from = goesBack_ ? covered : aside, to = goesBack_ ? aside : covered;
        glass_ = glass.layer();
        animate(*glass_, glassKey, "opacity", opacity, opacity);
        animate(*glass_, key, "transform", Transform::translation(from, 0), Transform::translation(to, 0));
    }

private:
    static constexpr const char *key = "pageSlide", *glassKey = "pageSlideGlass";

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

    Ref<Layer> front_, back_, glass_;
    Ref<View> shade_ = make<View>();
    double width_;
    const bool goesBack_;
};

}  // namespace

struct NavigationController::Change {
    Ref<ViewController> leaving;
    Ref<AppearanceChange> appearance;
    Rect formerBarFrame;
    Ref<View> formerBarContent;  // none: the bar was hidden
    std::unique_ptr<PageSlide> slide;
    Ref<Task> end;
};

TransitionCoordinator* NavigationController::transitionCoordinator() const {
    TransitionCoordinator* own = change_ ? change_->appearance->coordinator() : nullptr;
    return own ? own : ViewController::transitionCoordinator();
}

// The stack comes into sight, perhaps with other pages than when it was last seen.
void NavigationController::showContent() {
    if (shownPage_ == topViewController()) return;
    removeViewOf(std::exchange(shownPage_, nullptr));
    placeTopPage();
}

void NavigationController::showTopPage(bool animated, bool goesBack) {
    if (shownPage_) AppearanceChange::finishAllWithin(shownPage_->view());  // what follows from that comes first
    Ref<ViewController> top = topViewController(), former = shownPage_;
    if (top == former || !showsContent()) {
        if (top != former) removeViewOf(std::exchange(shownPage_, nullptr));
        showBarItems();
        return removeFormerPages(std::exchange(leftPages_, {}), pages_);
    }
    bool isAnimated = animated && top && former && isAppeared() && animationsEnabled();
    auto change = std::make_shared<Change>();
    change->leaving = former;
    change->appearance = make<AppearanceChange>(former, top, isAnimated);
    change->appearance->setFinishesEarly([this] { finishChange(); });
    change->formerBarFrame = bar_->frame();
    bool hadBar = !isNavigationBarHidden_;  // the page may show it as it leaves
    change_ = change;
    {
        Within placing(isPlacingPage_);
        change->appearance->begin([&] {
            if (isAnimated && hadBar) change->formerBarContent = bar_->pictureOfContent();
            placeTopPage();
            if (goesBack && former && top) view().sendToBack(top->view());
        });
    }
    if (change_ != change) return;  // the pages have gone on already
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
    double formerGlass = hadBar ? bar_->backgroundOpacity() : 0;
    withoutAnimation([&] {
        change.slide = std::make_unique<PageSlide>(goesBack ? former : top, goesBack ? top : former, goesBack);
        bar_->setFrame(change.formerBarFrame);
        // One after the other, since the texts stand in the same places. A bar that leaves takes no new ones along.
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
    double glass = hasBar ? bar_->backgroundOpacity() : 0;
    bool movesWithBar = hadBar != hasBar && std::max(formerGlass, glass) > 0;
    if (!movesWithBar) change.slide->moveGlass(bar_->background(), formerGlass, glass);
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
    if (!change_) removeFormerPages(std::exchange(leftPages_, {}), pages_);  // else when the next change ends
}

// The pages go on at once, without moving.
void NavigationController::finishEarly() {
    if (change_) withoutAnimation([this] { finishChange(); });
}

}  // namespace ui
