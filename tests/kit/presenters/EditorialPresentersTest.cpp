/*
 * Checks the presenters of articles, today pages and review pages with small pages built in
 * memory. An ArticlePagePresenter can start with an article whose card is already known or with
 * none, and then takes the rest from the store's answer. The tests follow that card through a
 * failed load, a reload and a tap on its overlay. The today and review tests load nothing: they
 * read the sections of a page that was handed to the presenter.
 */
#include "kit/models/Artwork.h"
#include "kit/models/Lockup.h"
#include "kit/models/Review.h"
#include "kit/models/TodayCard.h"
#include "kit/models/TodayCardMedia.h"
#include "kit/models/TodayCardOverlay.h"
#include "kit/presenters/ReviewsPagePresenter.h"
#include "kit/presenters/TodayPagePresenter.h"
#include "tests/support/PresenterTest.h"

namespace velmora {
namespace {

class EditorialPresentersTest : public PresenterTest {
protected:
    // Builds a card whose overlay holds a lockup with an action, because didSelectOverlay() needs
    // something to perform.
    static Ref<TodayCard> card() {
        auto overlay = make<TodayCardLockupOverlay>();
        overlay->lockup = make<Lockup>();
        overlay->lockup->clickAction = make<Action>();
        auto card = make<TodayCard>();
        card->media = make<TodayCardMediaArtwork>();
        card->overlay = overlay;
        return card;
    }
    // Without text the article has a card but no shelves, like an article opened from a card
    // before its content has loaded.
    static Ref<ArticlePage> article(const Ref<TodayCard>& card, bool hasText = true) {
        auto article = make<ArticlePage>();
        article->card = card;
        if (hasText) article->shelves = {shelf(ShelfContentType::artwork, {make<Artwork>()})};
        return article;
    }
};

TEST_F(EditorialPresentersTest, ATappedCardStaysAboveItsArticle) {
    auto tapped = card();
    auto presenter = present<ArticlePagePresenter>(store, article(tapped, false), url("app:/article"));
    presenter->viewDidLoad();
    // These calls come before the store has answered: the card is prepared and shown while the
    // text is still on its way.
    EXPECT_EQ(callsAfterTurn(),
              (Calls{"prepareToDisplay", "prepareToDisplayCard", "prepareToDisplay", "configure", "reloadData"}));
    store->fail();
    EXPECT_EQ(callsAfterTurn().back(), "showUpdateError Load error: failed");
    presenter->reload(true);
    // The answer brings a card of its own. It must not replace the tapped one, so
    // prepareToDisplayCard is absent from the calls below and todayCard() is still the same
    // object.
    store->answer<Ref<Page>>(article(card()));
    EXPECT_EQ(callsAfterTurn(), (Calls{"showLoading", "hideLoading", "hideRefreshingIndicator",
                                       "prepareToDisplay artwork", "configure", "reloadData"}));
    EXPECT_EQ(presenter->todayCard(), tapped);
}

TEST_F(EditorialPresentersTest, AnArticleLoadsItsCard) {
    auto presenter = present<ArticlePagePresenter>(store, nullptr, url("app:/article"));
    // There is no card yet, so this tap must do nothing. The same tap after the load sends the
    // lockup of the overlay.
    presenter->didSelectOverlay();
    presenter->viewDidLoad();
    auto answer = article(card());
    store->answer<Ref<Page>>(answer);
    EXPECT_EQ(callsAfterTurn()[3], "prepareToDisplayCard");
    presenter->didSelectOverlay();
    EXPECT_EQ(view->lastSender, ui::as<TodayCardLockupOverlay>(answer->card->overlay)->lockup);
}

TEST_F(EditorialPresentersTest, OnlyATodayPageShowsTodayCards) {
    auto cards = shelf(ShelfContentType::todayCard, {card()});
    cards->detail = "Sunday";
    auto presenter = present<TodayPagePresenter>(store, page({cards}));
    EXPECT_EQ(presenter->detail(0), "Sunday");
    // The page has one section, so section 1 is out of range and has no detail.
    EXPECT_EQ(presenter->detail(1), std::nullopt);
    EXPECT_EQ(presenter->numberOfRows(0), 1);
}

TEST_F(EditorialPresentersTest, AReviewsPageKnowsWhichReviewItWasOpenedFor) {
    auto reviews = make<ReviewsPage>();
    reviews->selectedReview = make<Review>();
    // The three reviews are separate objects with the same content. The result {1, 1} therefore
    // shows that the selected one is found by identity: a comparison of contents would stop at {0,
    // 0}.
    reviews->shelves = {shelf(ShelfContentType::reviews, {make<Review>()}),
                        shelf(ShelfContentType::reviews, {make<Review>(), reviews->selectedReview})};
    EXPECT_EQ(make<ReviewsPagePresenter>(store, reviews)->selectedReviewIndexPath(), (ui::IndexPath{1, 1}));
    reviews->selectedReview = nullptr;
    EXPECT_EQ(make<ReviewsPagePresenter>(store, reviews)->selectedReviewIndexPath(), std::nullopt);
}

}  // namespace
}  // namespace velmora
