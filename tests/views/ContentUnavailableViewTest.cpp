/*
 * Lays out a full-screen message in a window and checks that its parts are centered as a group,
 * with and without a button, and that a tap performs the action.
 */
#include "platform/views/ContentUnavailableView.h"

#include "platform/controls/Button.h"
#include "platform/text/Font.h"
#include "platform/views/Window.h"
#include "tests/support/ClockedTest.h"

namespace ui {
namespace {

class ContentUnavailableViewTest : public ClockedTest {};

TEST_F(ContentUnavailableViewTest, TheButtonIsCenteredAndCallsItsAction) {
    Ref<Window> window = make<Window>();
    window->setHidden(false);
    window->setFrame({0, 0, 375, 667});
    Ref<ContentUnavailableView> view = make<ContentUnavailableView>();
    view->setFrame(window->bounds());
    window->addSubview(view);
    view->setTitle("No Connection");
    view->setMessage("Try again later.");
    MainQueue::runFor(0.1);

    auto parts = view->subviews();
    double title = Font::preferred(TextStyle::title2, view->traitCollection()).lineHeight();
    EXPECT_EQ(parts[0]->frame().height, title);
    // The space above the title equals the space below the message, because the top and bottom
    // edges add up to the height.
    EXPECT_NEAR(parts[0]->frame().y + parts[1]->frame().maxY(), 667, 1e-9);
    EXPECT_FALSE(dynamic_cast<Button*>(view->hitTest(parts[2]->center())));

    int retries = 0;
    view->setButtonTitle("Try Again");
    view->setButtonAction([&] {
        // The action replaces itself while it runs, so the view must keep the running one alive
        // until ++retries. The second tap then finds no action.
        view->setButtonAction({});
        view->setButtonTitle({});
        ++retries;
    });
    MainQueue::runFor(0.1);
    EXPECT_NEAR(parts[0]->frame().y + parts[2]->frame().maxY(), 667, 1e-9);
    for (int tap = 0; tap < 2; ++tap) Window::touchUp(Window::touchDown(parts[2]->center()), parts[2]->center());
    EXPECT_EQ(retries, 1);
}

}  // namespace
}  // namespace ui
