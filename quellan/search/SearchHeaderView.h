#pragma once

#include "quellan/search/SearchBar.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace ui {
class Button;
class SegmentedControl;
}  // namespace ui

namespace quellan {

class DividerView;
class DynamicTypeButton;
class PaletteBackgroundView;
class TitleHeaderView;

enum class SearchSource { library, store };

enum class SearchHeaderState {
    inactive,  // the field is empty and the title visible
    active,    // the user edits the term
    submitted  // the field contains a term, but is not being edited
};

// Receives the user's input in the header. `term` is the text of the search field, which may be empty.
class SearchHeaderViewDelegate {
public:
    virtual ~SearchHeaderViewDelegate() = default;

    virtual void searchTermChaged(const std::string& term) = 0;
    virtual void searchSubmitted(const std::string& term) = 0;
    virtual void searchDidBeginEditing(const std::string& term) = 0;  // only called if the field is empty
    virtual void searchDidEndEditing(const std::string& term) = 0;
    virtual void searchCancelled() = 0;
    virtual void searchSourceChanged(const std::string& term) = 0;
    virtual void didTap(ui::Button& filterButton) {}
};

// The header of the search page: title, search field, a choice between store and library, and buttons that cancel or
// filter a search. The title is hidden during a search.
class SearchHeaderView : public ui::View, public virtual ui::TextFieldDelegate, public virtual SeachBarDelegate {
public:
    static constexpr double maxSearchBarWidth = 477;
    static constexpr double searchBarHeight = 44;
    static constexpr double horizontalSpacing = 20;
    static constexpr double animationDuration = 0.2;
    static constexpr SearchSource segmentSources[] = {SearchSource::store, SearchSource::library};  // for each segment

    explicit SearchHeaderView(Ref<const PageTraitEnvironment> pageTraits);

    void setDelegate(Weak<SearchHeaderViewDelegate> delegate) { delegate_ = std::move(delegate); }
    void setPageTraits(Ref<const PageTraitEnvironment> pageTraits);

    SearchHeaderState state() const { return state_; }
    SearchSource source() const;
    void setSource(SearchSource source);
    void setSearchTerm(const std::string& term);  // also submits the term
    void setSegmentedControlHidden(bool isHidden);
    void setFilterButtonEnabled(bool isEnabled);                         // the button is hidden until first enabled
    void setTitleTopMargin(double margin) { titleTopMargin_ = margin; }  // call before the first layout
    virtual void cancelButtonClicked();  // ends editing, and the search if the term is empty or the button says Done

    SearchBar& searchBar() const { return *searchBar_; }
    ui::SegmentedControl& segmentedControl() const { return *segmentedControl_; }
    DynamicTypeButton& actionButton() const { return *actionButton_; }

    void didBeginEditing(ui::TextField& field) override;
    void didEndEditing(ui::TextField& field) override;
    bool shouldReturn(ui::TextField& field) override;
    void clearButtonClicked() override;

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

protected:
    virtual bool showingDoneButton() const;  // false: the action button says Cancel
    std::string actionButtonTitle() const;

    // Called in this order; each may use the frames that were set before.
    virtual void layoutTitle();
    virtual void layoutSearchBar();
    virtual void layoutActionButton();

    TitleHeaderView& title() const { return *title_; }
    ui::Rect searchBarFrame(bool hasActionButton) const;
    void placeButton(ui::Button& button, double x, bool isShown);
    double heightOfRows() const;  // height of search field and segmented control

private:
    bool isSearchTermEmpty() const { return searchBar_->text().empty(); }
    bool isCompact() const;
    void stopEditing();
    void updateState();
    void setState(SearchHeaderState state);
    void notify(const std::function<void(SearchHeaderViewDelegate&)>& event);

    void setUpTitle();
    void setUpSearchBar();
    void setUpButtons();
    void applyPageTraits();

    // Implemented in SearchHeaderView+Layout.cpp.
    void updateLayout();
    void updateActionButton();
    void layOut(bool animated);
    void layoutFilterButton();
    void layoutSegmentedControl();
    double space() const;        // vertical spacing around the search field and the segmented control
    double titleHeight() const;  // height that the title adds to the inactive header
    bool showsButtons() const;

    Ref<const PageTraitEnvironment> pageTraits_;
    SearchHeaderState state_ = SearchHeaderState::inactive;
    bool offersFilters_ = false;
    double titleTopMargin_ = 44;  // height of the navigation bar, which a tab's first page hides
    Weak<SearchHeaderViewDelegate> delegate_;

    const Ref<PaletteBackgroundView> effectView_;  // the background, also behind the status bar
    const Ref<TitleHeaderView> title_;
    const Ref<SearchBar> searchBar_;
    const Ref<DynamicTypeButton> actionButton_;  // Cancel or Done
    const Ref<ui::SegmentedControl> segmentedControl_;
    const Ref<ui::Button> filterButton_;
    const Ref<DividerView> dividerView_;
};

}  // namespace quellan
