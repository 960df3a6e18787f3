#include <cstdio>
#include <cstdlib>
#include <iostream>
#include <random>
#include <sstream>

#include "host/PodcastApp.h"
#include "host/pages/Tabs.h"
#include "host/screens/OpenScreen.h"
#include "kit/base/NetworkObserver.h"
#include "kit/providers/HostStore.h"
#include "quellan/flow/PopToRootProviding.h"
#include "tests/host/Comparison.h"
#include "tests/host/UnreliableStore.h"
#include "tests/support/WindowTest.h"

namespace host {
namespace {

using namespace ui;

// What can be opened by its address. Every new kind of page joins here.
constexpr const char* addresses[] = {
    "page/browse",
    "page/long-evenings",
    "page/broken",
    "podcast/owl-hours",
    "podcast/no-such-podcast",
    "episode/last-boat-to-ostrelle/8",
    "episode/owl-hours/3",
    "station-settings/on-the-way",
    "new-station",
    "library/shows",
    "library/downloadingEpisodes",
    "write-review/owl-hours",
    "finance",
    "charts",
};

// Somebody who uses the app at random, always the same way for the same number. Each step is printed before it is
// taken, so that it is known however the app ends.
class RandomUser {
public:
    RandomUser(unsigned seed, PodcastApp& app, UnreliableStore& store) : random_(seed), app_(app), store_(store) {
        std::cout << "Random use " << seed << std::endl;
        bool hasTablet = seed % 2;
        Device::current().setIdiom(hasTablet ? InterfaceIdiom::tablet : InterfaceIdiom::phone);
    }

    void takeStep() {
        struct Kind {
            int weight;
            void (RandomUser::*act)();
        };
        static constexpr Kind kinds[] = {{50, &RandomUser::tap},
                                         {18, &RandomUser::drag},
                                         {6, &RandomUser::hold},
                                         {10, &RandomUser::openAddress},
                                         {4, &RandomUser::resize},
                                         {4, &RandomUser::changeTextSize},
                                         {2, &RandomUser::changeDirection},
                                         {3, &RandomUser::type},
                                         {3, &RandomUser::changeStore}};
        int choice = number(100);
        for (const Kind& kind : kinds) {
            choice -= kind.weight;
            if (choice < 0) return (this->*kind.act)();
        }
    }

private:
    int number(int end) { return int(random_() % unsigned(end)); }
    Point place() {
        Rect screen = Screen::main().bounds();
        return {double(number(int(screen.width))), double(number(int(screen.height)))};
    }

    template <class... Parts>
    static void say(const Parts&... parts) {
        ((std::cout << "  ") << ... << parts) << std::endl;
    }
    void wait() { MainQueue::runFor(number(4) * 0.4); }

    void tap() {
        Point point = place();
        say("tap ", point.x, ", ", point.y);
        Window::touchUp(Window::touchDown(point), point);
        wait();
    }
    void hold() {
        Point point = place();
        say("hold ", point.x, ", ", point.y);
        Touch& touch = Window::touchDown(point);
        MainQueue::runFor(1);
        Window::touchUp(touch, point);
        wait();
    }
    void drag() {
        Point from = place(), to = number(2) ? place() : Point{from.x, place().y};
        say("drag ", from.x, ", ", from.y, " to ", to.x, ", ", to.y);
        host::drag(from, to);
        wait();
    }
    void type() {
        say("type");
        Window::insertText("Owl");
        if (number(2)) Window::pressReturn();
        wait();
    }
    void openAddress() {
        const char* address = addresses[number(std::size(addresses))];
        say("open ", address);
        app_.open(Catalogue::url(address));
        wait();
    }
    void resize() {
        bool isTablet = Device::current().idiom() == InterfaceIdiom::tablet;
        Size size = isTablet ? Size{320.0 + number(900), 400.0 + number(700)} : SampleScreen::phone;
        if (!isTablet && number(2)) size = {320, 568};
        say("resize to ", size.width, " × ", size.height);
        Screen::main().setBounds({{}, size});
        wait();
    }
    void changeTextSize() {
        auto category = ContentSizeCategory(number(int(ContentSizeCategory::accessibilityExtraExtraExtraLarge) + 1));
        say("text size ", int(category));
        ContentSizePreference::shared().setCategory(category);
        wait();
    }
    void changeDirection() {
        bool isReversed = Device::current().layoutDirection() == LayoutDirection::rightToLeft;
        say("read ", isReversed ? "from left to right" : "from right to left");
        Device::current().setLayoutDirection(isReversed ? LayoutDirection::leftToRight : LayoutDirection::rightToLeft);
        wait();
    }
    void changeStore() {
        store_.isReliable = !store_.isReliable;
        say("store is ", store_.isReliable ? "reliable" : "unreliable");
    }

    std::mt19937 random_;
    PodcastApp& app_;
    UnreliableStore& store_;
};

// All pages that were ever seen.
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

    // Those that are still there, though they are not part of the given one.
    std::string kept(ViewController* root) const {
        SeenPages present;
        if (root) present.note(*root);
        std::ostringstream names;
        for (const Seen& seen : pages_) {
            Ref<ViewController> page = seen.page.lock();
            bool isPresent = std::ranges::any_of(present.pages_,
                                                 [&](const Seen& other) { return page && other.page.lock() == page; });
            if (page && !isPresent) names << seen.name << " ";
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
    void start() {
        app = ui::make<PodcastApp>(connection, libraryFile);
        store = ui::make<UnreliableStore>(velmora::hostStore(), 0);
        velmora::useHostStore(store);
        app->openIn(*window);
        MainQueue::runFor(SampleScreen::timeToSettle);
    }

    // Closes all that stands over the tabs, once everything has come that was asked for. What has failed is loaded
    // again.
    void goHome() {
        constexpr double timeOfLateAnswers = 10;
        store->isReliable = true;
        store->giveUpWaiting();
        for (bool isReachable : {false, true}) velmora::NetworkObserver::report(isReachable, false, true);
        MainQueue::runFor(timeOfLateAnswers);
        Setting().apply();
        app->episodes()->player()->stop();
        app->tabs().dismiss(false);
        app->tabs().setTransientViewController({}, false);
        settle();
    }

    std::vector<Ref<Bitmap>> picturesOfTabs() {
        std::vector<Ref<Bitmap>> pictures;
        for (size_t tab = 0; tab < app->tabs().viewControllers().size(); ++tab) {
            app->tabs().setSelectedIndex(int(tab));
            MainQueue::runFor(SampleScreen::timeToSettle);
            quellan::popToRoot(*app->tabs().selectedViewController(), false);
            settle();
            goToStart(*window);
            host::drag({100, 200}, {100, 600});  // loads the page again
            MainQueue::runFor(SampleScreen::timeToSettle);
            pictures.push_back(pictureOfApp());
        }
        app->tabs().setSelectedIndex(0);
        return pictures;
    }

    static Ref<Bitmap> pictureOfApp() {  // below the status bar, which tells the time
        Size size = Screen::main().bounds().size();
        constexpr double top = StatusBarWindow::height;
        return pictureOfScreen(1)->cropped({0, top, size.width, size.height - top});
    }

    static void goToStart(const View& view) {
        if (auto* list = dynamic_cast<const ScrollView*>(&view)) {
            const_cast<ScrollView*>(list)->setContentOffset(list->offsetRange().origin());
        }
        for (const auto& subview : std::vector(view.subviews())) goToStart(*subview);
    }

    const Ref<Connection> connection = ui::make<Connection>();
    const Ref<UserDefaults> libraryFile = ui::make<UserDefaults>();
    Ref<PodcastApp> app;
    Ref<UnreliableStore> store;
};

// RANDOM_USE=17 or RANDOM_USE=100-100000 in the environment chooses others.
std::pair<unsigned, unsigned> seeds() {
    const char* chosen = std::getenv("RANDOM_USE");
    unsigned first = 1, last = 16;
    if (chosen && std::sscanf(chosen, "%u-%u", &first, &last) == 1) last = first;
    return {first, last};
}

TEST_F(RandomUseTest, TheAppEndsAsItBegan) {
    constexpr int steps = 40;
    auto [first, last] = seeds();
    for (unsigned seed = first; seed <= last; ++seed) {
        start();
        SeenPages seen;
        {
            RandomUser user(seed, *app, *store);
            for (int step = 0; step < steps; ++step) {
                user.takeStep();
                seen.note(app->tabs());
            }
        }
        goHome();
        auto pictures = picturesOfTabs();
        ASSERT_EQ(seen.kept(&app->tabs()), "");
        window->setRootViewController({});
        app = nullptr;
        settle();
        ASSERT_EQ(seen.kept(nullptr), "");

        start();
        auto expected = picturesOfTabs();
        for (size_t tab = 0; tab < pictures.size(); ++tab) {
            ASSERT_TRUE(looksLike(*pictures[tab], *expected[tab],
                                  "random-use-" + std::to_string(seed) + "-tab-" + std::to_string(tab)));
        }
        window->setRootViewController({});
        app = nullptr;
    }
}

}  // namespace
}  // namespace host
