/*
 * Declares a footnote cell that manages its own margins and spacing, so that its divider can be
 * laid out across the full cell. The static functions serve the list before a cell exists; apply()
 * and layout serve the cell itself.
 */
#pragma once

#include "kit/models/Paragraph.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/DividerView.h"

namespace quellan {

// A gray text below a hairline.
class FootnoteCollectionViewCell : public ui::CollectionViewCell,
                                   public ModelView<FootnoteCollectionViewCell, Footnote> {
public:
    static const ModelViewClass cellClass;

    // Drops the insets offered by the list; apply() sets the page margins inside the cell instead.
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        // No extra space, as size() already includes the space below the text.
        return 0;
    }
    static ui::Size size(const Footnote& footnote, ui::Size fitting, bool isLastItem, const PageTraitEnvironment& page);

    FootnoteCollectionViewCell();

    void apply(Footnote& footnote, ModelViewLayoutAxis, bool isLastItem, const Hints&,
               const PageTraitEnvironment& page);

    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    DividerView& dividerView() const { return *dividerView_; }

    void layoutSubviews() override;

private:
    const Ref<DynamicTypeLabel> textLabel_;
    const Ref<DividerView> dividerView_ = make<DividerView>();
};

}  // namespace quellan
