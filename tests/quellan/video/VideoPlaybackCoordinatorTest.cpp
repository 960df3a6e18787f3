/*
 * Takes a page with a list of videos through scrolling, taps, reloads and presentations, and
 * checks which video plays. The page is data source, delegate and coordinator provider at once: it
 * fills a cell when it comes on display, registers it with the coordinator and unregisters it when
 * it leaves. It also passes on scrolling and its own appearing and disappearing. Time moves on as
 * the tests run the main queue, so they have to idle before they look at the result.
 */
#include "quellan/video/VideoPlaybackCoordinator.h"

#include "platform/base/Application.h"
#include "platform/controllers/NavigationController.h"
#include "platform/lists/FlowLayout.h"
#include "platform/media/MediaCatalogue.h"
#include "platform/media/Player.h"
#include "quellan/video/VideoCollectionViewCell.h"
#include "quellan/views/CardPresentationController.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::MainQueue;

struct Clip {
    double duration = 60;
    bool looping = false, autoplays = true;
    double height = 200;
    bool hasPlaybackId = true;
};

// A page with a list of videos.
struct VideoPage : ui::ViewController,
                   virtual VideoPlaybackCoordinatorProvider,
                   virtual ui::CollectionViewDataSource,
                   virtual ui::FlowLayoutDelegate {
    static ui::Url urlOf(int number) { return *ui::Url::parse("https://videos.example/" + std::to_string(number)); }

    // The facts have to be in the catalogue before the list reloads, since new cells are given
    // these URLs. A URL depends only on the position of the clip, so a later call replaces the
    // facts of an earlier one.
    void show(std::vector<Clip> clips) {
        clips_ = std::move(clips);
        for (size_t number = 0; number < clips_.size(); ++number) {
            ui::MediaCatalogue::shared().set(urlOf(int(number)),
                                             {.duration = clips_[number].duration, .size = {16, 9}});
        }
        list->reloadData();
    }

    void viewDidLoad() override {
        list->registerCell(VideoCollectionViewCell::cellClass);
        list->setDataSource(this);
        list->setDelegate(this);
        list->setFrame(view().bounds());
        list->setAutoresizing({true, true});
        view().addSubview(list);
    }
    void viewDidAppear(bool) override { videos->resumeAutoPlayVideo(); }
    void viewWillDisappear(bool) override { videos->pauseAutoPlayVideo(); }
    Ref<VideoPlaybackCoordinator> videoPlaybackCoordinator() const override { return videos; }
    ui::ScrollView* contentScrollView() override { return list.get(); }

    int numberOfItems(ui::CollectionView&, int) override { return int(clips_.size()); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override {
        return list.dequeueCell("VideoCollectionViewCell", path);
    }
    std::optional<ui::Size> sizeForItem(ui::CollectionView&, ui::FlowLayout&, ui::IndexPath path) override {
        return ui::Size(list->bounds().width, clips_[path.item].height);
    }
    void willDisplayCell(ui::CollectionView&, ui::CollectionViewCell& cell, ui::IndexPath path) override {
        const Clip& clip = clips_[path.item];
        Ref<VideoView> video = dynamic_cast<VideoCollectionViewCell&>(cell).videoView();
        // Cells are reused, so configuration and URL are set anew each time. The cell is
        // registered last, when its video is complete.
        video->setConfiguration({.canPlayFullScreen = true, .allowsAutoPlay = clip.autoplays, .looping = clip.looping});
        video->set(urlOf(path.item), clip.hasPlaybackId ? std::to_string(path.item) : "");
        registerVideo(Ref<ui::View>(cell));
    }
    void didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell, ui::IndexPath) override {
        unregisterVideo(Ref<ui::View>(cell));
    }
    void didScroll(ui::ScrollView& view) override { videos->didScroll(view); }

    const Ref<VideoPlaybackCoordinator> videos = make<VideoPlaybackCoordinator>(this);
    const Ref<ui::CollectionView> list = make<ui::CollectionView>(make<ui::FlowLayout>());

private:
    std::vector<Clip> clips_;
};

struct VideoPlaybackCoordinatorTest : ui::WindowTest {
    VideoPlaybackCoordinatorTest() { window->setRootViewController(page); }
    ~VideoPlaybackCoordinatorTest() override { ui::MediaCatalogue::shared().clear(); }

    static void idle(double seconds) { MainQueue::runFor(seconds); }
    void scrollTo(double y) {
        page->list->setContentOffset({0, y});
        // This second counts as playing time too, which matters for clips of three seconds.
        idle(1);
    }
    // The result is null if the list has no cell for the item, so tapControl() may only be used
    // for an item that has one.
    Ref<VideoView> video(int number) const {
        auto cell = ui::as<VideoCollectionViewCell>(page->list->cellForItem({0, number}));
        return cell ? cell->videoView() : Ref<VideoView>();
    }
    void tapControl(int number) {
        ui::Rect frame = ui::convertRect(video(number)->bounds(), video(number).get(), nullptr);
        // A tap at the centre of a playing video opens the full screen, so a playing one is tapped
        // near its lower left corner instead.
        tap(video(number)->isPlaying() ? ui::Point(frame.x + 25, frame.maxY() - 25) : frame.center());
    }

    // The numbers of all playing videos, even if they are off screen.
    std::string playing() const {
        std::string numbers;
        for (const auto& cell : page->list->subviews()) {
            auto provider = ui::as<VideoViewProviding>(cell);
            if (!provider || !provider->videoView()->isPlaying()) continue;
            // The last character of the URL stands for the video: video 8 gives "8", but 10 would
            // look like 0.
            numbers += provider->videoView()->videoPlayerView().videoUrl()->text().back();
        }
        return numbers;
    }

    const Ref<VideoPage> page = make<VideoPage>();
};

TEST_F(VideoPlaybackCoordinatorTest, OneVideoPlaysAtATime) {
    // The steps of a case build on each other. The text names the videos that should play after
    // the action and is empty if none should.
    struct Step {
        std::function<void()> act;
        std::string playing;
    };
    struct Case {
        const char* title;
        std::vector<Clip> clips;
        std::vector<Step> steps;
    };
    auto after = [](double seconds) { return [seconds] { idle(seconds); }; };
    auto scroll = [this](double y) { return [this, y] { scrollTo(y); }; };
    auto tapAt = [this](int number) {
        return [this, number] {
            tapControl(number);
            idle(1);
        };
    };
    // These clips all pass the same empty id, so the coordinator has to tell them apart by
    // something else.
    const Clip anonymous{.hasPlaybackId = false};
    const Clip still{.autoplays = false}, brief{.duration = 3}, repeated{.duration = 3, .looping = true};
    // A default clip is 200 points high, so at an offset of 95 more than half of the first is
    // visible, and at 105 less. Scrolling back does not return to the first, because the second is
    // still in view. Of 500 points, an offset of 125 leaves exactly three quarters, which is not
    // enough for a start, while 124 leaves 376. Of two clips of three seconds, the first plays
    // after 2 seconds, the second after 5 and the first again after 8.
    const Case cases[] = {
        {"the first visible video plays until half of it is hidden",
         {{}, {}, {}, {}},
         {{after(1), "0"}, {scroll(95), "0"}, {scroll(105), "1"}, {scroll(45), "1"}, {scroll(0), "1"}}},
        {"videos without a playbackId are distinguished",
         {anonymous, anonymous, anonymous, anonymous, anonymous, anonymous},
         {{after(1), "0"}, {scroll(105), "1"}, {scroll(310), "2"}}},
        {"a video with three quarters visible does not start", {{.height = 500}, {}, {}, {}}, {{scroll(125), "1"}}},
        {"a video with more than three quarters visible starts", {{.height = 500}, {}, {}, {}}, {{scroll(124), "0"}}},
        {"a video without autoplay waits for the user", {still, {}, {}}, {{after(1), "1"}, {tapAt(0), "0"}}},
        {"videos play one after the other, then from the first again",
         {brief, brief},
         {{after(2), "0"}, {after(3), "1"}, {after(3), "0"}}},
        {"videos that appear while the user scrolls up play in the order of the page",
         {brief, brief, brief, {.height = 500}},
         {{scroll(400), "2"}, {scroll(300), "2"}, {scroll(0), "2"}, {after(3), "0"}, {after(3), "1"}}},
        {"videos do not play again if the page disables looping",
         {brief, brief},
         {{[this] {
               page->videos->setShouldLoopAutoPlayback(false);
               idle(2);
           },
           "0"},
          {after(3), "1"},
          {after(3), ""}}},
        {"a looping video is followed by the next one", {repeated, repeated}, {{after(2), "0"}, {after(3), "1"}}},
        {"a single looping video repeats", {repeated}, {{after(2), "0"}, {after(3), "0"}}},
        {"a pause by the user ends autoplay on the whole page",
         {still, {}, {}, {}, {}, {}, {}},
         {{tapAt(0), "0"}, {tapAt(0), ""}, {scroll(600), ""}, {tapAt(4), "4"}, {scroll(0), "1"}}},
        {"a video stops if it is scrolled off screen in one step",
         {{}, {}, {}, {}, {}, {}, {}, {}, {}, {}, {}, {}},
         {{after(1), "0"}, {scroll(1600), "8"}}},
        {"videos pause while the app is in the background",
         {{}, {}},
         {{after(1), "0"},
          {[] {
               ui::Application::enterBackground();
               idle(1);
           },
           ""},
          {[] {
               // The coordinator is not called here: coming back to the foreground has to be
               // enough for the video to go on.
               ui::Application::enterForeground();
               idle(1);
           },
           "0"}}},
        {"no video starts if the page disappears before",
         {{}, {}},
         {{[this] {
               idle(0.05);
               // The pause comes after only 0.05 seconds, and the second that follows would show a
               // start that was still pending.
               page->videos->pauseAutoPlayVideo();
               idle(1);
           },
           ""},
          {[this] {
               page->videos->resumeAutoPlayVideo();
               idle(1);
           },
           "0"}}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.title);
        // The empty list and the zero offset drop the cells and the position of the case before.
        // The settings are put back before the new clips are shown, since a case may have turned
        // looping off or ended autoplay with a pause.
        page->show({});
        page->list->setContentOffset({});
        idle(1);
        page->videos->setAutoPlayEnabled(true);
        page->videos->setShouldLoopAutoPlayback(true);
        page->show(each.clips);
        settle();
        for (const Step& step : each.steps) {
            SCOPED_TRACE(&step - each.steps.data());
            step.act();
            EXPECT_EQ(playing(), step.playing);
        }
    }
}

TEST_F(VideoPlaybackCoordinatorTest, CollapsedLargeTitleCoversNoVideo) {
    auto stack = make<ui::NavigationController>();
    stack->navigationBar().setPrefersLargeTitles(true);
    window->setRootViewController(stack);
    page->setTitle("Trailers");
    stack->push(page, false);
    page->show({{}, {}, {}, {}});
    settle();
    // The inset includes the large title, so taking its height away leaves the height of the
    // collapsed bar.
    double lowBar = page->list->effectiveContentInset().top - ui::NavigationBar::largeTitleHeight;
    // The first number is how much of the first video lies under the collapsed bar. At 95 of 200
    // points more than half is still free, and at 105 it is the next video's turn. Counting the
    // large title as a cover would hide too much.
    for (auto [underBar, playing] : {std::pair(0.0, "0"), {95, "0"}, {105, "1"}}) {
        scrollTo(underBar - lowBar);
        EXPECT_EQ(this->playing(), playing) << underBar;
    }
}

TEST_F(VideoPlaybackCoordinatorTest, VideoContinuesWhenItsListReloads) {
    page->show({{}, {}, {}, {}, {}, {}});
    scrollTo(250);
    ASSERT_EQ(playing(), "2");
    Ref<VideoView> playing = video(2);
    int pauses = 0;
    // A pause and restart within one change would not show in isPlaying() a second later, so each
    // change of the rate to zero is counted.
    auto observation = playing->videoPlayerView().player().rate().observe([&](double rate) { pauses += rate == 0; });
    // Item 2 keeps its position and its clip in all three: a plain reload, a new width for the
    // cells and a longer list.
    const std::function<void()> changes[] = {[&] { page->list->reloadData(); },
                                             [&] {
                                                 window->setFrame({0, 0, 667, 667});
                                             },
                                             [&] {
                                                 page->show({{}, {}, {}, {}, {}, {}, {}, {}});
                                             }};
    for (const auto& change : changes) {
        change();
        idle(1);
        EXPECT_EQ(video(2), playing);
        EXPECT_TRUE(playing->isPlaying());
    }
    EXPECT_EQ(pauses, 0);
    // The scrolling and the three changes take a second each, about four in all, so a video that
    // had started over would not be past three.
    EXPECT_GT(playing->videoPlayerView().player().currentItem()->currentTime(), 3);

    // With a single clip left, item 2 is gone, and its view has to give up its URL.
    page->show({{}});
    idle(1);
    EXPECT_EQ(this->playing(), "0");
    EXPECT_FALSE(playing->videoPlayerView().videoUrl());
}

TEST_F(VideoPlaybackCoordinatorTest, VideoInFullScreenIgnoresReloadsOfItsList) {
    // While the full screen is open, the list either keeps the video or loses it. The video has to
    // play on in both rounds, and after the exit only if the list still has it.
    for (bool isStillThere : {true, false}) {
        SCOPED_TRACE(isStillThere);
        page->show({{}, {}, {}, {}});
        idle(1);
        Ref<VideoView> shown = video(0);
        ui::Rect place = ui::convertRect(shown->bounds(), shown.get(), nullptr);
        tap(place.center());
        idle(1);
        auto fullScreen = ui::as<FullScreenVideoViewController>(page->presentedViewController());
        ASSERT_TRUE(fullScreen);
        // The weak reference tells later whether the closed controller was released, which is why
        // the strong one is dropped before the check.
        Weak<ui::Object> gone(fullScreen);

        isStillThere ? page->list->reloadData() : page->show({});
        idle(1);
        EXPECT_TRUE(shown->isPlaying());
        EXPECT_FALSE(shown->videoPlayerView().player().isMuted());

        fullScreen->exitFullScreenButton().setSelected(true);
        fullScreen = nullptr;
        idle(1);
        EXPECT_FALSE(page->presentedViewController());
        EXPECT_FALSE(gone.lock());
        EXPECT_EQ(shown->isPlaying(), isStillThere);
        EXPECT_TRUE(shown->videoPlayerView().player().isMuted());
        ui::Rect here = ui::convertRect(shown->bounds(), shown.get(), nullptr);
        // A video that has left the list has no place to return to, so its position does not
        // count.
        EXPECT_TRUE(here == place || !isStillThere);
    }
}

// A page that is its own transitioning delegate, so that presenting it in the custom style brings
// in a CardPresentationController.
struct CardPage : ui::ViewController, virtual ui::TransitioningDelegate {
    CardPage() {
        setModalPresentationStyle(ui::ModalPresentationStyle::custom);
        setTransitioningDelegate(this);
    }
    Ref<ui::PresentationController> presentationControllerFor(ui::ViewController& presented,
                                                              ui::ViewController& presenting,
                                                              ui::ViewController&) override {
        return make<CardPresentationController>(presented, presenting);
    }
};

TEST_F(VideoPlaybackCoordinatorTest, VideoIsPausedWhileACardCoversThePage) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    page->show({{}, {}});
    idle(1);
    auto card = make<CardPage>(), next = make<CardPage>();
    // The steps build on each other. Near the end two cards are stacked, and closing the upper one
    // must not start the video, as the lower one still covers the page.
    const std::pair<std::function<void()>, const char*> steps[] = {
        {[&] { page->present(card, true); }, ""},
        {[&] { page->list->reloadData(); }, ""},
        {[] {
             // Coming back to the foreground resumes a video on a free page, but must not do so
             // under a card.
             ui::Application::enterBackground();
             ui::Application::enterForeground();
         },
         ""},
        {[] {
             // On the wide tablet screen the video plays although the card is still presented, and
             // the narrow bounds of the next step pause it again.
             ui::Screen::main().setBounds({0, 0, 1024, 768});
         },
         "0"},
        {[] {
             ui::Screen::main().setBounds({0, 0, 375, 667});
         },
         ""},
        {[&] { card->present(next, true); }, ""},
        {[&] { next->dismissAnimated(true); }, ""},
        {[&] { card->dismissAnimated(true); }, "0"},
    };
    int step = 0;
    for (const auto& [act, playing] : steps) {
        act();
        idle(1);
        EXPECT_EQ(this->playing(), playing) << "after step " << ++step;
    }
}

}  // namespace
}  // namespace quellan
