#include "quellan/views/LinkedTextView.h"

#include "platform/text/TextMeasure.h"
#include "tests/support/ActionPage.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

class LinkedTextViewTest : public ui::WindowTest {
protected:
    LinkedTextViewTest() {
        window->setRootViewController(page);
        view->setFrame({20, 100, 335, 30});
        page->view().addSubview(view);
    }

    // Taps just after the end of textBefore, which must be the beginning of the line.
    void tapAfter(const char* textBefore) {
        settle();
        double x = ui::lineSize(textBefore, FontUseCase::standardBody.font({})).width + 6;
        tap(ui::Point{view->frame().x + x, view->frame().y + 10});
    }

    const Ref<ActionPage> page = make<ActionPage>();
    const Ref<LinkedTextView> view = make<LinkedTextView>(ui::Rect(), FontUseCase::standardBody);
    const Ref<Action> first = make<Action>(), second = make<Action>();
};

TEST_F(LinkedTextViewTest, TapOnALinkPerformsItsAction) {
    view->setText("Süß Game, Süß Game", {{"Süß Game", first}, {"Süß Game", second}, {"absent", first}});
    tapAfter("");
    EXPECT_TRUE(page->runner->performed.empty());
    tapAfter("Süß Game, ");
    EXPECT_EQ(page->runner->performed, std::vector{second});
    EXPECT_EQ(page->runner->sender, view);

    page->runner = nullptr;
    ui::OutputCapture output;
    tapAfter("Süß Game, ");
    EXPECT_EQ(output.logged().size(), 1u) << "no action runner";
}

TEST_F(LinkedTextViewTest, DetectedUrlsAreOpened) {
    view->setText("See example.com", {{"See", first}});
    ui::OutputCapture output;  // without a host, opened URLs are printed
    tapAfter("See ");
    EXPECT_EQ(output.printed().size(), 1);
    EXPECT_TRUE(page->runner->performed.empty());
}

TEST_F(LinkedTextViewTest, PlainTextHasNoLinks) {
    view->setText("Big Game", {{"Game", first}});
    EXPECT_FALSE(view->text());
    view->setText("Big Game");
    tapAfter("Big ");
    EXPECT_EQ(view->text(), "Big Game");
    EXPECT_TRUE(page->runner->performed.empty());
}

}  // namespace
}  // namespace quellan
