/*
 * Declares the collection view cell that puts an ActionRowContent into a shelf. The layout
 * functions are static, so a page can measure and space its rows without making a cell. The
 * artwork functions override those of CellWithArtworkView and pass through to the row.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/ActionRowContent.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

// An action as a row of a shelf page.
class ActionCollectionViewCell : public ui::CollectionViewCell,
                                 public ModelView<ActionCollectionViewCell, Action>,
                                 public CellWithArtworkView {
public:
    // Defined as constinit, so it is ready before the dynamic initialisation of other files
    // starts.
    static const ModelViewClass cellClass;
    static constexpr double preferredHeight = ActionRowContent::preferredHeight;

    static SideInsets horizontalInsets(SideInsets proposed, const PageTraitEnvironment& page);
    static std::optional<double> spaceBelow(std::optional<ShelfContentType> next, bool nextHasTitle,
                                            const PageTraitEnvironment& page, ModelViewLayoutAxis axis);
    // The height does not depend on the action: a fitting width of 375 gives 375 by
    // preferredHeight.
    static ui::Size size(const Action&, ui::Size fitting, bool, const PageTraitEnvironment&) {
        return {fitting.width, preferredHeight};
    }
    static constexpr auto horizontalShelfLayout = ActionRowContent::horizontalShelfLayout;

    ActionCollectionViewCell();

    ActionRowContent& row() const { return *row_; }

    void apply(Action& action, ModelViewLayoutAxis axis, bool isLastItem, const Hints& hints,
               const PageTraitEnvironment& page);

    Ref<ArtworkView> artworkView() const override { return row_->artworkView(); }  // null unless artwork is displayed
    ui::Size preferredArtworkSize() const override { return ActionRowContent::artworkSize; }
    void fetchArtwork(const Ref<Artwork>& artwork, ArtworkLoader& loader) override;
    void forgetArtworkFetch(ArtworkLoader& loader) override;

private:
    // Made with the cell and not replaced when the cell is reused, which lets row() return a
    // reference.
    const Ref<ActionRowContent> row_;
};

}  // namespace quellan
