/*
 * Declares a shelf cell that wraps a QuoteView and leaves texts, image and their layout to it. The
 * static methods work on the models before a cell exists. An instance gets its content through
 * apply(), and its artwork size is meaningful only after that.
 */
#pragma once

#include "kit/models/Quote.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/QuoteView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

// A quote in a shelf. The section has no side insets, since the quote's image may be as wide as the page.
class QuoteCollectionViewCell : public ui::CollectionViewCell,
                                public ModelView<QuoteCollectionViewCell, Quote>,
                                public CellWithArtworkView {
public:
    static const ModelViewClass cellClass;

    // Drops the insets it is given. apply() passes the page margins to the view instead, which
    // applies them to the texts and, unless it is full width, to the image.
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    static void prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis, ui::Size fitting,
                                const PageTraitEnvironment& page, ArtworkLoader& loader);
    static ui::Size size(const Quote& quote, ui::Size fitting, bool, const PageTraitEnvironment& page);

    QuoteCollectionViewCell();

    void apply(Quote& quote, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment& page);

    QuoteView& quoteView() const { return *quoteView_; }
    Ref<ArtworkView> artworkView() const override { return quoteView_->artworkView(); }
    ui::Size preferredArtworkSize() const override;

    void layoutSubviews() override;

private:
    const Ref<QuoteView> quoteView_ = make<QuoteView>();
};

}  // namespace quellan
