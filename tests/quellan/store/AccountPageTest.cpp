/*
 * Drives the account page by taps and typed text, against a store that answers only when a test
 * tells it to. A null account as the answer leaves the page with its sign-in form, whose name and
 * password fields sit in items 0 and 1 of section 0, while a real account brings a header and rows
 * with actions. Cells exist only once the list has content, so the tests answer the first request
 * before they touch a field or a row.
 */
#include "kit/models/Account.h"
#include "platform/controls/ActivityIndicator.h"
#include "platform/text/TextField.h"
#include "quellan/store/AccountViewController.h"
#include "quellan/views/TextInputCollectionViewCell.h"
#include "tests/quellan/store/StoreListTest.h"

namespace quellan {
namespace {

struct AccountPageTest : StoreListTest {
    ui::CollectionView& list() const { return page->collectionView(); }
    ui::TextField& field(int item) const {
        return ui::as<TextInputCollectionViewCell>(list().cellForItem({0, item}))->textInputField();
    }
    void fillIn(const std::string& name, const std::string& password) const {
        field(0).becomeFirstResponder();
        field(0).insertText(name);
        field(1).becomeFirstResponder();
        field(1).insertText(password);
    }
    bool isWorking() const {
        return ui::as<ui::ActivityIndicator>(page->navigationItem().leftItem()->customView())->isAnimating();
    }
    static Ref<Account> account() {
        auto account = make<Account>();
        account->name = "Robin";
        account->subtitle = "Payments";
        // Far larger than a row should become: the header's height is later checked to stay below
        // 120, although the picture is 300 high.
        account->picture = make<ui::Image>(make<ui::Bitmap>(600, 300));
        // The null action makes a row that can be tapped but has nothing to perform.
        account->rows = {{"Purchased", make<Action>()}, {"Nowhere", nullptr}};
        return account;
    }

    // Base classes are constructed before members, so the stack is already in the window and the
    // store is current when the page is pushed. The page's first request is therefore waiting when
    // a test body starts.
    const Ref<AccountViewController> page = show(make<AccountViewController>(StoreBag{"https://help.example/"}));
};

TEST_F(AccountPageTest, TheUserSignsInWithNameAndPassword) {
    EXPECT_TRUE(failsAndRetries(*page));
    answer(Ref<Account>());
    EXPECT_EQ(field(0).frame().x, field(1).frame().x);
    // Both fields are still empty here, so the tap must not start a sign-in.
    tap(*label(list(), "Sign In"));
    EXPECT_FALSE(isWorking());

    fillIn("robin", "secret");
    ui::MainQueue::runFor(1);  // avoids a double tap
    EXPECT_EQ(label(list(), "Sign In")->textColor(), list().tintColor());
    tap(*label(list(), "Sign In"));
    settle();
    EXPECT_EQ(store->asked.back(), "signIn robin secret");
    EXPECT_TRUE(isWorking());
    EXPECT_FALSE(ui::Responder::firstResponder());
    store->fail();
    ui::MainQueue::runFor(1);
    EXPECT_FALSE(isWorking());
    // The form keeps what was typed after a failure, which lets the next tap on the button sign in
    // without filling the fields again.
    EXPECT_EQ(field(0).text(), "robin");
    EXPECT_TRUE(label(list(), "You could not be signed in. Check name and password, and try again."));

    tap(*label(list(), "Sign In"));
    settle();
    answer(account());
    EXPECT_TRUE(label(list(), "Robin"));
    EXPECT_LT(list().cellForItem({0, 0})->frame().height, 120);  // independent of the photo's size
    tap(*label(list(), "Purchased"));
    tap(*label(list(), "Nowhere"));
    ui::MainQueue::runFor(1);
    // Two rows were tapped but one action is recorded, because "Nowhere" has none. Neither row may
    // stay selected.
    EXPECT_EQ(root->runner->performed.size(), 1u);
    EXPECT_TRUE(list().indexPathsForSelectedItems().empty());
}

TEST_F(AccountPageTest, TheUserCanSignInWithTheKeyboard) {
    answer(Ref<Account>());
    ui::Window::editNextField();
    ui::Window::insertText("robin");
    ui::Window::pressReturn();
    ui::Window::insertText("sec");
    // With two fields the focus goes from password to name and round to password again. "ret"
    // completes "secret" only if the field still holds "sec" and typing goes on at its end.
    for (int times = 0; times < 2; ++times) ui::Window::editNextField();  // back to the same field
    ui::Window::insertText("ret");
    EXPECT_EQ(field(0).text(), "robin");
    ui::Window::pressReturn();
    EXPECT_EQ(store->asked.back(), "signIn robin secret");
}

TEST_F(AccountPageTest, ATapOnACaptionFocusesItsField) {
    answer(Ref<Account>());
    // The password comes first, so the name's turn has to take the focus away from another field.
    for (int row : {1, 0}) {
        tap(*label(list(), row == 0 ? "Name" : "Password"));
        EXPECT_TRUE(field(row).isFirstResponder());
    }
}

TEST_F(AccountPageTest, ATapBesideTheRowsEndsTyping) {
    answer(Ref<Account>());
    field(0).becomeFirstResponder();
    tap(field(0));
    tap(*list().cellForItem({0, 1}));
    EXPECT_TRUE(ui::Responder::firstResponder());
    tap({180, 600});
    EXPECT_FALSE(ui::Responder::firstResponder());
}

TEST_F(AccountPageTest, TypingContinuesAfterThePageIsResized) {
    answer(Ref<Account>());
    fillIn("robin", "sec");
    // Holds the field itself rather than looking it up again, so the checks below prove that the
    // very same object keeps the focus and its text through the new layout.
    Ref<ui::TextField> password = field(1);
    double width = list().cellForItem({0, 1})->frame().width;
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    ui::MainQueue::runFor(1);
    EXPECT_GT(list().cellForItem({0, 1})->frame().width, width);
    EXPECT_TRUE(password->isFirstResponder());
    password->insertText("ret");
    settle();
    tap(*label(list(), "Sign In"));
    EXPECT_EQ(store->asked.back(), "signIn robin secret");
}

TEST_F(AccountPageTest, TheHelpForForgottenPasswordsIsALink) {
    answer(Ref<Account>());
    tap(*label(list(), "Forgotten your password?"));
    EXPECT_EQ(root->runner->performed.size(), 1u);
}

TEST_F(AccountPageTest, RowsAreMeasuredInTheCurrentTextSize) {
    answer(account());
    double height = list().cellForItem({1, 0})->frame().height;
    ui::ContentSizePreference::shared().setCategory(ui::ContentSizeCategory::extraExtraExtraLarge);
    ui::MainQueue::runFor(1);
    EXPECT_GT(list().cellForItem({1, 0})->frame().height, height);
}

}  // namespace
}  // namespace quellan
