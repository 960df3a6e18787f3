/*
 * Presents a share sheet in a window, taps its buttons by title and checks what reaches the
 * pasteboard, the URL opener or an activity added by the host. One item asks which activity was
 * chosen and the other gives a fixed link, so the results show that items are read after the
 * choice. The pasteboard and the workspace are shared objects, so the fixture sets them up for
 * each test and takes back the opener, which points to the fixture.
 */
#include "platform/services/ActivityViewController.h"

#include "platform/base/Workspace.h"
#include "platform/services/Pasteboard.h"
#include "tests/support/HostTexts.h"
#include "tests/support/WindowTest.h"

namespace ui {

// Shares a different text for each activity, and nothing by mail.
class TestItem : public ActivityItemProvider {
public:
    explicit TestItem(std::string name) : name_(std::move(name)) {}

    std::string item() override {
        return activityType() == ActivityType::mail ? "" : name_ + " for " + activityType().value_or("nothing");
    }

private:
    std::string name_;
};

class LinkItem : public ActivityItemProvider {
public:
    std::string item() override { return "https://example.com/?a=1&b=ü"; }
};

class TestSheet : public ActivityViewController {
public:
    using ActivityViewController::ActivityViewController;

    // Returning no title leaves a button with the one it already has, so the tests still find
    // "Mail" and "Cancel".
    std::optional<std::string> titleForActivity(const std::optional<std::string>& type) override {
        return type == ActivityType::copy ? std::optional<std::string>("Copy Link") : std::nullopt;
    }
};

class ActivityViewControllerTest : public WindowTest {
protected:
    ActivityViewControllerTest() {
        window->setRootViewController(root);
        Workspace::shared().setOpeners([this](const Url& url) { opened.push_back(url.text()); }, {});
        Pasteboard::general().setText("before");
    }
    ~ActivityViewControllerTest() override {
        window->setRootViewController({});
        Workspace::shared().setOpeners({}, {});
    }

    void present(const std::vector<std::string>& excluded = {}) {
        auto sheet = make<TestSheet>(std::vector<Ref<ActivityItemProvider>>{make<TestItem>("text"), make<LinkItem>()});
        sheet->setExcludedActivityTypes(excluded);
        root->present(sheet, true);
        MainQueue::runFor(1);
    }

    Ref<Label> button(const std::string& title) const { return label(*window, title); }

    void choose(const std::string& title) {
        // button() gives null when the title is not on screen, and the result is dereferenced
        // unchecked, so the sheet must be showing this title.
        tap(*button(title));
        MainQueue::runFor(1);
        EXPECT_FALSE(root->presentedViewController());
    }

    const Ref<ViewController> root = make<ViewController>();
    std::vector<std::string> opened;
};

TEST_F(ActivityViewControllerTest, ItemsAreReadForTheActivityThatWasChosen) {
    present();
    choose("Cancel");
    EXPECT_EQ(Pasteboard::general().text(), "before");

    present();
    choose("Copy Link");
    EXPECT_EQ(Pasteboard::general().text(), "text for copy\nhttps://example.com/?a=1&b=ü");

    // The first item has nothing to share by mail, so the body holds the link alone. It is
    // percent-encoded as UTF-8: "&" becomes %26 and "ü" becomes %C3%BC.
    present();
    choose("Mail");
    EXPECT_EQ(opened, std::vector<std::string>{"mailto:?body=https%3A%2F%2Fexample.com%2F%3Fa%3D1%26b%3D%C3%BC"});
}

TEST_F(ActivityViewControllerTest, TheHostAddsActivitiesAndAPageExcludesThem) {
    // The handler shares ownership of this list, so it stays valid even if the offer, which this
    // test does not withdraw, is kept longer than the test runs.
    auto printed = std::make_shared<std::vector<std::string>>();
    ActivityViewController::offer(
        {ActivityType::print, "Print", [printed](const std::vector<std::string>& items) { *printed = items; }});
    present({ActivityType::print, ActivityType::mail});
    EXPECT_FALSE(button("Print"));
    EXPECT_FALSE(button("Mail"));
    choose("Cancel");

    present();
    choose("Print");
    EXPECT_EQ(*printed, (std::vector<std::string>{"text for print", "https://example.com/?a=1&b=ü"}));
}

TEST_F(ActivityViewControllerTest, TheHostTranslatesTitles) {
    // The translation lasts as long as this object, so it must outlive the sheet.
    HostTexts german(R"({"SHARE_SHEET_MAIL": "E-Mail", "ACTION_CANCEL": "Abbrechen"})");
    present();
    EXPECT_TRUE(button("E-Mail"));
    choose("Abbrechen");
}

}  // namespace ui
