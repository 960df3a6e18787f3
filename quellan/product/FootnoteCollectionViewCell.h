#pragma once

#include "kit/models/Paragraph.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/DividerView.h"

namespace quellan {

// Small print: a grey text under a hairline.
class FootnoteCollectionViewCell : public ui::CollectionViewCell,
                                   public ModelView<FootnoteCollectionViewCell, Footnote> {
public:
    static const ModelViewClass cellClass;

    static SideInsets horizontalInsets(SideInsets, PageTraits) { return {}; }
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, PageTraits, ModelViewLayoutAxis) {
        return 0;
    }
    static ui::Size size(const Footnote& footnote, ui::Size fitting, bool isLastItem, PageTraits page);

    FootnoteCollectionViewCell();

    void apply(Footnote& footnote, ModelViewLayoutAxis, bool isLastItem, Hints, PageTraits page);

    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    DividerView& dividerView() const { return *dividerView_; }

    void layoutSubviews() override;

private:
    const Ref<DynamicTypeLabel> textLabel_;
    const Ref<DividerView> dividerView_ = make<DividerView>();
};

}  // namespace quellan
