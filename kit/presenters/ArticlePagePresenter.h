#pragma once

#include "kit/presenters/BasePagePresenter.h"

namespace velmora {

struct ArticlePage;
struct TodayCard;

class ArticlePagePresenterView : public virtual PagePresenterView {
public:
    virtual void prepareToDisplayCard(const Ref<TodayCard>& card) = 0;  // called before the article is shown
};

// Presents an article below its today card. A card that the user has tapped is shown while the article loads.
class ArticlePagePresenter : public BasePagePresenter {
public:
    ArticlePagePresenter(Ref<StoreDataProviderProtocol> store, const Ref<ArticlePage>& page,
                         std::optional<ui::Url> pageUrl);

    void setView(Weak<ArticlePagePresenterView> view) { LoadingCycle::setView(std::move(view)); }
    void viewDidLoad() override;

    Ref<TodayCard> todayCard() const;
    void didSelectOverlay();

protected:
    void showContent() override;
    bool isContentCurrent() const override { return !shelves().empty(); }  // false while only the card is shown

private:
    const Ref<TodayCard> tappedCard_;
    Ref<TodayCard> shownCard_;
};

}  // namespace velmora
