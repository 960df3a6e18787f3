/*
 * Declares a shelf page that keeps a card header and a close button together with the article's
 * shelves, and holds one scroll coordinator for each of the two. A card comes in through
 * prepareToDisplayCard(), and the page then reacts to lifecycle, layout, scroll and gesture
 * callbacks. It is also a transitioning delegate, and it keeps two modes as plain flags: card
 * mode, and having been started as a flow preview.
 */
#pragma once

#include "kit/presenters/ArticlePagePresenter.h"
#include "quellan/shelves/BaseShelfViewController.h"
#include "quellan/today/CardHeaderView.h"

namespace quellan {

class ArticleCloseButtonScrollCoordinator;
class ArticleDataSource;
class HeaderButton;

// An article below its today card. Closed by a button or by pulling the page down.
class ArticlePageViewController : public BaseShelfViewController,
                                  public virtual ArticlePagePresenterView,
                                  public virtual FlowPreviewingViewController,
                                  public virtual ui::TransitioningDelegate,
                                  public virtual ui::GestureDelegate {
public:
    ArticlePageViewController(Ref<ArticlePagePresenter> presenter, Ref<ArtworkLoader> artworkLoader);
    ~ArticlePageViewController() override;

    // In card mode, the card is collapsed as in a list of cards, fills the page and does not scroll.
    bool isCardModeEnabled() const { return isCardModeEnabled_; }
    void setCardModeEnabled(bool enabled);

    HeaderButton& closeButton() const { return *closeButton_; }
    // Returns a reference to the member, so it shows the new header once the card is replaced.
    // Copy the Ref to keep hold of the present one.
    const Ref<CardHeaderView>& cardHeaderView() const { return cardHeaderView_; }
    ui::Size cardHeaderSize() const;

    void prepareToDisplayCard(const Ref<TodayCard>& card) override;
    void reloadData() override;
    void reloadShelves(const IndexSet& sections) override;

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;
    void viewWillLayoutSubviews() override;
    void viewDidLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    ui::StatusBarAnimation preferredStatusBarUpdateAnimation() const override { return ui::StatusBarAnimation::slide; }

    void didScroll(ui::ScrollView& list) override;
    // `target` is a non-const reference, so the point where the list comes to rest can be changed
    // from here.
    void willEndDragging(ui::ScrollView& list, ui::Point velocity, ui::Point& target) override;

    bool shouldReceive(ui::GestureRecognizer& pan, ui::Touch& touch) override;

    bool startedAsFlowPreview() const override { return startedAsFlowPreview_; }
    void setStartedAsFlowPreview(bool started) override { startedAsFlowPreview_ = started; }
    void flowPreviewingDidEnterPeek() override;
    void flowPreviewingDidPop() override;

    Ref<ui::PresentationController> presentationControllerFor(ui::ViewController& presented,
                                                              ui::ViewController& presenting,
                                                              ui::ViewController& source) override;

protected:
    void adjustContentInsets() override;

private:
    // Takes a ready-made data source, so that one object can go both to the base class and into
    // dataSource_.
    ArticlePageViewController(const Ref<ArticlePagePresenter>& presenter, Ref<ArtworkLoader> artworkLoader,
                              Ref<ArticleDataSource> dataSource);

    TodayCardSizeCategory cardSizeCategory() const;
    void fillCard();
    void removeCard();
    // A template because the two coordinators are held in Refs of different types. `current` is a
    // non-const reference, so the member itself can be exchanged.
    template <class Coordinator>
    void replace(Ref<Coordinator>& current, Ref<Coordinator> next);
    void layOutCloseButton();
    void layOutLoadingShield();
    void setStatusBarOffset(double offset);

    // The presenter, the data source and the close button are const Refs and stay the same objects
    // for the page's lifetime. The header, the shield and the coordinators can be replaced.
    const Ref<ArticlePagePresenter> presenter_;
    const Ref<ArticleDataSource> dataSource_;
    const Ref<HeaderButton> closeButton_;
    Ref<CardHeaderView> cardHeaderView_;
    Ref<LoadingShieldView> loadingShield_;
    Ref<CardScrollCoordinator> cardScrollCoordinator_;
    Ref<ArticleCloseButtonScrollCoordinator> closeButtonScrollCoordinator_;
    ui::Size filledSize_;  // the page's size at the last fillCard()
    double statusBarOffset_ = 0;
    bool isCardModeEnabled_ = false;
    bool startedAsFlowPreview_ = false;
};

}  // namespace quellan
