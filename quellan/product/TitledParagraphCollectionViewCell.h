/*
 * Declares a shelf cell that shows a paragraph, cut to a few lines while collapsed, and its two
 * subtitles. The shelf can measure it through the static functions without creating one. An
 * instance gets its content from apply(), and each later layout pass arranges the same three views
 * in one of two ways.
 */
#pragma once

#include "kit/models/Paragraph.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/ExpandableTextView.h"

namespace quellan {

// A text with two short subtitles: in one line above the text, on wide tablets in a column beside it.
class TitledParagraphCollectionViewCell : public ui::CollectionViewCell,
                                          public ModelView<TitledParagraphCollectionViewCell, TitledParagraph>,
                                          public ExpandableTextCell {
public:
    static const ModelViewClass cellClass;
    static constexpr double regularGridColumnCount = 5;  // four for the text, one for the subtitles

    static double regularGridColumnWidth(double width, const PageTraitEnvironment& page);

    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment& page,
                                            ModelViewLayoutAxis);
    static ui::Size size(const TitledParagraph& paragraph, ui::Size fitting, bool isLastItem,
                         const PageTraitEnvironment& page);

    TitledParagraphCollectionViewCell();

    void apply(TitledParagraph& paragraph, ModelViewLayoutAxis, bool isLastItem, const Hints&,
               const PageTraitEnvironment& page);
    // Changes only the model. The whole text needs a new size() and apply() with the changed
    // paragraph.
    void didSelect(TitledParagraph& paragraph) { paragraph.isCollapsed = false; }

    ExpandableTextView& expandableTextView() const override { return *expandableTextView_; }
    DynamicTypeLabel& primarySubtitleLabel() const { return *primarySubtitleLabel_; }
    DynamicTypeLabel& secondarySubtitleLabel() const { return *secondarySubtitleLabel_; }

    void layoutSubviews() override;

private:
    // Each layout pass calls just one of these two, with the area inside the margins.
    // layOutRegular() also requires pageTraits_.
    void layOutCompact(const ui::Rect& area);
    void layOutRegular(const ui::Rect& area);

    const Ref<DynamicTypeLabel> primarySubtitleLabel_, secondarySubtitleLabel_;
    const Ref<ExpandableTextView> expandableTextView_ = make<ExpandableTextView>();
    // Null until then, and layoutSubviews() places nothing as long as it is.
    Ref<const SnapshotPageTraitEnvironment> pageTraits_;  // set by apply()
};

}  // namespace quellan
