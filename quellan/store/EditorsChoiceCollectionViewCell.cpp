/*
 * Measures, fills and lays out a card with an optional badge, an optional title and a review text
 * that can be cut to a few lines. size() works out the height from the model alone and needs no
 * cell; apply() copies the model into the views, and layoutSubviews() places them by the state of
 * those views. Both passes add the same spacings in the same order, so a change to one needs the
 * same change in the other. The collapsed state lives in the model: didSelect() clears it, and the
 * text label follows at the next apply().
 */
#include "quellan/store/EditorsChoiceCollectionViewCell.h"

#include <algorithm>

#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/EditorsChoiceView.h"
#include "quellan/views/FadeInDynamicTypeButton.h"
#include "quellan/views/TextCard.h"

namespace quellan {

namespace {

constexpr double badgeTop = 17, badgeHeight = 44;

// Distances from the previous baseline. For the first text: from the badge or from the top.
constexpr Dimension titleSpace{27, FontUseCase::reviewTitle};
constexpr Dimension textSpace{22, FontUseCase::paragraph};

// Null and empty count the same, so size() and layoutSubviews() reserve or skip the space of the
// title together.
bool hasTitle(const std::optional<std::string>& title) { return title && !title->empty(); }

// The badge takes the place of two lines: a compact card shows 5 lines without it and 3 with it, a
// regular one 8 and 6.
int collapsedLines(bool showsBadge, const ui::TraitCollection& traits) {
    if (traits.horizontalSizeClass == ui::SizeClass::regular) return showsBadge ? 6 : 8;
    return showsBadge ? 3 : 5;
}

}  // namespace

constinit const ModelViewClass EditorsChoiceCollectionViewCell::cellClass =
    modelViewClass<EditorsChoiceCollectionViewCell>("EditorsChoiceCollectionViewCell");

// Measuring.

std::optional<double> EditorsChoiceCollectionViewCell::spaceAbove(std::optional<ShelfContentType> previous,
                                                                  const PageTraitEnvironment& page,
                                                                  ModelViewLayoutAxis) {
    // An empty `previous` also differs from reviews, so it yields no value either.
    if (previous != ShelfContentType::reviews) return {};
    return Dimension::bodySpace16.value(page.traitCollection());
}

ui::Size EditorsChoiceCollectionViewCell::size(const EditorsChoice& choice, ui::Size fitting, bool,
                                               const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    double height = textSpace.value(traits);
    if (choice.showsBadge) height += badgeTop + badgeHeight;
    if (hasTitle(choice.title)) height += titleSpace.value(traits);
    if (choice.isCollapsed) {
        height += collapsedLines(choice.showsBadge, traits) * TextCard::lineHeight.value(traits);
    } else if (choice.text) {
        height += TextCard::textHeight(*choice.text, 0, fitting.width, page);
    }
    return {fitting.width, height};
}

// Content.

EditorsChoiceCollectionViewCell::EditorsChoiceCollectionViewCell()
    : badgeView_(make<EditorsChoiceView>(EditorsChoiceSize::large, EditorsChoiceLineCount::one)),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::reviewTitle)),
      textLabel_(make<DynamicTypeLabel>(FontUseCase::paragraph, 0, ui::LineBreak::wordWrap)),
      moreButton_(quellan::moreButton(TextCard::color)) {
    TextCard::style(contentView());
    badgeView_->setTintColor(ui::Color::gray());
    moreButton_->setUserInteractionEnabled(false);  // a tap anywhere on the card expands it
    contentView().addSubviews({badgeView_, titleLabel_, textLabel_, moreButton_});
}

void EditorsChoiceCollectionViewCell::apply(EditorsChoice& choice, ModelViewLayoutAxis, bool, const Hints&,
                                            const PageTraitEnvironment& page) {
    badgeView_->setHidden(!choice.showsBadge);
    titleLabel_->setText(choice.title);
    textLabel_->setText(choice.text);
    // An expanded card passes 0, the same line count with which size() measures the whole text.
    textLabel_->setNumberOfLines(choice.isCollapsed ? collapsedLines(choice.showsBadge, page.traitCollection()) : 0);
    setNeedsLayout();
}

// A card without a "more" button shows its whole text already: it stays collapsed and as high as its neighbors.
void EditorsChoiceCollectionViewCell::didSelect(EditorsChoice& choice) {
    if (!moreButton_->isHidden()) choice.isCollapsed = false;
}

// Layout.

void EditorsChoiceCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    ui::Rect area = marginRect(contentView());
    double y = area.y;
    if (!badgeView_->isHidden()) {
        // A badge wider than the card is cut to its width, and a narrower one is centered: in an
        // area from 20 to 320, a badge 200 wide starts at 170 - 100 = 70.
        double width = std::min(badgeView_->sizeThatFits(area.size()).width, area.width);
        badgeView_->setFrame({area.midX() - width / 2, y + badgeTop, width, badgeHeight});
        y = badgeView_->frame().maxY();
    }
    if (hasTitle(titleLabel_->text())) {
        // From here y is the baseline of the title, from which textSpace is counted below. Without
        // a title it stays at the bottom of the badge or the top of the area.
        y += titleSpace.value(traits);
        placeLabel(*titleLabel_, {area.x, y}, {area.width, titleLabel_->sizeThatFits(area.size()).height});
    }
    TextCard::layOutText(*textLabel_, *moreButton_, area, y + textSpace.value(traits));
}

}  // namespace quellan
