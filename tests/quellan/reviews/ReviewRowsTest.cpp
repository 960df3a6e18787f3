/*
 * Checks the rows around reviews: cards with truncated texts, rating bars, stars to tap, and the
 * buttons for writing a review or getting support. The fixture hands its content directly to the
 * presenter and returns the first cell of the page. For the stars, a derived fixture plays the
 * store: a tap makes the row perform a request, the page's runner records it, and the test later
 * calls the success or failure action attached to it, in whatever order it wants to try. Account,
 * text size and device live in shared objects outside the fixtures.
 */
#include "kit/actions/ClosureAction.h"
#include "kit/actions/ExternalUrlAction.h"
#include "kit/actions/HttpTemplateAction.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/services/StoreAccount.h"
#include "quellan/reviews/ProductRatingCollectionViewCell.h"
#include "quellan/reviews/ProductReviewActionsCell.h"
#include "quellan/reviews/ProductReviewCollectionViewCell.h"
#include "quellan/reviews/ProductTapToRateCollectionViewCell.h"
#include "quellan/shelves/PageViewController.h"
#include "quellan/views/FadeInDynamicTypeButton.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Type = ShelfContentType;

// Joins the lines without a final newline: lines(3) is "Line\nLine\nLine". A count below 1 still
// gives one line.
std::string lines(int count) {
    std::string text = "Line";
    for (int line = 1; line < count; ++line) text += "\nLine";
    return text;
}

// A page of the store with one shelf.
struct ReviewRowsTest : ui::WindowTest {
    // The presenter gets the content and no URL, so no answer from the store is needed. Each call
    // builds a new page and a new root, so the list of performed actions starts empty and cells
    // from earlier calls are off the window.
    template <class Cell>
    Ref<Cell> open(Type type, const Ref<ModelProtocol>& item) {
        auto shelf = make<Shelf>(type);
        shelf->items = {item};
        auto content = make<Page>();
        content->shelves = {shelf};
        page = make<PageViewController>(make<PagePresenter>(store, content, std::nullopt), loader);
        root = make<ActionPage>();
        root->addChild(page);
        root->view().addSubview(page->view());
        window->setRootViewController(root);
        page->view().setFrame(root->view().bounds());
        ui::MainQueue::runFor(1);
        return ui::as<Cell>(page->collectionView().cellForItem({0, 0}));
    }

    static Ref<Review> review(int textLines, std::optional<int> responseLines = {}) {
        auto review = make<Review>();
        review->title = "Good company for a long night";
        review->dateText = "3 March";
        review->rating = 4;
        review->reviewerName = "lamplighter";
        review->text = lines(textLines);
        if (responseLines) review->response = {"4 March", lines(*responseLines)};
        return review;
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    Ref<ActionPage> root;
    Ref<PageViewController> page;
};

TEST_F(ReviewRowsTest, LongTextsAreTruncatedAndEndWithMore) {
    struct Case {
        int lines;
        std::optional<int> responseLines;
        bool isTextTruncated, isResponseCut;
    };
    for (auto textSize : {ui::ContentSizeCategory::extraSmall, ui::ContentSizeCategory::extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        // The cases lie on both sides of each limit: a review alone shows up to seven lines, one
        // with a response shows three, and the response shows two. With 4 and 3 lines both texts
        // are cut.
        for (const auto& [lines, responseLines, isTextTruncated, isResponseCut] :
             {Case{7, {}, false, false}, Case{8, {}, true, false}, Case{3, 2, false, false}, Case{4, 3, true, true}}) {
            SCOPED_TRACE(lines);
            auto cell = open<ProductReviewCollectionViewCell>(Type::reviews, review(lines, responseLines));
            EXPECT_EQ(cell->reviewMoreButton().isHidden(), !isTextTruncated);
            EXPECT_EQ(cell->responseMoreButton().isHidden(), !isResponseCut);
            EXPECT_EQ(cell->responseTitleLabel().isHidden(), !responseLines);
            auto& last = responseLines ? cell->responseTextLabel() : cell->textLabel();
            EXPECT_LT(last.frame().maxY(), cell->bounds().height);
        }
    }
}

TEST_F(ReviewRowsTest, CardsGrowWithTheirExpandedTexts) {
    using Expansion = ProductReviewCollectionViewCell::Expansion;
    auto page = pageTraits();
    auto height = [&](const Ref<Review>& review, Expansion expansion) {
        return ProductReviewCollectionViewCell::size(*review, expansion, 343, *page).height;
    };
    auto empty = make<Review>(), withEmptyResponse = review(20);
    withEmptyResponse->response = {"4 March", ""};
    // Collapsed cards have the same height whatever they contain: 219 for 29 lines as well as for
    // none. Expanded cards follow their texts, so the empty review shrinks to 79.
    EXPECT_EQ(height(review(20, 9), {}), 219);
    EXPECT_EQ(height(empty, {}), 219);
    EXPECT_EQ(height(empty, {true, true}), 79);
    // A response with an empty text adds no height, in spite of its date.
    EXPECT_EQ(height(withEmptyResponse, {true, true}), height(review(20), {true, false}));
    auto cell = make<ProductReviewCollectionViewCell>();
    for (const auto& shown : {review(20), review(20, 9), review(1, 1), withEmptyResponse}) {
        for (Expansion expansion : {Expansion{true, true}, Expansion{true, false}, Expansion{false, true}}) {
            cell->apply(*shown, expansion);
            // The frame comes from size(), the labels from the layout, and both have to agree: in
            // a card of height h the last label must end between h - 40 and h. Measuring too much
            // would leave a gap, too little would cut off the text.
            cell->setFrame({0, 0, 343, height(shown, expansion)});
            cell->layoutIfNeeded();
            bool hasResponse = !cell->responseTitleLabel().isHidden();
            auto& last = hasResponse ? cell->responseTextLabel() : cell->textLabel();
            EXPECT_LT(last.frame().maxY(), cell->bounds().height);
            EXPECT_GT(last.frame().maxY(), cell->bounds().height - 40);
        }
    }
}

TEST_F(ReviewRowsTest, LongNamesLeaveRoomForDateAndStars) {
    auto wordy = review(1);
    wordy->title = wordy->reviewerName = std::string(200, 'w');
    auto cell = open<ProductReviewCollectionViewCell>(Type::reviews, wordy);
    EXPECT_LE(cell->titleLabel().frame().maxX(), cell->dateLabel().frame().x - 8);
    EXPECT_GE(cell->usernameLabel().frame().x, cell->ratingView().frame().maxX() + 8);
}

// Taps on the text perform the action, too, whether or not the text is truncated.
TEST_F(ReviewRowsTest, AReviewWithAnActionPerformsItWhereverItIsTapped) {
    for (int lines : {1, 20}) {
        auto shown = review(lines);
        shown->clickAction = make<ExternalUrlAction>();
        auto cell = open<ProductReviewCollectionViewCell>(Type::reviews, shown);
        tap(cell->textLabel());
        tap(cell->titleLabel());
        EXPECT_EQ(root->runner->performed, std::vector<Ref<Action>>(2, shown->clickAction)) << lines;
    }
}

TEST_F(ReviewRowsTest, BarsShowTheDistributionOfRatings) {
    auto ratings = make<Ratings>();
    ratings->average = 4.25;
    ratings->totalCount = 40;
    struct Case {
        std::optional<std::vector<int>> counts;
        float fiveStars, oneStar;
    };
    // The counts run from five stars down to one: 10 of 40 are 0.25 for the first row, 30 of 40
    // are 0.75 for the last. Four counts do not match the five rows and leave both bars empty, as
    // missing counts do.
    for (const auto& [counts, fiveStars, oneStar] :
         {Case{{{10, 0, 0, 0, 30}}, 0.25, 0.75}, Case{{{10, 0, 0, 30}}, 0, 0}, Case{{}, 0, 0}}) {
        ratings->ratingCounts = counts;
        auto cell = open<ProductRatingCollectionViewCell>(Type::ratings, ratings);
        EXPECT_EQ(cell->ratingRows().front()->ratingProportion(), fiveStars);
        EXPECT_EQ(cell->ratingRows().back()->ratingProportion(), oneStar);
    }
    // Dividing 0 by 0 would give NaN, which does not equal 0, so a total of zero needs a check of
    // its own.
    ratings->totalCount = 0;
    ratings->ratingCounts = std::vector(5, 0);
    EXPECT_EQ(open<ProductRatingCollectionViewCell>(Type::ratings, ratings)->ratingRows()[0]->ratingProportion(), 0);
    ratings->totalCount = 1;
    EXPECT_TRUE(label(*open<ProductRatingCollectionViewCell>(Type::ratings, ratings), "1 Rating"));
}

TEST_F(ReviewRowsTest, RatingsAreInOneLineOnTablets) {
    auto ratings = make<Ratings>();
    for (bool isTablet : {false, true}) {
        // Device, screen and window are changed on the second turn and not set back in the loop,
        // so the phone has to come first.
        if (isTablet) {
            ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
            ui::Screen::main().setBounds({0, 0, 1024, 768});
            window->setFrame({0, 0, 1024, 768});
        }
        auto cell = open<ProductRatingCollectionViewCell>(Type::ratings, ratings);
        auto& average = cell->currentRatingLabel();
        auto& caption = cell->outOfRatingLabel();
        EXPECT_EQ(cell->bounds().height, isTablet ? 43 : 75);
        EXPECT_EQ(caption.frame().x > average.frame().maxX(), isTablet);
        // Tablets put the caption beside the average on the same baseline. Phones put it 23 points
        // lower, and the row is 75 high instead of 43.
        EXPECT_DOUBLE_EQ(caption.lastBaselineMaxY() - average.lastBaselineMaxY(), isTablet ? 0 : 23);
        EXPECT_GT(cell->ratingRows().front()->frame().x, average.frame().maxX());
        EXPECT_LE(cell->ratingRows().back()->frame().maxX(), cell->bounds().width);
    }
}

// A row in which the user rates a product.
struct TapToRateTest : ReviewRowsTest {
    // The single parameter goes into the query of the URL, so three stars are sent as
    // store:/rate?stars=3.
    TapToRateTest() {
        auto rate = make<HttpTemplateAction>();
        rate->request.url = *ui::Url::parse("store:/rate");
        rate->parameters = {{.name = "stars", .place = HttpTemplateParameter::Place::urlQuery}};
        model->title = "Tap to Rate:";
        model->rateAction = rate;
    }

    // The account store is shared, so a user left signed in would still be there for the next
    // test.
    ~TapToRateTest() override { ui::AccountStore::shared().setActiveAccount({}); }

    void open() { cell = ReviewRowsTest::open<ProductTapToRateCollectionViewCell>(Type::tapToRate, model); }

    // Signs in on another page, which covers `page` until `beforeReturn` has been called.
    void signIn(const char* name, const std::function<void()>& beforeReturn = nullptr) {
        // The account changes while the page is out of the window, so the row must have noticed
        // the new user by the time it is back. `cell` is not looked up again: the checks after a
        // return are about the same object.
        page->view().removeFromSuperview();
        ui::AccountStore::shared().setActiveAccount(ui::StoreAccount{.name = name});
        if (beforeReturn) beforeReturn();
        root->view().addSubview(page->view());
        ui::MainQueue::runFor(1);
    }

    ui::Point star(int number) const {
        auto& control = cell->ratingControl();
        ui::Rect bounds = control.bounds();
        // Aims at the middle of a fifth of the control: star 1 is at 0.1 of the width, star 3 at
        // 0.5, star 5 at 0.9.
        return ui::convertPoint({bounds.width * (number - 0.5) / 5, bounds.midY()}, &control, nullptr);
    }
    std::vector<std::string> sent() const {
        std::vector<std::string> addresses;
        for (const auto& action : root->runner->performed)
            if (auto request = ui::as<HttpAction>(action)) addresses.push_back(request->request.url.text());
        return addresses;
    }
    // `request` is an index into everything performed on this page, starting at 0, not just into
    // the addresses from sent(). at() throws if nothing has been performed at that index yet.
    void answer(size_t request, bool isAccepted) {
        auto sent = ui::as<HttpAction>(root->runner->performed.at(request));
        ui::as<ClosureAction>(isAccepted ? sent->successAction : sent->failureAction)->closure(nullptr);
    }

    const Ref<TapToRate> model = make<TapToRate>();
    Ref<ProductTapToRateCollectionViewCell> cell;
};

TEST_F(TapToRateTest, TheLastStarTouchedIsSentOnce) {
    open();
    for (int number = 1; number <= 5; ++number) {
        tap(star(number));
        EXPECT_EQ(cell->ratingControl().rating(), unsigned(number));
    }
    // Repeating star 5 sends nothing, and the drag sends just the star where it ends, so seven
    // gestures give six requests.
    tap(star(5));
    drag(star(1), star(3));
    EXPECT_EQ(sent(), (std::vector<std::string>{"store:/rate?stars=1", "store:/rate?stars=2", "store:/rate?stars=3",
                                                "store:/rate?stars=4", "store:/rate?stars=5", "store:/rate?stars=3"}));
}

TEST_F(TapToRateTest, StarsAreResetIfTheStoreRejectsThem) {
    open();
    auto rating = [&] { return cell->ratingControl().rating(); };
    tap(star(4));
    answer(0, false);
    EXPECT_EQ(rating(), 0);
    tap(star(4));
    answer(1, true);
    EXPECT_EQ(rating(), 4);
    tap(star(2));
    tap(star(5));
    answer(2, false);  // the user has chosen another rating meanwhile
    EXPECT_EQ(rating(), 5);
    answer(3, false);
    EXPECT_EQ(rating(), 4);
    // Requests 4 and 5 are now both waiting. Rejecting 5 leads back to 4 stars, the last accepted
    // rating, and not to the unanswered 1. Once the 1 is accepted after all, it is shown.
    tap(star(1));
    tap(star(3));
    answer(5, false);
    EXPECT_EQ(rating(), 4);
    answer(4, true);  // after the response to the newer rating
    EXPECT_EQ(rating(), 1);

    // Without a parameter the request has no place for the stars, so the row must not keep them.
    model->rateAction->parameters.clear();
    open();
    tap(star(4));
    EXPECT_EQ(rating(), 0);
}

TEST_F(TapToRateTest, AnotherUserStartsWithoutStars) {
    open();
    signIn("Ada");
    for (int number : {3, 4}) tap(star(number));
    answer(0, true);
    // The same user comes back, so the 4 stays, although just the 3 has been accepted so far.
    signIn("Ada");
    EXPECT_EQ(cell->ratingControl().rating(), 4);
    signIn("Ben");
    EXPECT_EQ(cell->ratingControl().rating(), 0);
    answer(1, true);  // a rating by the previous user
    EXPECT_EQ(cell->ratingControl().rating(), 0);
    // As many stars as in the previous user's last rating, yet a new request has to be sent,
    // because that rating does not count for Ben.
    tap(star(4));
    EXPECT_EQ(sent().size(), 3u);
    answer(2, true);
    signIn("Ben");
    EXPECT_EQ(cell->ratingControl().rating(), 4);
    signIn("Ada");
    EXPECT_EQ(cell->ratingControl().rating(), 0);
}

TEST_F(TapToRateTest, StarsThatRequireASignInBelongToTheNewUser) {
    for (bool isAcceptedBeforeReturn : {false, true}) {
        SCOPED_TRACE(isAcceptedBeforeReturn);
        ui::AccountStore::shared().setActiveAccount({});
        open();
        // Nobody is signed in at this tap. The rating belongs to the user who signs in next,
        // whether the answer comes before the page is back or after.
        tap(star(4));
        signIn("Ada", [&] {
            if (isAcceptedBeforeReturn) answer(0, true);
        });
        EXPECT_EQ(cell->ratingControl().rating(), 4);
        if (!isAcceptedBeforeReturn) answer(0, true);
        signIn("Ada");
        EXPECT_EQ(cell->ratingControl().rating(), 4);
        signIn("Ben");
        EXPECT_EQ(cell->ratingControl().rating(), 0);
    }
}

TEST_F(TapToRateTest, FollowUpActionsOfARatingArePerformed) {
    model->rateAction->failureAction = make<ExternalUrlAction>();
    open();
    tap(star(4));
    answer(0, false);
    // The request carries closures of the row, as answer() relies on, so the failure action of the
    // template has to be performed in addition when the closure is called.
    EXPECT_EQ(root->runner->performed.back(), model->rateAction->failureAction);
}

TEST_F(TapToRateTest, ALongTitleLeavesRoomForTheStars) {
    model->title = "Tippen Sie, um diesen Podcast zu bewerten, wann immer Sie möchten";
    ui::ContentSizePreference::shared().setCategory(ui::ContentSizeCategory::extraExtraExtraLarge);
    open();
    EXPECT_GE(cell->ratingControl().frame().width, StarRatingControl::minimumWidth());
    EXPECT_LT(cell->titleLabel().frame().maxX(), cell->ratingControl().frame().x);
    tap(star(2));
    EXPECT_EQ(cell->ratingControl().rating(), 2);
}

TEST_F(ReviewRowsTest, ButtonsPerformTheirActions) {
    auto actions = make<ReviewActions>();
    actions->writeReviewAction = make<ExternalUrlAction>();
    actions->writeReviewAction->title = "Write a Review";
    auto cell = open<ProductReviewActionsCell>(Type::reviewActions, actions);
    EXPECT_TRUE(cell->supportButton().isHidden());
    tap(cell->writeReviewButton());
    EXPECT_EQ(root->runner->performed, std::vector{actions->writeReviewAction});

    // Moves the action from one button to the other. The null left behind must hide its button,
    // just as the missing support action did above.
    actions->supportAction = std::exchange(actions->writeReviewAction, nullptr);
    cell = open<ProductReviewActionsCell>(Type::reviewActions, actions);
    EXPECT_TRUE(cell->writeReviewButton().isHidden());
    EXPECT_DOUBLE_EQ(cell->supportButton().frame().maxX(), cell->bounds().width);
    tap(cell->supportButton());
    EXPECT_EQ(root->runner->performed, std::vector{actions->supportAction});

    actions->supportAction->title = "Get Support";
    actions->writeReviewAction = make<ExternalUrlAction>();
    actions->writeReviewAction->title = "Write a Review";
    ui::ContentSizePreference::shared().setCategory(ui::ContentSizeCategory::extraExtraExtraLarge);
    cell = open<ProductReviewActionsCell>(Type::reviewActions, actions);
    // At this text size both titles compete for the width, and the buttons still must not overlap.
    EXPECT_LT(cell->writeReviewButton().frame().maxX(), cell->supportButton().frame().x);
}

}  // namespace
}  // namespace quellan
