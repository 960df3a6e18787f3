/*
 * Lays out a capability of a product as an icon with a title and a subtitle beside it. The height
 * comes from fixed spaces and not from the texts, so layoutSubviews() has to fit longer texts into
 * the same cell by moving the title up. Both functions reserve the same space for a divider at the
 * bottom.
 */
#include "quellan/product/ProductCapabilityCell.h"

#include <algorithm>

#include "platform/base/Bundle.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/RankedLabelLayout.h"
#include "quellan/views/DividerView.h"

namespace quellan {

namespace {

constexpr Dimension titleSpace{26, ui::TextStyle::body};            // from the top to the baseline
// Gives 10 points, before scaling, to the additional line.
constexpr Dimension titleCompressedSpace{16, ui::TextStyle::body};  // replaces titleSpace if a text has two lines
constexpr Dimension subtitleSpace{20, ui::TextStyle::footnote};     // from the title's baseline
constexpr Dimension bottomSpace{14, ui::TextStyle::footnote};

// Space below the texts, as high as the divider of small lockups.
double dividerSpace(const ui::TraitCollection& traits) {
    return DividerView::height(DividerView::Style::smallLockup, traits);
}

}  // namespace

constinit const ModelViewClass ProductCapabilityCell::cellClass =
    modelViewClass<ProductCapabilityCell>("ProductCapabilityCell");

// Ignores the capability, so at the same text size all these cells are equally high. Unscaled, the
// spaces make 26 + 20 + 14 = 60 plus the divider space, but the cell is never lower than the icon.
ui::Size ProductCapabilityCell::size(const ProductCapability&, ui::Size fitting, bool,
                                     const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    double height =
        titleSpace.value(traits) + subtitleSpace.value(traits) + bottomSpace.value(traits) + dividerSpace(traits);
    return {fitting.width, std::max(height, preferredImageSize.height)};
}

ProductCapabilityCell::ProductCapabilityCell()
    : titleLabel_(make<DynamicTypeLabel>(FontUseCase::lockupTitle, 2)),
      subtitleLabel_(make<DynamicTypeLabel>(FontUseCase::lockupSubtitle, 2)) {
    iconImageView_->setContentMode(ui::ContentMode::aspectFit);
    for (const auto& text : {titleLabel_, subtitleLabel_})
        text->setTextAlignment(ui::TextAlignment::left);  // the icon is on the left in right-to-left languages, too
    contentView().addSubviews({iconImageView_, titleLabel_, subtitleLabel_});
}

void ProductCapabilityCell::apply(ProductCapability& capability, ModelViewLayoutAxis, bool, const Hints&,
                                  const PageTraitEnvironment&) {
    titleLabel_->setText(capability.title);
    subtitleLabel_->setText(capability.subtitle);
    const auto& name = capability.imageName;
    // A capability without an image name clears the icon, which a reused cell would otherwise keep
    // from its previous content.
    iconImageView_->setImage(name ? ui::Image::named(*name, ui::Bundle::main()) : nullptr);
    setNeedsLayout();
}

void ProductCapabilityCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    // Centers the icon in the part above the divider space: if the area ends at 80 and the divider
    // takes 10, the middle is at 35.
    double middle = (area.maxY() - dividerSpace(traitCollection())) / 2;
    iconImageView_->setFrame({{area.x, middle - preferredImageSize.height / 2}, preferredImageSize});

    // The texts start at the same place even without an icon, because its frame has a fixed size.
    double start = iconImageView_->frame().maxX() + imageLabelMargin;
    // Decides between the regular and the compressed title space, and places both labels. The
    // subtitle follows the title's baseline, so it moves along with it. The width stops at 0 if
    // the icon leaves no room.
    RankedLabelLayout{.primaryLabel = titleLabel_,
                      .secondaryLabel = subtitleLabel_,
                      .primaryRegularSpace = titleSpace,
                      .primaryCompressedSpace = titleCompressedSpace,
                      .secondarySpace = subtitleSpace,
                      .numberOfLines = 2}
        .layout({start, area.y, std::max(area.maxX() - start, 0.0), area.height}, *this);
}

}  // namespace quellan
