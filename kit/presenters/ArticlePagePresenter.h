#pragma once

#include "kit/presenters/BasePagePresenter.h"

namespace velmora {

struct ArticlePage;
struct TodayCard;

class ArticlePagePresenterView : public virtual PagePresenterView {
public:
    virtual void prepareToDisplayCard(const Ref<TodayCard>& card) = 0;  // before the article
};

// Presents an article below the card that leads to it. Somebody who has tapped the card sees it from the start.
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
    bool isContentAsAsked() const override { return !shelves().empty(); }  // not the card alone

private:
    const Ref<TodayCard> tappedCard_;
    Ref<TodayCard> shownCard_;
};

}  // namespace velmora
