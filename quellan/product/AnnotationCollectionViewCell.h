#pragma once

#include <vector>

#include "kit/models/Annotation.h"
#include "platform/lists/CollectionViewCell.h"
#include "platform/views/ImageView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// An item of an expanded annotation: a text, and optionally a short one at the end of the line.
class AnnotationItemView : public ui::View {
public:
    static double preferredHeight(const AnnotationItem& item, double width, const PageTraitEnvironment& page);

    AnnotationItemView();

    void apply(const AnnotationItem& item);

    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    DynamicTypeLabel& subTextLabel() const { return *subTextLabel_; }

    ui::Size sizeThatFits(ui::Size available) override;
    double firstBaselineFromTop() override { return textLabel_->firstBaselineFromTop(); }
    double lastBaselineFromBottom() override { return textLabel_->lastBaselineFromBottom(); }
    void layoutSubviews() override;

private:
    const Ref<DynamicTypeLabel> textLabel_, subTextLabel_;
};

// A title with a summary beside it, on wide tablets below it. A tap expands the annotation to all its items, unless the
// summary shows everything already.
class AnnotationCollectionViewCell : public ui::CollectionViewCell,
                                     public ModelView<AnnotationCollectionViewCell, Annotation> {
public:
    static const ModelViewClass cellClass;

    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        return 0;
    }
    static ui::Size size(const Annotation& annotation, ui::Size fitting, bool isLastItem,
                         const PageTraitEnvironment& page);

    AnnotationCollectionViewCell();

    void apply(Annotation& annotation, ModelViewLayoutAxis, bool isLastItem, const Hints&, const PageTraitEnvironment&);
    void didSelect(Annotation& annotation) { annotation.isExpanded |= isSummaryExpandable(); }

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& summaryLabel() const { return *summaryLabel_; }
    ui::ImageView& disclosureView() const { return *disclosureView_; }
    ui::View& separatorView() const { return *separatorView_; }
    const std::vector<Ref<AnnotationItemView>>& detailViews() const { return detailViews_; }  // empty unless expanded
    bool isSummaryExpandable() const;

    void layoutSubviews() override;

private:
    enum class Contents {
        none,
        inSummary,  // the summary shows the only item: expandable only if it is truncated
        more
    };

    void showDetails(const std::vector<AnnotationItem>& items);
    double maximumSummaryWidth() const;
    void layOutSummary(const ui::Rect& area, double lineSpacing);
    void layOutDetails(const ui::Rect& area, double lineSpacing);

    const Ref<DynamicTypeLabel> titleLabel_, summaryLabel_;
    const Ref<ui::ImageView> disclosureView_;
    const Ref<ui::View> separatorView_ = make<ui::View>();
    std::vector<Ref<AnnotationItemView>> detailViews_;
    Contents contents_ = Contents::none;
    bool isExpanded_ = false;
};

}  // namespace quellan
