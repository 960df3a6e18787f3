/*
 * Collects the sample screens of all groups and provides the input and scrolling that their steps
 * are made of. Most functions return an act that searches for its view when it runs, so acts can
 * be built before any window exists. Taps search for a view that a touch would really reach,
 * whereas scrolling accepts a text that is covered or off screen. Simulated time advances through
 * MainQueue::runFor(), so gestures take as long as they say without a real wait.
 */
#include "host/screens/SampleScreen.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "platform/base/MainQueue.h"
#include "platform/input/TextInput.h"
#include "platform/input/TouchDelivery.h"
#include "platform/lists/ScrollView.h"
#include "platform/text/Label.h"

namespace host {

using namespace ui;

// One line for each group.
// clang-format off
static std::vector<SampleScreen> (*const groups[])() = {
    appScreens,
    libraryScreens,
    podcastScreens,
    pagesScreens,
    productScreens,
    framedScreens,
    mediaScreens,
    showcaseScreens,
    reviewsScreens,
    chartsScreens,
    searchScreens,
    accountScreens,
    todayScreens,
    debugScreens,
    videoScreens,
    spareScreens,
};
// clang-format on

std::vector<SampleScreen> sampleScreens() {
    std::vector<SampleScreen> screens;
    // Screens keep the order of the groups, and within a group the order of its list.
    for (auto group : groups) std::ranges::move(group(), std::back_inserter(screens));
    return screens;
}

namespace {

double scrollableHeight(const ScrollView& view) {
    // The distance between the first and the last offset. Insets of 64 and 49 around 1000 points
    // of content, in a view 667 high, give 446. It is negative if everything fits.
    EdgeInsets insets = view.effectiveContentInset();
    return insets.top + view.contentSize().height + insets.bottom - view.bounds().height;
}

ScrollView* longestPage(const View& view) {
    ScrollView* longest = nullptr;
    for (const auto& subview : view.subviews()) {
        // Compares each subview and the longest page inside it, so nested lists count too. Rows
        // that scroll sideways usually lose, as they have little height to scroll. On a tie the
        // first one found stays; without any scroll view the result is null.
        for (ScrollView* page : {dynamic_cast<ScrollView*>(subview.get()), longestPage(*subview)}) {
            if (page && (!longest || scrollableHeight(*page) > scrollableHeight(*longest))) longest = page;
        }
    }
    return longest;
}

bool says(const View& view, const std::string& text) {
    auto label = dynamic_cast<const Label*>(&view);
    // The whole text has to match, not a part of it.
    return view.accessibilityLabel() == text || (label && label->text() == text);
}

// Whether a touch at the center of the view reaches the view or, for a label or image, the control or row around it.
bool isTouchable(View& view) {
    Point center = convertPoint(view.bounds().center(), &view, nullptr);
    Ref<View> touched = TouchDelivery::shared().viewAt(center);
    if (!touched) return false;
    // The touch lands in the view itself or in something inside it.
    if (touched->isDescendantOf(view)) return true;
    // Otherwise the touch must land in an ancestor, such as the button around a label. Climbing
    // past the root without meeting the touched view means that something else covers this one.
    for (View* each = &view; each != touched; each = each->superview()) {
        if (!each || each->alpha() == 0 || each->layer().blocksTouches()) return false;
        // Rejects a view whose center lies outside a container on the way up, for example a row
        // scrolled out of its list.
        if (!each->pointInside(convertPoint(center, nullptr, each))) return false;
    }
    return true;
}

// Returns the frontmost view with this text that can be touched, or null.
View* find(View& view, const std::string& text) {
    if (view.isHidden()) return nullptr;
    // Later subviews are drawn in front, so the search goes backward, and into the subviews before
    // the view itself. The index is tested before it is decreased, since an unsigned one cannot go
    // below 0.
    for (size_t i = view.subviews().size(); i-- > 0;)
        if (View* found = find(*view.subviews()[i], text)) return found;
    return says(view, text) && isTouchable(view) ? &view : nullptr;
}

SampleScreen::Act touching(std::string text, double duration) {
    return [text = std::move(text), duration](Window&) {
        // Searched for when the act runs, at the place where the view is by then.
        Point point = placeOf(text);
        Touch& touch = Window::touchDown(point);
        // For a tap the duration is 0, which still runs work that is due between touch and
        // release.
        MainQueue::runFor(duration);
        Window::touchUp(touch, point);
    };
}

// Returns the first view with this text, even if it is off screen or covered.
View* firstThatSays(const std::string& text, View& view) {
    if (view.isHidden()) return nullptr;
    if (says(view, text)) return &view;
    for (const auto& subview : view.subviews())
        if (View* found = firstThatSays(text, *subview)) return found;
    return nullptr;
}

}  // namespace

Point placeOf(const std::string& text) {
    auto windows = Window::all();
    // Later windows come first, so an alert or toast in its own window is found before the page
    // beneath.
    for (size_t i = windows.size(); i-- > 0;)
        if (View* view = find(*windows[i], text)) return convertPoint(view->bounds().center(), view, nullptr);
    throw std::runtime_error("A tap can reach no view with the text “" + text + "”");
}

SampleScreen::Act tapping(std::string text) { return touching(std::move(text), 0); }
SampleScreen::Act pressing(std::string text) { return touching(std::move(text), 1); }

SampleScreen::Act tappingFurtherDown(const std::string& text) {
    return [scroll = scrolledToText({}, text).act, tap = tapping(text)](Window& window) {
        scroll(window);
        // The tap checks what is at the view's center, so the scrolled content must be laid out
        // first.
        window.layoutIfNeeded();
        tap(window);
    };
}

SampleScreen::Act inOrder(std::vector<SampleScreen::Act> acts) {
    return [acts = std::move(acts)](Window& window) {
        for (const auto& act : acts) {
            act(window);
            MainQueue::runFor(SampleScreen::timeToSettle);
        }
    };
}

SampleScreen::Act typing(std::string text) {
    return [text = std::move(text)](Window&) {
        auto field = as<TextInput>(Responder::firstResponder());
        // A step that typed into nothing would produce a misleading image, so it fails instead.
        if (!field) throw std::runtime_error("No text field is focused to type “" + text + "”");
        for (char letter : text) letter == '\n' ? field->pressReturn() : field->insertText({&letter, 1});
    };
}

void wait(Window&) {}
void tap(Point point) { Window::touchUp(Window::touchDown(point), point); }

void drag(Point from, Point to) {
    constexpr int frames = 20;
    Touch& touch = Window::touchDown(from);
    // Twenty moves, each 1/60 second after the last. The counter is a double to keep the division
    // from being cut to 0. A drag from y = 300 to 500 moves 10 points per frame.
    for (double frame = 1; frame <= frames; ++frame) {
        MainQueue::runFor(1 / 60.0);
        Window::touchMove(touch, {std::lerp(from.x, to.x, frame / frames), std::lerp(from.y, to.y, frame / frames)});
    }
    Window::touchUp(touch, to);
}

void dragForward(const Window& window, Point middle, double way) {
    // A negative half swaps start and end. With a way of 200 around x = 180, the finger goes from
    // 280 to 80, or from 80 to 280 in right-to-left layouts.
    double half = (window.layoutDirection() == LayoutDirection::rightToLeft ? -way : way) / 2;
    drag({middle.x + half, middle.y}, {middle.x - half, middle.y});
}

SampleScreen::Step scrolledTo(std::string name, double part) {
    return {std::move(name), [part](Window& window) {
                ScrollView* page = longestPage(window);
                if (!page) return;
                double way = std::max(scrollableHeight(*page), 0.0);
                // The offset at the top is minus the top inset. With 446 points to scroll and an
                // inset of 64, part 0.5 gives 159 and part 1 gives 382. A page that fits stays at
                // its top for each part.
                page->setContentOffset({page->contentOffset().x, part * way - page->effectiveContentInset().top});
            }};
}

SampleScreen::Step scrolledToText(std::string name, std::string text) {
    return {std::move(name), [text = std::move(text)](Window& window) {
                constexpr double gap = 16;
                ScrollView* page = longestPage(window);
                if (!page) return;
                Rect range = page->offsetRange();
                // Lists may create rows just for the visible part, so the text is searched for in
                // steps of half a page. The bound lies half a page past the end, so that a last
                // pass, limited to maxY(), reaches the end itself.
                for (double y = range.y; y < range.maxY() + page->bounds().height / 2; y += page->bounds().height / 2) {
                    page->setContentOffset({0, std::min(y, range.maxY())});
                    window.layoutIfNeeded();
                    View* found = firstThatSays(text, *page);
                    if (!found) continue;
                    // Leaves 16 points between the bars and the text: a view at y = 900 under an
                    // inset of 64 gives the offset 820.
                    double top = convertRect(found->bounds(), found, page).y - page->effectiveContentInset().top - gap;
                    // Read again, because laying out new rows can change the height of the
                    // content.
                    range = page->offsetRange();
                    return page->setContentOffset({0, std::clamp(top, range.y, range.maxY())});
                }
                throw std::runtime_error("The page does not contain “" + text + "”");
            }};
}

}  // namespace host
