/*
 * Keeps the views of a presentation in step with its window: it puts the presented view into a
 * container that covers the window, resizes the page when the container or the controller's frame
 * changes, and takes the presenter's view out below a full-screen page. A window finds its
 * presentations through the containers among its subviews. A window change has two steps:
 * windowWillChange() stores the coordinator that adaptPage() passes on, and windowDidChange()
 * clears it, then updates traits and presenter. A placeholder keeps the place and frame of a
 * removed presenter's view.
 */
#include "platform/controllers/PresentationRun.h"
#include "platform/layers/Animation.h"
#include "platform/views/Device.h"
#include "platform/views/Window.h"

namespace ui {

// Covers the window. Contains the presented view and the views that controller and animators add.
class PresentationRun::Container : public View {
public:
    Container(PresentationRun& run, const Rect& frame) : View(frame), run_(run) { setAutoresizing({true, true}); }

    // Null once the run is gone. The reference is weak because the run retains its container; a
    // strong one would keep both alive.
    Ref<PresentationRun> run() const { return run_.lock(); }

    void setBounds(const Rect& bounds) override {
        // Compared before the base class stores the new bounds, since the old size is lost
        // afterwards. A mere move does not adapt the page.
        bool isResized = bounds.size() != this->bounds().size();
        View::setBounds(bounds);
        if (Ref<PresentationRun> run = this->run(); run && isResized) run->adaptPage();
    }

    void layoutSubviews() override {
        if (Ref<PresentationRun> run = this->run()) run->layOutContainer();
    }

    View* hitTest(Point point) override {
        View* hit = View::hitTest(point);
        Ref<PresentationRun> run = this->run();
        return hit == this && run && run->controller_->containerIgnoresDirectTouches() ? nullptr : hit;
    }

private:
    Weak<PresentationRun> run_;
};

Ref<View> PresentationRun::makeContainer(const Window& window) {
    return make<Container>(*this, Rect({}, window.bounds().size()));
}

// The result retains the runs, so callers can loop over it while callbacks end presentations and
// take containers out of the window.
std::vector<Ref<PresentationRun>> PresentationRun::allIn(const Window& window) {
    std::vector<Ref<PresentationRun>> runs;
    for (const auto& view : window.subviews()) {
        if (auto container = as<Container>(view); container && container->run()) runs.push_back(container->run());
    }
    return runs;
}

// The presented page.

void PresentationRun::placePage() {
    View& view = *controller_->presentedView();
    view.setFrame(controller_->frameOfPresentedViewInContainerView());
    container_->addSubview(view);
}

void PresentationRun::layOutContainer() {
    if (stage_ == Stage::dismissing || stage_ == Stage::over) return;  // only the animator may move the page now
    controller_->containerViewWillLayoutSubviews();
    View& view = *controller_->presentedView();
    if (stage_ != Stage::presented || view.frame() == controller_->frameOfPresentedViewInContainerView()) return;
    animate(barAnimationDuration, {.laysOutSubviews = true}, [this] { adaptPage(); });
}

void PresentationRun::preferredSizeDidChange() {
    // There is no container while the presentation is queued. Otherwise the layout pass leads to
    // layOutContainer(), which animates the page to its new frame.
    if (container_) container_->setNeedsLayout();
}

// Applies the controller's frame to the presented view. The page's own view may be smaller, so its size changes by the
// same amount.
void PresentationRun::adaptPage() {
    if (stage_ == Stage::dismissing || stage_ == Stage::over || !container_->window()) return;
    View& view = *controller_->presentedView();
    Rect frame = controller_->frameOfPresentedViewInContainerView();
    Size before = view.bounds().size(), page = page_->view().bounds().size();
    // For example, a presented view 560 wide around a page 540 wide, with a new frame 500 wide,
    // gives the page 540 + (500 - 560) = 480.
    Size size{page.width + (frame.width - before.width), page.height + (frame.height - before.height)};
    page_->changeSize(size, traitsOfPage(), windowChange_, [&] { view.setFrame(frame); });
}

// The size class of a page on a card depends on the card's width, not on the window's.
TraitCollection PresentationRun::traitsOfPage() const {
    bool isOnCard = dynamic_cast<ShadedPresentationController*>(controller_.get());
    Rect frame = isOnCard ? controller_->frameOfPresentedViewInContainerView() : container_->bounds();
    return Device::current().traitsOfWindow(frame.width);
}

// The window.

void PresentationRun::windowWillChange(const Window& window, Size size, const TraitCollection& traits,
                                       TransitionCoordinator& coordinator) {
    for (const auto& run : allIn(window)) {
        run->windowChange_ = &coordinator;
        // The window still has its former traits and size here, so these comparisons tell what is
        // about to change.
        if (traits != window.traitCollection()) run->controller_->willTransition(traits, coordinator);
        if (size != window.bounds().size()) continue;  // adaptPage() will announce the page's new traits
        TraitCollection pageTraits = run->traitsOfPage();
        if (pageTraits != run->page_->traits_) run->page_->willTransition(pageTraits, coordinator);
    }
}

void PresentationRun::windowDidChange(const Window& window) {
    for (const auto& run : allIn(window)) {
        // Cleared even for a run that is over, so that no raw pointer to the coordinator outlives
        // the window change.
        run->windowChange_ = nullptr;
        if (run->stage_ == Stage::over) continue;  // dismissed by a callback of another page
        run->page_->overrideTraits(run->traitsOfPage());
        // A removed view is not resized with the window, but its placeholder is, so the frame is
        // taken from there.
        if (run->placeholder_) run->presenter_.lock()->view().setFrame(run->placeholder_->frame());
        run->adaptPresenter();
    }
}

// The presenter's view, which is removed below a full-screen page.

void PresentationRun::adaptPresenter() {
    bool hides = controller_->removesPresentersView();
    if (stage_ != Stage::presented || hides == hidesPresenter()) return;
    Ref<ViewController> presenter = presenter_.lock(), visible = isOnScreen() ? presenter : nullptr;
    auto change = make<AppearanceChange>(hides ? visible : nullptr, hides ? nullptr : visible, false);
    change->begin([&] {
        if (!hides) restorePresenter();
    });
    // A presenter's view is removed only at the end, so that it is still in the window while it
    // disappears. In the other direction the placeholder goes last, because restorePresenter()
    // needs it for the position.
    change->end([&] { hides ? removePresenter() : removePlaceholder(); });
}

bool PresentationRun::isOnScreen() const { return container_->window() && !container_->window()->isHidden(); }

void PresentationRun::removePresenter() {
    View& view = presenter_.lock()->view();
    // A placeholder can already exist when a dismissal was cancelled. It is then reused and only
    // gets the current frame.
    if (!placeholder_) {
        placeholder_ = make<View>();
        placeholder_->setUserInteractionEnabled(false);
        placeholder_->setAutoresizing({true, true});
        view.superview()->insertSubviewAbove(placeholder_, view);
    }
    placeholder_->setFrame(view.frame());
    view.removeFromSuperview();
}

void PresentationRun::restorePresenter() {
    View& view = presenter_.lock()->view();
    // Does nothing if the view is already back, so a dismissal can call this both at its beginning
    // and at its end. The placeholder stays, in case the dismissal is cancelled and the view has
    // to go again.
    if (!placeholder_ || view.superview() == placeholder_->superview()) return;
    view.setFrame(placeholder_->frame());
    placeholder_->superview()->insertSubviewBelow(view, *placeholder_);
}

void PresentationRun::removePlaceholder() {
    if (auto placeholder = std::exchange(placeholder_, nullptr)) placeholder->removeFromSuperview();
}

}  // namespace ui
