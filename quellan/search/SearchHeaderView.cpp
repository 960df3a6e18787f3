/*
 * Turns typing, taps and segment changes in the search page's header into delegate events, and
 * keeps a three-way state that follows the text field. Beginning to edit makes the state active.
 * Every path that ends editing goes through updateState(), which picks inactive or submitted by
 * whether the field is empty, so the text must be final before editing ends. A changed state
 * triggers a new layout. Page traits and the first enabling of filters together decide whether the
 * filter button is present.
 */
#include "quellan/search/SearchHeaderView.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "platform/controls/Button.h"
#include "platform/controls/SegmentedControl.h"
#include "platform/text/Label.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/views/DividerView.h"
#include "quellan/views/PaletteBackgroundView.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

namespace {

constexpr ui::Color searchBarBackgroundColor{0.9449711f, 0.9450106f, 0.9531487f};
constexpr double searchBarFontSize = 22;

// A button with its image after the title.
class FilterButton : public DynamicTypeButton {
public:
    using DynamicTypeButton::DynamicTypeButton;

    // Title and image are placed from the left edge. With a title 60 wide, the title covers 0 to
    // 60 and the image starts at 60 + 5 = 65.
    ui::Rect titleRect(const ui::Rect& content) override {
        ui::Rect title = Button::titleRect(content);
        return {0, title.y, title.width, title.height};
    }
    ui::Rect imageRect(const ui::Rect& content) override {
        ui::Rect image = Button::imageRect(content);
        // Reads the label's current frame, not titleRect(), so the image follows wherever the
        // label was last placed.
        return {titleLabel().frame().maxX() + imageMargin, image.y, image.width, image.height};
    }

private:
    static constexpr double imageMargin = 5;
};

// Follows the order of segmentSources, because source() and setSource() use the segment index as
// an index into that array.
std::vector<std::string> sourceTitles() {
    std::vector<std::string> titles;
    for (SearchSource source : SearchHeaderView::segmentSources) {
        titles.push_back(
            localizedString(source == SearchSource::store ? "SEARCH_SOURCE_STORE" : "SEARCH_SOURCE_LIBRARY"));
    }
    return titles;
}

}  // namespace

SearchHeaderView::SearchHeaderView(Ref<const PageTraitEnvironment> pageTraits)
    : pageTraits_(std::move(pageTraits)),
      effectView_(PaletteBackgroundView::navigationBarStyled()),
      title_(make<TitleHeaderView>()),
      searchBar_(make<SearchBar>()),
      actionButton_(make<DynamicTypeButton>(FontUseCase::standardBody)),
      segmentedControl_(make<ui::SegmentedControl>(sourceTitles())),
      filterButton_(make<FilterButton>(FontUseCase::standardBody)),
      dividerView_(make<DividerView>()) {
    setUpTitle();
    setUpSearchBar();
    setUpButtons();
    dividerView_->setBackgroundColor(DividerView::separatorColor);
    dividerView_->setStyle(DividerView::Style::dividerOnly);
    dividerView_->setAlpha(0);
    addSubviews({effectView_, title_, searchBar_, actionButton_, segmentedControl_, filterButton_, dividerView_});
    // Needs filterButton_ and pageTraits_, and decides whether the button is hidden before the
    // first layout.
    applyPageTraits();
}

void SearchHeaderView::setUpTitle() {
    title_->titleLabel().setText(localizedString("TITLE_SEARCH"));
    title_->setStyle(TitleHeaderView::Style::page);
}

void SearchHeaderView::setUpSearchBar() {
    // The header listens in two roles: this one delivers the clear button, the next one the start
    // and end of editing and the return key.
    searchBar_->setSearchBarDelegate(this);
    searchBar_->setDelegate(this);
    searchBar_->setPlaceholderText(localizedString("QUELLAN"));
    searchBar_->setFont(ui::Font::system(searchBarFontSize));
    searchBar_->setBackgroundColor(searchBarBackgroundColor);
    searchBar_->addTarget(this, ui::ControlEvent::editingChanged, [this](ui::Control&) {
        notify([&](auto& delegate) { delegate.searchTermChaged(searchBar_->text()); });
    });
}

void SearchHeaderView::setUpButtons() {
    actionButton_->setAlpha(0);
    actionButton_->setTitle(localizedString("ACTION_CANCEL"));
    // Goes through the virtual cancelButtonClicked(), so a subclass that overrides it also changes
    // what a tap does.
    actionButton_->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) { cancelButtonClicked(); });

    // Alpha and the hidden flag are separate switches: applyPageTraits() sets only the flag, so
    // unhiding the button does not by itself make it opaque.
    filterButton_->setAlpha(0);
    filterButton_->setTitle(localizedString("SEARCH_FILTERS"));
    filterButton_->setImage(bundleImage("DisclosureClosed")->asTemplate());
    filterButton_->setEnabled(false);
    filterButton_->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
        notify([&](auto& delegate) { delegate.didTap(*filterButton_); });
    });

    segmentedControl_->setSelectedIndex(0);
    segmentedControl_->addTarget(this, ui::ControlEvent::valueChanged, [this](ui::Control&) {
        // The event carries only the term; a delegate that needs the new choice reads it from
        // source().
        notify([&](auto& delegate) { delegate.searchSourceChanged(searchBar_->text()); });
    });
}

void SearchHeaderView::setPageTraits(Ref<const PageTraitEnvironment> pageTraits) {
    pageTraits_ = std::move(pageTraits);
    applyPageTraits();
    setNeedsLayout();
}

void SearchHeaderView::applyPageTraits() {
    setLayoutMargins(pageTraits_->pageMarginInsets());
    // Filters need both a tablet and a width that is not compact, so a tablet app in a narrow
    // window loses the button.
    bool hasRoomForFilters = !isCompact() && pageTraits_->traitCollection().idiom == ui::InterfaceIdiom::tablet;
    filterButton_->setHidden(!hasRoomForFilters || !offersFilters_);
}

bool SearchHeaderView::isCompact() const {
    return pageTraits_->traitCollection().horizontalSizeClass == ui::SizeClass::compact;
}

// Source, filter button and term.

SearchSource SearchHeaderView::source() const { return segmentSources[segmentedControl_->selectedIndex()]; }

void SearchHeaderView::setSource(SearchSource source) {
    // The distance from the start of the array is the segment index: store gives 0 and library
    // gives 1. Both enum values must stay in segmentSources, or the search would yield an index
    // past the last segment.
    segmentedControl_->setSelectedIndex(int(std::ranges::find(segmentSources, source) - segmentSources));
}

void SearchHeaderView::setSegmentedControlHidden(bool isHidden) {
    if (isHidden == segmentedControl_->isHidden()) return;
    segmentedControl_->setHidden(isHidden);
    updateLayout();
}

void SearchHeaderView::setFilterButtonEnabled(bool isEnabled) {
    filterButton_->setEnabled(isEnabled);
    // The exchange runs only when enabling. The first such call records that filters are offered
    // and goes on to reveal the button; later calls stop here. Disabling greys the button out but
    // never resets offersFilters_, so it does not disappear again.
    if (!isEnabled || std::exchange(offersFilters_, true)) return;
    applyPageTraits();
    setNeedsLayout();
}

void SearchHeaderView::setSearchTerm(const std::string& term) {
    // The text comes first because stopEditing() derives the state from it. If the field was being
    // edited, the delegate hears searchDidEndEditing() before searchSubmitted().
    searchBar_->setText(term);
    stopEditing();
    notify([&](auto& delegate) { delegate.searchSubmitted(term); });
}

// User actions. While the field is being edited, resignFirstResponder() calls didEndEditing().

void SearchHeaderView::didBeginEditing(ui::TextField&) {
    setState(SearchHeaderState::active);
    // Returning to a field that still has a term only changes the state; the delegate is not told.
    if (isSearchTermEmpty()) notify([&](auto& delegate) { delegate.searchDidBeginEditing(searchBar_->text()); });
}

void SearchHeaderView::didEndEditing(ui::TextField&) {
    // The state is updated before the delegate is called, so a delegate that asks for state() sees
    // the new one.
    updateState();
    notify([&](auto& delegate) { delegate.searchDidEndEditing(searchBar_->text()); });
}

bool SearchHeaderView::shouldReturn(ui::TextField&) {
    // Ends editing first, so the header has left the active state by the time the delegate
    // receives the term.
    searchBar_->resignFirstResponder();
    notify([&](auto& delegate) { delegate.searchSubmitted(searchBar_->text()); });
    return false;
}

void SearchHeaderView::clearButtonClicked() {
    // Outside the submitted state, clearing counts as an ordinary edit. In the submitted state it
    // ends the whole search.
    if (state_ != SearchHeaderState::submitted)
        return notify([&](auto& delegate) { delegate.searchTermChaged(searchBar_->text()); });
    stopEditing();
    notify([](auto& delegate) { delegate.searchCancelled(); });
}

void SearchHeaderView::cancelButtonClicked() {
    // Must be decided before stopEditing(), which can turn active into submitted and so make
    // showingDoneButton() true. Cancel pressed while editing "chess" keeps the term and leaves it
    // submitted, without searchCancelled(). Done pressed afterwards at regular width empties the
    // field, makes the header inactive and reports the cancellation.
    bool keepsTerm = !isSearchTermEmpty() && !showingDoneButton();
    if (!keepsTerm) searchBar_->setText("");
    stopEditing();
    if (!keepsTerm) notify([](auto& delegate) { delegate.searchCancelled(); });
}

void SearchHeaderView::stopEditing() {
    searchBar_->resignFirstResponder();
    // Covers the case in which the field was not being edited and didEndEditing() is not called.
    // Otherwise the state is already right and this call changes nothing.
    updateState();
}

void SearchHeaderView::updateState() {
    setState(isSearchTermEmpty() ? SearchHeaderState::inactive : SearchHeaderState::submitted);
}

void SearchHeaderView::setState(SearchHeaderState state) {
    // The exchange returns the old state, so repeated calls with the same state cause no further
    // layout.
    if (std::exchange(state_, state) != state) updateLayout();
}

void SearchHeaderView::notify(const std::function<void(SearchHeaderViewDelegate&)>& event) {
    // The locked reference keeps the delegate alive during the call. Without a delegate, the event
    // is dropped.
    if (auto delegate = delegate_.lock()) event(*delegate);
}

bool SearchHeaderView::showingDoneButton() const {
    return traitCollection().horizontalSizeClass == ui::SizeClass::regular && state_ == SearchHeaderState::submitted;
}

std::string SearchHeaderView::actionButtonTitle() const {
    return localizedString(showingDoneButton() ? "ACTION_DONE" : "ACTION_CANCEL");
}

}  // namespace quellan
