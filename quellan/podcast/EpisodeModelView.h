/*
 * Adapts EpisodeView to the cells of collections and tables. The static functions measure rows
 * before a cell exists, and apply fills a cell with an episode. Both use the artwork style given
 * as a template argument, so measuring and display can't differ in it. The variants with artwork
 * also expose their image view, through which the artwork can be loaded.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "platform/lists/TableViewCell.h"
#include "quellan/podcast/EpisodeRowMargins.h"
#include "quellan/podcast/EpisodeView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/shelves/ContainerCell.h"
#include "quellan/shelves/ResizableCell.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// Measures the rows of episodes.
struct EpisodeRowSizes {
    // The size of one episode's row across the given width, including margins and separator.
    static ui::Size size(const EpisodeLockup& episode, double width, const PageTraitEnvironment& page,
                         QuellanArtworkStyle style);
    static double estimatedHeight(const PageTraitEnvironment& page, QuellanArtworkStyle style);
    // The layout of a shelf that scrolls sideways, with rowsPerColumn episodes stacked in each
    // column.
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const PageTraitEnvironment& page,
                                                       QuellanArtworkStyle style);
};

// A row with an episode. Base is the cell class of a collection or of a table.
template <class Cell, class Base, QuellanArtworkStyle artworkStyle = QuellanArtworkStyle::none>
class EpisodeModelView : public ContainerCell<Base, EpisodeView>,
                         public ModelView<Cell, EpisodeLockup>,
                         public virtual ResizableCell {
public:
    // No insets, since the row contains the margins.
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    // Only the width of `fitting` matters. The height follows from the episode.
    static ui::Size size(const EpisodeLockup& episode, ui::Size fitting, bool, const PageTraitEnvironment& page) {
        return EpisodeRowSizes::size(episode, fitting.width, page, artworkStyle);
    }
    static double estimatedHeight(const PageTraitEnvironment& page) {
        return EpisodeRowSizes::estimatedHeight(page, artworkStyle);
    }
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size) {
        return EpisodeRowSizes::horizontalShelfLayout(rowsPerColumn, page, artworkStyle);
    }

    EpisodeModelView() : ContainerCell<Base, EpisodeView>(make<EpisodeView>()) {}

    // Fills the cell. Since cells are reused, margins, separator and content are set on each call,
    // whatever the previous episode left.
    void apply(EpisodeLockup& episode, ModelViewLayoutAxis axis, bool isLastItem, const Hints&,
               const PageTraitEnvironment& page) {
        ui::EdgeInsets margins = episodeRowMargins(page);
        // In a horizontal shelf the layout's contentMargin already holds the page margins. Keeping
        // them here would indent the episode twice.
        if (axis == ModelViewLayoutAxis::horizontal) margins.left = margins.right = 0;
        this->setProvidedMargins(margins);
        // Hiding the separator doesn't make the row smaller, because the measured height includes
        // it in any case.
        this->separatorView().setHidden(isLastItem);
        this->embeddedView().apply(episode, artworkStyle);
    }

    // Passes the handler on to the episode's view, which calls it when the caption line appears or
    // disappears or the play state changes. Null removes it.
    void setIntrinsicSizeChangeHandler(std::function<void()> handler) override {
        this->embeddedView().setContentSizeChangeHanlder(std::move(handler));
    }
};

// Adds artwork to an episode's row. The style is fixed to large, for measuring as well as for
// display.
template <class Cell, class Base>
class EpisodeWithArtworkModelView : public EpisodeModelView<Cell, Base, QuellanArtworkStyle::large>,
                                    public CellWithArtworkView {
public:
    // Must match the side that EpisodeView uses for the large style, which is 100, or the
    // requested image would not have the size of its frame.
    static constexpr ui::Size artworkSize{100, 100};

    Ref<ArtworkView> artworkView() const override { return this->embeddedView().artworkView(); }
    ui::Size preferredArtworkSize() const override { return artworkSize; }

    void prepareForReuse() override {
        Base::prepareForReuse();
        // Removes the previous episode's image, which would otherwise stay visible until the new
        // one is set.
        artworkView()->setImage(nullptr, false);
    }
};

// For collections. The default style, none, lets the texts start at the left margin.
class EpisodeCollectionViewCell : public EpisodeModelView<EpisodeCollectionViewCell, ui::CollectionViewCell> {
public:
    static const ModelViewClass cellClass;
};

// The counterpart for tables. It differs only in its base cell.
class EpisodeTableViewCell : public EpisodeModelView<EpisodeTableViewCell, ui::TableViewCell> {
public:
    static const ModelViewClass cellClass;
};

// For collections, with the artwork to the left of the texts.
class EpisodeWithArtworkCollectionViewCell
    : public EpisodeWithArtworkModelView<EpisodeWithArtworkCollectionViewCell, ui::CollectionViewCell> {
public:
    static const ModelViewClass cellClass;
};

// For tables, with the artwork to the left of the texts.
class EpisodeWithArtworkTableViewCell
    : public EpisodeWithArtworkModelView<EpisodeWithArtworkTableViewCell, ui::TableViewCell> {
public:
    static const ModelViewClass cellClass;
};

}  // namespace quellan
