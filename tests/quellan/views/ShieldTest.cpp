#include "kit/base/LoadError.h"
#include "platform/controllers/TabBarController.h"
#include "platform/controls/ActivityIndicator.h"
#include "platform/controls/Button.h"
#include "platform/services/StoreAccount.h"
#include "platform/views/ContentUnavailableView.h"
#include "quellan/views/DiagnosticBackdrop.h"
#include "quellan/views/ErrorViewController.h"
#include "quellan/views/LoadingShieldView.h"
#include "quellan/views/LoadingViewController.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

struct ShieldTest : ui::WindowTest {
    ShieldTest() { ui::CookieStorage::shared().setCookies(ui::CookieStorage::nobody, {{"xp_ci", "3z2MSpXsz5"}}); }
    ~ShieldTest() override {
        NetworkObserver::report(true, false, true);
        ui::CookieStorage::shared().setCookies(ui::CookieStorage::nobody, {});
    }

    static void runFor(double seconds) { ui::MainQueue::runFor(seconds); }

    template <class View>
    static Ref<View> part(const ui::View& view) {
        for (const auto& subview : view.subviews()) {
            if (auto found = ui::as<View>(subview)) return found;
        }
        return {};
    }

    // The recorded events, each described by the fields that differ between them.
    std::vector<std::string> events() const {
        std::vector<std::string> events;
        for (const auto& event : store->recorder->events()) {
            for (const char* key : {"text", "targetId", "pageUrl", "error"}) {
                if (auto field = event.find(key); field != event.end()) events.push_back(*field->second.text());
            }
        }
        return events;
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<StoreDataProviderProtocol> wrapper = makeCurrent(store);
};

// Loading.

TEST_F(ShieldTest, TheSpinnerAppearsAfterASecondAndTheDotAfterFive) {
    auto shield = make<LoadingShieldView>(window->bounds());
    auto spinner = part<ui::ActivityIndicator>(*shield);
    auto dot = shield->subviews().back();
    auto backdrop = part<DiagnosticBackdrop>(*shield);

    window->addSubview(shield);
    runFor(0.9);
    shield->removeFromSuperview();
    runFor(10);
    EXPECT_EQ(spinner->alpha(), 0);
    EXPECT_FALSE(shield->isAnimating());

    window->addSubview(shield);
    runFor(0.9);
    EXPECT_EQ(spinner->alpha(), 0);
    EXPECT_FALSE(backdrop->image());
    runFor(0.2);
    EXPECT_EQ(spinner->alpha(), 1);
    EXPECT_LT(std::get<double>(spinner->layer().shown("opacity")), 1);
    runFor(3.8);
    EXPECT_EQ(std::get<double>(spinner->layer().shown("opacity")), 1);
    EXPECT_TRUE(dot->isHidden());
    EXPECT_TRUE(events().empty());
    runFor(0.2);
    EXPECT_FALSE(dot->isHidden());
    EXPECT_EQ(events(), std::vector<std::string>{"Passed 5.0s threshold"});
    EXPECT_EQ(backdrop->frame(), ui::Rect(137.5, 0, 100, 100));

    shield->removeFromSuperview();
    EXPECT_EQ(spinner->alpha(), 0);
    EXPECT_TRUE(dot->isHidden());
    shield->setShowsImmediately(true);
    window->addSubview(shield);
    EXPECT_EQ(spinner->alpha(), 1);
}

TEST_F(ShieldTest, TheDiagnosticCodeIsRetriedWhenShownAgain) {
    ui::CookieStorage::shared().setCookies(ui::CookieStorage::nobody, {});
    auto shield = make<LoadingShieldView>();
    auto backdrop = part<DiagnosticBackdrop>(*shield);
    ui::OutputCapture output;
    shield->setAnimating(true);
    runFor(1);
    EXPECT_EQ(output.logged(),
              std::vector<std::string>{"Debug: Could not make diagnostic image, reason: noClientIdentifier"});
    EXPECT_FALSE(backdrop->image());
    shield->setAnimating(true);
    runFor(1);
    EXPECT_EQ(output.logged().size(), 1u) << "the reason is logged only once";
    ui::CookieStorage::shared().setCookies(ui::CookieStorage::nobody, {{"xp_ci", "3z2MSpXsz5"}});
    shield->setAnimating(true);
    runFor(1);
    EXPECT_TRUE(backdrop->image());
}

TEST_F(ShieldTest, LoadingPageKeepsThePageMargins) {
    auto page = make<LoadingViewController>();
    EXPECT_EQ(page->title(), "");
    window->setRootViewController(page);
    settle();
    EXPECT_EQ(page->view().layoutMargins(), ui::EdgeInsets(0, 20, 0, 20));
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    settle();
    EXPECT_EQ(page->view().layoutMargins(), ui::EdgeInsets(0, 52, 0, 52));
}

// Errors.

TEST_F(ShieldTest, TheErrorsButtonDependsOnTheNetwork) {
    int retries = 0;
    auto page = make<ErrorViewController>();
    window->setRootViewController(page);
    page->setError(make<LoadError>(LoadError::Kind::failed));
    auto message = part<ui::ContentUnavailableView>(page->view());
    settle();
    EXPECT_FALSE(message->buttonTitle());

    page->setRetryHandler([&] { ++retries; });
    settle();
    EXPECT_EQ(message->title(), "Couldn’t Load This Page");
    EXPECT_EQ(message->buttonTitle(), "Retry");
    auto button = part<ui::Button>(*message);
    tap(*button);
    EXPECT_EQ(retries, 1);

    NetworkObserver::report(false, true, true);
    settle();
    EXPECT_EQ(message->title(), "Airplane Mode Is On");
    EXPECT_EQ(message->buttonTitle(), "Settings");
    ui::OutputCapture output;  // without a host, opened URLs are printed
    tap(*button);
    EXPECT_EQ(output.printed().size(), 1);
    EXPECT_EQ(retries, 1);

    NetworkObserver::report(true, false, true);
    settle();
    EXPECT_EQ(retries, 2);
    EXPECT_EQ(message->buttonTitle(), "Retry");
    page->setRetryHandler({});
    EXPECT_FALSE(message->buttonTitle());
}

TEST_F(ShieldTest, ErrorsAndRetriesAreCounted) {
    struct Presenter : ui::Object, MetricsPagePresenter {
        explicit Presenter(Ref<StoreDataProviderProtocol> store) : store(std::move(store)) {}

        void viewDidLoad() override {}
        void reload(bool isRefresh) override { reloads += isRefresh; }
        std::optional<MetricsPage> metricsPage() const override {
            return MetricsPage{PageMetricsEvent(nullptr, "app:/today")};
        }
        Ref<StoreDataProviderProtocol> storeDataProvider() const override { return store; }

        Ref<StoreDataProviderProtocol> store;
        int reloads = 0;
    };
    auto presenter = make<Presenter>(store);
    auto shield = makeErrorShieldView(make<ui::Error>("no answer"), *presenter);
    EXPECT_EQ(events(), (std::vector<std::string>{"app:/today", "no answer"}));
    shield->retryHandler()();
    EXPECT_EQ(presenter->reloads, 1);
    EXPECT_EQ(events().back(), "retry");

    presenter = nullptr;
    shield->retryHandler()();
    EXPECT_EQ(events().size(), 3);
}

TEST_F(ShieldTest, ErrorPageOverTheTabsReturnsToTheFormerTab) {
    auto tabs = make<ui::TabBarController>();
    tabs->setViewControllers({make<ui::ViewController>(), make<ui::ViewController>()});
    window->setRootViewController(tabs);
    auto page = make<ErrorViewController>();
    page->setPreviouslySelectedTab(1);
    tabs->setTransientViewController(page, false);
    settle();
    page->present(make<ui::ViewController>(), false);
    settle();
    EXPECT_EQ(tabs->selectedIndex(), 1);

    tabs->setTransientViewController(page, false);
    settle();
    tabs->setSelectedIndex(0);
    settle();
    EXPECT_EQ(tabs->selectedIndex(), 0);
}

}  // namespace
}  // namespace quellan
