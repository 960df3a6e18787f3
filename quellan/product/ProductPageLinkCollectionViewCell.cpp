/*
 * Lays out one link of a product page as a line with tinted text, an icon and a thin separator.
 * apply() fills in what depends on the link and then requests a layout; layoutSubviews() picks the
 * font and the positions from the current traits. height() adds up the same baseline distances
 * that the layout uses, without needing a cell, so a change to one has to be matched in the other.
 */
#include "quellan/product/ProductPageLinkCollectionViewCell.h"

#include <algorithm>

#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr double separatorHeight = 0.5;

// From the top to the text's baseline, and from there to the bottom.
constexpr Dimension compactTextBaselineSpace{30, FontUseCase::productPageLink};
constexpr Dimension compactTextBottomSpace{18, FontUseCase::productPageLink};
constexpr Dimension regularTextBaselineSpace{28, FontUseCase::productPageLinkTight};
constexpr Dimension regularTextBottomSpace{4, FontUseCase::productPageLinkTight};

}  // namespace

constinit const ModelViewClass ProductPageLinkCollectionViewCell::cellClass =
    modelViewClass<ProductPageLinkCollectionViewCell>("ProductPageLinkCollectionViewCell");

// The website case leaves the switch instead of returning, so the last line also serves as the
// fallback for a value outside the enumeration.
Ref<ui::Image> ProductPageLinkCollectionViewCell::icon(ProductPageLink::Kind kind) {
    switch (kind) {
        case ProductPageLink::Kind::privacyPolicy:
            return bundleImage("ProductPrivacyLink");
        case ProductPageLink::Kind::licenseAgreement:
            return bundleImage("ProductEULALink");
        case ProductPageLink::Kind::developerWebsite:
            break;
    }
    return bundleImage("ProductDeveloperWebsiteLink");
}

// The text is not measured: the height is the space above the baseline plus the space below it.
// Before any adjustment to the font size that is 30 + 18 = 48, or 28 + 4 = 32 on wide tablets.
double ProductPageLinkCollectionViewCell::height(const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    if (isRegularPad(traits)) return regularTextBaselineSpace.value(traits) + regularTextBottomSpace.value(traits);
    return compactTextBaselineSpace.value(traits) + compactTextBottomSpace.value(traits);
}

ProductPageLinkCollectionViewCell::ProductPageLinkCollectionViewCell()
    : textLabel_(make<DynamicTypeLabel>(FontUseCase::productPageLink)) {
    textLabel_->setTextColor(Theme::linkTintColor);
    textLabel_->setTextAlignment(ui::TextAlignment::left);  // the icon does not change sides in right-to-left languages
    iconImageView_->setTintColor(Theme::linkTintColor);
    separatorView_->setBackgroundColor(Theme::productSeparatorColor);
    contentView().addSubviews({textLabel_, iconImageView_, separatorView_});
}

void ProductPageLinkCollectionViewCell::apply(ProductPageLink& link, ModelViewLayoutAxis, bool isLastItem, const Hints&,
                                              const PageTraitEnvironment&) {
    textLabel_->setText(link.text);
    // As a template, the image is drawn in the tint color set by the constructor and not in its
    // own colors.
    iconImageView_->setImage(icon(link.kind)->asTemplate());
    separatorView_->setHidden(isLastItem || isRegularPad(traitCollection()));
    setNeedsLayout();
}

// The icon is on the left of the text on wide tablets, and at the right end of the line elsewhere.
void ProductPageLinkCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    bool isRegular = isRegularPad(traits);
    const FontUseCase font = isRegular ? FontUseCase::productPageLinkTight : FontUseCase::productPageLink;
    // The font has to be set before the label is asked for its baseline or its size below, since
    // both depend on it.
    textLabel_->setFontUseCase(font);

    ui::Rect area = marginRect(contentView());
    ui::Size icon = iconImageView_->sizeThatFits(area.size());
    double baseline = (isRegular ? regularTextBaselineSpace : compactTextBaselineSpace).value(traits);
    // The text starts at the left margin, unless the icon is on that side and pushes it to the
    // right.
    double start = area.x;
    if (isRegular) {
        double middle = baseline - textLabel_->firstBaselineFromTop() / 2;
        iconImageView_->setFrame({{area.x, middle - icon.height / 2}, icon});
        start += icon.width + regularIconBufferSpace;
    } else {
        double bottom = baseline - font.font(traits).descender();
        iconImageView_->setFrame({{area.maxX() - icon.width, bottom - icon.height}, icon});
    }
    double buffer = isRegular ? regularIconBufferSpace : compactIconBufferSpace;
    // What the icon and the gap leave for the text: with an area 300 wide, an icon of 20 and the
    // compact gap of 3, that is 277. A very narrow area gives 0 instead of a negative width.
    double width = std::max(area.width - icon.width - buffer, 0.0);
    placeLabel(*textLabel_, {start, area.y + baseline}, {width, textLabel_->sizeThatFits(area.size()).height});
    separatorView_->setFrame({area.x, area.maxY() - separatorHeight, area.width, separatorHeight});
}

}  // namespace quellan
