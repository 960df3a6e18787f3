/*
 * Puts a QuickPlayView into a list cell and computes the cell's size without creating one. The
 * static functions and both apply() overloads take their margins from episodeRowMargins(), so the
 * computed height matches the layout as long as they get the same page.
 */
#pragma once

#include <cmath>

#include "platform/lists/CollectionViewCell.h"
#include "platform/lists/TableViewCell.h"
#include "quellan/podcast/EpisodeRowMargins.h"
#include "quellan/podcast/QuickPlayView.h"
#include "quellan/shelves/ContainerCell.h"

namespace quellan {

// A cell with a quick-play tile. Base is the cell class of a collection or of a table.
template <class Base>
class QuickPlayModelView : public ContainerCell<Base, QuickPlayView> {
public:
    using SubtitleStyle = QuickPlayView::SubtitleStyle;

    // Margins of 12 above and below a content height of 40 give 64, without the separator.
    static double height(const PageTraitEnvironment& page) {
        ui::EdgeInsets margins = episodeRowMargins(page);
        return margins.top + QuickPlayView::contentHeight(page) + margins.bottom;
    }
    // Adds the separator before rounding up: a height of 64 and a separator of 0.5 give 65.
    static ui::Size size(double fittingWidth, const PageTraitEnvironment& page) {
        return {std::ceil(fittingWidth), std::ceil(height(page) + containerSeparatorHeight)};
    }

    QuickPlayModelView() : ContainerCell<Base, QuickPlayView>(make<QuickPlayView>()) {}

    void apply(const EpisodeOffer& episode, const PageTraitEnvironment& page) {
        // The margins are set on each call, since a reused cell may have been laid out for other
        // traits. The base depends on a template parameter, so its members are found only through
        // this->.
        this->setProvidedMargins(episodeRowMargins(page));
        this->embeddedView().apply(episode);
    }
    void apply(const LibraryEpisodeLockup& episode, SubtitleStyle style, const PageTraitEnvironment& page) {
        this->setProvidedMargins(episodeRowMargins(page));
        this->embeddedView().apply(episode, style);
    }

    void setContextActionTapHandler(QuickPlayView::TapHandler handler) {
        this->embeddedView().setContextActionTapHandler(std::move(handler));
    }
    void setPlaybackActionHandler(std::function<void()> handler) {
        this->embeddedView().setPlaybackActionHandler(std::move(handler));
    }
};

class QuickPlayCollectionViewCell : public QuickPlayModelView<ui::CollectionViewCell> {
public:
    static const ui::CellClass cellClass;
};

class QuickPlayTableViewCell : public QuickPlayModelView<ui::TableViewCell> {
public:
    static const ui::CellClass cellClass;
};

}  // namespace quellan
