#include "platform/controllers/AppearanceChange.h"

#include <algorithm>

#include "platform/controllers/PresentationRun.h"
#include "platform/layers/Animation.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

// Pages that have come into sight in this turn. They have appeared when it is laid out.
std::vector<Weak<ViewController>>& arrivals() {
    static auto& list = *new std::vector<Weak<ViewController>>;
    return list;
}

std::vector<AppearanceChange*>& runningChanges() {
    static auto& list = *new std::vector<AppearanceChange*>;
    return list;
}

}  // namespace

AppearanceChange::AppearanceChange(Ref<ViewController> leaving, Ref<ViewController> arriving, bool animated)
    : leaving_(std::move(leaving)), arriving_(std::move(arriving)), animated_(animated) {
    if (animated) coordinator_ = make<TransitionCoordinator>();
    for (const auto& page : {leaving_, arriving_}) {
        if (page) addParticipant(page);
    }
}

AppearanceChange::~AppearanceChange() {
    if (isOver_) return;
    guide(false);
    letGo();
}

void AppearanceChange::addParticipant(Ref<ViewController> page) { participants_.push_back(std::move(page)); }

void AppearanceChange::begin(std::function<void()> place) {
    for (const auto& page : participants_) {
        if (page->isViewLoaded()) finishAllWithin(page->view());
    }
    runningChanges().push_back(this);
    for (const auto& page : participants_) page->coordinator_ = coordinator_;
    guide(true);
    if (coordinator_) coordinator_->animateAlongside(FrontPage::showStatusBar);

    Ref<AppearanceChange> self = this;
    place_ = std::move(place);
    if (leaving_) willDisappear(*leaving_, animated_);
    bringIn();
    if (isOver_ || !arriving_ || !arriving_->view().superview()) return;
    withoutAnimation([this] {
        arriving_->view().superview()->layoutIfNeeded();
        arriving_->view().layoutIfNeeded();
    });
}

// Once, even if the leaving page ends the change when it is told.
void AppearanceChange::bringIn() {
    auto place = std::exchange(place_, nullptr);
    if (!place) return;
    withoutAnimation(place);
    if (!isOver_ && arriving_ && isInSight(arriving_->parent_)) willAppear(*arriving_, animated_);
}

void AppearanceChange::end(const std::function<void()>& putAway) {
    Ref<AppearanceChange> self = this;
    bringIn();
    if (!finishCoordinator(false)) return;
    withoutAnimation(putAway);
    guide(false);
    if (leaving_) didDisappear(*leaving_);
    if (leaving_) appear(*leaving_);  // no-op unless the arriving page has taken it in
    if (arriving_) settle(*arriving_);
    FrontPage::didChange();
}

void AppearanceChange::cancel(const std::function<void()>& putAway) {
    Ref<AppearanceChange> self = this;
    bringIn();
    if (!finishCoordinator(true)) return;
    if (arriving_) willDisappear(*arriving_, animated_);
    if (leaving_ && isInSight(leaving_->parent_)) willAppear(*leaving_, animated_);
    withoutAnimation(putAway);
    guide(false);
    if (arriving_) didDisappear(*arriving_);
    if (leaving_) settle(*leaving_);
    FrontPage::didChange();
}

void AppearanceChange::finishAllWithin(const View& view) {
    auto isWithin = [&](const Ref<ViewController>& page) {
        return page && page->isViewLoaded() && page->view().isDescendantOf(view);
    };
    for (AppearanceChange* change : std::vector(runningChanges())) {
        if (std::ranges::find(runningChanges(), change) == runningChanges().end()) continue;
        if (!isWithin(change->leaving_) && !isWithin(change->arriving_)) continue;
        if (auto finish = change->finishEarly_) withoutAnimation(finish);  // what follows from it is not to run on
    }
}

void AppearanceChange::guide(bool isGuided) {
    if (leaving_) leaving_->isGuided_ = isGuided;
    if (arriving_) arriving_->isGuided_ = isGuided;
}

// False when the change is over already, perhaps since one of the completions has ended it.
bool AppearanceChange::finishCoordinator(bool cancelled) {
    Ref<TransitionCoordinator> running = coordinator_;
    if (!isOver_ && running) running->finish(cancelled);
    if (std::exchange(isOver_, true)) return false;
    letGo();
    return true;
}

void AppearanceChange::letGo() {
    for (const auto& page : participants_) {
        if (page->coordinator_ == coordinator_) page->coordinator_ = nullptr;
    }
    coordinator_ = nullptr;
    finishEarly_ = nullptr;
    std::erase(runningChanges(), this);
}

// Pages whose view comes and goes by itself.

std::vector<Ref<ViewController>> AppearanceChange::willHide(const View& view) {
    finishAllWithin(view);
    auto pages = unguidedPages(view);
    for (const auto& page : pages) willDisappear(*page, false);
    return pages;
}

void AppearanceChange::didHide(const std::vector<Ref<ViewController>>& pages) {
    for (const auto& page : pages) didDisappear(*page);
}

void AppearanceChange::didShow(const View& view) {
    for (const auto& page : unguidedPages(view)) appear(*page);
}

bool AppearanceChange::tellArrivals() {
    auto pages = std::exchange(arrivals(), {});
    for (const auto& arrival : pages) {
        if (auto page = arrival.lock()) didAppear(*page);
    }
    if (!pages.empty()) FrontPage::didChange();
    return !pages.empty();
}

void AppearanceChange::appear(ViewController& page) {
    ViewController* around = page.surroundingPage();
    if (page.isGuided_ || isInSight(&page) || !isInSight(around)) return;
    if (!around && !page.isOnScreen()) return;  // one that was told before has taken it away
    willAppear(page, around && around->appearance_ == Appearance::arriving && around->isAnimated_);
    if (!around || around->appearance_ == Appearance::shown) arrivals().emplace_back(page);
}

// Telling.

void AppearanceChange::willAppear(ViewController& page, bool animated) {
    if (isInSight(&page)) return;
    page.appearance_ = Appearance::arriving;
    page.isAnimated_ = animated;
    page.viewWillAppear(animated);
    if (!isInSight(&page)) return;
    withoutAnimation([&] { page.showContent(); });
    for (const auto& inner : pagesIn(page)) appear(*inner);
}

void AppearanceChange::didAppear(ViewController& page) {
    if (page.appearance_ != Appearance::arriving) return;
    auto arriving = pagesIn(page);
    page.appearance_ = Appearance::shown;
    page.viewDidAppear(page.isAnimated_);
    PresentationRun::pageDidAppear(page);
    for (const auto& inner : arriving) didAppear(*inner);
}

void AppearanceChange::willDisappear(ViewController& page, bool animated) {
    if (!isInSight(&page)) return;
    auto leaving = pagesIn(page);
    page.appearance_ = Appearance::leaving;
    page.isAnimated_ = animated;
    page.viewWillDisappear(animated);
    for (const auto& inner : leaving) {
        if (!isInSight(inner->surroundingPage())) willDisappear(*inner, animated);
    }
}

void AppearanceChange::didDisappear(ViewController& page) {
    if (page.appearance_ != Appearance::leaving) return;
    Ref<ViewController> self = page;
    auto leaving = pagesIn(page);
    page.appearance_ = Appearance::gone;
    page.viewDidDisappear(page.isAnimated_);
    for (const auto& inner : leaving) leave(*inner);
    page.endDisplayIfLeft();
}

// Also one that has come into this place while the page around it was leaving.
void AppearanceChange::leave(ViewController& page) {
    if (!page.isOnScreen()) willDisappear(page, false);
    didDisappear(page);
}

// As its parent has by now: that may be still to appear itself, or leaving already.
void AppearanceChange::settle(ViewController& page) {
    Appearance around = page.parent_ ? page.parent_->appearance_ : Appearance::shown;
    if (around == Appearance::shown) didAppear(page);
    if (around == Appearance::leaving) willDisappear(page, false);
    if (around == Appearance::gone) leave(page);
}

bool AppearanceChange::isInSight(const ViewController* page) { return !page || page->isInSight(); }

std::vector<Ref<ViewController>> AppearanceChange::pagesIn(const ViewController& page) {
    std::vector<Ref<ViewController>> pages;
    if (!page.view_) return pages;
    for (const auto& subview : page.view_->subviews()) collectUnguidedPages(*subview, pages);
    return pages;
}

std::vector<Ref<ViewController>> AppearanceChange::unguidedPages(const View& view) {
    std::vector<Ref<ViewController>> pages;
    collectUnguidedPages(view, pages);
    return pages;
}

// Outer ones first.
void AppearanceChange::collectUnguidedPages(const View& view, std::vector<Ref<ViewController>>& pages) {
    if (ViewController* page = view.controller()) {
        if (page->isGuided_) return;
        pages.emplace_back(page);
    }
    for (const auto& subview : view.subviews()) collectUnguidedPages(*subview, pages);
}

}  // namespace ui
