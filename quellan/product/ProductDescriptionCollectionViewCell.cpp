/*
 * Shows a product's description as text that can be collapsed, together with a link to the
 * developer. size() measures the model without a cell, apply() fills the cell, and
 * layoutSubviews() places the two views. All three get the text's width from textWidth(), so that
 * the measured lines match the displayed ones. The height depends on the paragraph's isCollapsed
 * flag, so the cell has to be measured and applied again after the flag changes.
 */
#include "quellan/product/ProductDescriptionCollectionViewCell.h"

#include <algorithm>

#include "kit/actions/Action.h"
#include "quellan/flow/FlowController.h"
#include "quellan/product/ParagraphText.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"

namespace quellan {

namespace {

constexpr int collapsedNumberOfLines = ExpandableTextView::defaultCollapsedNumberOfLines;
constexpr Dimension textTopInset = Dimension::bodySpace16;
constexpr Dimension developerLinkGap = Dimension::bodySpace32;  // from the text's last baseline to the link

// On wide tablets, the link's column and the gap before it are taken off: of a width of 700, 700 -
// 30 - 160 = 510 remain for the text. Elsewhere the link is below, and the text gets the full
// width.
double textWidth(double width, const ui::TraitCollection& traits) {
    using Cell = ProductDescriptionCollectionViewCell;
    return isRegularPad(traits) ? width - Cell::regularTextPadding - Cell::regularDeveloperLinkSpace : width;
}

}  // namespace

constinit const ModelViewClass ProductDescriptionCollectionViewCell::cellClass =
    modelViewClass<ProductDescriptionCollectionViewCell>("ProductDescriptionCollectionViewCell");

std::optional<double> ProductDescriptionCollectionViewCell::spaceBelow(std::optional<ShelfContentType>, bool,
                                                                       const PageTraitEnvironment& page,
                                                                       ModelViewLayoutAxis) {
    ui::TraitCollection traits = page.traitCollection();
    if (isRegularPad(traits)) return Dimension::bodySpace32.value(traits);
    return Dimension::bodySpace16.value(traits) + Dimension::bodySpace20.value(traits);
}

// Includes the link to the developer even if it is hidden.
ui::Size ProductDescriptionCollectionViewCell::size(const ProductDescription& description, ui::Size fitting, bool,
                                                    const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    const Paragraph& paragraph = *description.paragraph;
    // 0 stands for no limit, so an expanded paragraph is measured in full.
    int maximumLines = paragraph.isCollapsed ? collapsedNumberOfLines : 0;
    double text = paragraphHeight(paragraph.text, textWidth(fitting.width, traits), maximumLines, page);
    double link = DeveloperLinkView::preferredHeight(traits), top = textTopInset.value(traits);
    // Side by side, the taller view decides; stacked, the heights add up. A text of 100 and a link
    // of 40 need 100 on a wide tablet, but 140 plus the gap elsewhere.
    double below = isRegularPad(traits) ? std::max(text, link) : text + developerLinkGap.value(traits) + link;
    return {fitting.width, top + below};
}

ProductDescriptionCollectionViewCell::ProductDescriptionCollectionViewCell() {
    setBackgroundColor(ui::Color::white());
    contentView().addSubviews({expandableTextView_, developerLink_});
}

void ProductDescriptionCollectionViewCell::apply(ProductDescription& description, ModelViewLayoutAxis, bool,
                                                 const Hints&, const PageTraitEnvironment& page) {
    const Paragraph& paragraph = *description.paragraph;
    // Taken from the current bounds, so the cell needs its final width before apply(). With
    // another width, the lines would be counted wrongly.
    double width = textWidth(bounds().width, page.traitCollection());
    // Both conditions matter: a collapsed paragraph that fits into the collapsed number of lines
    // has nothing more to show.
    bool isTextTruncated = paragraph.isCollapsed && hasMoreLines(paragraph.text, width, collapsedNumberOfLines, page);
    showParagraph(*expandableTextView_, paragraph.text, isTextTruncated, paragraph.alignment, page);
    showDeveloper(description.developerAction);
    setNeedsLayout();
}

void ProductDescriptionCollectionViewCell::showDeveloper(const Ref<Action>& action) {
    developerLink_->setHidden(!action);
    // Clears the title and the handler too, so that a reused cell does not keep the action of its
    // former product.
    if (!action) return developerLink_->apply({}, nullptr);
    // The handler owns the action but not the cell: the cell owns the link, so a strong reference
    // back would form a cycle. The runner is looked up at the time of the tap, and without one the
    // tap does nothing.
    developerLink_->apply(action->title, [this, action] {
        if (auto runner = nearestActionRunner(*this)) runner->handle(action, *this);
    });
}

void ProductDescriptionCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    ui::Rect area = marginRect(contentView());
    double top = area.y + textTopInset.value(traits), link = DeveloperLinkView::preferredHeight(traits);
    ui::Size text = expandableTextView_->sizeThatFits({textWidth(area.width, traits), area.height});
    // Has to precede the link's placement, which reads the right edge or the last baseline from
    // this frame.
    expandableTextView_->setFrame({{area.x, top}, text});
    if (isRegularPad(traits)) {
        // Starts at the text's actual frame, not at the column's edge: if sizeThatFits() returns
        // less than the column's width, the link moves closer.
        double start = expandableTextView_->frame().maxX() + regularTextPadding;
        developerLink_->setFrame({start, top, regularDeveloperLinkSpace, link});
    } else {
        double start = expandableTextView_->lastBaselineMaxY() + developerLinkGap.value(traits);
        developerLink_->setFrame({area.x, start, area.width, link});
    }
}

}  // namespace quellan
