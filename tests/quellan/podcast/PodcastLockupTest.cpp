/*
 * Applies lockup models to one PodcastLockupTableViewCell and checks the texts, frames, taps, size
 * changes and images of its embedded view. The models carry the item id "item", so a state stored
 * under that id in a state controller reaches the view that shows them. show() is the common path:
 * it sizes the cell for the model, applies the model and lets the layout settle. Images come from
 * provider functions, which lets a test choose whether an image arrives at once, late or after the
 * cell has moved on.
 */
#include "kit/actions/Action.h"
#include "kit/models/OfferDisplayProperties.h"
#include "quellan/podcast/PodcastLockupModelView.h"
#include "tests/quellan/podcast/PodcastTest.h"

namespace quellan {
namespace {

constexpr auto shortText = "Fog";
constexpr auto longText = "All that the harbour master heard in the fog, and what he made of it later on";

struct PodcastLockupTest : PodcastTest {
    template <class Model>
    static Ref<Model> lockup(OfferKind kind, const std::string& title) {
        auto lockup = make<Model>();
        lockup->title = title;
        lockup->subtitles = {{title, "Harbour Radio"}};
        lockup->buttonAction = make<Action>();
        lockup->offerDisplayProperties = make<OfferDisplayProperties>();
        lockup->offerDisplayProperties->kind = kind;
        lockup->offerDisplayProperties->itemId = "item";
        lockup->offerDisplayProperties->title = "Subscribe";
        return lockup;
    }
    // The order matters: ShowsTheTextsOfItsModel matches its expected strings to these forms by
    // index.
    static std::vector<Ref<Lockup>> allForms(const std::string& title) {
        return {lockup<LibraryShowLockup>(OfferKind::podcast, title),
                lockup<LibraryEpisodeLockup>(OfferKind::episode, title), lockup<Lockup>(OfferKind::podcast, title),
                lockup<Lockup>(OfferKind::episode, title)};
    }
    static Ref<Artwork> artwork(ImageProvider provider) {
        auto artwork = make<Artwork>();
        // The view calls the provider with a size and a completion, so whoever writes the provider
        // decides when the image is delivered, and how often.
        artwork->imageProvider = std::move(provider);
        return artwork;
    }
    static Ref<ui::Image> image() { return make<ui::Image>(make<ui::Bitmap>(2, 2)); }

    void show(const Lockup& lockup) {
        auto page = pageTraits();
        // The cell gets exactly the height it asks for at this width. That gives the check for
        // parts reaching below the bounds its meaning: a heightFor() that returns too little makes
        // it fail.
        cell->setFrame({0, 0, 375, cell->heightFor(lockup, 375, *page)});
        cell->apply(lockup, *page);
        settle();
    }

    const Ref<PodcastStateController> podcasts = flow->libraryDataProvider()->podcastStateController();
    const Ref<PodcastLockupTableViewCell> cell =
        ui::as<PodcastLockupTableViewCell>(PodcastLockupTableViewCell::cellClass.make());
    // Refers into the cell, so it has to be declared after it: members are initialized in the
    // order of their declaration.
    const PodcastLockupView& view = cell->embeddedView();
};

TEST_F(PodcastLockupTest, ButtonsAreTappableWithAllTexts) {
    int taps = 0;
    cell->setContextActionTapHandler([&](ui::Button&) { ++taps; });
    window->addSubview(cell);
    // Three text sizes, two subscription states, two titles and four forms make 48 layouts, all
    // shown in the same cell. Parts left over from the previous layout would therefore show up
    // here too.
    for (auto textSize : {ui::ContentSizeCategory::extraSmall, ui::ContentSizeCategory::large,
                          ui::ContentSizeCategory::extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        for (bool isSubscribed : {false, true}) {
            podcasts->setState("item",
                               isSubscribed ? PodcastState{PodcastState::InLibrary{"item", true}} : PodcastState());
            for (auto title : {shortText, longText}) {
                for (const auto& lockup : allForms(title)) {
                    SCOPED_TRACE(std::to_string(int(textSize)) + title + lockup->description());
                    show(*lockup);
                    double bottom = 0;
                    // Finds the lowest edge among the visible parts. Hidden ones may keep an old
                    // frame and don't count.
                    for (const auto& part : view.subviews()) {
                        if (!part->isHidden()) bottom = std::max(bottom, part->frame().maxY());
                    }
                    EXPECT_LE(bottom, view.bounds().height);
                    EXPECT_LE(view.libraryStatusLabel().frame().maxY(), view.offerButton().frame().minY());
                    // Comparing with the count before the tap requires exactly one call for each
                    // layout, so a missed tap can't be made up for by a double one elsewhere.
                    int before = taps;
                    tap(view.contextActionButton());
                    EXPECT_EQ(taps, before + 1);
                }
            }
        }
    }
}

TEST_F(PodcastLockupTest, ShowsTheTextsOfItsModel) {
    auto texts = [&] {
        std::string texts;
        for (ui::View* part :
             std::initializer_list<ui::View*>{&view.headline1(), &view.headline2(), &view.providerButton()}) {
            if (part->isHidden()) continue;
            auto* label = dynamic_cast<ui::Label*>(part);
            // Of the three parts only the provider button isn't a label, so a failed cast means
            // its title is wanted. The dereference needs a value, which is why hidden parts are
            // skipped first.
            texts += *(label ? label->text() : view.providerButton().title()) + "|";
        }
        return texts;
    };
    // The first subtitle repeats the title. The episode forms show it, giving "Fog" twice, while
    // the podcast forms leave it out.
    const char* expected[] = {"Fog|Harbour Radio|", "Fog|Fog|Harbour Radio|", "Fog|Harbour Radio|",
                              "Fog|Fog|Harbour Radio|"};
    for (int index = 0; const auto& lockup : allForms(shortText)) {
        show(*lockup);
        EXPECT_EQ(texts(), expected[index++]);
        // With no title and a single subtitle, one text remains. An empty headline that stayed
        // visible would add a lone "|" to the result.
        lockup->title = "";
        lockup->subtitles = {{"Harbour Radio"}};
        show(*lockup);
        EXPECT_EQ(texts(), "Harbour Radio|");
    }

    podcasts->setState("item", {PodcastState::InLibrary{"item", true}});
    auto empty = lockup<Lockup>(OfferKind::none, shortText);
    empty->artwork = artwork([](ui::Size, auto completion) { completion(image()); });
    show(*empty);
    // Stores the state again after the lockup is shown. With OfferKind::none, neither the earlier
    // state nor this change may bring up the status, and the image delivered at once must not
    // appear either.
    podcasts->setState("item", {PodcastState::InLibrary{"item", true}});
    EXPECT_EQ(texts(), "");
    EXPECT_TRUE(view.libraryStatusLabel().isHidden());
    EXPECT_TRUE(view.offerButton().isHidden());
    EXPECT_FALSE(view.artworkView()->image());
}

TEST_F(PodcastLockupTest, LayoutIsNotMirrored) {
    flow->libraryDataProvider()->episodeStateController()->setState("item", {EpisodeState::Downloaded()});
    window->addSubview(cell);
    std::vector<ui::Rect> frames;
    // A lambda can't name itself, so it receives itself as its first argument in order to recurse.
    // Views with an empty frame are left out, but their subviews are still visited.
    auto note = [&](auto& note, const ui::View& part) -> void {
        if (!part.frame().isEmpty()) frames.push_back(part.frame());
        for (const auto& subview : part.subviews()) note(note, *subview);
    };
    show(*lockup<LibraryEpisodeLockup>(OfferKind::episode, shortText));
    note(note, view);
    // Takes the first list and leaves frames empty, so that the second walk starts afresh and both
    // lists can be compared element by element.
    auto fromLeftToRight = std::exchange(frames, {});
    ui::Device::current().setLayoutDirection(ui::LayoutDirection::rightToLeft);
    settle();
    note(note, view);
    EXPECT_EQ(frames, fromLeftToRight);
}

TEST_F(PodcastLockupTest, TapsBesideTheProviderDoNotOpenIt) {
    int taps = 0;
    cell->setProviderTapHandler([&](ui::Button&) { ++taps; });
    window->addSubview(cell);
    show(*lockup<LibraryShowLockup>(OfferKind::podcast, shortText));
    const DynamicTypeButton& provider = view.providerButton();
    double y = middle(provider).y;
    // Converts the right edge of the text to window coordinates, the ones in which the taps below
    // are given.
    double textEnd = ui::convertRect(provider.titleLabel().bounds(), &provider.titleLabel(), nullptr).maxX();
    tap({textEnd + 40, y});
    EXPECT_EQ(taps, 0);
    ui::MainQueue::runFor(1);
    // One point inside the text at the same height must work. This also shows that the first tap
    // missed because of its x position and not its y.
    tap({textEnd - 1, y});
    EXPECT_EQ(taps, 1);
}

TEST_F(PodcastLockupTest, SizeHandlerIsCalledWhenTheStatusAppears) {
    show(*lockup<LibraryShowLockup>(OfferKind::podcast, longText));
    int changes = 0;
    // Set after show(), so the first layout isn't counted.
    cell->setIntrinsicSizeChangeHandler([&] { ++changes; });
    podcasts->setState("item", {PodcastState::InLibrary{"item", true}});
    EXPECT_EQ(view.libraryStatusLabel().text(), "Subscribed");
    // Storing an equal state again must not report a change: after two calls the count is still 1.
    // Removing the status then makes it 2.
    podcasts->setState("item", {PodcastState::InLibrary{"item", true}});
    EXPECT_EQ(changes, 1);
    podcasts->setState("item", {});
    EXPECT_EQ(changes, 2);
    EXPECT_TRUE(view.libraryStatusLabel().isHidden());
}

TEST_F(PodcastLockupTest, ShowsNoImageOfAPreviousLockup) {
    // Keeps the completions of the late lockup in the order of its requests: index 0 belongs to
    // the first time it is shown, index 1 to the second.
    std::vector<std::function<void(Ref<ui::Image>)>> completions;
    auto late = lockup<LibraryShowLockup>(OfferKind::podcast, shortText);
    late->artwork = artwork([&](ui::Size size, auto completion) {
        EXPECT_EQ(size, ui::Size(118, 118));
        completions.push_back(completion);
    });
    auto atOnce = lockup<LibraryShowLockup>(OfferKind::podcast, shortText);
    auto picture = image();
    atOnce->artwork = artwork([&](ui::Size, auto completion) { completion(picture); });

    show(*late);
    show(*atOnce);
    EXPECT_EQ(view.artworkView()->image(), picture);
    // An image that is there at once appears without a fade.
    EXPECT_FALSE(view.artworkView()->imageView().layer().animation("opacity"));
    // Answers the request of a lockup that is no longer shown. The image is a new object, so it
    // would differ from picture if it were taken over.
    completions[0](image());
    EXPECT_EQ(view.artworkView()->image(), picture);
    show(*late);
    EXPECT_FALSE(view.artworkView()->image());
    completions[1](picture);
    EXPECT_EQ(view.artworkView()->image(), picture);
    cell->prepareForReuse();
    EXPECT_FALSE(view.artworkView()->image());
    // Calls an already used completion once more after the cell was reset. The next lockup has no
    // artwork, so an image accepted here would remain visible in it.
    completions[1](picture);
    show(*lockup<LibraryShowLockup>(OfferKind::podcast, shortText));
    EXPECT_FALSE(view.artworkView()->image());
}

}  // namespace
}  // namespace quellan
