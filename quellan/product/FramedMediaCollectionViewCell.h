#pragma once

#include "kit/models/FramedMedia.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

class DynamicTypeLabel;
class RoundedCornerView;

struct FramedMediaCellConstants {
    static constexpr double horizontalMargin = 20;  // on both sides of the texts
    static constexpr double ordinalSpacing = 30;    // between the ordinal and the caption
    static constexpr double roundedCornerRadius = 8;

    static constexpr Dimension mediaTopMargin{24, ui::TextStyle::body};
    static constexpr Dimension captionFirstBaselineSpace{30, FontUseCase::framedMediaCaption};  // below the media
    static constexpr Dimension captionBottomSpace{20, FontUseCase::framedMediaCaption};    // from the last baseline
    static constexpr Dimension ordinalBaselineOffset{9, FontUseCase::framedMediaCaption};  // below the caption baseline
};

// Base of the cells with an image or a video, and optionally a caption with an ordinal below. The cell contains the
// page's margins, unless the media are as wide as the page, so its section has no margins.
class FramedMediaCollectionViewCell : public ui::CollectionViewCell {
public:
    bool hasCaption() const { return !captionContentView_->isHidden(); }
    bool hasRoundedCorners() const;

    ui::View& captionContentView() const { return *captionContentView_; }
    DynamicTypeLabel& ordinalLabel() const { return *ordinalLabel_; }
    DynamicTypeLabel& captionLabel() const { return *captionLabel_; }

    void layoutSubviews() override;

protected:
    // `holder` is the subview to lay out: the media view itself or a view that contains it.
    FramedMediaCollectionViewCell(Ref<RoundedCornerView> media, Ref<ui::View> holder);

    static ui::EdgeInsets mediaMargins(const FramedMedia& media, const PageTraitEnvironment& page);
    static ui::Size mediaSize(const Ref<Artwork>& artwork, double width, const ui::EdgeInsets& margins);
    static double captionHeight(const FramedMedia& media, double mediaWidth,
                                const PageTraitEnvironment& page);  // 0 without a caption

    void show(const FramedMedia& media, bool hasRoundedCorners, const ui::EdgeInsets& margins,
              const PageTraitEnvironment& page);

private:
    double layOutCaption(const ui::Rect& area);  // at the bottom of the area; returns the caption's height

    const Ref<RoundedCornerView> media_;
    const Ref<ui::View> holder_, captionContentView_;
    const Ref<DynamicTypeLabel> ordinalLabel_, captionLabel_;
};

}  // namespace quellan
