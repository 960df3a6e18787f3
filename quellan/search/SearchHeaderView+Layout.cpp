/*
 * Computes the frames of the search header for its states: inactive with the title above the
 * search bar, or searching with the title moved out and the bar at the top. Both updateLayout(),
 * which animates, and layoutSubviews(), which does not, refresh the action button and then run
 * layOut(). That calls one method per part, in an order that matters because later parts read the
 * frames of earlier ones. The height reported by sizeThatFits() follows the same state.
 */
#include <algorithm>

#include "platform/controllers/StatusBar.h"
#include "platform/controls/SegmentedControl.h"
#include "platform/layers/Animation.h"
#include "quellan/search/SearchHeaderView.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/DividerView.h"
#include "quellan/views/PaletteBackgroundView.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

namespace {

constexpr double dividerHeight = 0.5;

}  // namespace

// Heights.

double SearchHeaderView::space() const { return Dimension::bodySpace16.value(pageTraits_->traitCollection()); }

double SearchHeaderView::titleHeight() const {
    const Dimension& firstLine = TitleHeaderView::Style::page.titleConfiguration.firstLineSpace;
    return titleTopMargin_ + firstLine.value(pageTraits_->traitCollection());
}

double SearchHeaderView::heightOfRows() const {
    double sources = segmentedControl_->isHidden() ? 0 : segmentedControl_->sizeThatFits(bounds().size()).height;
    // With a space of 16 and a search bar 36 high, this gives 84 while the segmented control is
    // hidden, and 112 when a control 28 high is shown.
    return space() + searchBarHeight + space() + sources + space();
}

ui::Size SearchHeaderView::sizeThatFits(ui::Size available) {
    return {available.width, heightOfRows() + (state_ == SearchHeaderState::inactive ? titleHeight() : 0)};
}

// Animates to the layout for the current state, together with the views around the header.
void SearchHeaderView::updateLayout() {
    // The button gets its new title first, since the width of the search bar can depend on the
    // button's width.
    ui::withoutAnimation([this] { updateActionButton(); });
    layOut(true);
    Ref<ui::View> surroundings = superview();
    if (!surroundings) return;
    surroundings->setNeedsLayout();
    // The layout pass is forced inside the block so that the frames it changes are animated.
    ui::animate(animationDuration, {.allowsTouches = true}, [&] { surroundings->layoutIfNeeded(); });
}

void SearchHeaderView::updateActionButton() {
    actionButton_->setFontUseCase(showingDoneButton() ? FontUseCase::emphasizedBody : FontUseCase::standardBody);
    actionButton_->setTitle(actionButtonTitle());
    // Applies the title now, while animations are off, and not in a later animated pass.
    actionButton_->layoutIfNeeded();
}

void SearchHeaderView::layoutSubviews() {
    View::layoutSubviews();
    // Reaches above the header by the height of the status bar.
    effectView_->setFrame(bounds().inset({-ui::StatusBarWindow::height, 0, 0, 0}));
    ui::withoutAnimation([this] { updateActionButton(); });
    layOut(false);
}

void SearchHeaderView::layOut(bool animated) {
    bool isInactive = state_ == SearchHeaderState::inactive;
    auto curve = isInactive ? ui::Curve::easeIn : ui::Curve::easeOut;
    // The segmented control runs on the opposite curve from the other parts.
    auto oppositeCurve = isInactive ? ui::Curve::easeOut : ui::Curve::easeIn;
    auto place = [&](ui::Curve curve, void (SearchHeaderView::*layout)()) {
        if (!animated) return (this->*layout)();
        ui::animate(animationDuration, {.curve = curve, .allowsTouches = true}, [&] { (this->*layout)(); });
    };
    dividerView_->setAlpha(isInactive ? 0 : 1);
    dividerView_->setFrame({0, bounds().maxY() - dividerHeight, bounds().width, dividerHeight});
    // The title goes first because placeButton() reads its frame, and the search bar goes before
    // the segmented control, which is placed below it.
    place(curve, &SearchHeaderView::layoutTitle);
    place(curve, &SearchHeaderView::layoutSearchBar);
    place(curve, &SearchHeaderView::layoutActionButton);
    place(oppositeCurve, &SearchHeaderView::layoutSegmentedControl);
    place(curve, &SearchHeaderView::layoutFilterButton);
}

void SearchHeaderView::layoutTitle() {
    bool isInactive = state_ == SearchHeaderState::inactive;
    ui::Rect content = readableFrame();
    ui::EdgeInsets margins = pageTraits_->pageMarginInsets();
    double height = TitleHeaderView::Style::page.height(margins.top, margins.bottom, traitCollection());
    // During a search the title sits just above the header, with its bottom edge at 0.
    title_->setFrame({content.x, isInactive ? titleTopMargin_ : -height, content.width, height});
    title_->setAlpha(isInactive ? 1 : 0);
}

void SearchHeaderView::layoutSearchBar() {
    if (state_ == SearchHeaderState::inactive) {
        ui::Rect content = readableFrame();
        searchBar_->setFrame({content.x, titleHeight() + space(), content.width, searchBarHeight});
    } else {
        // Once the search is submitted, no room is kept for the action button in compact widths,
        // as it is hidden there.
        searchBar_->setFrame(searchBarFrame(state_ == SearchHeaderState::active));
    }
}

// The frame during a search: in compact widths with an action button, the search bar ends before the button; otherwise
// the search bar is centered.
ui::Rect SearchHeaderView::searchBarFrame(bool hasActionButton) const {
    ui::Rect content = readableFrame(), row = marginRect(*this);
    auto roomFor = [&](ui::Button& button) { return button.sizeThatFits(bounds().size()).width + horizontalSpacing; };
    // With content from x = 16, a row ending at 359, a button 60 wide and a spacing of 10, the bar
    // is 273 wide and ends at 289, which is 10 before the button.
    if (hasActionButton && isCompact())
        return {content.x, space(), row.maxX() - roomFor(*actionButton_) - content.x, searchBarHeight};
    double width = std::min(content.width, maxSearchBarWidth);
    // Twice the wider button is subtracted, so a centered bar clears both sides: in a row 700
    // wide, with buttons of 60 and 80 and a spacing of 10, at most 520 remains.
    if (!isCompact())
        width = std::min(width, row.width - 2 * std::max(roomFor(*actionButton_), roomFor(*filterButton_)));
    return {bounds().midX() - width / 2, space(), width, searchBarHeight};
}

bool SearchHeaderView::showsButtons() const {
    return state_ == SearchHeaderState::active || (state_ == SearchHeaderState::submitted && !isCompact());
}

void SearchHeaderView::layoutActionButton() {
    double width = actionButton_->sizeThatFits(bounds().size()).width, end = marginRect(*this).maxX();
    // A hidden button waits one width further out, so it slides in from the edge as it fades in.
    placeButton(*actionButton_, showsButtons() ? end - width : end, showsButtons());
}

void SearchHeaderView::layoutFilterButton() {
    double width = filterButton_->sizeThatFits(bounds().size()).width, start = marginRect(*this).x;
    // Mirrors the action button: hidden, it lies one width before the row's start.
    placeButton(*filterButton_, showsButtons() ? start : start - width, showsButtons());
}

// Centers the button in the row of the search bar, which is below the title while the header is inactive.
void SearchHeaderView::placeButton(ui::Button& button, double x, bool isShown) {
    ui::Size size = button.sizeThatFits(bounds().size());
    // For a button hidden after submitting, the title's bottom edge is 0, so the button stays
    // level with the search bar; in the inactive state the offset moves it down below the title.
    double row = space() + (isShown ? 0 : title_->frame().maxY());
    button.setFrame({{x, row + (searchBarHeight - size.height) / 2}, size});
    button.setAlpha(isShown ? 1 : 0);
}

void SearchHeaderView::layoutSegmentedControl() {
    ui::Rect content = readableFrame();
    double height = segmentedControl_->sizeThatFits(content.size()).height;
    // Reads the frame that layoutSearchBar() has just set, so it must run after it.
    segmentedControl_->setFrame({content.x, searchBar_->frame().maxY() + space(), content.width, height});
}

}  // namespace quellan
