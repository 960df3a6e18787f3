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
    inactive,  // at rest, with the page's title
    active,    // somebody types
    submitted  // a term has been searched for
};

// Terms are the field's text at that moment; it may be empty.
class SearchHeaderViewDelegate {
public:
    virtual ~SearchHeaderViewDelegate() = default;

    virtual void searchTermChaged(const std::string& term) = 0;
    virtual void searchSubmitted(const std::string& term) = 0;
    virtual void searchDidBeginEditing(const std::string& term) = 0;  // only in an empty field
    virtual void searchDidEndEditing(const std::string& term) = 0;
    virtual void searchCancelled() = 0;
    virtual void searchSourceChanged(const std::string& term) = 0;
    virtual void didTap(ui::Button& filterButton) {}
};

// The top of the search page: its title, the search field, where to search, and the buttons that end or filter a
// search. The title gives way as soon as the field is used.
class SearchHeaderView : public ui::View, public virtual ui::TextFieldDelegate, public virtual SeachBarDelegate {
public:
    static constexpr double maxSearchBarWidth = 477;
    static constexpr double searchBarHeight = 44;
    static constexpr double horizontalSpacing = 20;
    static constexpr double animationDuration = 0.2;
    static constexpr SearchSource segmentSources[] = {SearchSource::store, SearchSource::library};  // in their order

    explicit SearchHeaderView(Ref<const PageTraitEnvironment> pageTraits);

    void setDelegate(Weak<SearchHeaderViewDelegate> delegate) { delegate_ = std::move(delegate); }
    void setPageTraits(Ref<const PageTraitEnvironment> pageTraits);

    SearchHeaderState state() const { return state_; }
    SearchSource source() const;
    void setSource(SearchSource source);
    void setSearchTerm(const std::string& term);                         // as if the user had submitted it
    void setSegmentedControlHidden(bool isHidden);                       // no choice of where to search
    void setFilterButtonEnabled(bool isEnabled);                         // there is none until somebody has
    void setTitleTopMargin(double margin) { titleTopMargin_ = margin; }  // before it is laid out
    virtual void cancelButtonClicked();  // keeps a term that is being typed, else gives the search up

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
    virtual bool showingDoneButton() const;  // false: the action button is Cancel
    std::string actionButtonTitle() const;

    // Each places one subview for the present state. Later ones go by the places of earlier ones.
    virtual void layoutTitle();
    virtual void layoutSearchBar();
    virtual void layoutActionButton();

    TitleHeaderView& title() const { return *title_; }
    ui::Rect searchBarFrame(bool hasActionButton) const;
    void placeButton(ui::Button& button, double x, bool isShown);
    double heightOfRows() const;  // the search field and where to search

private:
    bool isSearchTermEmpty() const { return searchBar_->text().empty(); }
    bool isCompact() const;
    void leaveField();
    void settle();
    void setState(SearchHeaderState state);
    void tell(const std::function<void(SearchHeaderViewDelegate&)>& event);

    void setUpTitle();
    void setUpSearchBar();
    void setUpButtons();
    void applyPageTraits();

    // SearchHeaderView+Layout.cpp
    void updateLayout();
    void updateActionButton();
    void layOut(bool animated);
    void layoutFilterButton();
    void layoutSegmentedControl();
    double space() const;        // above, between and below the rows
    double titleHeight() const;  // above the search field at rest
    bool showsButtons() const;

    Ref<const PageTraitEnvironment> pageTraits_;
    SearchHeaderState state_ = SearchHeaderState::inactive;
    bool offersFilters_ = false;
    double titleTopMargin_ = 44;  // as high as the navigation bar that a tab's first page hides
    Weak<SearchHeaderViewDelegate> delegate_;

    const Ref<PaletteBackgroundView> effectView_;  // also of the status bar above
    const Ref<TitleHeaderView> title_;
    const Ref<SearchBar> searchBar_;
    const Ref<DynamicTypeButton> actionButton_;  // cancel or done
    const Ref<ui::SegmentedControl> segmentedControl_;
    const Ref<ui::Button> filterButton_;
    const Ref<DividerView> dividerView_;
};

}  // namespace quellan
