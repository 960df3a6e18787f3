/*
 * Lays out a search page with a header, trending searches below it and an exchangeable content
 * view in front of them. Events from the header become search sections, which activate() passes to
 * the delegate; setContent() puts in the view to show, with or without a fade. Editing dims the
 * trending searches and stops scrolling, and cancelling undoes both. The trending searches come
 * from a presenter, and reloadData() builds their rows.
 */
#include "quellan/search/BaseSearchContainer.h"

#include <algorithm>
#include <utility>

#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"
#include "quellan/flow/FlowController.h"
#include "quellan/search/SearchTermRow.h"
#include "quellan/search/SearchViewController.h"
#include "quellan/theme/Theme.h"
#include "quellan/video/VideoPlaybackCoordinator.h"
#include "quellan/views/DetailCollectionViewCell.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

namespace {

constexpr double duration = SearchHeaderView::animationDuration;
constexpr ui::Color dimmingColor = ui::Color::black().withAlpha(0.4);

}  // namespace

BaseSearchContainer::BaseSearchContainer(const Ref<StoreDataProviderProtocol>& store,
                                         Ref<const PageTraitEnvironment> pageTraits)
    : searchHeaderView_(make<SearchHeaderView>(pageTraits)),
      trendingSearchesTitle_(make<TitleHeaderView>()),
      dimmingView_(make<ui::View>()),
      trendingSearchesPresenter_(make<TrendingSearchesPresenter>(store)) {
    setClipsToBounds(false);  // content is visible through the status bar
    setShowsVerticalIndicator(false);
    setAlwaysBounceVertical(true);
    setBackgroundColor(ui::Color::white());

    trendingSearchesTitle_->setHasSeparator(false);
    dimmingView_->setBackgroundColor(dimmingColor);
    dimmingView_->setAlpha(0);
    auto tap = make<ui::TapGestureRecognizer>();
    tap->addTarget(this, [this](ui::GestureRecognizer&) { searchHeaderView_->cancelButtonClicked(); });
    dimmingView_->addGestureRecognizer(tap);
    searchHeaderView_->setDelegate(this);
    // The order is from back to front. Later the trending rows are inserted below the dimming view
    // and the content above it, while the header stays in front.
    addSubviews({trendingSearchesTitle_, dimmingView_, searchHeaderView_});

    // The traits must be set before the presenter starts, since reloadData() needs them for the
    // dividers. The presenter in turn gets its view before it is told to load.
    update(std::move(pageTraits));
    trendingSearchesPresenter_->setView(this);
    trendingSearchesPresenter_->viewDidLoad();
}

void BaseSearchContainer::update(Ref<const PageTraitEnvironment> pageTraits) {
    pageTraits_ = std::move(pageTraits);
    ui::EdgeInsets margins = pageTraits_->pageMarginInsets();
    setLayoutMargins({0, margins.left, 0, margins.right});
    searchHeaderView_->setPageTraits(pageTraits_);
    updateDividers();
    setNeedsLayout();
}

void BaseSearchContainer::setLimitedToLibrarySearch(bool isLimited) {
    // This hides the choice of source but does not change the source; searchSubmitted() selects
    // the library when a search starts.
    isLimitedToLibrarySearch_ = isLimited;
    searchHeaderView_->setSegmentedControlHidden(isLimited);
}

// Actions in the header.

void BaseSearchContainer::searchTermChaged(const std::string& term) {
    // Clearing the field brings back the trending searches, dimmed because editing goes on; other
    // text asks for hints.
    if (term.empty()) {
        showTrending(false);
        setDimmed(true, false);
    } else {
        searchHeaderView_->setFilterButtonEnabled(false);
        activate({SearchSection::Hints{term}}, false);
    }
}

void BaseSearchContainer::searchSubmitted(const std::string& term) {
    if (term.empty()) return searchCancelled();  // a SearchAction may have an empty term
    scrollToTop();
    setScrollEnabled(false);
    // Must precede showResults(), which reads the source from the header.
    if (isLimitedToLibrarySearch_) searchHeaderView_->setSource(SearchSource::library);
    showResults(term);
    setDimmed(false, false);
}

void BaseSearchContainer::searchDidBeginEditing(const std::string&) {
    setDimmed(true, true);
    scrollToTop();
    setScrollEnabled(false);
}

void BaseSearchContainer::searchDidEndEditing(const std::string& term) {
    if (term.empty()) searchCancelled();
}

void BaseSearchContainer::searchCancelled() {
    showTrending(true);
    setDimmed(false, true);
    // Editing and submitting turn scrolling off; cancelling is what turns it on again.
    setScrollEnabled(true);
}

void BaseSearchContainer::searchSourceChanged(const std::string& term) {
    term.empty() ? activate({SearchSection::Trending()}, false) : showResults(term);
}

void BaseSearchContainer::showTrending(bool animated) {
    searchHeaderView_->setFilterButtonEnabled(false);
    activate({SearchSection::Trending()}, animated);
}

void BaseSearchContainer::showResults(const std::string& term) {
    activate({SearchSection::Results{term, searchHeaderView_->source()}}, false);
}

void BaseSearchContainer::activate(const SearchSection& section, bool animated) {
    if (auto delegate = searchContainerDelegate_.lock()) delegate->activate(section, animated);
}

void BaseSearchContainer::scrollToTop() {
    ui::animate(duration, {.allowsTouches = true}, [this] { setContentOffset({contentOffset().x, 0}); });
}

void BaseSearchContainer::setDimmed(bool isDimmed, bool animated) {
    double alpha = isDimmed ? 1 : 0;
    // Avoids an animation without a change, such as when the field is cleared while the page is
    // already dimmed. The exact comparison works because this view's alpha is only set to 0 or 1.
    if (dimmingView_->alpha() == alpha) return;
    ui::animate(animated ? duration : 0, {.allowsTouches = true}, [&] {
        setTrendingEnabled(!isDimmed);
        dimmingView_->setAlpha(alpha);
    });
}

// Content. A new change first finishes a fade that is still running.

void BaseSearchContainer::setContent(Ref<ui::View> view, bool animated, std::function<void()> completion) {
    // Settles activeContentView_ first, so that the comparison below sees the view that a running
    // fade leads to. Passing the view that is already shown changes nothing and does not call the
    // completion.
    finishContentChange();
    if (view && view == activeContentView_) return;
    if (view) {
        view->setAlpha(animated ? 0 : 1);
        // The new view goes in front of the one it replaces and fades in over it. A null view
        // instead fades out the present one and reveals what is behind it.
        insertSubviewAbove(view, activeContentView_ ? *activeContentView_ : *dimmingView_);
    }
    finishContentChange_ = [this, view, completion = std::move(completion)] {
        if (auto former = std::exchange(activeContentView_, view)) {
            former->removeFromSuperview();
            // A fade-out leaves the view transparent, so it is restored in case it is used again.
            former->setAlpha(1);
        }
        if (view) view->setAlpha(1);
        if (completion) completion();
    };
    const Ref<ui::View>& fading = view ? view : activeContentView_;
    if (!animated || !fading) {
        finishContentChange();
        return ui::withoutAnimation([&] {  // even inside an animation of the header
            layOutContent(searchHeaderView_->frame().maxY());
            if (view) view->layoutIfNeeded();
        });
    }
    ui::animate(
        duration, [&] { fading->setAlpha(view ? 1 : 0); },
        [container = Weak<BaseSearchContainer>(this), number = ++contentChange_](bool) {
            auto self = container.lock();
            // If fade 1 is cut short by fade 2, its callback still finds the container, but 1
            // differs from contentChange_ = 2, so fade 2 is not ended early.
            if (self && self->contentChange_ == number) self->finishContentChange();
        });
}

void BaseSearchContainer::finishContentChange() {
    // Cleared before it is called, so that it runs once, even if the completion calls setContent()
    // again.
    if (auto finish = std::exchange(finishContentChange_, nullptr)) finish();
}

// Trending searches.

void BaseSearchContainer::reloadData() {
    trendingSearchesTitle_->titleLabel().setText(trendingSearchesPresenter_->title());
    // The rows are rebuilt as a whole, because their selection handlers hold their index in the
    // presenter's list.
    for (const auto& former : std::exchange(trendingSearches_, {})) former->removeFromSuperview();
    for (int index = 0; index < trendingSearchesPresenter_->numberOfItems(); ++index) {
        trendingSearches_.push_back(makeTrendingSearch(index));
        insertSubviewBelow(trendingSearches_.back(), *dimmingView_);
    }
    updateDividers();
    setNeedsLayout();
}

Ref<DetailCollectionViewCell> BaseSearchContainer::makeTrendingSearch(int index) {
    auto row = make<DetailCollectionViewCell>();
    row->setTitle(trendingSearchesPresenter_->action(index)->term);
    row->titleLabel().setFontUseCase(FontUseCase::trendingSearchesTitle);
    row->titleLabel().setTextColor(Theme::linkTintColor);
    showMagnifyingGlass(*row);
    row->setSelectionHandler([container = Weak<BaseSearchContainer>(this), index] {
        if (auto self = container.lock()) self->trendingSearchesPresenter_->didSelectItem(index);
    });
    return row;
}

void BaseSearchContainer::updateDividers() {
    // Dividers start where the text does, past the magnifying glass and its margin. Which rows
    // have one can depend on the size class, so this runs after new traits as well as after a
    // reload.
    double textStart = magnifyingGlass()->size().width + DetailCollectionViewCell::defaultImageRightMargin;
    for (int index = 0; const auto& row : trendingSearches_)
        row->setBottomDivider(trendingSearchesPresenter_->showsSeparator(index++, isCompact()),
                              ui::EdgeInsets{0, textStart, 0, 0});
}

void BaseSearchContainer::setTrendingEnabled(bool isEnabled) {
    isTrendingEnabled_ = isEnabled;
    for (const auto& row : trendingSearches_) row->setDisabled(!isEnabled);
}

void BaseSearchContainer::perform(Ref<Action> action, Sender) {
    // A search started by the action may read its source from the header, so the store is selected
    // first; a library choice made earlier would otherwise still apply.
    searchHeaderView_->setSource(SearchSource::store);
    quellan::perform(*this, std::move(action), nullptr);
}

// Layout.

void BaseSearchContainer::layoutSubviews() {
    ui::Rect visible = bounds();
    // The header is sized first, since its bottom edge is where the rest begins.
    searchHeaderView_->setFrame({{}, searchHeaderView_->sizeThatFits(visible.size())});
    double top = searchHeaderView_->frame().maxY();
    dimmingView_->setFrame({0, top, visible.width, visible.height - top});
    layOutTrendingSearches(top);
    layOutContent(top);
    ScrollView::layoutSubviews();
}

double BaseSearchContainer::sectionSpace() const {
    return (isCompact() ? Dimension::bodySpace16 : Dimension::bodySpace32).value(traitCollection());
}

bool BaseSearchContainer::isCompact() const {
    return pageTraits_->traitCollection().horizontalSizeClass == ui::SizeClass::compact;
}

// The rows start at the title's baseline, since they have spacing of their own.
void BaseSearchContainer::layOutTrendingSearches(double top) {
    ui::Rect column = readableFrame();
    TitleHeaderView& title = *trendingSearchesTitle_;
    title.setFrame({{column.x, top + sectionSpace()}, title.sizeThatFits(column.size())});
    // Lays out the label now, because its baseline is read below.
    title.layoutIfNeeded();

    size_t columns = isCompact() ? 1 : 2;
    double gap = pageTraits_->pageGap();
    double width = isCompact() ? column.width : (column.width - gap) / 2;
    // The columns are filled in turn, and each keeps its own bottom: of five rows, 0, 2 and 4 go
    // left, 1 and 3 go right. If the readable frame is 700 wide and the gap 20, a row gets 340 and
    // the right column starts 360 further in.
    std::vector<double> bottoms(columns, title.frame().maxY() - title.titleLabel().lastBaselineFromBottom());
    for (size_t index = 0; index < trendingSearches_.size(); ++index) {
        size_t place = index % columns;
        ui::Size size = trendingSearches_[index]->sizeThatFits({width, column.height});
        trendingSearches_[index]->setFrame({{column.x + place * (width + gap), bottoms[place]}, size});
        bottoms[place] += size.height;
    }
    // With two columns the longer one decides the height of the content; without rows it is
    // counted from the header's bottom.
    double bottom = trendingSearches_.empty() ? top : std::ranges::max(bottoms);
    setContentSize({contentSize().width, bottom + sectionSpace()});
}

// A list extends behind the translucent header.
void BaseSearchContainer::layOutContent(double top) {
    if (!activeContentView_) return;
    ui::View& content = *activeContentView_;
    ui::Rect belowHeader = bounds().inset({top, 0, 0, 0});
    // Only the first subview is examined. If it is a scroll view, the content gets the full bounds
    // and the list a top inset of the header's height, so that its first row starts below the
    // header; its other insets are kept.
    auto list = ui::as<ui::ScrollView>(content.subviews().empty() ? nullptr : content.subviews().front());
    content.setFrame(list ? bounds() : belowHeader);
    if (list) {
        ui::EdgeInsets inset = list->contentInset();
        inset.top = top;
        list->setContentInset(inset);
    }
    if (auto videos = nearestVideoPlaybackCoordinator(content))
        videos->setPlaybackFrame(ui::convertRect(belowHeader, this, &content));
}

}  // namespace quellan
