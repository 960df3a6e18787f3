/*
 * Declares the cell of a paragraph, which a tap expands. The cell takes the full width and keeps
 * the text away from the edges by its own margins.
 */
#pragma once

#include "kit/models/Paragraph.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/ExpandableTextView.h"

namespace quellan {

// A paragraph over the whole width of the page.
class ParagraphCollectionViewCell : public ui::CollectionViewCell,
                                    public ModelView<ParagraphCollectionViewCell, Paragraph>,
                                    public ExpandableTextCell {
public:
    static const ModelViewClass cellClass;

    static ui::EdgeInsets layoutMargins(Paragraph::Style style, const PageTraitEnvironment& page);  // around the text
    // Ignores the proposed insets, because layoutMargins() already contains those of the page;
    // applying both would indent the text twice.
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    static ui::Size size(const Paragraph& paragraph, ui::Size fitting, bool isLastItem,
                         const PageTraitEnvironment& page);

    ParagraphCollectionViewCell();

    void apply(Paragraph& paragraph, ModelViewLayoutAxis, bool isLastItem, const Hints&,
               const PageTraitEnvironment& page);
    // Changes only the model. The longer text appears once the cell is measured and applied again,
    // since size() and apply() both read this flag.
    void didSelect(Paragraph& paragraph) { paragraph.isCollapsed = false; }

    ExpandableTextView& expandableTextView() const override { return *expandableTextView_; }

    void layoutSubviews() override;

private:
    const Ref<ExpandableTextView> expandableTextView_ = make<ExpandableTextView>();
};

}  // namespace quellan
