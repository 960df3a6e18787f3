/*
 * Lays out and fills the account list from the presenter's current state. The layout asks for
 * sizes and insets, which are computed without a cell; when a row or footer is about to appear,
 * its view is filled from the same data. Typed text goes to the presenter on each change and comes
 * back from there at the next fill, so the cells hold no state that must be kept. What is measured
 * and what is filled have to agree, for example on dividers, margins and the portrait.
 */
#include "quellan/store/AccountCollectionViewDelegate.h"

#include <algorithm>

#include "platform/graphics/Screen.h"
#include "platform/lists/CollectionView.h"
#include "platform/views/Window.h"
#include "quellan/store/AccountDetailCollectionViewCell.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/SectionFooterCollectionViewCell.h"
#include "quellan/views/TextInputCollectionViewCell.h"

namespace quellan {

using Section = AccountSectionType;

namespace {

constexpr double spaceAboveFirst = 35, spaceAboveDetached = 200, spaceAbove = 27.5;
constexpr double spaceBelowLast = 35;
constexpr ui::Size portraitSize{56, 56};
constexpr double spaceAfterPortrait = 16;
// The password is in row 1. Aligning the captions relies on these two positions.
constexpr int nameRow = 0;

template <class Case>
bool is(const Section& section) {
    return std::holds_alternative<Case>(section.value);
}

// Aligns two input fields by giving both captions the width of the longer one.
void align(TextInputCollectionViewCell& first, TextInputCollectionViewCell& second) {
    double width = 0;
    for (auto* cell : {&first, &second}) {
        // Drops the minimum from an earlier call, so that the caption's own width is measured.
        // Otherwise the common width could grow but never shrink. With captions of 80 and 120
        // points, both get 120.
        cell->setMinTextLabelWidth({});
        cell->layoutIfNeeded();
        width = std::max(width, cell->textLabel().frame().width);
    }
    for (auto* cell : {&first, &second}) cell->setMinTextLabelWidth(width);
}

}  // namespace

void AccountCollectionViewDelegate::endEditing() {
    if (auto field = activeTextField()) field->resignFirstResponder();
}

// The return key moves from the name to the password, and there signs in.
bool AccountCollectionViewDelegate::shouldReturn(ui::TextField& field) {
    // The fields are told apart by their secure entry, which fill() turns on for every input row
    // except the name.
    field.isSecure() ? presenter_->signIn() : ui::Window::editNextField();
    return false;
}

void AccountCollectionViewDelegate::didSelectItem(ui::CollectionView& list, ui::IndexPath path) {
    // Null for rows without a text field. For the others, a tap anywhere in the row starts the
    // input, not just one on the field.
    auto input = ui::as<TextInputCollectionViewCell>(list.cellForItem(path));
    if (input) input->textInputField().becomeFirstResponder();
    presenter_->didSelectItem(path);
    list.deselectItem(path, true);
}

// Rows.

void AccountCollectionViewDelegate::willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell,
                                                    ui::IndexPath path) {
    // Set at each display, as the margins depend on the page.
    // AccountViewController::pageSizeDidChange() also calls this method for cells that are already
    // visible, so filling a cell twice must give the same result.
    cell.setLayoutMargins(page_.pageMarginInsets());
    if (auto* input = dynamic_cast<TextInputCollectionViewCell*>(&cell)) {
        fill(*input, list, path);
    } else if (auto* row = dynamic_cast<AccountDetailCollectionViewCell*>(&cell)) {
        fill(*row, path);
    }
}

void AccountCollectionViewDelegate::fill(TextInputCollectionViewCell& cell, ui::CollectionView& list,
                                         ui::IndexPath path) {
    bool isName = path.item == nameRow;
    cell.setLabelText(presenter_->title(path));
    cell.textInputField().setDelegate(this);
    cell.setSecureTextEntry(!isName);
    // The presenter has the latest text, because the callback below reports each change. A cell
    // that is filled again therefore shows what the user typed. A missing value becomes an empty
    // field.
    cell.setTextInputValue((isName ? presenter_->accountName() : presenter_->password()).value_or(""));
    // The weak reference keeps a cell from extending the presenter's life. Changes that arrive
    // after the presenter is gone are ignored.
    cell.setTextChangedCallback([presenter = Weak<AccountPresenter>(presenter_), isName](const std::string& text) {
        auto receiver = presenter.lock();
        if (!receiver) return;
        isName ? receiver->accountNameDidChange(text) : receiver->passwordDidChange(text);
    });
    cell.setShowsTopDivider(isName);
    cell.setTopDividerInsets(ui::EdgeInsets());
    cell.setShowsBottomDivider(true);
    // The line between the two rows starts at the left page margin, while those above the name and
    // below the password span the full width. With a left margin of 16, the name row's inset is
    // {0, 16, 0, 0}.
    cell.setBottomDividerInsets(ui::EdgeInsets{0, isName ? page_.pageMarginInsets().left : 0, 0, 0});
    // Finds the other input row: 1 - 0 = 1 for the name, 1 - 1 = 0 for the password. If it has no
    // cell yet, nothing is aligned now; filling that cell later aligns both.
    auto other = ui::as<TextInputCollectionViewCell>(list.cellForItem({path.section, 1 - path.item}));
    if (other) align(*other, cell);
}

void AccountCollectionViewDelegate::fill(AccountDetailCollectionViewCell& cell, ui::IndexPath path) {
    const Section& section = presenter_->sectionType(path.section);
    cell.setTitle(presenter_->title(path));
    cell.setTopDivider(path.item == 0, ui::EdgeInsets());
    cell.setBottomDivider(true, ui::EdgeInsets());
    // Clears the chevron that the cell may have from an earlier fill, since only some of the cases
    // below set one.
    cell.setAccessoryType({});
    if (auto* details = std::get_if<Section::Details>(&section.value)) {
        // A path beyond the section's rows keeps just the title and dividers set above, instead of
        // reading past the end.
        if (path.item >= int(details->rows.size())) return;
        const AccountDetailRow& row = details->rows[path.item];
        cell.titleLabel().setTextColor(ui::Color::black());
        cell.titleLabel().setFollowsTint(row.isTitleTinted);
        if (row.showsChevron) cell.setAccessoryType(AccessoryType{AccessoryType::Symbol::chevron});
        // The last row keeps the full-width divider set above. Of three rows, 0 and 1 get an inset
        // line and 2 closes the section.
        bool isLast = path.item + 1 == int(details->rows.size());
        if (!isLast) cell.setBottomDivider(true, ui::EdgeInsets{0, page_.pageMarginInsets().left, 0, 0});
    } else if (is<Section::Profile>(section)) {
        fillProfile(cell, path);
    } else {
        // A detached action follows the tint at all times, other actions only while the presenter
        // reports the action as enabled or highlighted.
        bool isTinted =
            is<Section::DetachedAction>(section) || presenter_->isActionEnabled() || presenter_->isActionHighlighted();
        cell.titleLabel().setTextColor(Theme::secondaryTextColor);
        cell.titleLabel().setFollowsTint(isTinted);
    }
}

void AccountCollectionViewDelegate::fillProfile(AccountDetailCollectionViewCell& cell, ui::IndexPath path) {
    cell.setSubtitle(presenter_->subtitle(path));
    cell.setAccessoryType(AccessoryType{AccessoryType::Symbol::chevron});
    cell.imageView().setStyle(ArtworkViewStyle::round);
    cell.setImageMarginRight(spaceAfterPortrait);
    cell.setImage(portrait());
}

// Returns the profile image in its display size. Cached, since the original may be large.
Ref<ui::Image> AccountCollectionViewDelegate::portrait() {
    auto picture = presenter_->profileImage();
    // Compares the reference, not the pixels, so the image is rendered again only when the
    // presenter returns another object. Without a profile image both are null from the start, and
    // null is returned here. Both sizeForItem() and fillProfile() call this method, so they use
    // the same scaled image.
    if (picture == picture_) return portrait_;
    double scale = ui::Screen::main().scale();
    picture_ = picture;
    // A removed profile image also clears the scaled copy, so the old portrait is not shown any
    // longer.
    portrait_ = picture ? make<ui::Image>(picture->rendered(portraitSize, scale), scale) : nullptr;
    return portrait_;
}

std::optional<ui::Size> AccountCollectionViewDelegate::sizeForItem(ui::CollectionView& list, ui::FlowLayout&,
                                                                   ui::IndexPath path) {
    const Section& section = presenter_->sectionType(path.section);
    ui::Size fitting = list.frame().size();
    bool isFirst = path.item == 0;
    if (is<Section::TextInput>(section)) return TextInputCollectionViewCell::size(fitting.width, isFirst, true, page_);
    bool isProfile = is<Section::Profile>(section);
    // The divider flags repeat what fill() sets: a top line on the first row only, a bottom line
    // on every row. Change both places together, or the row's height no longer fits its content.
    return AccountDetailCollectionViewCell::itemSize({.image = isProfile ? portrait() : nullptr,
                                                      .title = presenter_->title(path),
                                                      .hasSubtitle = isProfile && presenter_->subtitle(path),
                                                      .hasTopDivider = isFirst,
                                                      .hasBottomDivider = true,
                                                      .layoutMargins = page_.pageMarginInsets()},
                                                     page_.traitCollection(), fitting);
}

// Sections.

std::optional<ui::EdgeInsets> AccountCollectionViewDelegate::insetForSection(ui::CollectionView&, ui::FlowLayout&,
                                                                             int section) {
    // The first section gets 35 points above it whatever its type. Further down, a detached action
    // is set apart by 200 points and any other section by 27.5. The sides stay 0, because the
    // cells apply the page margins themselves.
    if (section == 0) return ui::EdgeInsets{spaceAboveFirst, 0, 0, 0};
    bool isDetached = is<Section::DetachedAction>(presenter_->sectionType(section));
    return ui::EdgeInsets{isDetached ? spaceAboveDetached : spaceAbove, 0, 0, 0};
}

std::optional<ui::Size> AccountCollectionViewDelegate::footerSize(ui::CollectionView& list, ui::FlowLayout&,
                                                                  int section) {
    auto text = presenter_->footerText(section);
    if (!text) return ui::Size();
    ui::EdgeInsets margins = page_.pageMarginInsets();
    bool isLast = section + 1 == presenter_->sectionCount();
    // Replaces the vertical margins for the last footer only, with nothing above the text and 35
    // points below it to end the page. With four sections, this is section 3, as 3 + 1 == 4.
    if (isLast) margins = {0, margins.left, spaceBelowLast, margins.right};
    return SectionFooterCollectionViewCell::size(list.frame().size(), margins, *text, page_);
}

void AccountCollectionViewDelegate::willDisplaySupplementary(ui::CollectionView&, ui::ReusableView& view,
                                                             ui::ElementKind, ui::IndexPath path) {
    auto* footer = dynamic_cast<SectionFooterCollectionViewCell*>(&view);
    // The data source supplies a plain view where there is no footer, so the cast can fail. Text
    // is only looked up for a real footer, which means that `footer` is not null after the check
    // below.
    auto text = footer ? presenter_->footerText(path.section) : std::nullopt;
    if (!text) return;
    const Section& section = presenter_->sectionType(path.section);
    // The footer below an action is a centered link. Below the profile it is centered text, and
    // elsewhere text that is not centered.
    bool isLink = is<Section::Action>(section);
    footer->setType(isLink ? SectionFooterType::link : SectionFooterType::text);
    footer->setCentered(isLink || is<Section::Profile>(section));
    // The path is copied, so the presenter learns which section's footer was tapped. As with the
    // text callback, the weak reference makes a late tap do nothing.
    footer->setButtonAction([presenter = Weak<AccountPresenter>(presenter_), path] {
        if (auto receiver = presenter.lock()) receiver->didSelectFooterLink(path);
    });
    footer->setText(text);
    footer->setLayoutMargins(page_.pageMarginInsets());
}

}  // namespace quellan
