// A small podcast app to start your own from. From top to bottom: the podcast data, the models that pages show, the
// store, the library and the player that the framework calls, a page of the app's own, and the window.
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "kit/actions/DialogActions.h"
#include "kit/actions/ExternalUrlAction.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/LibraryOfferActions.h"
#include "kit/actions/PlayActions.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/models/Artwork.h"
#include "kit/models/LibraryPodcast.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/models/PodcastDetail.h"
#include "kit/models/PodcastProductPage.h"
#include "kit/models/Shelf.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "platform/base/Bundle.h"
#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/Text.h"
#include "platform/base/UserDefaults.h"
#include "platform/controllers/ViewController.h"
#include "platform/media/Player.h"
#include "platform/views/Display.h"
#include "platform/views/Window.h"
#include "quellan/flow/EpisodeControllerProtocol.h"
#include "quellan/flow/FlowController.h"
#include "quellan/shell/AppBootstrap.h"
#include "quellan/shell/FlowTabBarController.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/PageTraitEnvironment.h"

using namespace quellan;
using Json = ui::Value;

// fileNamed() and required() end the app if a file or a field is missing, and log its name.
std::filesystem::path fileNamed(const std::string& name) {
    auto file = ui::Bundle::main().file(name);
    if (!file) ui::fatal("The file \"" + name + "\" is missing in the app's folder files/");
    return *file;
}

template <class T>
T required(std::optional<T> found, const Json& item, const std::string& key) {
    // The message names the item by its title, or by its whole JSON if the title is what is
    // missing.
    if (!found) ui::fatal("\"" + key + "\" is missing or invalid in " + item["title"].text().value_or(item.json()));
    return *found;
}

// The podcasts and their episodes, read from files/podcasts.json. Each has a unique "name" without spaces. It is the
// item's URL in the store, and its UUID in the library and the player.
const Json::List& podcasts() {
    // Read once, at the first call, so main() must have set the bundle by then. The list stays in
    // place until the app ends. References from itemNamed() and the pointer in Player rely on
    // that.
    static const auto file = Json::readFile(fileNamed("podcasts.json"));
    if (!file || file->kind() != Json::Kind::list) ui::fatal("podcasts.json must contain a list in valid JSON");
    return file->list();
}

// For fields that an item must have. Optional ones, such as "by" and "summary", are read with
// item[key].text() and checked by the caller.
std::string text(const Json& item, const char* key) { return required(item[key].text(), item, key); }
ui::Url url(const Json& item, const char* key) { return required(ui::Url::parse(text(item, key)), item, key); }
double seconds(const Json& episode) { return required(episode["seconds"].number(), episode, "seconds"); }

// Looks at a podcast, then at its episodes, then at the next podcast. The first match wins, which
// is why names must be unique across both kinds. The result refers to the list itself, so equal
// names give equal addresses.
const Json& itemNamed(const std::string& name) {
    for (const Json& podcast : podcasts()) {
        if (text(podcast, "name") == name) return podcast;
        for (const Json& episode : podcast["episodes"].list())
            if (text(episode, "name") == name) return episode;
    }
    ui::fatal("podcasts.json has no podcast or episode with the name " + name);
}

// An empty term matches everything. makePage("") and makeShows("") use this to list all items
// without a filter.
bool matches(const Json& item, const std::string& term) {
    return term.empty() || ui::firstMatch(term, text(item, "title"));
}

// Fills a lockup: the model of an item on a page, with a cover and texts. A tap on it performs its clickAction.
void fill(Lockup& lockup, const Json& item) {
    lockup.title = text(item, "title");
    if (auto by = item["by"].text()) lockup.subtitles = {{*by}};
    lockup.artwork = make<Artwork>();
    lockup.artwork->urlTemplate = text(item, "cover");  // passed to Store::image()
    lockup.artwork->style = ArtworkStyle::roundedRect;
}

// The name goes in twice: the action carries it to Player::playEpisode(), and the lockup has it as
// the key under which Library::setPosition() publishes the play state.
Ref<LibraryEpisodeLockup> makeEpisode(const Json& episode) {
    auto play = make<LibraryPlayAction>();
    play->episodeUuid = text(episode, "name");
    auto lockup = make<LibraryEpisodeLockup>();
    fill(*lockup, episode);
    lockup->episodeUuid = text(episode, "name");
    lockup->summary = episode["summary"].text();
    lockup->duration = seconds(episode);
    lockup->clickAction = play;
    return lockup;
}

// The header of a podcast's page also has a button that subscribes.
void fillHeader(Lockup& header, const Json& podcast) {
    auto subscribe = make<LibraryPodcastOfferAction>();
    subscribe->podcastUuid = text(podcast, "name");
    fill(header, podcast);
    header.buttonAction = subscribe;
    header.offerDisplayProperties = make<OfferDisplayProperties>();
    header.offerDisplayProperties->kind = OfferKind::podcast;
    header.offerDisplayProperties->itemId = text(podcast, "name");
    header.offerDisplayProperties->title = "Subscribe";
}

// Provides the pages of the store, and search results.
struct Store : ui::Object, StoreDataProviderProtocol {
    Promise<Ref<Page>> page(ui::Url) override { return makePage(""); }  // first page of the Browse tab
    Promise<Ref<Page>> searchPodcasts(std::string term) override { return makePage(term); }
    Promise<TrendingSearches> trendingSearches() override { return TrendingSearches{"Trending", {"Owl", "Lift"}}; }
    Promise<std::vector<std::string>> searchHints(std::string term) override {
        std::vector<std::string> hints;
        for (const Json& podcast : podcasts())
            if (matches(podcast, term)) hints.push_back(text(podcast, "title"));
        return hints;
    }

    Promise<Ref<PodcastProductPage>> podcast(ui::Url url) override {
        // The URL is the bare name that makePage() put into the show's clickAction. A name that is
        // not in the file ends the app.
        const Json& podcast = itemNamed(url.text());
        auto page = make<PodcastProductPage>();
        fillHeader(*page, podcast);
        if (auto summary = podcast["summary"].text()) {
            auto paragraph = make<Paragraph>();
            paragraph->text = {*summary};
            auto about = make<Shelf>(ShelfContentType::paragraph);
            about->items = {paragraph};
            page->shelves.push_back(about);
        }
        auto episodes = make<Shelf>(ShelfContentType::episode);
        episodes->title = "Episodes";
        for (const Json& episode : podcast["episodes"].list()) episodes->items.push_back(makeEpisode(episode));
        // Added even if the podcast has no episodes, while the shelf with the summary exists only
        // if there is one.
        page->shelves.push_back(episodes);
        return page;
    }

    // Images may have any size. To load them asynchronously, return a promise and resolve it later, on any thread.
    Promise<Ref<ui::Image>> image(ArtworkLoaderConfig config) override {
        // `urlTemplate` holds the "cover" that fill() stored, a file name in the app's folder. A
        // missing cover ends the app when the image is asked for, not at the start.
        std::ifstream file(fileNamed(config.urlTemplate), std::ios::binary);
        return make<ui::Image>(ui::Bitmap::read(std::string(std::istreambuf_iterator<char>(file), {})));
    }

private:
    static Ref<Page> makePage(const std::string& term) {
        // The term also chooses the look: without one, large covers in a horizontal row, for
        // search results a vertical list of small ones.
        auto shows = make<Shelf>(term.empty() ? ShelfContentType::largeLockup : ShelfContentType::smallLockup);
        shows->title = "Podcasts";
        shows->isHorizontal = term.empty();
        auto episodes = make<Shelf>(ShelfContentType::episodeWithArtwork);
        episodes->title = "Episodes";
        for (const Json& podcast : podcasts()) {
            auto show = make<Lockup>();
            fill(*show, podcast);
            show->clickAction = make<FlowAction>(FlowPage::product, url(podcast, "name"));
            if (matches(podcast, term)) shows->items.push_back(show);
            // Episodes are checked whether or not their podcast matches, so a search also finds an
            // episode in a podcast with quite another title.
            for (const Json& episode : podcast["episodes"].list())
                if (matches(episode, term)) episodes->items.push_back(makeEpisode(episode));
        }
        auto page = make<Page>();
        page->title = "Browse";
        page->presentationOptions = PagePresentationOptions::largeTitle;
        page->shelves = {shows, episodes};
        return page;
    }
};

// Provides the user's subscriptions and playback positions, which are saved in the app's settings.
struct Library : ui::Object, LibraryDataProviderProtocol {
    // Reads each saved value and sets it again. This tells the state controllers, which the
    // buttons and rows follow, what the settings contain. It also writes the defaults: after the
    // first start, a podcast's "subscribed" in the file has no more effect, because a saved value
    // exists.
    Library() {
        for (const Json& podcast : podcasts()) {
            setSubscribed(podcast, isSubscribed(podcast));
            for (const Json& episode : podcast["episodes"].list()) setPosition(episode, position(episode), false);
        }
    }

    Promise<std::vector<Ref<Action>>> menu() override {
        auto shows = make<FlowAction>(FlowPage::shows);
        shows->title = ui::Bundle::main().text("TITLE_SHOWS");
        shows->presentationContext = FlowPresentationContext::showDetail;
        return std::vector<Ref<Action>>{shows};
    }

    Promise<std::vector<Ref<LibraryShowLockup>>> shows(ShowsOrder) override { return makeShows(""); }
    Promise<LibrarySearchResponse> search(std::string term) override {
        return LibrarySearchResponse{makeShows(term), {}};
    }

    Promise<Ref<LibraryPodcast>> podcast(std::string uuid) override {
        auto podcast = make<LibraryPodcast>();
        podcast->header = make<LibraryShowLockup>();
        podcast->header->podcastUuid = uuid;
        fillHeader(*podcast->header, itemNamed(uuid));
        // Null if all episodes have been played to the end.
        podcast->quickPlay = nextEpisode(itemNamed(uuid));
        for (const Json& episode : itemNamed(uuid)["episodes"].list()) {
            podcast->episodes.push_back(make<Episode>());
            podcast->episodes.back()->lockup = makeEpisode(episode);
        }
        return podcast;
    }

    // At most one episode for each subscribed podcast, the one that nextEpisode() picks. Podcasts
    // that are played through are left out.
    Promise<std::vector<Ref<LibraryEpisodeLockup>>> listenNowEpisodes() override {
        std::vector<Ref<LibraryEpisodeLockup>> episodes;
        for (const Json& podcast : podcasts())
            if (isSubscribed(podcast) && nextEpisode(podcast)) episodes.push_back(nextEpisode(podcast));
        return episodes;
    }

    void subscribe(std::string uuid) override { setSubscribed(itemNamed(uuid), true); }
    Promise<Done> deleteShow(std::string uuid) override {
        // Clears the subscription and nothing else. The saved positions of the episodes stay, and
        // count again after a new subscription.
        setSubscribed(itemNamed(uuid), false);
        return Done();
    }

    // The playback position in seconds. nullopt: played to the end of the sound, which may be shorter than "seconds".
    static std::optional<double> position(const Json& episode) {
        // Three cases: nothing saved gives 0, a number is the position, and the text "end" has no
        // number, which gives nullopt.
        auto saved = ui::UserDefaults::standard().value("place in " + text(episode, "name"));
        return saved ? saved->number() : 0.0;
    }
    // Publishes the state of an episode and saves its position. A nullopt may only come with
    // `isPlaying` false, since the position is read without a check during playback. For a
    // position of 0 without playback, the state keeps its default value.
    void setPosition(const Json& episode, std::optional<double> position, bool isPlaying) {
        EpisodePlayState state;  // shown by the rows of the episode
        if (!position) {
            state.value = EpisodePlayState::Played();
        } else if (isPlaying) {
            state.value = EpisodePlayState::Current{*position, seconds(episode)};
        } else if (*position > 0) {
            state.value = EpisodePlayState::InProgress{*position, seconds(episode)};
        }
        // Comes before the early return below, so the rows follow playback at every call, although
        // the settings are written less often.
        playStateController()->setState(text(episode, "name"), state);

        // During playback, the position is saved every ten seconds.
        if (isPlaying && std::abs(*position - Library::position(episode).value_or(0)) < 10) return;
        // With 20 saved, playback at 27 returns above, and at 30 it gets here. A jump back by ten
        // seconds or more is saved too. Pausing at 27 saves at once. A finished episode that is
        // played again is compared with 0, so it remains "end" until it reaches 10 or is paused.
        ui::UserDefaults::standard().set("place in " + text(episode, "name"), position ? Json(*position) : "end");
        // Left out during playback, or the pages would reload every ten seconds.
        if (!isPlaying) reportChange(LibraryChange::episodes);  // reloads pages with episodes
    }

private:
    static bool isSubscribed(const Json& podcast) {
        auto saved = ui::UserDefaults::standard().value("subscribed to " + text(podcast, "name"));
        // A saved value, even false, wins over the "subscribed" in the file.
        return saved.value_or(podcast["subscribed"]).truth();
    }
    void setSubscribed(const Json& podcast, bool isSubscribed) {
        PodcastState state;  // shown by the "Subscribe" button
        if (isSubscribed) state.value = PodcastState::InLibrary{text(podcast, "name"), true};
        podcastStateController()->setState(text(podcast, "name"), state);
        ui::UserDefaults::standard().set("subscribed to " + text(podcast, "name"), isSubscribed);
        // Reported after state and setting are stored, because pages that reload read them again
        // through isSubscribed(). Episodes are reported as well, since listenNowEpisodes() depends
        // on the subscriptions.
        reportChange(LibraryChange::shows);
        reportChange(LibraryChange::episodes);
    }

    static std::vector<Ref<LibraryShowLockup>> makeShows(const std::string& term) {
        std::vector<Ref<LibraryShowLockup>> shows;
        for (const Json& podcast : podcasts()) {
            if (!isSubscribed(podcast) || !matches(podcast, term)) continue;
            // Shows in the library open FlowPage::podcast with this detail as data, while those in
            // the store open FlowPage::product with a URL. The same podcast thus has two pages.
            auto detail = make<PodcastDetail>();
            detail->podcastUuid = text(podcast, "name");
            auto open = make<FlowAction>(FlowPage::podcast);
            open->setPageData(detail);
            auto show = make<LibraryShowLockup>();
            fill(*show, podcast);
            show->podcastUuid = text(podcast, "name");
            show->clickAction = open;
            shows.push_back(show);
        }
        return shows;
    }

    // The first episode, in the order of the file, that has not been played to its end. The test
    // is whether there is a position, not whether it is above 0, so an episode not yet started
    // counts.
    static Ref<LibraryEpisodeLockup> nextEpisode(const Json& podcast) {
        for (const Json& episode : podcast["episodes"].list())
            if (position(episode)) return makeEpisode(episode);  // not played to its end
        return nullptr;
    }
};

// A page of the app's own: the details of an episode.
struct EpisodePage : MeasuredPage<ui::ViewController> {
    explicit EpisodePage(const Json& episode) {
        setTitle(text(episode, "title"));
        // The summary is optional, so the label may get no text.
        summary->setText(episode["summary"].text());
    }
    void viewDidLoad() override {
        view().setBackgroundColor(ui::Color::white());
        view().addSubview(summary);
    }
    void viewDidLayoutSubviews() override {
        // Computed anew at each layout, because the height of the wrapped text depends on the
        // width that safe area and margins leave.
        ui::Rect page = view().safeAreaFrame().inset(pageMarginInsets());
        summary->setFrame({page.x, page.y + 20, page.width, summary->sizeThatFits(page.size()).height});
    }

    const Ref<DynamicTypeLabel> summary = make<DynamicTypeLabel>(FontUseCase::standardBody, 0, ui::LineBreak::wordWrap);
};

// Plays episodes, and provides their menus and details pages.
struct Player : ui::Object, EpisodeControllerProtocol {
    explicit Player(Ref<Library> userLibrary) : library(userLibrary) {
        // Two observers are needed: the time reports progress during playback, the rate reports
        // starts and pauses, when no progress may follow.
        time = sound->observeTime([this](double) { savePosition(); });
        rate = sound->rate().observe([this](double) { savePosition(); });
    }
    // Runs before the members are destroyed, so the observers still exist and a change of rate can
    // save the last position.
    ~Player() override { sound->pause(); }

    // Called for a tap on an episode. Pauses the episode if it is already playing.
    void playEpisode(const std::string& uuid) override {
        // Must be read before pause(), which sets the rate to 0.
        bool isPlaying = sound->rate().get() > 0;
        // Comes before `episode` changes. The change of rate leads to savePosition(), which writes
        // under the current episode. Later, it would give the old position to the new episode.
        sound->pause();
        // Comparing addresses is enough, as both come from the one list. If the same episode was
        // paused, the code goes on and loads it again at its saved position.
        if (isPlaying && episode == &itemNamed(uuid)) return;
        episode = &itemNamed(uuid);
        auto item = make<ui::PlayerItem>(make<ui::UrlAsset>(ui::fileUrl(fileNamed(text(*episode, "sound")))));
        // Assigning to `end` drops the subscription to the previous item. The empty position marks
        // the episode as played to its end.
        end = ui::NotificationCenter::main().observeFrom(
            item, ui::PlayerItem::didPlayToEnd, [this](const auto&) { library->setPosition(*episode, {}, false); });
        sound->setCurrentItem(item);
        // The item must be set before the seek, and play() comes last, so that the sound starts at
        // the saved place. A finished episode starts from 0 again.
        sound->seek(Library::position(*episode).value_or(0));
        sound->play();
    }

    // Opens the menu of the "…" button.
    void presentContextActions(ui::ViewController&, ui::View& button, const std::string& uuid) override {
        // Leads back to episodeDetailsViewController() below, with the name as the URL.
        auto details = make<FlowAction>(FlowPage::episodeDetails, url(itemNamed(uuid), "name"));
        details->title = "Episode Details";
        auto website = make<ExternalUrlAction>();
        website->title = "Website";
        // "link" is required, so an episode without one ends the app when its menu is opened, not
        // when the file is read.
        website->url = url(itemNamed(uuid), "link");
        auto menu = make<SheetAction>();
        menu->sheetTitle = text(itemNamed(uuid), "title");
        menu->actions = {details, website};
        perform(button, menu, button);
    }
    Ref<ui::ViewController> episodeDetailsViewController(const std::string& uuid,
                                                         const std::optional<std::string>&) override {
        return make<EpisodePage>(itemNamed(uuid));
    }

private:
    // Needs an episode and a current item, so it must not run before playEpisode() has set both.
    void savePosition() {
        library->setPosition(*episode, sound->currentItem()->currentTime(), sound->rate().get() > 0);
    }

    const Ref<Library> library;
    const Ref<ui::Player> sound = make<ui::Player>();
    // Points into the list of podcasts() and is null until the first episode is played.
    const Json* episode = nullptr;
    // Declared last and therefore destroyed first: their callbacks use `this`, and must be gone
    // before `sound` and `library` are.
    ui::Subscription time, rate, end;
};

int main() {
    const char* home = std::getenv("HOME");
    // The folder with podcasts, covers and sounds. Its texts.json can replace or translate the framework's texts.
    ui::Bundle::setMain(std::filesystem::canonical("/proc/self/exe").parent_path() / "files");
    // Must be set before the Library is made, whose constructor reads and writes the settings. A
    // null HOME is replaced by an empty text, as a std::string cannot be made from a null pointer.
    ui::UserDefaults::setStandard(make<ui::UserDefaults>(std::string(home ? home : "") + "/.example/settings.json"));
    ui::Display display("Example", {375, 667});
    auto library = make<Library>();
    // The app and the player get the same Library, so positions that the player saves appear in
    // the rows of the pages.
    auto app = make<AppBootstrap>(nullptr, library, make<Player>(library), make<FlowTabBarController>());
    app->setStoreDataProvider(make<Store>());
    auto window = make<ui::Window>();
    window->setRootViewController(app->rootViewController());
    window->setHidden(false);
    // Runs the app until the queue ends. The objects above are locals of main() and live as long
    // as this call.
    ui::MainQueue::run();
}
