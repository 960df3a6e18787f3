/*
 * Declares a story cell in two halves: static functions that measure without needing a cell, and
 * instance methods that fill and lay out one. The class passes itself to ModelView as a template
 * argument, so size(), apply() and the other functions for it carry no `override`, and the
 * compiler does not compare their signatures with a base class at this point. Keep them as they
 * are unless ModelView changes too.
 */
#pragma once

#include "kit/models/EditorialCard.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

class DynamicTypeLabel;

// A story: caption, title and subtitle, one line each, above a wide image. The texts do not affect the cell's height.
class EditorialCardCollectionViewCell : public ui::CollectionViewCell,
                                        public ModelView<EditorialCardCollectionViewCell, EditorialCard>,
                                        public CellWithArtworkView {
public:
    static const ModelViewClass cellClass;

    static std::optional<ArtworkSize> artworkPrefetchSize(ModelViewLayoutAxis axis, ui::Size fitting,
                                                          const PageTraitEnvironment& page);
    // An explicit 0 is not the same as an empty optional. The cell's height already includes the
    // space below the image.
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        return 0;
    }
    static ui::Size size(const EditorialCard& card, ui::Size fitting, bool isLastItem,
                         const PageTraitEnvironment& page);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size);

    EditorialCardCollectionViewCell();

    DynamicTypeLabel& captionLabel() const { return *captionLabel_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    ui::View& separatorView() const { return *separatorView_; }
    const ui::EdgeInsets& separatorInset() const { return separatorInset_; }
    void setSeparatorInset(const ui::EdgeInsets& inset);  // top and bottom are ignored

    void apply(EditorialCard& card, ModelViewLayoutAxis axis, bool isLastItem, const Hints& hints,
               const PageTraitEnvironment& page);

    Ref<ArtworkView> artworkView() const override { return artworkView_; }
    ui::Size preferredArtworkSize() const override;
    // The same mode that artworkPrefetchSize() asks for; keep the two equal.
    ui::ContentMode uncroppedContentMode() const override { return ui::ContentMode::top; }

    void layoutSubviews() override;

private:
    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> captionLabel_, titleLabel_, subtitleLabel_;
    const Ref<ui::View> separatorView_;
    // Takes effect at the next layout, which is why the setter requests one.
    ui::EdgeInsets separatorInset_;
};

}  // namespace quellan
