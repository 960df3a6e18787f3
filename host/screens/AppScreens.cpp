#include "host/PodcastApp.h"
#include "host/pages/Tabs.h"
#include "host/screens/SampleScreen.h"

namespace host {

using namespace ui;

namespace {

using Step = SampleScreen::Step;
using Act = std::function<void(PodcastApp& app)>;

struct Visit {
    std::string name;
    std::vector<std::pair<std::string, Act>> steps;
};

SampleScreen screenFor(const Visit& visit) {
    auto app = std::make_shared<Ref<PodcastApp>>();
    SampleScreen screen{.name = visit.name};
    screen.open = [app](Window& window) {
        *app = ui::make<PodcastApp>(ui::make<Connection>());
        (*app)->openIn(window);
    };
    for (const auto& [name, act] : visit.steps)
        screen.steps.push_back({name, [app, act = act](Window&) { act(**app); }});
    screen.close = [app] { *app = nullptr; };
    return screen;
}

Act opening(const std::string& address) {
    return [address](PodcastApp& app) { app.open(Catalogue::url(address)); };
}

void tapAt(Point point) { Window::touchUp(Window::touchDown(point), point); }

}  // namespace

std::vector<SampleScreen> appScreens() {
    std::vector<Visit> visits = {
        {"app",
         {{"library", [](PodcastApp& app) { app.tabs().setSelectedIndex(1); }},
          {"browse", [](PodcastApp& app) { app.tabs().setSelectedIndex(2); }},
          {"search", [](PodcastApp& app) { app.tabs().setSelectedIndex(3); }}}},
        {"player",
         {{"browse", [](PodcastApp& app) { app.tabs().setSelectedIndex(2); }},
          {"bar", [](PodcastApp& app) { app.episodes()->playEpisode("library/episode/last-boat-to-ostrelle/8"); }},
          {"page", [](PodcastApp& app) { app.episodes()->presentNowPlaying(); }},
          {"actions",
           [](PodcastApp& app) {
               tapAt({app.tabs().view().bounds().width - 30, 50});
           }}}},
        {"episode",
         {{"details", opening("episode/last-boat-to-ostrelle/8")},
          {"actions",
           [](PodcastApp&) {
               tapAt({185, 245});
           }}}},
        {"station", {{"new", opening("new-station")}, {"settings", opening("station-settings/on-the-way")}}},
        {"downloads",
         {{"none", opening("library/downloadingEpisodes")},
          {"some",
           [](PodcastApp& app) {
               for (const char* episode : {"owl-hours/3", "forty-doors/3", "burnt-on-the-bottom/4"})
                   app.episodes()->player()->library()->downloadEpisode(std::string("library/episode/") + episode);
           }}}},
        {"address", {{"wrong", opening("podcast/no-such-show")}, {"page", opening("page/night-listening")}}},
    };
    std::vector<SampleScreen> screens;
    for (const Visit& visit : visits) screens.push_back(screenFor(visit));
    return screens;
}

}  // namespace host
