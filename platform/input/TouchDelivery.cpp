/*
 * Turns fingers on the screen into touches for views and gesture recognizers. down() creates a
 * contact with the hit view, its ancestors and their recognizers; move(), up() and cancel() find
 * that contact again and pass the event on. When a recognizer is about to begin, its setState()
 * calls back mayBegin() and then didBegin(), which stop its competitors and take the touch from
 * the view. The contact stays listed while recognizers handle the event, since this competition
 * looks it up there.
 */
#include "platform/input/TouchDelivery.h"

#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

Point fromScreen(const View& window, Point onScreen) {
    return window.layer().toSuperlayer().inverted().apply(onScreen);
}

// The consent of one of the two delegates is enough.
bool recognizeTogether(GestureRecognizer& a, GestureRecognizer& b) {
    auto allows = [](GestureRecognizer& recognizer, GestureRecognizer& other) {
        auto delegate = recognizer.delegate().lock();
        return delegate && delegate->recognizesTogether(recognizer, other);
    };
    return allows(a, b) || allows(b, a);
}

bool takesTouches(const View& view) {
    // Ends with null only if the view and all its ancestors accept interaction.
    const View* each = &view;
    while (each && each->isUserInteractionEnabled()) each = each->superview();
    return !each;
}

}  // namespace

TouchDelivery& TouchDelivery::shared() {
    // Never destroyed, so that it stays usable while other static objects are destroyed at exit.
    static auto& delivery = *new TouchDelivery;
    return delivery;
}

Ref<View> TouchDelivery::viewAt(Point onScreen) const {
    if (ignoring_ > 0) return {};
    auto windows = Window::all();
    // The last window is asked first. One that is skipped or has no view at the point lets the
    // touch through to the one before it.
    for (auto each = windows.rbegin(); each != windows.rend(); ++each) {
        Window& window = **each;
        if (window.layer().blocksTouches()) continue;
        if (View* hit = window.hitTest(fromScreen(window, onScreen))) return hit;
    }
    return {};
}

// Events. Recognizers receive each event before the view, so that a touch that they take does not reach the view.

Touch& TouchDelivery::down(Point onScreen) {
    auto contact = std::make_shared<Contact>();
    contacts_.push_back(contact);
    Touch& touch = *(contact->touch = make<Touch>());
    // From the hit view outwards. The views must be known before change(), which converts the
    // location with the last of them.
    for (Ref<View> view = viewAt(onScreen); view; view = view->superview()) contact->views.push_back(view);
    change(*contact, Phase::began, onScreen);
    contact->absorbsDoubleTap = std::ranges::any_of(contact->views, &View::absorbsDoubleTaps);
    // Needs the position set by change(), and must come before findRecognizers(), which withholds
    // a second tap from tap recognizers.
    contact->isTaken = isSecondTap(*contact);
    if (contact->views.empty()) return touch;

    touch.view_ = contact->views.front();
    findRecognizers(*contact);
    notifyRecognizers(*contact, &GestureRecognizer::touchBegan);
    // Set only now because a recognizer may have begun in touchBegan() and taken the touch; the
    // view then never hears of it.
    contact->reachesView = !contact->isTaken;
    notifyView(*contact, &Responder::touchesBegan);
    return touch;
}

void TouchDelivery::move(Touch& touch, Point onScreen) {
    auto contact = contactOf(touch);
    change(*contact, Phase::moved, onScreen);
    notifyRecognizers(*contact, &GestureRecognizer::touchMoved);
    notifyView(*contact, &Responder::touchesMoved);
}

void TouchDelivery::up(Touch& touch, Point onScreen) {
    auto contact = contactOf(touch);
    // Lets recognizers see the last stretch of the way, for example a swipe that reaches its 50
    // points just as the finger is lifted.
    if (onScreen != contact->onScreen) move(touch, onScreen);
    change(*contact, Phase::ended, onScreen);
    // Asked before touchEnded(), after which a finished drag is no longer active. A drag must not
    // count as the first of two taps.
    bool isDrag = std::ranges::any_of(contact->recognizers, &GestureRecognizer::isActive);
    notifyRecognizers(*contact, &GestureRecognizer::touchEnded);
    // Comes after the recognizers, as a tap that begins in touchEnded() still needs the contact to
    // take the touch from its view. That view has then got touchesCancelled() and gets no
    // touchesEnded().
    removeContact(contact);
    notifyView(*contact, &Responder::touchesEnded);
    if (!isDrag) remember(*contact);
}

void TouchDelivery::cancel(Touch& touch, Point onScreen) {
    auto contact = contactOf(touch);
    change(*contact, Phase::cancelled, onScreen);
    // Has to precede removeContact(), which puts recognizers back to `possible` without notifying
    // their targets.
    for (const auto& recognizer : contact->recognizers) recognizer->interrupt();
    removeContact(contact);
    notifyView(*contact, &Responder::touchesCancelled);
}

void TouchDelivery::wheel(Point onScreen, Point delta) {
    for (Ref<View> view = viewAt(onScreen); view; view = view->superview()) {
        if (view->wheelMoved(delta)) return;
    }
}

// Whether the touch may be the second of two quick taps of which either hits a view that absorbs double taps. Such a
// touch can still begin a drag, but is no tap. A touch that hits no view counts as a second tap after any first tap.
bool TouchDelivery::isSecondTap(const Contact& contact) const {
    constexpr double reach = 20;
    return std::ranges::any_of(recentTaps_, [&](const auto& first) {
        // A first tap at (100, 100) and a second at (112, 116) are exactly 20 points apart and
        // still belong together.
        return first.timeout->isPending() && length(contact.onScreen - first.onScreen) <= reach &&
               (first.absorbsDoubleTap || contact.absorbsDoubleTap || contact.views.empty());
    });
}

// Measures the time with a task because the main queue runs tasks after input: a second tap that was queued while the
// app was busy with the first one is absorbed, too.
void TouchDelivery::remember(const Contact& tap) {
    if (tap.views.empty() && !tap.isTaken) return;  // hits no view and is no second tap
    constexpr double longestDoubleTap = 0.5;
    std::erase_if(recentTaps_, [](const auto& each) { return !each.timeout->isPending(); });
    // The task does nothing when it runs; only whether it is still pending matters.
    recentTaps_.push_back({tap.onScreen, tap.absorbsDoubleTap, MainQueue::after(longestDoubleTap, [] {})});
}

double TouchDelivery::lastTouchTime() const {
    bool isTouched = std::ranges::any_of(contacts_, [](const auto& contact) { return !contact->views.empty(); });
    // While a finger is on a view, the last touch is now; afterwards it is the time when the
    // contact ended. Touches that hit no view do not count.
    return isTouched ? MainQueue::clock()->time() : lastTouchTime_;
}

// The caller shares ownership, so the contact outlives its removal from the list while the event
// is handled.
std::shared_ptr<TouchDelivery::Contact> TouchDelivery::contactOf(const Touch& touch) const {
    auto found = std::ranges::find(contacts_, &touch, [](const auto& contact) { return contact->touch.get(); });
    if (found == contacts_.end()) fatal("This touch has ended: begin a new one with Window::touchDown()");
    return *found;
}

// Collects the recognizers of the touch's views. Tap recognizers around a button or link do not get its touches.
void TouchDelivery::findRecognizers(Contact& contact) {
    Touch& touch = *contact.touch;
    bool isHiddenFromTaps = contact.isTaken;
    for (const auto& view : contact.views) {
        // A copy, since the delegates asked below may change the view's recognizers.
        for (const auto& recognizer : std::vector(view->gestureRecognizers())) {
            // A recognizer whose gesture is over takes no new finger until its present ones are
            // lifted.
            if (!recognizer->isEnabled() || !recognizer->isWatching()) continue;
            if (isHiddenFromTaps && as<TapGestureRecognizer>(recognizer)) continue;
            auto delegate = recognizer->delegate().lock();
            if (delegate && !delegate->shouldReceive(*recognizer, touch)) continue;
            contact.recognizers.push_back(recognizer);
            // Added before touchBegan() is sent, so that numberOfTouches() includes the new touch.
            recognizer->touches_.push_back(touch);
        }
        // Set after the view's own recognizers, so that a button's own tap recognizer gets the
        // touch and only those of its ancestors do not.
        isHiddenFromTaps = isHiddenFromTaps || view->interceptsTaps();
    }
    auto isForEdge = [](const auto& recognizer) { return bool(as<EdgePanGestureRecognizer>(recognizer)); };
    // Edge recognizers get each event first and so can begin before the others, which keep their
    // order from the inside out.
    std::ranges::stable_partition(contact.recognizers, isForEdge);
}

void TouchDelivery::change(Contact& contact, Phase phase, Point onScreen) {
    Touch& touch = *contact.touch;
    // The last view is the outermost one, the window. Without views, the screen position is used
    // as it is.
    Point location = contact.views.empty() ? onScreen : fromScreen(*contact.views.back(), onScreen);
    // Makes the first movement 0.
    if (phase == Phase::began) touch.startLocation_ = touch.location_ = location;
    touch.movement_ = location - touch.location_;
    touch.location_ = location;
    touch.phase_ = phase;
    touch.timestamp_ = MainQueue::clock()->time();
    contact.onScreen = onScreen;
}

void TouchDelivery::notifyRecognizers(const Contact& contact, void (GestureRecognizer::*event)(Touch&)) {
    for (const auto& recognizer : contact.recognizers) {
        // Asked just before each call, because a recognizer earlier in the list may have begun and
        // interrupted this one.
        if (recognizer->isWatching()) (*recognizer.*event)(*contact.touch);
    }
}

void TouchDelivery::notifyView(const Contact& contact, void (Responder::*event)(const Touches&)) {
    if (contact.reachesView) (*contact.views.front().*event)({contact.touch});
}

// Cancels the touch for its view only. Recognizers continue with its actual phase.
void TouchDelivery::takeFromView(Contact& contact) {
    // Cleared before the view is called, so that it gets at most one cancellation per touch.
    if (!std::exchange(contact.reachesView, false)) return;
    Phase phase = std::exchange(contact.touch->phase_, Phase::cancelled);
    contact.views.front()->touchesCancelled({contact.touch});
    contact.touch->phase_ = phase;
}

void TouchDelivery::cancelPresses(const View& view) const {
    auto isPressed = [&](const Ref<View>& each) { return each->interceptsTaps() && each->isDescendantOf(view); };
    // A copy of the list, as a view that is cancelled may end or begin contacts.
    for (const auto& contact : std::vector(contacts_)) {
        if (std::ranges::any_of(contact->views, isPressed)) takeFromView(*contact);
    }
}

void TouchDelivery::removeContact(const std::shared_ptr<Contact>& contact) {
    // The argument must be the caller's own reference and not an element of contacts_, which this
    // line destroys.
    std::erase(contacts_, contact);
    if (!contact->views.empty()) lastTouchTime_ = contact->touch->timestamp();
    for (const auto& recognizer : contact->recognizers) recognizer->removeTouch(*contact->touch);
}

// Competition between recognizers.

std::vector<std::shared_ptr<TouchDelivery::Contact>> TouchDelivery::contactsOf(
    const GestureRecognizer& recognizer) const {
    // A recognizer with several fingers has several contacts.
    std::vector<std::shared_ptr<Contact>> found;
    for (const auto& contact : contacts_) {
        if (std::ranges::count(contact->recognizers, &recognizer, &Ref<GestureRecognizer>::get))
            found.push_back(contact);
    }
    return found;
}

std::vector<Ref<GestureRecognizer>> TouchDelivery::competitors(GestureRecognizer& recognizer) const {
    std::vector<Ref<GestureRecognizer>> found;
    for (const auto& contact : contactsOf(recognizer)) {
        for (const auto& other : contact->recognizers) {
            // A competitor that shares two fingers is listed twice. This does no harm, as a second
            // interrupt() has no effect.
            if (other.get() != &recognizer && other->isWatching() && !recognizeTogether(recognizer, *other))
                found.push_back(other);
        }
    }
    return found;
}

bool TouchDelivery::mayBegin(GestureRecognizer& recognizer) const {
    const View* view = recognizer.view();
    // The view may have been removed or disabled since the touch began.
    if (!view || !view->window() || !takesTouches(*view) || !recognizer.canBegin()) return false;
    if (std::ranges::any_of(competitors(recognizer), &GestureRecognizer::isActive)) return false;
    for (const auto& contact : contactsOf(recognizer)) {
        // Asks the views from the hit view up to the recognizer's own, and none beyond it.
        for (const auto& view : contact->views) {
            if (!view->gestureShouldBegin(recognizer)) return false;
            if (view == recognizer.view()) break;
        }
    }
    // The delegate comes last, when nothing else objects. Its answer can be costly: for a preview,
    // shouldBegin() fetches the page.
    auto delegate = recognizer.delegate().lock();
    return !delegate || delegate->shouldBegin(recognizer);
}

void TouchDelivery::didBegin(GestureRecognizer& recognizer) const {
    for (const auto& competitor : competitors(recognizer)) competitor->interrupt();
    for (const auto& contact : contactsOf(recognizer)) {
        // down() and remember() read this later: a touch taken during touchBegan() is not
        // delivered to the view.
        contact->isTaken = true;
        takeFromView(*contact);
    }
}

}  // namespace ui
