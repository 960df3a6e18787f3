/*
 * Checks that the height computed for an episode row fits what the row then lays out. The
 * fixture's show() asks the cell class for a size, gives the cell that frame, applies the same
 * lockup and lets layout finish, so a test can compare the frames with the computed height. Play
 * and saved states are not part of the lockup: they come from controllers shared by the rows and
 * keyed by the episode's uuid, and they can change before or after a row is shown. The last test
 * repeats the comparison in a scrolling list, where neighbouring rows must move too.
 */
#include "kit/models/LibraryLockups.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/offers/PodcastOfferButton.h"
#include "quellan/podcast/EpisodeCaptionLabel.h"
#include "quellan/podcast/EpisodeModelView.h"
#include "quellan/shelves/PageViewController.h"
#include "tests/quellan/podcast/PodcastTest.h"
#include "tests/support/ManualStore.h"

namespace quellan {
namespace {

constexpr auto shortText = "Fog", longText =
                                      "All that the harbour master heard in the fog, and what he made of it later on, "
                                      "when nobody asked him any more and the boats were back in their sheds";

struct EpisodeRowTest : PodcastTest {
    // Lowest edge among the direct subviews. Hidden parts keep a frame that takes no room in the
    // row, so they are skipped; with all parts hidden the result is 0.
    static double bottom(const EpisodeView& view) {
        double bottom = 0;
        for (const auto& part : view.subviews()) {
            if (!part->isHidden()) bottom = std::max(bottom, part->frame().maxY());
        }
        return bottom;
    }

    // The cell goes into the window first and gets its frame before the model, so layout has to
    // manage with the computed size. It stays in the window afterwards; a caller that shows many
    // cells removes them itself.
    template <class Cell>
    Ref<Cell> show(EpisodeLockup& episode, double width = 375) {
        auto page = pageTraits({width, 667});
        auto cell = make<Cell>();
        window->addSubview(cell);
        cell->setFrame({{}, Cell::cellClass.size(episode, {width, 600}, false, *page)});
        cell->applyModel(episode, ModelViewLayoutAxis::vertical, false, {}, *page);
        settle();
        return cell;
    }
};

TEST_F(EpisodeRowTest, RowIsAsHighAsItsContent) {
    const EpisodePlayState states[] = {
        {}, {EpisodePlayState::InProgress{30, 120}}, {EpisodePlayState::Played{}}, {EpisodePlayState::Current{5, 120}}};
    // Three text sizes, four play states, two titles and two explicit flags make 48 different
    // rows.
    for (auto textSize : {ui::ContentSizeCategory::extraSmall, ui::ContentSizeCategory::large,
                          ui::ContentSizeCategory::extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        for (const auto& state : states) {
            // Set before show(), so that the computed size and the layout start from the same
            // state.
            playStates->setState("fog", state);
            for (auto title : {shortText, longText}) {
                for (bool isExplicit : {false, true}) {
                    SCOPED_TRACE(std::to_string(int(textSize)) + " " + std::to_string(state.value.index()) + " " +
                                 title + (isExplicit ? " explicit" : ""));
                    auto episode = libraryEpisode("fog", title);
                    episode->isExplicit = isExplicit;
                    episode->caption = "March 3";
                    episode->summary = longText;
                    auto cell = show<EpisodeCollectionViewCell>(*episode);
                    const EpisodeView& row = cell->embeddedView();
                    // The two limits leave at most one point unused: in a row 120 points high, the
                    // lowest part has to end between 119 and 120.
                    EXPECT_LE(bottom(row), row.bounds().height);
                    EXPECT_GE(bottom(row), row.bounds().height - 1);
                    // The estimate has to be an upper bound, also for the long texts at the
                    // largest of these sizes.
                    EXPECT_LE(row.bounds().height,
                              EpisodeView::estimatedHeight(*pageTraits(), QuellanArtworkStyle::none));
                    for (DynamicTypeLabel* label : {&row.titleLabel(), &row.summaryLabel()})
                        EXPECT_GE(label->frame().height, label->sizeThatFits(label->frame().size()).height);
                    // The title may touch the button, while the playback view has to end before
                    // it.
                    EXPECT_LE(row.titleLabel().frame().maxX(), row.offerButton().frame().minX());
                    EXPECT_LT(row.playbackView().frame().maxX(), row.offerButton().frame().minX());
                    const DynamicTypeLabel& mark = row.explicitLabel();
                    if (isExplicit) {
                        EXPECT_LE(mark.frame().maxX(), row.offerButton().frame().minX());
                        // A long title must not squeeze the mark below the width of its own text.
                        EXPECT_GE(mark.frame().width, row.explicitLabel().intrinsicContentSize().width);
                    }
                    EXPECT_EQ(mark.isHidden(), !isExplicit);
                    cell->removeFromSuperview();
                }
            }
        }
    }
}

TEST_F(EpisodeRowTest, TextsAreBesideTheArtworkInOrder) {
    playStates->setState("fog", {EpisodePlayState::InProgress{30, 120}});
    auto episode = libraryEpisode("fog", shortText);
    episode->caption = "March 3";
    episode->summary = longText;
    auto cell = show<EpisodeWithArtworkTableViewCell>(*episode);
    EpisodeView& row = cell->embeddedView();
    EXPECT_EQ(cell->artworkView()->frame(), ui::Rect(0, 0, 100, 100));
    // Edge of the previous part, with 0 meaning that there is none yet. The first visible part
    // starts at 0 and the others one point below their predecessor: after a caption that ends at
    // 14, the title starts at 15.
    double y = 0;
    for (ui::View* part : std::initializer_list<ui::View*>{&row.captionLabel(), &row.titleLabel(), &row.playbackView(),
                                                           &row.summaryLabel()}) {
        EXPECT_EQ(part->frame().x, 108);
        EXPECT_EQ(part->frame().y, y == 0 ? 0 : y + 1);
        y = part->frame().maxY();
    }
    // The button keeps its place at the trailing edge although it is hidden here.
    EXPECT_EQ(row.offerButton().frame().maxX(), row.bounds().width);
    EXPECT_TRUE(row.offerButton().isHidden());

    // The same cell now gets another episode, as it does when a list reuses it. Labels filled by
    // the first episode have to disappear again.
    episode = libraryEpisode("rain", {});
    cell->applyModel(*episode, ModelViewLayoutAxis::horizontal, true, {}, *pageTraits());
    settle();
    EXPECT_TRUE(cell->separatorView().isHidden());
    EXPECT_EQ(cell->providedMargins(), ui::EdgeInsets(8, 0, 8, 0));
    EXPECT_TRUE(row.titleLabel().isHidden());
    EXPECT_TRUE(row.summaryLabel().isHidden());
}

TEST_F(EpisodeRowTest, CaptionSaysWhetherTheEpisodeIsSaved) {
    auto saved = flow->libraryDataProvider()->episodeSavedStateController();
    auto episode = libraryEpisode("fog", shortText);
    episode->tolmId = TolmId(7);  // not used: the library knows the episode by its episodeUuid
    episode->caption = "March 3";
    auto cell = show<EpisodeTableViewCell>(*episode);
    const auto& caption = cell->embeddedView().captionLabel();
    EXPECT_EQ(caption.text(), "MARCH 3");
    saved->setState("fog", true);
    // The row follows the controller directly: the queue doesn't run between the change and this
    // check.
    EXPECT_EQ(caption.text(), "MARCH 3 · SAVED");

    auto unknown = make<EpisodeLockup>();
    unknown->caption = "March 4";
    cell->embeddedView().apply(*unknown, QuellanArtworkStyle::none);
    // The state of "fog" is already true, so it goes to false and back to cause real changes. A
    // row still listening to its former episode would add "SAVED" to the caption.
    saved->setState("fog", false);
    saved->setState("fog", true);
    EXPECT_EQ(caption.text(), "MARCH 4");
}

// Rows get an additional line when the episode is started or saved, also while they are off screen.
TEST_F(EpisodeRowTest, RowsGrowWithTheStateOfTheirEpisodes) {
    auto store = make<ManualStore>();
    auto page = make<PageViewController>(make<PagePresenter>(store, nullptr, ui::Url::parse("store:/episodes")),
                                         make<ArtworkLoader>(ClientConfiguration{.store = store}));
    window->setRootViewController(page);
    settle();
    auto shelf = make<Shelf>(ShelfContentType::episode);
    // Enough rows to keep numbers 20 to 22 outside the window until the list is scrolled.
    for (int index = 0; index < 40; ++index) {
        auto episode = libraryEpisode(std::to_string(index), shortText);
        episode->summary = longText;
        shelf->items.push_back(episode);
    }
    auto content = make<Page>();
    content->shelves = {shelf};
    store->answer(content);
    settle();

    ui::CollectionView& list = page->collectionView();
    // Needs this row and the next one on screen, as both cells are looked up. The lockups have no
    // caption of their own, so a caption appears just for the saved episode. The next row has to
    // start where this one ends, which fails if a row grows without moving those below it.
    auto expectRoom = [&](int item, bool isPlayed = true) {
        auto cell = ui::as<EpisodeCollectionViewCell>(list.cellForItem({0, item}));
        ASSERT_TRUE(cell);
        const EpisodeView& row = cell->embeddedView();
        EXPECT_EQ(row.playbackView().playState().isUnplayed(), !isPlayed);
        EXPECT_EQ(row.captionLabel().text().has_value(), !isPlayed);
        EXPECT_LE(row.summaryLabel().frame().maxY(), row.bounds().height);
        auto next = list.cellForItem({0, item + 1});
        ASSERT_TRUE(next);
        EXPECT_EQ(next->frame().y, cell->frame().maxY());
    };
    auto saved = flow->libraryDataProvider()->episodeSavedStateController();
    playStates->setState("1", {EpisodePlayState::Current{5, 120}});
    saved->setState("2", true);
    ui::MainQueue::runFor(1);
    expectRoom(1);
    expectRoom(2, false);

    playStates->setState("20", {EpisodePlayState::Current{5, 120}});
    playStates->setState("22", {EpisodePlayState::Played{}});
    saved->setState("21", true);
    // Row 0 has no state and keeps the basic height. Rows 1 and 2 have grown, so 19 basic heights
    // end slightly above row 19, and rows 20 to 23 come into view.
    list.setContentOffset({0, 19 * list.cellForItem({0, 0})->frame().height});
    ui::MainQueue::runFor(1);
    expectRoom(20);
    expectRoom(21, false);
    expectRoom(22);
}

}  // namespace
}  // namespace quellan
