/*
 * Lists sample screens for pages that the platform's services provide: the share sheet, the form
 * for a review and the account page. Each opener first puts the data its page needs into a shared
 * store where there is one, then makes the page and hands it to present, which shows it over a
 * specimen view.
 */
#include "host/screens/SampleScreen.h"
#include "host/screens/specimen/Specimen.h"
#include "platform/services/ActivityViewController.h"
#include "platform/services/OwnReviews.h"
#include "platform/services/StoreAccount.h"
#include "platform/services/StorePages.h"

namespace host {

using namespace ui;

namespace {

class Address : public ActivityItemProvider {
public:
    std::string item() override { return "https://podcasts.example/last-night-train"; }
};

// Gives the window a fresh root controller, so nothing of an earlier screen stays behind the page.
// The root has to be in the window before it can present.
void present(Window& window, const Ref<ViewController>& page) {
    auto root = ui::make<ViewController>();
    root->setView(ui::make<Specimen>());
    window.setRootViewController(root);
    root->present(page, true);
}

// The review is stored under the same address that the page is made with, and before the page is
// made. All reviews here share that address, so an empty one must be stored too, or "review-empty"
// could show the text left by "review".
void openReview(Window& window, const Review& review) {
    Url url = *Url::parse("https://podcasts.example/last-night-train/review");
    OwnReviews::shared().setReview(url, review);
    present(window, ui::make<ComposeReviewPage>(url));
}

// An empty account stands for being signed out. The account store is shared by the whole process,
// so the former account is put back once the page has been prepared and presented.
void openAccount(Window& window, const std::optional<StoreAccount>& account) {
    auto former = AccountStore::shared().activeAccount();
    AccountStore::shared().setActiveAccount(account);
    auto page = ui::make<AccountPage>(Url::parse("https://podcasts.example/account"));
    page->prepare();
    present(window, page);
    AccountStore::shared().setActiveAccount(former);
}

}  // namespace

// The open actions run after this function has returned, so those that need written or account
// copy them with [=].
std::vector<SampleScreen> servicesScreens() {
    const Review written{
        4, "Keeps Me Company on the Way Home",
        "I began with the episode about the ferry towns and could not stop. The sound is so close that "
        "I looked round for the gulls.\n\nOnly the breaks in the middle could be shorter."};
    const StoreAccount account{4711, "Clara Lindqvist"};
    return {
        {.name = "share-sheet",
         .open =
             [](Window& window) {
                 present(window,
                         ui::make<ActivityViewController>(std::vector<Ref<ActivityItemProvider>>{ui::make<Address>()}));
             }},
        {.name = "review-empty", .open = [](Window& window) { openReview(window, {}); }, .readsBothWays = true},
        {.name = "review",
         .open = [=](Window& window) { openReview(window, written); },
         .textSizes = {ContentSizeCategory::accessibilityLarge}},
        {.name = "account", .open = [=](Window& window) { openAccount(window, account); }},
        {.name = "account-signed-out",
         .open = [](Window& window) { openAccount(window, {}); },
         .sizes = {SampleScreen::phone}},
    };
}

}  // namespace host
