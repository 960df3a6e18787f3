/*
 * Keeps the list of windows and runs what concerns them together: layout, traits, drawing and
 * input. The first window registers the static functions with the main queue, the screen and the
 * text size preference. Each window also holds a root page, whose view placePage() inserts once
 * the window is shown. New sizes and traits go through change(), which tells the pages before it
 * applies them. Callbacks of pages may open, close or change windows, so loops run over copies and
 * some state is checked again after a call.
 */
#include "platform/views/Window.h"

#include <algorithm>
#include <array>

#include "platform/base/Application.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/ScopedFlag.h"
#include "platform/controllers/AlertController.h"
#include "platform/controllers/PresentationRun.h"
#include "platform/graphics/BitmapCache.h"
#include "platform/graphics/Screen.h"
#include "platform/input/TouchDelivery.h"
#include "platform/layers/LayerPainter.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/views/Device.h"

namespace ui {

namespace {

// In drawing order.
std::vector<Window*>& windows() {
    // Never deleted, so a window destroyed while the process exits can still take itself off the
    // list. The pointers don't own the windows; ~Window() removes them.
    static auto& list = *new std::vector<Window*>;
    return list;
}

Weak<Window> keyWindow;

HandlerList<>& layoutHandlers() {
    static auto& handlers = *new HandlerList<>;
    return handlers;
}

}  // namespace

Window::Window(WindowLevel level) : View(Screen::main().bounds()), level_(level) {
    // Initialized with the first window only, so each step and observer is registered once. The
    // array is never deleted, which keeps the subscriptions for the life of the process.
    [[gnu::used]] static const auto& surroundings = *new std::array{
        MainQueue::addStep(MainQueue::Step::layout, layOutAll),
        ContentSizePreference::shared().observe(updateTraits),
        Screen::main().observe(screenDidChange),
        NotificationCenter::main().observe(Application::lowMemory, [](const Notification&) { releaseCaches(); }),
    };

    isWindow_ = true;
    // Windows start hidden. This sets the layer directly, because setHidden() would run appearance
    // callbacks for a window that is still being built.
    layer().setHidden(true);
    setAutoresizing({true, true});
    windows().push_back(this);
    goToFront();
    setNeedsLayout();
}

Window::~Window() {
    // Iterates over a copy, since each removal changes subviews().
    for (const auto& subview : std::vector(subviews())) subview->removeFromSuperview();
    std::erase(windows(), this);
    // The page can outlive the window and must not point to it afterwards.
    if (page_) page_->window_ = nullptr;
}

void Window::setHidden(bool hidden) {
    if (hidden == isHidden()) return;
    if (hidden) {
        // The pages found before hiding are passed on to didHide(), so both steps concern the same
        // ones.
        auto pages = AppearanceChange::willHide(*this);
        View::setHidden(true);
        AppearanceChange::didHide(pages);
    } else {
        goToFront();
        // Comes before the window is shown, so the page's view is in place when didShow() runs.
        // For a root page set while the window was hidden, this is where its view gets inserted.
        placePage();
        View::setHidden(false);
        AppearanceChange::didShow(*this);
    }
}

void Window::goToFront() {
    std::erase(windows(), this);
    // Inserts behind higher levels and in front of equal ones: with two low windows and a high
    // one, another low window goes to index 2. The erasure above keeps a window from being listed
    // twice.
    windows().insert(std::ranges::upper_bound(windows(), level_, {}, &Window::level), this);
    MainQueue::requestFrame();
}

void Window::setBounds(const Rect& bounds) { change(bounds, Device::current().traitsOfWindow(bounds.width)); }

// Notifies the pages of the new size and traits before applying them. Pages can add blocks to the coordinator.
void Window::change(const Rect& bounds, const TraitCollection& traits) {
    ScopedFlag changing(isChanging_);
    // Both comparisons need the old state, so they come before anything is applied.
    bool resizes = bounds.size() != this->bounds().size(), changesTraits = traits != traitCollection();
    auto coordinator = make<TransitionCoordinator>();
    if (resizes || changesTraits) AppearanceChange::finishAllWithin(*this);
    if (changesTraits && page_) page_->willTransition(traits, *coordinator);
    if (resizes && page_) page_->viewWillTransition(bounds.size(), *coordinator);
    PresentationRun::windowWillChange(*this, bounds.size(), traits, *coordinator);
    // Names the base class, as a plain setBounds() would call change() again without end.
    View::setBounds(bounds);
    takeTraits(traits);
    if (page_) page_->inheritTraits(traits);  // takeTraits() doesn't reach a page without a view
    PresentationRun::windowDidChange(*this);
    // Blocks added by the pages run only now, when the new bounds and traits are in place.
    coordinator->runAlongside();
    coordinator->finish(false);
}

void Window::setRootViewController(Ref<ViewController> page) {
    if (page == page_) return;
    // A page is the root page of one window only. Setting window_ first keeps the page from counting as closed.
    if (Window* other = page ? std::exchange(page->window_, this) : nullptr) other->setRootViewController({});
    AppearanceChange::finishAllWithin(*this);
    if (page == page_) return;  // a callback has set the same root page
    if (page_) PresentationRun::dismissAllAbove(*page_);
    Ref<ViewController> former = std::exchange(page_, page);
    // If the page has moved to another window, that window has already put itself into window_
    // before calling here with null, and its entry must stay.
    if (former && former->window_ == this) former->window_ = nullptr;
    if (page) {
        page->removeFromParent();
        // Set again in case a callback since the exchange above has changed it.
        page->window_ = this;
        page->joinTraits(traitCollection());
        if (level_ == WindowLevel::normal && !backgroundColor()) setBackgroundColor(Color::white());
    }
    auto removeFormerView = [&] {
        View* view = former ? former->viewIfLoaded() : nullptr;
        if (view && view->superview() == this) view->removeFromSuperview();  // else the new page may contain it
    };
    // A hidden window runs no appearance callbacks and leaves the new page's view alone until
    // setHidden() places it.
    if (isHidden()) return removeFormerView();
    auto change = make<AppearanceChange>(former, page, false);
    // Refers to local variables, so it must not be called after this function returns.
    auto finish = [&] { change->end(removeFormerView); };
    change->setFinishesEarly(finish);  // in case a callback sets another root page
    // The new view goes in first and the former one is removed in finish(), so the window isn't
    // empty in between.
    change->begin([this] { placePage(); });
    finish();
}

void Window::releaseCaches() {
    BitmapCacheBase::emptyAll();
    for (const auto& window : all()) {
        // Follows the chain of presented pages. The reference keeps a page alive even if its
        // callback dismisses it.
        for (Ref<ViewController> page = window->page_; page; page = page->presentedViewController()) {
            page->notifyOfLowMemory();
        }
    }
    // Comes last, because pages may have just let go of images in their callbacks.
    Image::releaseUnused();
}

void Window::placePage() {
    Ref<ViewController> page = page_;
    // Calling view() may load the view and so run viewDidLoad(), which can replace page_. The
    // local reference keeps the page alive meanwhile.
    if (!page || page->view().superview() == this || page->isHiddenByPresentation()) return;
    if (page != page_) return placePage();  // its viewDidLoad has set another root page
    page->view().setFrame({{}, bounds().size()});
    // Index 0 keeps the page behind other subviews of the window.
    insertSubview(page->view(), 0);
}

void Window::setSafeAreaInsets(const EdgeInsets& insets) { changeSafeArea(insets); }

void Window::makeKey() {
    if (canBecomeKey()) keyWindow = this;
}

Ref<Window> Window::key() {
    Ref<Window> chosen = keyWindow.lock();
    // A hidden key window is passed over but not forgotten: once shown, it is key again unless
    // another has taken over.
    if (chosen && !chosen->isHidden()) return chosen;
    auto rearmost = std::ranges::find_if(windows(), [](const Window* window) {
        return window->level_ == WindowLevel::normal && !window->isHidden() && window->canBecomeKey();
    });
    return rearmost == windows().end() ? nullptr : Ref<Window>(*rearmost);
}

std::vector<Ref<Window>> Window::all() { return {windows().begin(), windows().end()}; }

Subscription Window::beforeLayout(std::function<void()> handler) { return layoutHandlers().add(std::move(handler)); }

void Window::layOutAll() {
    // The limit stops views that keep marking each other. What is left after four rounds waits for
    // the frame requested at the end.
    for (int rounds = 4; rounds > 0; --rounds) {
        // Handlers run before the check, since they may mark views themselves.
        for (const auto& handler : layoutHandlers().current()) handler();
        if (std::ranges::none_of(windows(), &View::needsLayoutPass)) {
            if (!AppearanceChange::completeAppearances()) return;
            continue;  // viewDidAppear() may have marked views
        }
        std::vector<Ref<View>> marked(windows().begin(), windows().end());
        if (!layOut(marked)) break;
    }
    AppearanceChange::completeAppearances();
    MainQueue::requestFrame();
}

void Window::screenDidChange() {
    FrontPage::didChange();
    Size screen = Screen::main().bounds().size();
    for (const auto& window : all()) {
        Rect frame = window->frame();
        // Only flexible sides follow the screen; a window with a fixed width keeps it.
        if (window->autoresizing().flexibleWidth) frame.width = screen.width;
        if (window->autoresizing().flexibleHeight) frame.height = screen.height;
        window->setFrame(frame);
    }
    // Windows that kept their size did not pass through change() above, but their traits may
    // differ on the new screen.
    updateTraits();
}

void Window::updateTraits() {
    for (const auto& window : all()) {
        window->change(window->bounds(), Device::current().traitsOfWindow(window->bounds().width));
    }
    FrontPage::didChange();
}

void Window::drawAll(Canvas& canvas) {
    for (const auto& window : all()) LayerPainter::paint(window->layer(), canvas);
}

// Input.

Touch& Window::touchDown(Point point) { return TouchDelivery::shared().down(point); }
void Window::touchMove(Touch& touch, Point point) { TouchDelivery::shared().move(touch, point); }
void Window::touchUp(Touch& touch, Point point) { TouchDelivery::shared().up(touch, point); }
void Window::touchCancel(Touch& touch, Point point) { TouchDelivery::shared().cancel(touch, point); }
void Window::scrollWheel(Point at, Point delta) { TouchDelivery::shared().wheel(at, delta); }
void Window::beginIgnoringTouches() { TouchDelivery::shared().beginIgnoring(); }
void Window::endIgnoringTouches() { TouchDelivery::shared().endIgnoring(); }

void Window::insertText(std::string_view text) {
    // Text goes to the first responder if it accepts text input and is dropped otherwise, as with
    // the other editing keys below.
    if (auto input = as<TextInput>(firstResponder())) input->insertText(text);
}

void Window::deleteBackward() {
    if (auto input = as<TextInput>(firstResponder())) input->deleteBackward();
}

void Window::deleteForward() {
    if (auto input = as<TextInput>(firstResponder())) input->deleteForward();
}

void Window::pressReturn() {
    if (auto input = as<TextInput>(firstResponder())) input->pressReturn();
}

void Window::moveCaret(CaretMove move) {
    if (auto input = as<TextInput>(firstResponder())) input->moveCaret(move);
}

void Window::pressEscape() {
    if (auto dialog = as<AlertController>(keyPage())) dialog->cancel();
}

void Window::editNextField() {
    auto fields = fieldsInFront();
    auto edited = std::ranges::find_if(fields, &View::isFirstResponder);
    if (edited != fields.end()) ++edited;
    // Wraps around: after the last of three fields comes the first. If no field is being edited,
    // the search also ends at end() and the first one is chosen.
    if (!fields.empty()) (edited == fields.end() ? fields.front() : *edited)->becomeFirstResponder();
}

void Window::editPreviousField() {
    auto fields = fieldsInFront();
    auto edited = std::ranges::find_if(fields, &View::isFirstResponder);
    // Before the first field comes the last. If none is being edited, `edited` is end(), and the
    // element before it is again the last.
    if (!fields.empty()) (edited == fields.begin() ? fields.back() : *std::prev(edited))->becomeFirstResponder();
}

Ref<ViewController> Window::keyPage() {
    Ref<Window> window = key();
    Ref<ViewController> front = window ? window->page_ : nullptr;
    while (front && front->presentedViewController()) front = front->presentedViewController();
    return front;
}

std::vector<Ref<View>> Window::fieldsInFront() {
    std::vector<Ref<View>> fields;
    auto collect = [&](auto& collect, View& view) -> void {
        // Leaves out the whole subtree, so a field inside a hidden, transparent or disabled view
        // is not reached.
        if (view.isHidden() || view.alpha() == 0 || !view.isUserInteractionEnabled()) return;
        if (dynamic_cast<TextInput*>(&view) && view.canBecomeFirstResponder()) fields.emplace_back(view);
        for (const auto& subview : view.subviews()) collect(collect, *subview);
    };
    if (auto page = keyPage()) {
        // Collects from the frontmost page only, so fields on the pages that presented it are
        // skipped. A key window without a root page is searched as a whole.
        collect(collect, page->view());
    } else if (auto window = key()) {
        collect(collect, *window);
    }
    // Sorts in reading order: by the top edge, then from the left, or from the right for
    // right-to-left fields. Two of those at x = 20 and x = 200 in one row get the keys -20 and
    // -200, so the one at 200 comes first. Fields at the same place stay in drawing order, since
    // the sort is stable.
    std::ranges::stable_sort(fields, {}, [](const Ref<View>& field) {
        Point place = convertPoint({}, field.get(), nullptr);
        return std::pair(place.y, field->layoutDirection() == LayoutDirection::rightToLeft ? -place.x : place.x);
    });
    return fields;
}

}  // namespace ui
