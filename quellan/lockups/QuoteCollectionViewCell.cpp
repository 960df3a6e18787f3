/*
 * Measures quotes for a shelf and passes them to a QuoteView. size() finds the height without a
 * view by adding up the spaces that QuoteView uses in its layout, so the two must change together.
 * apply() hands over the texts, the image's shape and the page margins, from which the view
 * derives its text column and image width. The image itself is not set there, only its
 * proportions.
 */
#include "quellan/lockups/QuoteCollectionViewCell.h"

#include "platform/text/TextMeasure.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

namespace {

constexpr Dimension creditBottomSpace{4, FontUseCase::quoteCredit};  // below the credit's last baseline
constexpr Dimension artworkSpace{24, ui::TextStyle::body};

AspectRatio ratio(const Artwork& artwork) { return {artwork.width, artwork.height}; }

// Reads quote.artwork without a check, so callers must test it first. Full-width artwork ignores
// the page margins, as in QuoteView::artworkSize().
ui::Size artworkSize(const Quote& quote, double width, const PageTraitEnvironment& page) {
    return ratio(*quote.artwork)
        .sizeAcross(width, quote.isFullWidthArtwork ? ui::EdgeInsets() : page.pageMarginInsets());
}

// The height of a text including the spaces above its first and below its last baseline.
double height(double textHeight, const FontUseCase& useCase, const Dimension& above, const Dimension& below,
              const ui::TraitCollection& traits) {
    // If the baselines are 60 apart, spaces of 30 above and 10 below give 100.
    return above.value(traits) + betweenBaselines(textHeight, useCase.font(traits)) + below.value(traits);
}

}  // namespace

constinit const ModelViewClass QuoteCollectionViewCell::cellClass =
    modelViewClass<QuoteCollectionViewCell>("QuoteCollectionViewCell");

void QuoteCollectionViewCell::prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis,
                                              ui::Size fitting, const PageTraitEnvironment& page,
                                              ArtworkLoader& loader) {
    for (const auto& item : items) {
        auto quote = ui::as<Quote>(item);
        // Each quote is prefetched on its own because its image has its own proportions and thus
        // its own size. Other models and quotes without an image are skipped.
        if (quote && quote->artwork) prefetch({quote}, ArtworkSize{artworkSize(*quote, fitting.width, page)}, loader);
    }
}

ui::Size QuoteCollectionViewCell::size(const Quote& quote, ui::Size fitting, bool, const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    // QuoteView uses the same function for its labels, so lines break at the same places as long
    // as the cell gets the fitting width.
    double width = QuoteView::columnWidth(fitting.width, page.pageMarginInsets());
    double text = ui::textSize(QuoteView::quotation(quote.text), width).height;
    double total = Dimension::bodySpace16.value(traits) +
                   height(text, FontUseCase::quote, QuoteView::quoteTopSpace, QuoteView::quoteBottomSpace, traits);
    // quoteBottomSpace is already in the total. Together with creditTopSpace it makes up the
    // distance from the quote's last to the credit's first baseline, as in layOutCredit().
    if (quote.credit) {
        double credit = ui::textSize(*quote.credit, FontUseCase::quoteCredit.font(traits), width).height;
        total += height(credit, FontUseCase::quoteCredit, QuoteView::creditTopSpace, creditBottomSpace, traits);
    }
    if (quote.artwork) total += artworkSize(quote, fitting.width, page).height + artworkSpace.value(traits);
    return {fitting.width, total};
}

QuoteCollectionViewCell::QuoteCollectionViewCell() { contentView().addSubview(quoteView_); }

void QuoteCollectionViewCell::apply(Quote& quote, ModelViewLayoutAxis, bool, const Hints&,
                                    const PageTraitEnvironment& page) {
    quoteView_->setText(quote.text);
    quoteView_->setCredit(quote.credit);
    quoteView_->setFullWidthArtwork(quote.isFullWidthArtwork);
    // Without artwork the ratio is cleared, which hides the image view of a reused cell.
    quoteView_->setArtworkAspectRatio(quote.artwork ? std::optional(ratio(*quote.artwork)) : std::nullopt);
    ui::EdgeInsets margins = page.pageMarginInsets();
    // The view subtracts these margins from its width, so they must be the ones that size() passes
    // to columnWidth().
    quoteView_->setLayoutMargins({0, margins.left, 0, margins.right});
}

// Takes the full width, since the view subtracts its margins itself. Needs a preceding apply(),
// which sets the ratio and the margins.
ui::Size QuoteCollectionViewCell::preferredArtworkSize() const { return quoteView_->artworkSize(bounds().width); }

void QuoteCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    quoteView_->setFrame(marginRect(contentView()));
}

}  // namespace quellan
