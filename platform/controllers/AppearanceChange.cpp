/*
 * Moves pages through the states disappeared, appearing, appeared and disappearing, and sends the
 * callback that belongs to each step. A change object handles a replacement: begin() sends the
 * first half of the callbacks around the insertion of the arriving view, and end() or cancel()
 * removes a view and sends the second half. Other pages go through willHide(), didHide() and
 * didShow(), and completeAppearances() finishes their arrival later. The flag isInChange_ keeps
 * the two ways apart. Callbacks can start or end changes themselves, so the state is checked again
 * after them.
 */
#include "platform/controllers/AppearanceChange.h"

#include <algorithm>

#include "platform/controllers/PresentationRun.h"
#include "platform/layers/Animation.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

// Pages that are appearing in this turn. viewDidAppear() is called after the turn's layout.
std::vector<Weak<ViewController>>& appearingPages() {
    // Allocated once and never destroyed, so the list stays usable while other static objects are
    // destroyed at exit.
    static auto& list = *new std::vector<Weak<ViewController>>;
    return list;
}

// The pointers don't keep a change alive. detach() removes them when a change ends or is
// destroyed.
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

// A change dropped without end() or cancel() releases its pages but sends no further callbacks.
AppearanceChange::~AppearanceChange() {
    if (isOver_) return;
    setInChange(false);
    detach();
}

void AppearanceChange::addParticipant(Ref<ViewController> page) { participants_.push_back(std::move(page)); }

void AppearanceChange::begin(std::function<void()> place) {
    // Ends older changes inside these pages before this one is listed, so that the search cannot
    // find this change itself.
    for (const auto& page : participants_) {
        if (page->isViewLoaded()) finishAllWithin(page->view());
    }
    runningChanges().push_back(this);
    for (const auto& page : participants_) page->coordinator_ = coordinator_;
    setInChange(true);
    if (coordinator_) coordinator_->animateAlongside(FrontPage::showStatusBar);

    // Keeps the object alive if a callback ends the change and drops the last outside reference.
    Ref<AppearanceChange> self = this;
    // Stored before the first callback: if viewWillDisappear() calls end(), that call can still
    // insert the arriving view.
    place_ = std::move(place);
    if (leaving_) willDisappear(*leaving_, animated_);
    insertArriving();
    if (isOver_ || !arriving_ || !arriving_->view().superview()) return;
    // Lays out the superview first, then the page in it, so that the page has its layout before an
    // animation starts.
    withoutAnimation([this] {
        arriving_->view().superview()->layoutIfNeeded();
        arriving_->view().layoutIfNeeded();
    });
}

// No-op at the second call: a callback of the leaving page may already have ended the change.
void AppearanceChange::insertArriving() {
    auto place = std::exchange(place_, nullptr);
    if (!place) return;
    withoutAnimation(place);
    if (!isOver_ && arriving_ && isVisible(arriving_->parent_)) willAppear(*arriving_, animated_);
}

void AppearanceChange::end(const std::function<void()>& removeView) {
    Ref<AppearanceChange> self = this;
    insertArriving();
    if (!finishCoordinator(false)) return;
    // Both pages are still flagged as in a change, so the removal of the view does not send them
    // callbacks through willHide() and didHide().
    withoutAnimation(removeView);
    // Must come before appear(), which ignores pages that are in a change.
    setInChange(false);
    if (leaving_) didDisappear(*leaving_);
    if (leaving_) appear(*leaving_);  // no-op unless leaving_ is visible again, for example in arriving_
    if (arriving_) settle(*arriving_);
    FrontPage::didChange();
}

void AppearanceChange::cancel(const std::function<void()>& removeView) {
    Ref<AppearanceChange> self = this;
    insertArriving();
    if (!finishCoordinator(true)) return;
    // The states run backwards: the arriving page goes from appearing to disappearing, and the
    // leaving page from disappearing to appearing. After the removal both are completed.
    if (arriving_) willDisappear(*arriving_, animated_);
    if (leaving_ && isVisible(leaving_->parent_)) willAppear(*leaving_, animated_);
    withoutAnimation(removeView);
    setInChange(false);
    if (arriving_) didDisappear(*arriving_);
    if (leaving_) settle(*leaving_);
    FrontPage::didChange();
}

void AppearanceChange::finishAllWithin(const View& view) {
    auto isWithin = [&](const Ref<ViewController>& page) {
        return page && page->isViewLoaded() && page->view().isDescendantOf(view);
    };
    // Iterates over a copy, because `finish` removes entries from the list. A change ended by an
    // earlier `finish` may be destroyed, so its pointer is looked up before it is used.
    for (AppearanceChange* change : std::vector(runningChanges())) {
        if (std::ranges::find(runningChanges(), change) == runningChanges().end()) continue;
        if (!isWithin(change->leaving_) && !isWithin(change->arriving_)) continue;
        // Calls a copy of the function, since detach() clears finishEarly_ while it is still
        // running.
        if (auto finish = change->finishEarly_) withoutAnimation(finish);  // changes begun by callbacks don't animate
    }
}

void AppearanceChange::setInChange(bool isInChange) {
    if (leaving_) leaving_->isInChange_ = isInChange;
    if (arriving_) arriving_->isInChange_ = isInChange;
}

// Returns false if the change is already over, for example because a completion has ended it.
bool AppearanceChange::finishCoordinator(bool cancelled) {
    Ref<TransitionCoordinator> running = coordinator_;
    if (!isOver_ && running) {
        running->runAlongside();  // no-op unless the change ends before its animation has begun
        running->finish(cancelled);
    }
    // Set only after the completions. If one of them calls end(), that inner call does the work
    // and the outer one gets false here.
    if (std::exchange(isOver_, true)) return false;
    detach();
    return true;
}

void AppearanceChange::detach() {
    for (const auto& page : participants_) {
        // A newer change may have given the page its own coordinator, which must stay.
        if (page->coordinator_ == coordinator_) page->coordinator_ = nullptr;
    }
    coordinator_ = nullptr;
    finishEarly_ = nullptr;
    std::erase(runningChanges(), this);
}

// Pages outside of a change.

std::vector<Ref<ViewController>> AppearanceChange::willHide(const View& view) {
    // Pages in a running change are left out of independentPages(), so they would miss their
    // callbacks if it were not ended first.
    finishAllWithin(view);
    auto pages = independentPages(view);
    for (const auto& page : pages) willDisappear(*page, false);
    return pages;
}

void AppearanceChange::didHide(const std::vector<Ref<ViewController>>& pages) {
    for (const auto& page : pages) didDisappear(*page);
}

void AppearanceChange::didShow(const View& view) {
    for (const auto& page : independentPages(view)) appear(*page);
}

bool AppearanceChange::completeAppearances() {
    // Empties the list before the callbacks. Pages that they make appear wait for the next call,
    // after their own layout.
    auto pages = std::exchange(appearingPages(), {});
    for (const auto& arrival : pages) {
        if (auto page = arrival.lock()) didAppear(*page);
    }
    if (!pages.empty()) FrontPage::didChange();
    return !pages.empty();
}

void AppearanceChange::appear(ViewController& page) {
    ViewController* around = page.surroundingPage();
    if (page.isInChange_ || isVisible(&page) || !isVisible(around)) return;
    if (!around && !page.isOnScreen()) return;  // an earlier callback has removed the page's view
    // A page inside one that is appearing takes over its animated flag. Inside a page that has
    // already appeared, it gets false.
    willAppear(page, around && around->appearance_ == Appearance::appearing && around->isAnimated_);
    // If the page around it is still appearing, its didAppear() reaches this page, so it is not
    // listed here.
    if (!around || around->appearance_ == Appearance::appeared) appearingPages().emplace_back(page);
}

// Callbacks.

void AppearanceChange::willAppear(ViewController& page, bool animated) {
    if (isVisible(&page)) return;
    page.appearance_ = Appearance::appearing;
    page.isAnimated_ = animated;
    page.viewWillAppear(animated);
    // viewWillAppear() may have removed the page again. Otherwise content is placed first, so that
    // pages added by showContent() are among those visited below.
    if (!isVisible(&page)) return;
    withoutAnimation([&] { page.showContent(); });
    for (const auto& inner : pagesIn(page)) appear(*inner);
}

void AppearanceChange::didAppear(ViewController& page) {
    if (page.appearance_ != Appearance::appearing) return;
    // Collected before viewDidAppear(), so that a page inserted by that callback is not completed
    // before its layout.
    auto arriving = pagesIn(page);
    page.appearance_ = Appearance::appeared;
    page.viewDidAppear(page.isAnimated_);
    PresentationRun::pageDidAppear(page);
    for (const auto& inner : arriving) didAppear(*inner);
}

void AppearanceChange::willDisappear(ViewController& page, bool animated) {
    if (!isVisible(&page)) return;
    // Collected before the callback, which may take views out of the page.
    auto leaving = pagesIn(page);
    page.appearance_ = Appearance::disappearing;
    page.isAnimated_ = animated;
    page.viewWillDisappear(animated);
    for (const auto& inner : leaving) {
        // Skips a page that the callback has moved into another page that is still visible.
        if (!isVisible(inner->surroundingPage())) willDisappear(*inner, animated);
    }
}

void AppearanceChange::didDisappear(ViewController& page) {
    if (page.appearance_ != Appearance::disappearing) return;
    // The callback may release the last other reference to the page.
    Ref<ViewController> self = page;
    auto leaving = pagesIn(page);
    page.appearance_ = Appearance::disappeared;
    page.viewDidDisappear(page.isAnimated_);
    for (const auto& inner : leaving) leave(*inner);
    page.endDisplayIfLeft();
}

// Also calls viewWillDisappear() if the page was inserted while the page around it was already disappearing.
void AppearanceChange::leave(ViewController& page) {
    if (!page.isOnScreen()) willDisappear(page, false);
    didDisappear(page);
}

// Completes the callbacks to match the parent, which may still be appearing, or already be disappearing.
void AppearanceChange::settle(ViewController& page) {
    // A page without a parent is treated as if its parent had appeared. While the parent is
    // appearing, nothing is sent, because the parent's didAppear() completes this page too.
    Appearance around = page.parent_ ? page.parent_->appearance_ : Appearance::appeared;
    if (around == Appearance::appeared) didAppear(page);
    if (around == Appearance::disappearing) willDisappear(page, false);
    if (around == Appearance::disappeared) leave(page);
}

bool AppearanceChange::isVisible(const ViewController* page) { return !page || page->isVisible(); }

std::vector<Ref<ViewController>> AppearanceChange::pagesIn(const ViewController& page) {
    std::vector<Ref<ViewController>> pages;
    if (!page.view_) return pages;
    // Starts at the subviews, not at the page's own view: a page in a change would otherwise end
    // the search at once.
    for (const auto& subview : page.view_->subviews()) collectIndependentPages(*subview, pages);
    return pages;
}

std::vector<Ref<ViewController>> AppearanceChange::independentPages(const View& view) {
    std::vector<Ref<ViewController>> pages;
    collectIndependentPages(view, pages);
    return pages;
}

// Adds outer pages before the pages inside them.
void AppearanceChange::collectIndependentPages(const View& view, std::vector<Ref<ViewController>>& pages) {
    if (ViewController* page = view.controller()) {
        // Skips the whole subtree, since the pages inside get their callbacks through this page.
        if (page->isInChange_) return;
        pages.emplace_back(page);
    }
    for (const auto& subview : view.subviews()) collectIndependentPages(*subview, pages);
}

}  // namespace ui
