/*
 * Measures and lays out a story cell whose height follows from its width and the traits, never
 * from the card's texts. cardHeight() adds up the same spaces that layoutSubviews() uses for
 * placing the labels and the image, so a change to one needs the same change in the other. apply()
 * only sets the texts and asks for a new layout. Measuring, prefetching and layout all take the
 * image's shape from artworkSize().
 */
#include "quellan/today/EditorialCardCollectionViewCell.h"

#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/FixedSpaceLabelLayout.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/DividerView.h"

namespace quellan {

namespace {

constexpr Dimension captionSpace{20, ui::TextStyle::caption2};  // from the top; the others: from the baseline above
constexpr Dimension titleSpace{26, ui::TextStyle::title2};
constexpr Dimension subtitleSpace{26, ui::TextStyle::title2};
constexpr Dimension artworkSpace{16, ui::TextStyle::body};
constexpr double separatorHeight = 0.5;
// Height divided by width: an image 375 wide is 152 high.
constexpr double artworkRatio = 456 / 1125.0;

ui::Size artworkSize(double width) { return {width, width * artworkRatio}; }

// For a width of 375 and unscaled spaces this is 0.5 + 20 + 26 + 26 + 16 + 152 = 240.5, plus the
// space below the image.
double cardHeight(double width, const ui::TraitCollection& traits) {
    return separatorHeight + captionSpace.value(traits) + titleSpace.value(traits) + subtitleSpace.value(traits) +
           artworkSpace.value(traits) + artworkSize(width).height + Dimension::bodySpace16.value(traits);
}

}  // namespace

constinit const ModelViewClass EditorialCardCollectionViewCell::cellClass =
    modelViewClass<EditorialCardCollectionViewCell>("EditorialCardCollectionViewCell");

// Measuring.

std::optional<ArtworkSize> EditorialCardCollectionViewCell::artworkPrefetchSize(ModelViewLayoutAxis axis,
                                                                                ui::Size fitting,
                                                                                const PageTraitEnvironment& page) {
    // In a horizontal shelf the width is that of a page column, as in horizontalShelfLayout(), so
    // `fitting` is not used there.
    double width = axis == ModelViewLayoutAxis::horizontal ? page.pageColumnWidth() : fitting.width;
    return ArtworkSize{artworkSize(width), ui::ContentMode::top};
}

// The card is ignored, so cards of one width are equally high even if a text is absent.
ui::Size EditorialCardCollectionViewCell::size(const EditorialCard&, ui::Size fitting, bool,
                                               const PageTraitEnvironment& page) {
    return {fitting.width, cardHeight(fitting.width, page.traitCollection())};
}

HorizontalShelfLayout EditorialCardCollectionViewCell::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                                             const PageTraitEnvironment& page,
                                                                             ui::Size) {
    double width = page.pageColumnWidth();
    return makeHorizontalShelfLayout({width, cardHeight(width, page.traitCollection())}, rowsPerColumn, page);
}

// Content and layout.

EditorialCardCollectionViewCell::EditorialCardCollectionViewCell()
    : artworkView_(ArtworkView::cardArtworkView()),
      captionLabel_(make<DynamicTypeLabel>(FontUseCase::editorialCardCaption)),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::editorialCardTitle)),
      subtitleLabel_(make<DynamicTypeLabel>(FontUseCase::editorialCardSecondaryTitle)),
      separatorView_(make<ui::View>()) {
    captionLabel_->setFollowsTint(true);
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    separatorView_->setBackgroundColor(DividerView::separatorColor);
    // The separator goes into the cell itself and not into the content view, so its frame is
    // relative to the cell's bounds and the content margins do not move it.
    contentView().addSubviews({captionLabel_, titleLabel_, subtitleLabel_, artworkView_});
    addSubview(separatorView_);
}

void EditorialCardCollectionViewCell::setSeparatorInset(const ui::EdgeInsets& inset) {
    separatorInset_ = inset;
    setNeedsLayout();
}

void EditorialCardCollectionViewCell::apply(EditorialCard& card, ModelViewLayoutAxis, bool, const Hints&,
                                            const PageTraitEnvironment&) {
    captionLabel_->setText(card.displayCaption);
    titleLabel_->setText(card.title);
    subtitleLabel_->setText(card.subtitle);
    setNeedsLayout();
}

// Reads the content view's present width, so the answer is only useful once the cell has its size.
ui::Size EditorialCardCollectionViewCell::preferredArtworkSize() const {
    return artworkSize(marginRect(contentView()).width);
}

void EditorialCardCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    separatorView_->setFrame(
        {separatorInset_.left, 0, bounds().width - separatorInset_.left - separatorInset_.right, separatorHeight});
    FixedSpaceLabelLayout labels{
        {{captionLabel_, captionSpace, true}, {titleLabel_, titleSpace}, {subtitleLabel_, subtitleSpace}}};
    // With unscaled spaces the baselines are at 20, 46 and 72, and the image begins at 88, to
    // which the separator's height is added below.
    double top = labels.layout(bounds(), *this) + artworkSpace.value(traitCollection());

    // If the cell is too low for the image, the image shrinks without changing its aspect ratio.
    ui::Rect area = marginRect(contentView());
    // When the texts already fill the cell, the room is 0 and the image vanishes instead of
    // getting a negative size.
    double room = std::max(area.height - separatorHeight - top, 0.0);
    // With an area 375 wide and 100 of room, the height is 100 instead of 152 and the width about
    // 247. The image is then centred in the area.
    double height = std::min(artworkSize(area.width).height, room), width = height / artworkRatio;
    artworkView_->setFrame({area.midX() - width / 2, area.y + separatorHeight + top, width, height});
}

}  // namespace quellan
