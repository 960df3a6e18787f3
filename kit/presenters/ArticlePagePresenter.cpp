/*
 * Shows an article's card early and its shelves once they are known. A card that came with the
 * constructor's page is kept in tappedCard_ and takes precedence over the card of a page loaded
 * later. showContent() gives the card to the view before the base class shows the shelves.
 */
#include "kit/presenters/ArticlePagePresenter.h"

#include "kit/models/Lockup.h"
#include "kit/models/Page.h"
#include "kit/models/TodayCard.h"
#include "kit/models/TodayCardOverlay.h"

namespace velmora {

static Ref<TodayCard> cardOf(const Ref<Page>& page) {
    auto article = ui::as<ArticlePage>(page);
    return article ? article->card : nullptr;
}

ArticlePagePresenter::ArticlePagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<ArticlePage>& page,
                                           std::optional<ui::Url> pageUrl)
    : BasePagePresenter(std::move(store), page, std::move(pageUrl)), tappedCard_(cardOf(this->page())) {
    // The base constructor has set InitialContent::none for a page without shelves; a card alone
    // is enough to raise that to part.
    if (tappedCard_ && shelves().empty()) setInitialContent(InitialContent::part);
}

void ArticlePagePresenter::viewDidLoad() {
    // Lets the view receive the card again after it has loaded anew, although showContent()
    // otherwise skips a card it has already passed on.
    shownCard_ = nullptr;
    BasePagePresenter::viewDidLoad();
}

void ArticlePagePresenter::showContent() {
    auto view = viewAs<ArticlePagePresenterView>();
    auto card = todayCard();
    if (view && card && card != shownCard_) {
        shownCard_ = card;
        view->prepareToDisplayCard(card);
    }
    BasePagePresenter::showContent();
}

Ref<TodayCard> ArticlePagePresenter::todayCard() const { return tappedCard_ ? tappedCard_ : cardOf(page()); }

void ArticlePagePresenter::didSelectOverlay() {
    auto card = todayCard();
    auto overlay = card ? ui::as<TodayCardLockupOverlay>(card->overlay) : nullptr;
    if (overlay) perform(overlay->lockup->clickAction, overlay->lockup);
}

}  // namespace velmora
