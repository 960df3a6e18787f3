#pragma once

#include "kit/models/Lockup.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

class DynamicTypeLabel;

// An item as its artwork with a title and a subtitle below, one line each. All of a page are equally large: two stand
// side by side in a column.
class ArtworkOverTextCell : public ui::CollectionViewCell, public CellWithArtworkView {
public:
    static double itemWidth(PageTraits page);
    static ui::Size itemSize(PageTraits page);
    static double bottomMarginAdjustment();  // below the subtitle's baseline
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, Hints, PageTraits page, ui::Size);

    Ref<ArtworkView> artworkView() const override { return artworkView_; }
    ui::Size preferredArtworkSize() const override { return preferredArtworkSize_; }
    void setPreferredArtworkSize(ui::Size size);
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }

    void layoutSubviews() override;

protected:
    ArtworkOverTextCell();

    void show(const Lockup& lockup, PageTraits page);

private:
    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
    ui::Size preferredArtworkSize_;
};

// The subtitles as lines of one text.
std::optional<std::string> joinedSubtitles(const Lockup& lockup);

}  // namespace quellan
