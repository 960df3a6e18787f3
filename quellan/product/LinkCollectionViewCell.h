/*
 * Adapts LinkView to the cells of a shelf. The static size() gives the height before a cell
 * exists, and apply() then hands the link to the LinkView.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/product/LinkView.h"
#include "quellan/shelves/AnyModelView.h"

namespace quellan {

// Shows a link of a shelf in a LinkView.
class LinkCollectionViewCell : public ui::CollectionViewCell, public ModelView<LinkCollectionViewCell, Link> {
public:
    static const ModelViewClass cellClass;

    static ui::Size size(const Link& link, ui::Size fitting, bool isLastItem, const PageTraitEnvironment& page);

    LinkCollectionViewCell();

    // Needs no setNeedsLayout() of its own, because LinkView::apply() requests the layout of the
    // labels.
    void apply(Link& link, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment&) {
        linkView_->apply(link);
    }

    LinkView& linkView() const { return *linkView_; }

    void layoutSubviews() override;

private:
    const Ref<LinkView> linkView_ = make<LinkView>();
};

}  // namespace quellan
