// The smallest host: a library of one episode, and a player that plays nothing. It draws its first tab to a file.
#include <filesystem>
#include <iostream>
#include <set>
#include <stdexcept>

#include "kit/models/Artwork.h"
#include "kit/models/LibraryLockups.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "platform/base/Bundle.h"
#include "platform/base/MainQueue.h"
#include "platform/graphics/Canvas.h"
#include "platform/graphics/Screen.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"
#include "platform/views/Window.h"
#include "quellan/flow/EpisodeControllerProtocol.h"
#include "quellan/shell/AppBootstrap.h"
#include "quellan/shell/FlowTabBarController.h"

using namespace velmora;

namespace {

// Delivers its one episode in a promise that is already resolved, so the first tab needs no
// network or store.
class Library : public ui::Object, public virtual LibraryDataProviderProtocol {
public:
    Promise<std::vector<ui::Ref<LibraryEpisodeLockup>>> listenNowEpisodes() override {
        auto episode = ui::make<LibraryEpisodeLockup>();
        episode->episodeUuid = "harbour-1";
        episode->title = "The Lamp on the Pier";
        episode->caption = "TODAY";
        episode->summary = "Somebody says good night to a ship that has not come.";
        episode->artwork = ui::make<Artwork>();
        // The loader rejects artwork without a name, even if it has an image provider, so this
        // must not be empty.
        episode->artwork->urlTemplate = "cover";
        episode->artwork->width = episode->artwork->height = 60;
        // Answers within the call and ignores the wanted size. The picture is a tab icon from the
        // program's own bundle, which spares the host a separate cover file.
        episode->artwork->imageProvider = [](ui::Size, const auto& completion) {
            completion(ui::Image::named("TabBar_ListenNow", ui::Bundle::main()));
        };
        return Promise<std::vector<ui::Ref<LibraryEpisodeLockup>>>::resolved({episode});
    }
};

// Plays three roles for the app at once: its delegate, the maker of its pages and its player.
// Nothing is played or presented, and pages beyond the tabs are blank, so only what the framework
// itself shows can be judged here.
class Host : public ui::Object,
             public virtual quellan::AppBootstrapDelegate,
             public virtual quellan::LibraryViewControllerProviderProtocol,
             public virtual quellan::EpisodeControllerProtocol {
public:
    using Page = ui::Ref<ui::ViewController>;

    void didCreate(ui::Ref<quellan::RootFlowController>) override {}
    void didCreate(ui::Ref<quellan::RootActionRunner>) override {}

    Page stationSettingsViewController(const std::string&) override { return emptyPage(); }
    Page downloadingEpisodesViewController() override { return emptyPage(); }
    Page createStationViewController(const std::string&) override { return emptyPage(); }
    Page episodeDetailsViewController(const std::string&, const std::optional<std::string>&) override {
        return emptyPage();
    }
    Page makeShareViewController(const ShareSheetData&, ui::Ref<ui::Image>) override { return emptyPage(); }

    void play(ui::Ref<EpisodeOffer>) override {}
    void playEpisode(const std::string&) override {}
    void playStation(const std::string&, const std::optional<std::string>&) override {}
    void presentNowPlaying() override {}
    void showContextActions(ui::ViewController&, ui::View&, ui::Ref<EpisodeOffer>) override {}
    void showContextActions(ui::ViewController&, ui::View&, ui::Ref<PodcastOffer>) override {}
    void presentContextActions(ui::ViewController&, ui::View&, const std::string&) override {}
    void registerOfferPreview(ui::ViewController&, ui::View&, ui::Ref<EpisodeOffer>) override {}
    void registerEpisodePreview(ui::ViewController&, ui::View&, const std::string&,
                                const std::optional<std::string>&) override {}
    void registerStationShowPreview(ui::ViewController&, ui::View&, const std::string&, const std::string&) override {}
    void unregisterPreview(ui::ViewController&, ui::View*) override {}

private:
    // A new controller for each request, since a page may already be in use elsewhere. It is not
    // null, so the caller has something to present.
    static Page emptyPage() { return ui::make<ui::ViewController>(); }
};

// Collects what a user could see below a view. Repeated calls of look add to the same counts, and
// equal texts are kept once.
struct Seen {
    std::set<std::string> texts;
    int images = 0;

    void look(const ui::View& view) {
        // Leaves out the whole subtree, so texts on a hidden page do not count as shown.
        if (view.isHidden()) return;
        if (auto* label = dynamic_cast<const ui::Label*>(&view)) texts.insert(label->text().value_or(""));
        // An image view whose picture has not arrived is not counted, which is how missing
        // resources show up in the total.
        if (auto* image = dynamic_cast<const ui::ImageView*>(&view)) images += image->image() ? 1 : 0;
        for (const auto& subview : view.subviews()) look(*subview);
    }
};

// Draws at two pixels for each point: 400 by 800 points would become 800 by 1600 pixels. If the
// file cannot be written, the exception leaves main and ends the program with a failure.
void draw(const std::string& file) {
    constexpr double scale = 2;
    ui::Size size = ui::Screen::main().bounds().size();
    auto picture = ui::make<ui::Bitmap>(int(size.width * scale), int(size.height * scale), ui::Bitmap::Format::opaque);
    ui::Canvas canvas(picture, scale);
    ui::Window::drawAll(canvas);
    if (!picture->writePng(file)) throw std::runtime_error("Cannot write " + file);
}

}  // namespace

// The argument is where the framework's files were installed: it must not find those of its sources in their place.
int main(int argc, char* argv[]) {
    // Compares the folders themselves and not their spelling, so a path through a link passes too.
    // Without an argument the check is left out.
    if (argc > 1 && !std::filesystem::equivalent(ui::Bundle::sharedFolder(), argv[1])) {
        std::cerr << "The framework reads " << ui::Bundle::sharedFolder() << '\n';
        return 1;
    }

    auto host = ui::make<Host>();
    auto app = ui::make<quellan::AppBootstrap>(host, ui::make<Library>(), host,
                                               ui::make<quellan::FlowTabBarController>(), host);
    auto window = ui::make<ui::Window>();
    window->setBackgroundColor(ui::Color::white());
    window->setRootViewController(app->rootViewController());
    // A new window is hidden and would neither be drawn nor searched for texts.
    window->setHidden(false);
    // Layout and loading happen on the main queue, so it must run before the picture is drawn and
    // the views are counted.
    ui::MainQueue::runFor(2);
    // Comes before the checks, so that a failed run leaves a picture that shows what was wrong.
    draw("first-tab.png");

    Seen seen;
    seen.look(*window);
    // Four tab icons and one cover make five images at least; more are accepted.
    constexpr int tabs = 4, covers = 1;
    for (const char* text : {"Listen Now", "Library", "Browse", "Search", "The Lamp on the Pier"}) {
        // The whole text of a label must match; a label that merely contains the words does not
        // count.
        if (seen.texts.contains(text)) continue;
        std::cerr << "The first tab does not say “" << text << "”\n";
        return 1;
    }
    if (seen.images < tabs + covers) {
        std::cerr << "The first tab has only " << seen.images << " images\n";
        return 1;
    }
    std::cout << "first-tab.png shows the first tab\n";
}
