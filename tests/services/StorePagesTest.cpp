/*
 * Uses the store's pages as a person would, with taps and typed text in a window, and checks how
 * they close, what they save and whether they are freed. The review page leaves closing to its
 * delegate, while the account page closes itself, both when presented and when pushed on a stack.
 * Purchase intents are checked by a record of their callbacks. The keyboard height, the active
 * account and the openers are shared state, so the destructor resets them.
 */
#include "platform/services/AccountPage.h"
#include "platform/services/ComposeReviewPage.h"
#include "platform/services/PurchaseIntent.h"

#include "platform/base/Workspace.h"
#include "platform/controllers/NavigationController.h"
#include "platform/services/OwnReviews.h"
#include "platform/services/StoreAccount.h"
#include "platform/text/Keyboard.h"
#include "tests/support/WindowTest.h"

namespace ui {

// Dismisses the page, and records that it was finished.
class ReviewDelegate : public Object, public virtual ComposeReviewPageDelegate {
public:
    void didFinish(ComposeReviewPage& page) override {
        ++finished;
        page.dismissAnimated(true);
    }

    int finished = 0;
};

class StorePagesTest : public WindowTest {
protected:
    StorePagesTest() { window->setRootViewController(root); }
    ~StorePagesTest() override {
        window->setRootViewController({});
        Keyboard::setHeight(0);
        AccountStore::shared().setActiveAccount({});
        Workspace::shared().setOpeners({}, {});
    }

    void present(const Ref<StorePage>& page) {
        page->prepare();
        root->present(page, true);
        MainQueue::runFor(1);
    }

    // Hides the overloads of WindowTest::tap, so taps on a view or a point have to name the base
    // class. A failed assertion ends only this helper.
    void tap(const std::string& text) {
        Ref<Label> found = label(*window, text);
        ASSERT_TRUE(found) << text;
        WindowTest::tap(*found);
        MainQueue::runFor(1);
    }

    // Finds the stars from the hint below them: star 3 is 30 points above its middle, and the
    // others follow in steps of 44. Star 1 is thus 88 points to the left of star 3.
    void tapStar(int star) {
        Point hint = middle(*label(*window, "Tap a Star to Rate"));
        WindowTest::tap(hint + Point{(star - 3) * 44.0, -30});
    }

    Ref<ComposeReviewPage> reviewPage() const {
        auto page = make<ComposeReviewPage>(url);
        page->setDelegate(delegate);
        return page;
    }

    const Url url = *Url::parse("https://store.example/review");
    const Ref<NavigationController> root = make<NavigationController>();
    const Ref<ReviewDelegate> delegate = make<ReviewDelegate>();
};

TEST_F(StorePagesTest, AReviewIsSentOnceItHasStars) {
    // The block below drops the test's own reference, so this weak one shows whether the page is
    // freed after it is dismissed.
    Weak<ComposeReviewPage> freed;
    {
        auto page = reviewPage();
        present(page);
        freed = page;
    }
    tap("Send");
    EXPECT_EQ(delegate->finished, 0);
    // The later tap replaces the rating, so 4 stars are saved.
    tapStar(2);
    tapStar(4);
    WindowTest::tap(Point{100, 150});
    Window::insertText("Good");
    Window::pressReturn();  // moves to the text field
    Window::insertText("Tw");
    WindowTest::tap(Point{100, 300});  // inside the text field, below its first line
    // The tap left the cursor behind "Tw", so this completes "Two". Return now adds a line break,
    // where in the field above it moved on.
    Window::insertText("o");
    Window::pressReturn();
    Window::insertText("lines");
    tap("Send");
    EXPECT_EQ(delegate->finished, 1);
    EXPECT_EQ(OwnReviews::shared().review(url), (Review{4, "Good", "Two\nlines"}));
    EXPECT_FALSE(root->presentedViewController());
    EXPECT_FALSE(freed.lock());

    present(reviewPage());  // is filled in with the sent review
    tapStar(1);
    // Cancelling tells the delegate as well, but the saved review keeps its 4 stars.
    tap("Cancel");
    EXPECT_EQ(delegate->finished, 2);
    EXPECT_EQ(OwnReviews::shared().review(url)->stars, 4);

    Device::current().setLayoutDirection(LayoutDirection::rightToLeft);
    present(reviewPage());
    tapStar(1);
    tap("Send");
    EXPECT_EQ(OwnReviews::shared().review(url)->stars, 1) << "stars count from the left in every language";
}

TEST_F(StorePagesTest, TheEditedTextStaysAboveTheKeyboard) {
    Keyboard::setHeight(300);
    auto page = reviewPage();
    present(page);
    WindowTest::tap(Point{100, 250});
    // Adds enough lines that the page has to scroll to keep the cursor in view.
    for (int line = 0; line < 30; ++line) Window::pressReturn();
    settle();
    const ScrollView& scrollView = *page->contentScrollView();
    double visibleEnd = window->bounds().height - 300;
    double lowest = scrollView.offsetRange().maxY();
    // The cursor's line only has to be in view, so the offset may be up to 20 points from the end.
    EXPECT_NEAR(scrollView.contentOffset().y, lowest, 20);
    // Scrolled to its end, the content must stop at the upper edge of the keyboard. In a window
    // 800 points high, 500 points of it would be in view.
    EXPECT_NEAR(scrollView.contentSize().height - lowest, visibleEnd, 0.1);
}

TEST_F(StorePagesTest, TheAccountPageClosesItselfWhetherPresentedOrPushed) {
    AccountStore::shared().setActiveAccount(StoreAccount{12, "Ada"});
    std::vector<std::string> opened;
    Workspace::shared().setOpeners([&](const Url& address) { opened.push_back(address.text()); }, {});
    present(make<AccountPage>(url));
    EXPECT_TRUE(label(*window, "Ada"));
    EXPECT_TRUE(label(*window, "Account 12"));
    tap("Manage Account");
    EXPECT_EQ(opened, std::vector<std::string>{url.text()});
    tap("Done");
    EXPECT_FALSE(root->presentedViewController());

    AccountStore::shared().setActiveAccount({});
    root->setViewControllers({make<ViewController>()});
    Weak<AccountPage> freed;
    {
        // Only the stack holds the page after this block, so popping it must free it.
        auto page = make<AccountPage>();
        root->push(page, true);
        freed = page;
    }
    MainQueue::runFor(1);
    EXPECT_TRUE(label(*window, "Not Signed In"));
    EXPECT_FALSE(label(freed.lock()->view(), "Done")) << "the stack has a bar already";
    // This button is found in the window but not in the page's own view, and it pops the page.
    tap("Done");
    EXPECT_EQ(root->viewControllers().size(), 1u);
    EXPECT_FALSE(freed.lock());
}

TEST_F(StorePagesTest, APurchaseIntentReachesItsApp) {
    EXPECT_FALSE(PurchaseIntent::create("", "coins"));
    auto intent = PurchaseIntent::create("com.example.game", "coins");
    ASSERT_TRUE(intent);
    std::vector<std::string> record;
    auto note = [&](const Ref<Error>& error) { record.push_back(error ? error->description() : "sent"); };
    intent->send(note);
    // Delivers the first answer while there is no receiver yet, which gives the error expected
    // below.
    MainQueue::runFor(0);
    PurchaseIntent::setReceiver([&](const PurchaseIntent& intent) { record.push_back(intent.productId()); });
    intent->send(note);
    EXPECT_EQ(record.size(), 1u);
    MainQueue::runFor(0);
    // The receiver refers to the local record, so it is taken back before the test returns.
    PurchaseIntent::setReceiver({});
    EXPECT_EQ(record,
              (std::vector<std::string>{
                  "The app has no receiver for purchases from com.example.game: call PurchaseIntent::setReceiver",
                  "coins", "sent"}));
}

}  // namespace ui
