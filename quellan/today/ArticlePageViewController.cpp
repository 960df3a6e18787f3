/*
 * Shows an article as a list of shelves, with an optional today card on top and a close button in
 * front. prepareToDisplayCard() builds the card's view and the coordinators that follow scrolling;
 * fillCard() puts the presenter's model into it, and does so again when the page's size or the
 * card mode changes. adjustContentInsets() makes the list start below the card or the button.
 * Scrolling passes through didScroll() to the coordinators, and a far enough pull dismisses the
 * page. cardHeaderView_ and cardScrollCoordinator_ are set and cleared together, since code that
 * checks the first also uses the second.
 */
#include "quellan/today/ArticlePageViewController.h"

#include <algorithm>

#include "platform/controllers/NavigationController.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/today/ArticleCloseButtonScrollCoordinator.h"
#include "quellan/today/ArticleDataSource.h"
#include "quellan/views/CardPresentationController.h"
#include "quellan/views/ChangeAlongside.h"
#include "quellan/views/HeaderButton.h"

namespace quellan {

// The presenter is used twice in one argument list, whose order of evaluation is unspecified, so
// it must not be moved.
ArticlePageViewController::ArticlePageViewController(Ref<ArticlePagePresenter> presenter,
                                                     Ref<ArtworkLoader> artworkLoader)
    : ArticlePageViewController(presenter, std::move(artworkLoader), make<ArticleDataSource>(presenter)) {}

// The base class is initialized first, so it gets a copy of the data source, which is moved only
// into the member afterwards.
ArticlePageViewController::ArticlePageViewController(const Ref<ArticlePagePresenter>& presenter,
                                                     Ref<ArtworkLoader> artworkLoader,
                                                     Ref<ArticleDataSource> dataSource)
    : BaseShelfViewController(presenter, std::move(artworkLoader), dataSource),
      presenter_(presenter),
      dataSource_(std::move(dataSource)),
      closeButton_(make<HeaderButton>()) {
    closeButton_->setImage(closeButtonImage(TodayCard::Style::dark));
    closeButton_->setContentInsets({});
    closeButton_->setTitleInsets({});
    closeButton_->setImageInsets({});
    closeButton_->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) { dismissAnimated(true); });
    setModalPresentationStyle(ui::ModalPresentationStyle::custom);
    setTransitioningDelegate(this);
}

ArticlePageViewController::~ArticlePageViewController() = default;

Ref<ui::PresentationController> ArticlePageViewController::presentationControllerFor(ui::ViewController& presented,
                                                                                     ui::ViewController& presenting,
                                                                                     ui::ViewController&) {
    return make<CardPresentationController>(presented, presenting);
}

// Appearance. The status bar is hidden while the page is visible.

void ArticlePageViewController::viewDidLoad() {
    BaseShelfViewController::viewDidLoad();
    view().addSubview(closeButton_);
    // Makes shouldReceive() decide which touches may start a drag.
    collectionView().panGestureRecognizer().setDelegate(this);
}

void ArticlePageViewController::viewWillAppear(bool animated) {
    BaseShelfViewController::viewWillAppear(animated);
    view().addGestureRecognizer(collectionView().panGestureRecognizer());  // so that dragging the card scrolls the list
    if (auto* stack = navigationController()) stack->setNavigationBarHidden(true, animated);
    Weak<ArticlePageViewController> self(this);
    auto hideStatusBar = [self] {
        auto page = self.lock();
        if (!page) return;
        page->setStatusBarOffset(-ui::StatusBarWindow::height);
        page->invalidateContentInsets();  // the insets depend on statusBarOffset_
    };
    // The button appears only if the transition completes. Both closures hold the page weakly,
    // because they may run after it is gone.
    changeAlongside(*this, hideStatusBar, [self](bool cancelled) {
        auto page = self.lock();
        if (page && !cancelled) page->closeButton_->setAlpha(1);
    });
}

void ArticlePageViewController::viewWillDisappear(bool animated) {
    BaseShelfViewController::viewWillDisappear(animated);
    auto* stack = navigationController();
    // The navigation bar comes back only if the stack has other pages and this page is a top-level
    // one.
    if (stack && stack->viewControllers().size() > 1 && isTopLevelViewController())
        stack->setNavigationBarHidden(false, animated);
    changeAlongside(*this, [self = Weak<ArticlePageViewController>(this)] {
        auto page = self.lock();
        if (!page) return;
        page->closeButton_->setAlpha(0);
        page->setStatusBarOffset(0);
    });
}

// Moves the status bar by shifting the origin of its window's bounds: an offset of -20 gives
// bounds.y = 20, which draws the content 20 higher. The offset is stored even if there is no such
// window, since adjustContentInsets() reads it.
void ArticlePageViewController::setStatusBarOffset(double offset) {
    statusBarOffset_ = offset;
    for (const auto& window : ui::Window::all()) {
        if (!ui::as<ui::StatusBarWindow>(window)) continue;
        ui::Rect bounds = window->bounds();
        return window->setBounds({bounds.x, -offset, bounds.width, bounds.height});
    }
}

// Uses the hidden flag, not alpha, which viewWillAppear() and viewWillDisappear() change
// independently.
void ArticlePageViewController::flowPreviewingDidEnterPeek() { closeButton_->setHidden(true); }
void ArticlePageViewController::flowPreviewingDidPop() { closeButton_->setHidden(false); }

// The card.

TodayCardSizeCategory ArticlePageViewController::cardSizeCategory() const {
    return isRegularPad(traitCollection()) ? TodayCardSizeCategory::wide : TodayCardSizeCategory::normal;
}

// Without a card, the size is empty. In card mode the card covers the page; otherwise its cell
// class computes the size.
ui::Size ArticlePageViewController::cardHeaderSize() const {
    auto card = presenter_->todayCard();
    if (!card) return {};
    ui::Size page = view().bounds().size();
    return isCardModeEnabled_
               ? page
               : todayCardCellClass(card->media->kind).size(*card, true, cardSizeCategory(), *this, page);
}

// The card must be the presenter's current one: its kind selects the cell here, but
// cardHeaderSize() and fillCard() read the model from the presenter.
void ArticlePageViewController::prepareToDisplayCard(const Ref<TodayCard>& card) {
    removeCard();
    closeButton_->setImage(closeButtonImage(card->style));
    ui::Size size = cardHeaderSize();
    cardHeaderView_ = make<CardHeaderView>(
        ui::as<AnyTodayCardCollectionViewCell>(todayCardCellClass(card->media->kind).make()), size);
    // The page owns the header view, so a strong reference in this closure would be a cycle that
    // keeps both alive.
    cardHeaderView_->setSizeProvider([self = Weak<ArticlePageViewController>(this)] {
        auto page = self.lock();
        return page ? page->cardHeaderSize() : ui::Size();
    });
    view().insertSubviewAbove(cardHeaderView_, collectionView());
    fillCard();
    replace(cardScrollCoordinator_, make<CardScrollCoordinator>(cardHeaderView_, collectionView()));
    // For other styles, closeButtonImage() gives the same image as over the text, so there is
    // nothing to switch.
    if (card->style == TodayCard::Style::dark)
        replace(closeButtonScrollCoordinator_, make<ArticleCloseButtonScrollCoordinator>(closeButton_));
    // Comes last, because the insets are computed with the new scroll coordinator.
    invalidateContentInsets();
}

// Releases what the card holds outside its view, its artwork fetches and video registration, while
// the header view still keeps the card alive. Does nothing if there is no card, so
// prepareToDisplayCard() can call it each time.
void ArticlePageViewController::removeCard() {
    if (!cardHeaderView_) return;
    AnyTodayCardCollectionViewCell& card = cardHeaderView_->card();
    card.forgetArtworkFetch(*artworkLoader());
    if (card.overlay()) card.overlay()->forgetArtworkFetch(*artworkLoader());
    unregisterVideo(Ref<ui::View>(card));
    std::exchange(cardHeaderView_, nullptr)->removeFromSuperview();
    replace(cardScrollCoordinator_, {});
    replace(closeButtonScrollCoordinator_, {});
}

// Keeps the member and the registration in step: the old coordinator is removed before its
// reference is dropped. Either one may be null, so an empty `next` just unregisters.
template <class Coordinator>
void ArticlePageViewController::replace(Ref<Coordinator>& current, Ref<Coordinator> next) {
    if (current) scrollViewDelegateCoordinator().removeScrollCoordinator(current);
    current = std::move(next);
    if (current) scrollViewDelegateCoordinator().addScrollCoordinator(current);
}

// Can be called repeatedly for the same card. It does nothing without a model or a header view.
void ArticlePageViewController::fillCard() {
    auto model = presenter_->todayCard();
    if (!model || !cardHeaderView_) return;
    // Remembers the size that the card is filled for, so that viewWillLayoutSubviews() can tell
    // when it is outdated.
    filledSize_ = view().bounds().size();
    AnyTodayCardCollectionViewCell& card = cardHeaderView_->card();
    unregisterVideo(Ref<ui::View>(card));  // registered again once the card is filled
    card.setExpanded(!isCardModeEnabled_);
    if (auto type = model->overlay ? overlayViewType(model->overlay->kind) : nullptr) {
        // A refill keeps the existing overlay and only applies the model again.
        if (!card.overlay()) card.setOverlay(type());
        card.overlay()->setClickActionHandler([presenter = Weak<ArticlePagePresenter>(presenter_)] {
            if (auto article = presenter.lock()) article->didSelectOverlay();
        });
        card.overlay()->applyModel(*model->overlay, model->style, *this, *artworkLoader());
    }
    card.applyCard(*model, cardSizeCategory(), *this, *artworkLoader());
    registerVideo(Ref<ui::View>(card));
}

// Both the card's expanded state and the list's top inset depend on the mode, so both are updated.
void ArticlePageViewController::setCardModeEnabled(bool enabled) {
    if (isCardModeEnabled_ == enabled) return;
    isCardModeEnabled_ = enabled;
    fillCard();
    invalidateContentInsets();
}

// Layout.

void ArticlePageViewController::viewWillLayoutSubviews() {
    BaseShelfViewController::viewWillLayoutSubviews();
    // The card and the loading shield are inserted above the list at later times, so the button is
    // brought forward on each layout.
    view().bringToFront(*closeButton_);
    // Without the comparison of sizes, each layout pass would fill the card and request its
    // artwork again.
    if (!cardHeaderView_ || filledSize_ == view().bounds().size()) return;
    fillCard();
    invalidateContentInsets();
}

void ArticlePageViewController::viewDidLayoutSubviews() {
    // adjustContentInsets() reads the button's frame if there is no card, so the frame is updated
    // first.
    layOutCloseButton();
    BaseShelfViewController::viewDidLayoutSubviews();
    if (!cardHeaderView_) return;
    cardHeaderView_->setFrame(isCardModeEnabled_ ? view().bounds()
                                                 : cardScrollCoordinator_->currentFrameOfHeaderView());
    // Needs the card's new frame, since the shield starts at its lower edge.
    layOutLoadingShield();
}

// Shows a loading shield below the card until the article is loaded.
void ArticlePageViewController::layOutLoadingShield() {
    // In card mode, the card covers the whole page and leaves no room for a shield.
    if (presenter_->isContentComplete() || isCardModeEnabled_) {
        if (auto shield = std::exchange(loadingShield_, nullptr)) shield->removeFromSuperview();
        return;
    }
    if (!loadingShield_) {
        loadingShield_ = make<LoadingShieldView>();
        view().insertSubviewAbove(loadingShield_, collectionView());
    }
    // If the page is 1024 high and the card ends at 412, the shield covers the lower 612. It
    // follows the card as the frame changes.
    loadingShield_->setFrame(view().bounds().inset({cardHeaderView_->frame().maxY(), 0, 0, 0}));
}

// The distance from the top is pageGap(), since the side margins would be too large in wide windows.
void ArticlePageViewController::layOutCloseButton() {
    ui::EdgeInsets margins = pageMarginInsets();
    double gap = pageGap();
    ui::Rect page = view().bounds();
    ui::Size size = closeButton_->sizeThatFits(page.size());
    bool isLeft = view().layoutDirection() == ui::LayoutDirection::rightToLeft;
    // The button is at the trailing edge: on a page of 768 with margins of 34, a button 30 wide
    // gets x = 704, or 34 if the layout is right to left.
    closeButton_->setFrame(
        {{isLeft ? page.x + margins.left : page.maxX() - margins.right - size.width, page.y + gap}, size});
    closeButton_->setTouchOutsideMargin({gap, gap, gap, gap});
}

// Below a card, an article with spaceAtTop() moves up by the height of the hidden status bar. Without a card, the
// article starts below the close button.
void ArticlePageViewController::adjustContentInsets() {
    double top = 0, space = dataSource_->spaceAtTop(*this);
    if (cardHeaderView_) {
        top = isCardModeEnabled_ ? cardHeaderSize().height : cardScrollCoordinator_->suggestedContentInset().top;
        // The offset is negative while the status bar is hidden: an inset of 412 and an offset of
        // -20 give 392.
        if (space > 0) top += statusBarOffset_;
    } else {
        // The system inset and the article's own space already push the text down, so only the
        // rest is added: a button that ends at 82, a system inset of 20 and a space of 36 leave
        // 26.
        top = std::max(closeButton_->frame().maxY() - collectionView().systemInset().top - space, 0.0);
    }
    collectionView().setContentInset({top, 0, 0, 0});
    collectionView().setScrollIndicatorInsets({top, 0, 0, 0});
}

void ArticlePageViewController::reloadData() {
    BaseShelfViewController::reloadData();
    // New content may have a different first shelf, and with it another spaceAtTop().
    invalidateContentInsets();
}

void ArticlePageViewController::reloadShelves(const IndexSet& sections) {
    BaseShelfViewController::reloadShelves(sections);
    invalidateContentInsets();
}

// The height of cards with a list depends on the text size.
void ArticlePageViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    BaseShelfViewController::traitCollectionDidChange(previous);
    invalidateContentInsets();
}

// Scrolling.

void ArticlePageViewController::didScroll(ui::ScrollView& list) {
    // In card mode, the card stays at the page's bounds, so the coordinators must not move it.
    if (isCardModeEnabled_) return;
    scrollViewDelegateCoordinator().didScroll(list);
    videoPlaybackCoordinator()->didScroll(list);  // after the card, whose video may be visible, has moved
}

// Excludes the close button from dragging: while the list decelerates, a tap on the button would only stop the list.
bool ArticlePageViewController::shouldReceive(ui::GestureRecognizer&, ui::Touch& touch) {
    return touch.view() != closeButton_;
}

void ArticlePageViewController::willEndDragging(ui::ScrollView& list, ui::Point, ui::Point& target) {
    constexpr double farEnough = -50;
    // The sum is negative when the list is pulled below its start. With an inset of 412, an offset
    // of -470 gives -58 and dismisses the page, while -450 gives -38 and doesn't.
    if (list.contentOffset().y + list.effectiveContentInset().top > farEnough) return;
    // Keeps the list where the finger left it, instead of letting it return to the top during the
    // dismissal.
    target = list.contentOffset();
    dismissAnimated(true);
}

}  // namespace quellan
