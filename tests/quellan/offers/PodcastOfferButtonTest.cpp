/*
 * Checks the control that shows the library status of a podcast or an episode, first alone and
 * then inside the offer button that feeds it. The control tests set a status and titles directly;
 * the button tests change states in the library controllers of a root flow and expect the button
 * to follow. Both turn the view tree into a short string, so one comparison covers icon, ring and
 * title. Several checks depend on time, because a finished download keeps its ring for a moment
 * and a second tap soon after the first is swallowed.
 */
#include "quellan/offers/PodcastOfferButton.h"

#include "kit/actions/Action.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "tests/support/ActionPage.h"
#include "tests/support/RecordingFlow.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Control = LyraneLibraryAddKeepLocalControl;
using Status = Control::Status;
using ui::Rect;
using ui::Size;

// The visible parts of a control: the name of its icon, "ring" for the progress, and its title.
std::string shown(const ui::View& view) {
    // The walk goes depth first in subview order and does not look at isHidden or alpha, so a part
    // counts as long as it is in the tree. An icon and a title give, for example,
    // "UniversalAddControlAdd title ".
    std::string text;
    if (auto image = dynamic_cast<const ui::ImageView*>(&view); image && image->image()) {
        std::string name = image->image()->name();
        // An image without a name is reported as the cloud. For a name without a slash,
        // find_last_of returns npos, and npos + 1 wraps to 0, which keeps the whole name.
        return name.empty() ? "cloud " : name.substr(name.find_last_of('/') + 1) + " ";
    }
    if (dynamic_cast<const LyraneDownloadProgressView*>(&view)) return "ring ";
    if (auto label = dynamic_cast<const ui::Label*>(&view)) return label->text().value_or("") + " ";
    for (const auto& subview : view.subviews()) text += shown(*subview);
    return text;
}

template <class V>
V* find(const ui::View& view) {
    // Searches depth first below the view, not the view itself, and returns the first match or
    // null. The pointer does not own the view, so it is good only while the view lives.
    for (const auto& subview : view.subviews()) {
        if (auto found = dynamic_cast<V*>(subview.get())) return found;
        if (V* found = find<V>(*subview)) return found;
    }
    return nullptr;
}

class KeepLocalControlTest : public ui::WindowTest {
protected:
    KeepLocalControlTest() {
        control->setFrame({100, 100, 120, 28});
        window->addSubview(control);
        settle();
    }

    const Ref<Control> control = make<Control>();
};

TEST_F(KeepLocalControlTest, TheStatusDeterminesIconAndTitle) {
    struct {
        Status status;
        std::string plain, titled;
    } cases[] = {
        {{Status::none}, "", "title "},
        {{Status::addable}, "UniversalAddControlAdd ", "UniversalAddControlAdd title "},
        {{Status::downloadable}, "cloud ", "cloud title "},
        {{Status::waiting}, "UniversalAddControlWaiting ", "UniversalAddControlWaiting title "},
        {{Status::downloading, 0.5}, "ring ", "ring title "},
        {{Status::downloaded}, "", "UniversalAddControlDownloaded title "},
    };
    for (const auto& [status, plain, titled] : cases) {
        control->setControlStatus(status);
        EXPECT_EQ(shown(*control), plain);
        // Touches count up to at least 10 points outside the left edge but not 20, and only if the
        // status shows something. This is checked before the title is set, as a title would add
        // content.
        EXPECT_EQ(control->pointInside({-10, 10}), !plain.empty());
        EXPECT_FALSE(control->pointInside({-20, 10}));
        control->setTitle("title", status.statusType);
        EXPECT_EQ(shown(*control), titled);
        // Titles are kept per status, so this takes back only the one set above.
        control->setTitle({}, status.statusType);
    }
}

TEST_F(KeepLocalControlTest, AFinishedDownloadBrieflyShowsAFullRing) {
    control->setTitle("DONE", Status::downloaded);
    control->setControlStatus({Status::downloading, 0.4});
    auto ring = find<LyraneDownloadProgressView>(*control);
    control->setControlStatus({Status::downloading, 0.6}, true);
    // Progress updates must reuse the ring; a new view for each step would restart its drawing.
    EXPECT_EQ(find<LyraneDownloadProgressView>(*control), ring);
    control->setControlStatus({Status::downloaded}, true);
    // The ring jumps to full and stays for more than 0.3 but at most 0.4 seconds before icon and
    // title replace it.
    EXPECT_EQ(ring->downloadProgress(), 1);
    ui::MainQueue::runFor(0.3);
    EXPECT_EQ(shown(*control), "ring ");
    ui::MainQueue::runFor(0.1);
    EXPECT_EQ(shown(*control), "UniversalAddControlDownloaded DONE ");

    control->setControlStatus({Status::downloading, 0.4});
    control->setControlStatus({Status::downloaded}, true);
    // Another status arrives while the full ring is still showing. The delayed switch to the
    // downloaded look must then not overwrite it, even after a full second.
    control->setControlStatus({Status::addable}, true);
    ui::MainQueue::runFor(1);
    EXPECT_EQ(shown(*control), "UniversalAddControlAdd ");
}

TEST_F(KeepLocalControlTest, TheControlDimsImmediatelyAndBrightensSlowly) {
    control->setControlStatus({Status::addable});
    // The first subview is dimmed, not the control itself, so the opacity is read there.
    auto dimmed = [&] { return std::get<double>(control->subviews().front()->layer().shown("opacity")); };
    ui::Touch& touch = ui::Window::touchDown(middle(*control));
    EXPECT_EQ(dimmed(), 0.2);
    ui::Window::touchUp(touch, middle(*control));
    ui::MainQueue::runFor(0.2);
    // Halfway after the release the opacity is between 0.2 and 1; half a second after it, full
    // again.
    EXPECT_GT(dimmed(), 0.2);
    EXPECT_LT(dimmed(), 1);
    ui::MainQueue::runFor(0.3);
    EXPECT_EQ(dimmed(), 1);
}

TEST_F(KeepLocalControlTest, TheSizeFitsTheStatus) {
    EXPECT_EQ(control->sizeThatFits({0, 28}), Size());
    control->setControlStatus({Status::addable});
    // The icon is a square as high as the given height, and the given width of 0 is no limit.
    EXPECT_EQ(control->sizeThatFits({0, 28}), Size(28, 28));
    EXPECT_EQ(control->sizeThatFits({0, 40}), Size(40, 40));
    control->setTitle("Add", Status::addable);
    double withImage = control->sizeThatFits({0, 28}).width;
    control->setAllowsAddImage(false);
    // Without the image, 34 points fall away and 16 are added, so the control gets 18 narrower.
    EXPECT_EQ(control->sizeThatFits({0, 28}).width, withImage - 34 + 16);
    control->setTitle("a much longer title", Status::downloaded);
    // The status is still addable, so the intrinsic width also makes room for titles of other
    // statuses.
    EXPECT_GT(control->intrinsicContentSize().width, withImage);
}

TEST_F(KeepLocalControlTest, TheTitleFollowsTheIconInBothDirections) {
    using Alignment = ui::HorizontalAlignment;
    control->setDisplayStyle(Control::DisplayStyle::filled);
    control->setTitle("Add", Status::addable);
    control->setControlStatus({Status::addable});
    auto label = find<ui::Label>(*control);
    auto image = find<ui::ImageView>(*control);
    // The colored ground is the first subview of the content view, which is itself the first
    // subview of the control.
    const auto& ground = control->subviews().front()->subviews().front();
    for (auto alignment : {Alignment::left, Alignment::center, Alignment::right}) {
        control->setContentHorizontalAlignment(alignment);
        for (auto direction : {ui::LayoutDirection::leftToRight, ui::LayoutDirection::rightToLeft}) {
            control->setLayoutDirectionOverride(direction);
            control->setNeedsLayout();
            control->layoutIfNeeded();
            bool isMirrored = direction == ui::LayoutDirection::rightToLeft;
            Rect content = image->frame().united(label->frame());
            // Icon and title touch without a gap: the title begins where the icon ends, or ends
            // where the icon begins if mirrored.
            EXPECT_EQ(isMirrored ? label->frame().maxX() : image->frame().maxX(),
                      isMirrored ? image->frame().minX() : label->frame().minX());
            // A union equal to the ground means that the ground encloses icon and title
            // completely.
            EXPECT_EQ(ground->frame().united(content), ground->frame());
            EXPECT_EQ(ground->frame().width, content.width + 6);
            if (alignment == Alignment::right) {
                // Right alignment means the trailing side: 120, the control's width, from left to
                // right, and 0 when mirrored.
                EXPECT_EQ(isMirrored ? ground->frame().minX() : ground->frame().maxX(), isMirrored ? 0 : 120);
            }
        }
    }

    control->setFrame({0, 0, 50, 28});
    control->layoutIfNeeded();
    // With too little room the title gives way, not the icon: 50 - 28 - 6 leaves 16 points.
    EXPECT_NEAR(label->frame().width, 50 - 28 - 6, 1e-9);
}

class PodcastOfferButtonTest : public ui::WindowTest {
protected:
    PodcastOfferButtonTest() {
        setRootFlowController(flow);
        window->setRootViewController(page);
        for (const auto& button : {filled, plain}) {
            // Both buttons have the same frame and plain is added last, so it lies on top and
            // receives the taps.
            button->setFrame({20, 100, 150, 28});
            page->view().addSubview(button);
        }
        settle();
    }
    // The root flow is global and would otherwise outlast the test that made it.
    ~PodcastOfferButtonTest() override { setRootFlowController(nullptr); }

    static Ref<OfferDisplayProperties> offer(OfferKind kind, LibraryItemId id) {
        auto offer = make<OfferDisplayProperties>();
        offer->kind = kind;
        offer->itemId = std::move(id);
        offer->title = "Subscribe";
        return offer;
    }

    // The controllers below come from this flow, so it has to be declared before them.
    const Ref<RecordingFlow> flow = make<RecordingFlow>(nullptr);
    const Ref<PodcastStateController> podcasts = flow->libraryDataProvider()->podcastStateController();
    const Ref<EpisodeStateController> episodes = flow->libraryDataProvider()->episodeStateController();
    const Ref<ActionPage> page = make<ActionPage>();
    const Ref<PodcastOfferButton> filled = make<PodcastOfferButton>(true), plain = make<PodcastOfferButton>(false);
    const Ref<Action> action = make<Action>();
};

TEST_F(PodcastOfferButtonTest, TheButtonFollowsTheStateOfAPodcast) {
    int changes = 0;
    filled->setLayoutInvalidationHandler([&] { ++changes; });
    for (const auto& button : {filled, plain}) button->apply(offer(OfferKind::podcast, "show"), action);
    EXPECT_EQ(shown(*filled), "SUBSCRIBE ");
    EXPECT_EQ(shown(*plain), "UniversalAddControlAdd ");
    tap(*plain);
    EXPECT_EQ(page->runner->performed, std::vector<Ref<Action>>{action});
    EXPECT_EQ(page->runner->sender, podcasts->stateMachine("show"));

    podcasts->setState("show", {PodcastState::Waiting()});
    EXPECT_EQ(shown(*filled), "UniversalAddControlWaiting ");
    // While the podcast is waiting, a tap performs nothing, so the count stays at 1.
    tap(*plain);
    EXPECT_EQ(page->runner->performed.size(), 1);
    podcasts->setState("show", {PodcastState::InLibrary{"show", true}});
    EXPECT_EQ(shown(*filled), "");
    // One change each for the offer, the waiting state and the library state; the handler belongs
    // to filled only.
    EXPECT_EQ(changes, 3);

    filled->apply(offer(OfferKind::none, "show"), action);
    EXPECT_TRUE(filled->isHidden());
    EXPECT_FALSE(filled->presenter());
}

TEST_F(PodcastOfferButtonTest, TheButtonFollowsTheStateOfAnEpisode) {
    filled->apply(offer(OfferKind::episode, "episode"), action);
    EXPECT_EQ(shown(*filled), "UniversalAddControlAdd SUBSCRIBE ");
    episodes->setState("episode", {EpisodeState::InLibrary()});
    EXPECT_EQ(shown(*filled), "cloud ");
    episodes->setState("episode", {EpisodeState::Downloading{0.5}});
    EXPECT_EQ(shown(*filled), "ring ");
    episodes->setState("episode", {EpisodeState::Downloaded()});
    // The wait outlasts the full ring that the control shows after a download.
    ui::MainQueue::runFor(1);
    EXPECT_EQ(shown(*filled), "UniversalAddControlDownloaded DOWNLOADED ");
}

// The button must receive the second tap, too: otherwise the row would play the episode.
TEST_F(PodcastOfferButtonTest, TheSecondTapOfADoubleTapIsIgnored) {
    struct Row : ui::View {
        using View::View;
        // Counts the touches that the button lets through to the row.
        void touchesEnded(const ui::Touches&) override { ++taps; }
        int taps = 0;
    };
    auto row = make<Row>(Rect(0, 200, 300, 60));
    page->view().addSubview(row);
    row->addSubview(plain);
    plain->setFrame({20, 10, 28, 28});
    plain->apply(offer(OfferKind::episode, "episode"), action);
    settle();
    // The taps follow each other with no wait, so the second falls into the time in which the
    // button swallows it. After a second the button accepts touches again.
    for (int taps = 0; taps < 2; ++taps) tap(*plain);
    EXPECT_EQ(page->runner->performed.size(), 1);
    ui::MainQueue::runFor(1);
    ui::Touch& finger = ui::Window::touchDown(middle(*plain));
    // The state changes between touch and release, so the release must not perform the action, and
    // neither must the tap on the waiting episode. The row still gets nothing.
    episodes->setState("episode", {EpisodeState::Waiting()});
    ui::Window::touchUp(finger, middle(*plain));
    tap(*plain);
    EXPECT_EQ(page->runner->performed.size(), 1);
    EXPECT_EQ(row->taps, 0);

    episodes->setState("episode", {EpisodeState::Downloaded()});
    ui::MainQueue::runFor(1);
    // A downloaded episode leaves the plain button empty, so it no longer takes touches and the
    // tap reaches the row.
    tap(*plain);
    EXPECT_EQ(row->taps, 1);
}

TEST_F(PodcastOfferButtonTest, AReusedButtonShowsNothingOfItsFormerItem) {
    podcasts->setState("show", {PodcastState::InLibrary{"show", true}});
    episodes->setState("downloading", {EpisodeState::Downloading{0.5}});
    episodes->setState("downloaded", {EpisodeState::Downloaded()});
    filled->apply(offer(OfferKind::episode, "downloading"), action);
    filled->apply(offer(OfferKind::episode, "downloaded"), action);
    // No wait here: the full ring belongs to a download that ends, not to a switch from one
    // episode to another.
    EXPECT_EQ(shown(*filled), "UniversalAddControlDownloaded DOWNLOADED ");
    filled->apply(offer(OfferKind::none, "show"), action);
    filled->apply(offer(OfferKind::podcast, "show"), action);
    EXPECT_EQ(shown(*filled), "");
    // The button now shows a podcast, so a late change of its former episode must not bring back
    // an icon.
    episodes->setState("downloaded", {EpisodeState::InLibrary()});
    EXPECT_EQ(shown(*filled), "");
}

}  // namespace
}  // namespace quellan
