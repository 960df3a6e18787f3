#pragma once

#include "kit/models/Lockup.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

class DynamicTypeLabel;

// An item's artwork with title and subtitle below, one line each. The height of the cell is the same for all texts.
class ArtworkOverTextCell : public ui::CollectionViewCell, public CellWithArtworkView {
public:
    static ui::Size itemSize(double width, const ui::TraitCollection& traits);
    static double bottomMarginAdjustment();  // space below the subtitle's baseline

    Ref<ArtworkView> artworkView() const override { return artworkView_; }
    ui::Size preferredArtworkSize() const override { return preferredArtworkSize_; }
    void setPreferredArtworkSize(ui::Size size);
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }

    void layoutSubviews() override;

protected:
    ArtworkOverTextCell();

    void show(const Lockup& lockup, double width);

private:
    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
    ui::Size preferredArtworkSize_;
};

}  // namespace quellan
