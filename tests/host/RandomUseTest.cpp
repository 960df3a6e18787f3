#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <sstream>

#include "host/pages/Tabs.h"
#include "host/screens/OpenScreen.h"
#include "kit/base/NetworkObserver.h"
#include "platform/controllers/NavigationController.h"
#include "platform/services/StoreAccount.h"
#include "quellan/debug/DebugNotificationCenter.h"
#include "quellan/flow/PopToRootProviding.h"
#include "quellan/search/SearchHintsViewController.h"
#include "quellan/search/SearchViewController.h"
#include "tests/host/Comparison.h"
#include "tests/host/RandomUser.h"
#include "tests/host/RestingLists.h"
#include "tests/host/UnreliableStore.h"
#include "tests/support/WindowTest.h"

namespace host {
namespace {

using namespace ui;

// Records all pages that were shown, to find those that are not released.
class SeenPages {
public:
    void note(ViewController& page) {
        if (std::ranges::none_of(pages_, [&](const auto& seen) { return seen.page.lock() == &page; })) {
            pages_.push_back({page, className(page)});
        }
        for (const auto& child : page.children()) note(*child);
        ViewController* presented = page.presentedViewController();
        if (presented && presented->presentingViewController() == &page) note(*presented);
    }

    // The pages that still exist, but don't belong to `root` or its children. Search pages may retain hidden hints.
    std::string kept(ViewController* root) const {
        SeenPages present;
        if (root) present.note(*root);
        std::ostringstream names;
        for (const Seen& seen : pages_) {
            Ref<ViewController> page = seen.page.lock();
            bool isPresent = std::ranges::any_of(present.pages_,
                                                 [&](const Seen& other) { return page && other.page.lock() == page; });
            bool mayWait = root && ui::as<quellan::SearchHintsViewController>(page);
            if (page && !isPresent && !mayWait) names << seen.name << " ";
        }
        return names.str();
    }

private:
    struct Seen {
        Weak<ViewController> page;
        std::string name;
    };

    std::vector<Seen> pages_;
};

class RandomUseTest : public WindowTest {
protected:
    void start(unsigned seed) {
        Catalogue::shared()->simulateMedia();
        app = ui::make<PodcastApp>(connection, libraryFile);
        // Without cookies, pages that fail draw no diagnostic image.
        CookieStorage::shared().setCookies(*AccountStore::shared().activeAccount()->identifier, {});
        store = ui::make<UnreliableStore>(app->bootstrap().storeDataProvider(), seed);
        app->bootstrap().setStoreDataProvider(store);
        app->openIn(*window);
        MainQueue::runFor(SampleScreen::timeToSettle);
    }

    void end() {
        window->setRootViewController({});
        app = nullptr;
        settle();
    }

    // Waits for all responses, reloads failed pages, and returns to the first page of each tab.
    void goHome() {
        constexpr double timeOfLateAnswers = 10;
        UserDefaults::setStandard(ui::make<UserDefaults>());
        quellan::DebugNotificationCenter::shared().popAllCards();
        store->isReliable = true;
        store->giveUpWaiting();
        MainQueue::runFor(timeOfLateAnswers);
        for (bool isReachable : {false, true}) {
            velmora::NetworkObserver::report(isReachable, false, true);
            MainQueue::runFor(SampleScreen::timeToSettle);
        }
        Setting().apply();
        signIn(SampleDevice::owner);
        app->episodes()->player()->stop();
        do {
            app->tabs().dismiss(false);
            MainQueue::runFor(SampleScreen::timeToSettle);
        } while (app->tabs().presentedViewController());  // another page may have waited to be presented
        app->tabs().setTransientViewController({}, false);
        for (const auto& tab : app->tabs().viewControllers()) {
            quellan::popToRoot(*tab, false);
            endEditing(*tab);
        }
        closePreview();
        settle();
    }

    // Closes the preview in the selected tab, if any, with a tap beside its card.
    void closePreview() {
        if (window->subviews().back() == &app->tabs().view()) return;
        tap({1, 300});
        MainQueue::runFor(SampleScreen::timeToSettle);
    }

    static void endEditing(ViewController& page) {
        if (page.isEditing()) page.setEditing(false, false);
        for (const auto& child : std::vector(page.children())) endEditing(*child);
    }

    // Images of the first page of each tab, after a refresh.
    std::vector<Ref<Bitmap>> picturesOfTabs() {
        std::vector<Ref<Bitmap>> pictures;
        for (size_t tab = 0; tab < app->tabs().viewControllers().size(); ++tab) {
            app->tabs().setSelectedIndex(int(tab));
            settle();
            quellan::popToRoot(*app->tabs().selectedViewController(), false);
            settle();
            endSearch();
            goToStart(*window);
            host::drag({100, 200}, {100, 600});
            MainQueue::runFor(SampleScreen::timeToSettle);
            goToStart(*window);  // rows that reappear have their former offset
            MainQueue::runFor(SampleScreen::timeToSettle);
            pictures.push_back(pictureOfApp());
        }
        app->tabs().setSelectedIndex(0);
        settle();
        return pictures;
    }

    // Clears the last search, which the search page keeps.
    void endSearch() {
        auto* stack = dynamic_cast<NavigationController*>(app->tabs().selectedViewController());
        auto* page = stack ? dynamic_cast<quellan::SearchViewController*>(stack->topViewController()) : nullptr;
        if (!page) return;
        page->baseSearchContainer()->searchHeaderView().setSource(quellan::SearchSource::store);
        page->baseSearchContainer()->searchHeaderView().setSearchTerm("");
        MainQueue::runFor(SampleScreen::timeToSettle);
    }

    static void goToStart(View& view) {  // all lists, also those that become visible
        if (auto* list = dynamic_cast<ScrollView*>(&view)) {
            list->setContentOffset(list->offsetRange().origin());
            list->layoutIfNeeded();
        }
        for (const auto& subview : std::vector(view.subviews())) goToStart(*subview);
    }

    static Ref<Bitmap> pictureOfApp() {  // without the status bar, which shows the time
        Size size = Screen::main().bounds().size();
        constexpr double top = StatusBarWindow::height;
        return pictureOfScreen(1)->cropped({0, top, size.width, size.height - top});
    }

    // The first result of listsPastTheirEnd(), which is called for each frame.
    std::string listsPastEnd;
    const Subscription frames = MainQueue::addStep(MainQueue::Step::drawing, [this] {
        if (listsPastEnd.empty()) listsPastEnd = listsPastTheirEnd();
    });

    const Ref<Connection> connection = ui::make<Connection>();
    const Ref<UserDefaults> libraryFile = ui::make<UserDefaults>();
    Ref<PodcastApp> app;
    Ref<UnreliableStore> store;
};

// The first and the last seed. Can be set by the environment variable RANDOM_USE: 17 or 100-100000.
std::pair<unsigned, unsigned> seeds() {
    const char* wish = std::getenv("RANDOM_USE");
    unsigned first = 1, last = 8;
    if (wish && std::sscanf(wish, "%u-%u", &first, &last) == 1) last = first;
    return {first, last};
}

TEST_F(RandomUseTest, TheAppReturnsToItsInitialState) {
    constexpr int steps = 40;
    const Date noon = clock->date();
    auto [first, last] = seeds();
    for (unsigned seed = first; seed <= last; ++seed) {
        clock->setDate(noon);  // otherwise, midnight may be between two images
        start(seed);
        store->isReliable = false;
        SeenPages seen;
        RandomUser user(seed, *app);
        for (int step = 0; step < steps; ++step) {
            user.takeStep();
            seen.note(app->tabs());
            ASSERT_EQ(listsPastEnd, "") << "rested past their end";
        }

        goHome();
        auto pictures = picturesOfTabs();
        ASSERT_EQ(seen.kept(&app->tabs()), "") << "were left and are still there";
        end();
        ASSERT_EQ(seen.kept(nullptr), "") << "are still there without the app";

        start(seed);  // with the changed library
        auto expected = picturesOfTabs();
        app->episodes()->playEpisode(SampleLibrary::uuid(RandomUser::episode));
        end();
        ASSERT_EQ(listsPastEnd, "") << "rested past their end, back on the first pages";
        for (size_t tab = 0; tab < pictures.size(); ++tab) {
            std::string name = "random-use-" + std::to_string(seed) + "-tab-" + std::to_string(tab);
            ASSERT_TRUE(looksLike(*pictures[tab], *expected[tab], name));
        }
    }
}

}  // namespace
}  // namespace host
