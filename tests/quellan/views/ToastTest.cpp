#include "platform/controllers/AlertController.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/views/VLToastViewController.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

class ToastTest : public ui::WindowTest {
protected:
    struct TappedView : ui::View {
        using View::View;
        void touchesBegan(const ui::Touches&) override { ++taps; }
        int taps = 0;
    };

    static Ref<VLToastViewController> toast(std::string title, std::optional<std::string> message = {}) {
        return make<VLToastViewController>(std::move(title), std::move(message), bundleImage("ToastExclamation"));
    }
    static ui::View& card(const ui::ViewController& toast) { return *toast.view().subviews().front(); }
};

TEST_F(ToastTest, AToastPassesTouchesToTheApp) {
    auto page = make<TappedView>(window->bounds());
    window->addSubview(page);
    auto shown = toast("Added to Library");
    shown->present();
    ui::MainQueue::runFor(0.1);
    tap(card(*shown));  // while the toast is still appearing
    ui::MainQueue::runFor(1.5);
    tap(card(*shown));
    EXPECT_EQ(page->taps, 2);
    EXPECT_EQ(ui::Window::key(), window);

    Weak<VLToastViewController> freed = std::exchange(shown, nullptr);
    ui::MainQueue::runFor(0.2);
    EXPECT_TRUE(freed.lock());
    ui::MainQueue::runFor(0.2);
    EXPECT_FALSE(freed.lock());
    EXPECT_EQ(ui::Window::all().size(), 1);
}

TEST_F(ToastTest, TheCardIsAsHighAsItsTexts) {
    std::string longText;
    for (int word = 0; word < 60; ++word) longText += "longer ";
    struct Case {
        std::string title;
        std::optional<std::string> message;
        double height;
    };
    for (const Case& each :
         {Case{"Saved", "To Your Library", 250}, Case{"Saved", longText, 304}, Case{longText, longText, 331}}) {
        auto shown = toast(each.title, each.message);
        shown->present();
        settle();
        ui::Rect frame = card(*shown).frame();
        EXPECT_EQ(frame.size(), (ui::Size{250, each.height})) << each.title;
        EXPECT_EQ(frame.midX(), window->bounds().midX());
        EXPECT_NEAR(frame.midY(), window->bounds().midY(), 0.5);
        ui::MainQueue::runFor(2);
    }
}

TEST_F(ToastTest, TheToastWindowPresentsOneAlertAtATime) {
    auto above = make<VLToastPresentationWindow>();
    above->setHidden(false);
    auto first = make<ui::AlertController>("One", std::nullopt, ui::AlertStyle::alert);
    auto second = make<ui::AlertController>("Two", std::nullopt, ui::AlertStyle::alert);
    std::vector<bool> answers;
    for (const auto& alert : {first, first, second}) {
        above->presentAlertController(alert, false, [&](bool isPresented) { answers.push_back(isPresented); });
    }
    EXPECT_TRUE(answers.empty());
    settle();
    EXPECT_EQ(answers, (std::vector{true, true, false}));
}

}  // namespace
}  // namespace quellan
