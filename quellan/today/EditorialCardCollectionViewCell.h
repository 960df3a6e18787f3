#pragma once

#include "kit/models/EditorialCard.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

class DynamicTypeLabel;

// A story: caption, title and subtitle, one line each, over a wide picture. Equally wide ones are equally high.
class EditorialCardCollectionViewCell : public ui::CollectionViewCell,
                                        public ModelView<EditorialCardCollectionViewCell, EditorialCard>,
                                        public CellWithArtworkView {
public:
    static const ModelViewClass cellClass;

    static std::optional<ArtworkSize> artworkPrefetchSize(ModelViewLayoutAxis axis, ui::Size fitting, PageTraits page);
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, PageTraits, ModelViewLayoutAxis) {
        return 0;
    }
    static ui::Size size(const EditorialCard& card, ui::Size fitting, bool isLastItem, PageTraits page);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, Hints, PageTraits page, ui::Size);

    EditorialCardCollectionViewCell();

    DynamicTypeLabel& captionLabel() const { return *captionLabel_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    ui::View& separatorView() const { return *separatorView_; }
    const ui::EdgeInsets& separatorInset() const { return separatorInset_; }
    void setSeparatorInset(const ui::EdgeInsets& inset);  // left and right count

    void apply(EditorialCard& card, ModelViewLayoutAxis axis, bool isLastItem, Hints hints, PageTraits page);

    Ref<ArtworkView> artworkView() const override { return artworkView_; }
    ui::Size preferredArtworkSize() const override;
    ui::ContentMode uncroppedContentMode() const override { return ui::ContentMode::top; }

    void layoutSubviews() override;

private:
    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> captionLabel_, titleLabel_, subtitleLabel_;
    const Ref<ui::View> separatorView_;
    ui::EdgeInsets separatorInset_;
};

}  // namespace quellan
