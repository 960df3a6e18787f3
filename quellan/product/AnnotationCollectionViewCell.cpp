/*
 * Measures and lays out an annotation that is either collapsed to a title and summary or expanded
 * to a list of items. The static size functions work without a cell, so they repeat the spacing
 * and line rules of the layout code, and both sides must change together. apply() stores the state
 * and fills the labels; layoutSubviews() then sets fonts, decides on the disclosure image and
 * places either the summary or the detail views.
 */
#include "quellan/product/AnnotationCollectionViewCell.h"

#include <algorithm>
#include <cmath>

#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr double subTextSpacing = 12;       // between an item's text and its subText
constexpr double disclosureAreaWidth = 20;  // for the image after the summary
constexpr double titleSummarySpacing = 20;
constexpr double separatorHeight = 0.5;

// Distances are tied to baselines, so they are combined with font metrics when heights are
// computed.
struct Spacing {
    FontUseCase font;
    Dimension top;     // from the top to the title's baseline
    Dimension line;    // from the bottom of a label to the baseline of the next
    Dimension bottom;  // reserved below the last baseline
};

constexpr Spacing compactSpacing{FontUseCase::annotationTitle,
                                 {30, FontUseCase::annotationTitle},
                                 {20, FontUseCase::annotationTitle},
                                 {18, FontUseCase::annotationTitle}};
constexpr Spacing regularSpacing{FontUseCase::annotationSummary,
                                 {11, FontUseCase::annotationSummary},
                                 {20, FontUseCase::annotationSummary},
                                 {28, FontUseCase::annotationSummary}};

const Spacing& spacing(const ui::TraitCollection& traits) {
    return isRegularPad(traits) ? regularSpacing : compactSpacing;
}

// The compact font is only a start: it is replaced according to the traits when an item is applied
// or the cell is laid out.
Ref<DynamicTypeLabel> makeLabel(ui::TextAlignment alignment) {
    auto label = make<DynamicTypeLabel>(compactSpacing.font);
    label->setTextAlignment(alignment);
    return label;
}

}  // namespace

// Items.

double AnnotationItemView::preferredHeight(const AnnotationItem& item, double width, const PageTraitEnvironment& page) {
    ui::Font font = spacing(page.traitCollection()).font.font(ui::systemTextTraits());
    // A limit of 0 means any number of lines. An item with a subText gets one line, as in apply();
    // if the two differed, the cell would have the wrong height.
    return ui::textSize(item.text, font, width, item.subText ? 1 : 0).height;
}

AnnotationItemView::AnnotationItemView()
    : textLabel_(makeLabel(ui::TextAlignment::left)), subTextLabel_(makeLabel(ui::TextAlignment::right)) {
    addSubviews({textLabel_, subTextLabel_});
}

void AnnotationItemView::apply(const AnnotationItem& item) {
    textLabel_->setText(item.text);
    textLabel_->setNumberOfLines(item.subText ? 1 : 0);
    subTextLabel_->setText(item.subText);
    const FontUseCase& font = spacing(traitCollection()).font;
    textLabel_->setFontUseCase(font);
    subTextLabel_->setFontUseCase(font);
    setNeedsLayout();
}

ui::Size AnnotationItemView::sizeThatFits(ui::Size available) {
    // The height is that of the text alone. The baselines also come from the text label, which
    // lets the cell place the whole item like a label.
    return {available.width, textLabel_->sizeThatFits(available).height};
}

void AnnotationItemView::layoutSubviews() {
    ui::Rect area = marginRect(*this);
    ui::Size subText = subTextLabel_->sizeThatFits(area.size());
    subText.width = std::min(subText.width, area.width);
    subTextLabel_->setFrame({{area.maxX() - subText.width, area.y}, subText});
    // The subText takes its width first and the text gets the rest: in an area 300 wide, a subText
    // of 60 reserves 72 and leaves 228. Without a subText nothing is reserved.
    double reserved = subText.width > 0 ? subText.width + subTextSpacing : 0;
    textLabel_->setFrame(
        {area.x, area.y, std::max(area.width - reserved, 0.0), textLabel_->sizeThatFits(area.size()).height});
}

// Measuring. An empty title or summary does not change the height.

constinit const ModelViewClass AnnotationCollectionViewCell::cellClass =
    modelViewClass<AnnotationCollectionViewCell>("AnnotationCollectionViewCell");

ui::Size AnnotationCollectionViewCell::size(const Annotation& annotation, ui::Size fitting, bool,
                                            const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    const Spacing& spaces = spacing(traits);
    double height = spaces.top.value(traits) + spaces.bottom.value(traits), line = spaces.line.value(traits);
    // Collapsed, the compact layout has title and summary on one line; the regular one needs an
    // extra line for the summary below the title.
    if (!annotation.isExpanded) return {fitting.width, isRegularPad(traits) ? height + line : height};
    double ascender = spaces.font.font(ui::systemTextTraits()).ascender();
    // `line` runs from the bottom of one label to the baseline of the next, so subtracting the
    // ascender gives the gap between them. With a line of 20, an ascender of 15 and a text 18
    // high, an item adds 5 + 18 = 23.
    for (const auto& item : annotation.items)
        height += line - ascender + AnnotationItemView::preferredHeight(item, fitting.width, page);
    return {fitting.width, height};
}

// The cell.

AnnotationCollectionViewCell::AnnotationCollectionViewCell()
    : titleLabel_(makeLabel(ui::TextAlignment::left)),
      summaryLabel_(makeLabel(ui::TextAlignment::right)),
      disclosureView_(make<ui::ImageView>(bundleImage("DisclosureClosed"))) {
    titleLabel_->setTextColor(Theme::secondaryTextColor);
    separatorView_->setBackgroundColor(Theme::productSeparatorColor);
    contentView().addSubviews({titleLabel_, summaryLabel_, disclosureView_, separatorView_});
}

void AnnotationCollectionViewCell::apply(Annotation& annotation, ModelViewLayoutAxis, bool, const Hints&,
                                         const PageTraitEnvironment&) {
    const auto& items = annotation.items;
    titleLabel_->setText(annotation.title);
    // The annotation's own summary wins; otherwise the text of the first item stands in. Without
    // items there is nothing to fall back on.
    summaryLabel_->setText(annotation.summary || items.empty() ? annotation.summary : items[0].text);
    // A single item without subText, used as the summary, leaves nothing to reveal unless it is
    // cut off. The same item with a subText, or a second item, counts as more.
    bool isSummaryComplete = items.size() == 1 && !annotation.summary && !items[0].subText;
    contents_ = items.empty() ? Contents::none : isSummaryComplete ? Contents::inSummary : Contents::more;
    isExpanded_ = annotation.isExpanded;
    // Collapsed, an empty list is passed, which removes the detail views left from an earlier
    // state or annotation.
    showDetails(isExpanded_ ? items : std::vector<AnnotationItem>());
    separatorView_->setHidden(isRegularPad(traitCollection()));
    setNeedsLayout();
}

// Reuses existing views: going from 3 items to 5 creates 2 views and then fills all 5. Surplus
// views leave the superview before they are dropped, because it would otherwise keep showing them.
void AnnotationCollectionViewCell::showDetails(const std::vector<AnnotationItem>& items) {
    for (; detailViews_.size() > items.size(); detailViews_.pop_back()) detailViews_.back()->removeFromSuperview();
    while (detailViews_.size() < items.size()) {
        detailViews_.push_back(make<AnnotationItemView>());
        contentView().addSubview(detailViews_.back());
    }
    for (size_t i = 0; i < items.size(); ++i) detailViews_[i]->apply(items[i]);
}

double AnnotationCollectionViewCell::maximumSummaryWidth() const {
    ui::Rect area = marginRect(contentView());
    if (isRegularPad(traitCollection())) return area.width;
    // Compact, the title goes first: in an area 300 wide with a title of 100, the summary may use
    // 180. A very long title leaves 0, not a negative width.
    return std::max(area.width - titleLabel_->sizeThatFits(area.size()).width - titleSummarySpacing, 0.0);
}

bool AnnotationCollectionViewCell::isSummaryExpandable() const {
    if (contents_ != Contents::inSummary) return contents_ == Contents::more;
    // Measures against the width without the disclosure image, because whether that image is shown
    // depends on this very result. Rounding down ignores an excess of less than one point: 180.6
    // in 180 is not expandable, 181.2 is.
    double needed = ui::lineSize(summaryLabel_->text().value_or(""), summaryLabel_->font()).width;
    return std::floor(needed - maximumSummaryWidth()) > 0;
}

void AnnotationCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    const Spacing& spaces = spacing(traits);
    // Fonts come before any measuring, as the label sizes and isSummaryExpandable() depend on
    // them.
    titleLabel_->setFontUseCase(spaces.font);
    summaryLabel_->setFontUseCase(spaces.font);

    ui::Rect area = marginRect(contentView());
    ui::Size title = titleLabel_->sizeThatFits(area.size());
    title.width = std::min(title.width, area.width);
    placeLabel(*titleLabel_, {area.x, area.y + spaces.top.value(traits)}, title);
    summaryLabel_->setHidden(isExpanded_);
    // Must be settled before layOutSummary(), which reads the hidden state to decide how much
    // width to reserve.
    disclosureView_->setHidden(isExpanded_ || !isSummaryExpandable());
    if (isExpanded_) {
        layOutDetails(area, spaces.line.value(traits));
    } else {
        layOutSummary(area, spaces.line.value(traits));
    }
    separatorView_->setFrame({area.x, area.maxY() - separatorHeight, area.width, separatorHeight});
}

void AnnotationCollectionViewCell::layOutSummary(const ui::Rect& area, double lineSpacing) {
    bool isRegular = isRegularPad(traitCollection());
    double disclosureWidth = disclosureView_->isHidden() ? 0 : disclosureAreaWidth;
    // A visible image takes 20 from the room, so 180 becomes 160.
    double room = std::max(maximumSummaryWidth() - disclosureWidth, 0.0);
    ui::Size summary = summaryLabel_->sizeThatFits({room, ui::unlimited});
    summary.width = std::min(summary.width, room);
    summaryLabel_->setTextAlignment(isRegular ? ui::TextAlignment::left : ui::TextAlignment::right);
    ui::Rect title = titleLabel_->frame();
    if (isRegular) {
        placeLabel(*summaryLabel_, {title.x, title.maxY() + lineSpacing}, summary);
    } else {
        summaryLabel_->setFrame({{area.maxX() - disclosureWidth - summary.width, title.y}, summary});
    }
    ui::Size disclosure = disclosureView_->sizeThatFits({disclosureAreaWidth, area.height});
    // The image ends 20 after the summary, which in the compact layout is exactly the right edge
    // of the area. Its bottom sits on the summary's last baseline.
    disclosureView_->setFrame({{summaryLabel_->frame().maxX() + disclosureAreaWidth - disclosure.width,
                                summaryLabel_->lastBaselineMaxY() - disclosure.height},
                               disclosure});
}

void AnnotationCollectionViewCell::layOutDetails(const ui::Rect& area, double lineSpacing) {
    // Starts from the title's frame, so the title must be placed first. Each item then hangs from
    // the bottom of the one before, with the same steps that size() adds up.
    double bottom = titleLabel_->frame().maxY();
    for (const auto& view : detailViews_) {
        placeLabel(*view, {area.x, bottom + lineSpacing}, view->sizeThatFits(area.size()));
        bottom = view->frame().maxY();
    }
}

}  // namespace quellan
