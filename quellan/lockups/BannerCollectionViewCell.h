/*
 * Declares the cell for a banner's message. Its height depends on the message, so size needs the
 * banner itself, and the same message then reaches the label through apply.
 */
#pragma once

#include "kit/models/Banner.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"

namespace quellan {

class DynamicTypeLabel;

// A message on a light, rounded background.
class BannerCollectionViewCell : public ui::CollectionViewCell, public ModelView<BannerCollectionViewCell, Banner> {
public:
    static const ModelViewClass cellClass;

    // Replaces the inherited version, whose answer may be empty. An empty answer becomes 0 here,
    // so the result always holds a value.
    static std::optional<double> spaceBelow(std::optional<ShelfContentType> next, bool nextHasTitle,
                                            const PageTraitEnvironment& page, ModelViewLayoutAxis axis) {
        return ModelView::spaceBelow(next, nextHasTitle, page, axis).value_or(0);  // no space unless a title follows
    }
    static ui::Size size(const Banner& banner, ui::Size fitting, bool, const PageTraitEnvironment& page);

    BannerCollectionViewCell();

    void apply(Banner& banner, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment&);

    DynamicTypeLabel& messageLabel() const { return *messageLabel_; }

    void layoutSubviews() override;

private:
    // Has no accessor, as its color and corner radius are set once in the constructor and do not
    // depend on the banner.
    const Ref<ui::View> roundedBackgroundView_ = make<ui::View>();
    const Ref<DynamicTypeLabel> messageLabel_;
};

}  // namespace quellan
