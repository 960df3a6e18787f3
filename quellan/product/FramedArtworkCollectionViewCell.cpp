/*
 * Shows an artwork, optionally with a caption and an ordinal, in a framed cell. Prefetching,
 * measuring and display derive the image size from the same mediaMargins() and mediaSize() calls,
 * so they have to stay in step. The frame and caption are handled by the base class; this class
 * adds the artwork's style, border and background.
 */
#include "quellan/product/FramedArtworkCollectionViewCell.h"

#include <algorithm>

#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

using Metrics = FramedMediaCellConstants;

constinit const ModelViewClass FramedArtworkCollectionViewCell::cellClass =
    modelViewClass<FramedArtworkCollectionViewCell>("FramedArtworkCollectionViewCell");

// Measuring.

void FramedArtworkCollectionViewCell::prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis,
                                                      ui::Size fitting, const PageTraitEnvironment& page,
                                                      ArtworkLoader& loader) {
    for (const auto& item : items) {
        auto framed = ui::as<FramedArtwork>(item);
        // Items of another type are skipped.
        if (!framed) continue;
        ui::Size size = mediaSize(framed->artwork, fitting.width, mediaMargins(*framed, page));
        prefetch({framed}, ArtworkSize{size}, loader);
    }
}

ui::Size FramedArtworkCollectionViewCell::size(const FramedArtwork& framedArtwork, ui::Size fitting, bool,
                                               const PageTraitEnvironment& page) {
    ui::EdgeInsets margins = mediaMargins(framedArtwork, page);
    ui::Size artwork = mediaSize(framedArtwork.artwork, fitting.width, margins);
    double caption = captionHeight(framedArtwork, artwork.width, page);
    // The ordinal matters only beside a caption. The taller of the two decides: a caption of 40
    // next to an ordinal of 52 takes 52.
    if (caption > 0 && framedArtwork.ordinal) {
        ui::TraitCollection traits = page.traitCollection();
        double ordinal = Metrics::captionFirstBaselineSpace.value(traits) +
                         Metrics::ordinalBaselineOffset.value(traits) + Metrics::captionBottomSpace.value(traits);
        caption = std::max(caption, ordinal);
    }
    return {fitting.width, margins.top + artwork.height + caption};
}

// Content.

FramedArtworkCollectionViewCell::FramedArtworkCollectionViewCell()
    : FramedArtworkCollectionViewCell(make<ArtworkView>()) {}

// The base class receives the same view for both of its parameters, and artworkView_ keeps it
// under its concrete type. The other constructor delegates here because the view must exist before
// the base is built.
FramedArtworkCollectionViewCell::FramedArtworkCollectionViewCell(const Ref<ArtworkView>& artworkView)
    : FramedMediaCollectionViewCell(artworkView, artworkView), artworkView_(artworkView) {}

void FramedArtworkCollectionViewCell::apply(FramedArtwork& framedArtwork, ModelViewLayoutAxis, bool, const Hints&,
                                            const PageTraitEnvironment& page) {
    bool isFullWidth = framedArtwork.isFullWidth;
    artworkView_->setStyle({});  // resets the style of the previous image
    ui::EdgeInsets margins = mediaMargins(framedArtwork, page);
    show(framedArtwork, !isFullWidth, margins, page);
    artworkView_->setBorderColor(ArtworkView::iconBorderColor);
    // Comes after show(), so that hasCaption() is asked about the new content. The border is left
    // out for full-width images and for those with a caption.
    artworkView_->setBorderWidth(isFullWidth || hasCaption() ? 0 : ArtworkView::iconBorderWidth);
    artworkView_->setBackgroundColor(isFullWidth ? ui::Color::clear() : Theme::artworkPlaceholderColor);
    // Computed from the cell's current width, so the cell should have its final bounds by now for
    // the size to match the prefetched one.
    preferredArtworkSize_ = mediaSize(framedArtwork.artwork, bounds().width, margins);
}

}  // namespace quellan
