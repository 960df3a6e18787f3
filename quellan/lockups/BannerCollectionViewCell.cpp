/*
 * Shows a centered, wrapping message on a rounded plate and computes how high the cell must be for
 * it. Vertical spaces are measured to the text's baselines rather than to the label's edges. The
 * size function and layoutSubviews share the same constants, and both must use them alike, or the
 * message would wrap differently than measured and no longer fit its plate.
 */
#include "quellan/lockups/BannerCollectionViewCell.h"

#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr ui::Color plateColor{0.9409752, 0.9406390, 0.9736964};
constexpr double plateRadius = 8;
constexpr double topMargin = 5;         // above the background
constexpr double horizontalInset = 10;  // between the background's sides and the message

constexpr Dimension messageTopSpace{28, FontUseCase::bannerMessage};     // above the first baseline
constexpr Dimension messageBottomSpace{16, FontUseCase::bannerMessage};  // below the last baseline

}  // namespace

constinit const ModelViewClass BannerCollectionViewCell::cellClass =
    modelViewClass<BannerCollectionViewCell>("BannerCollectionViewCell");

ui::Size BannerCollectionViewCell::size(const Banner& banner, ui::Size fitting, bool,
                                        const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    // The message is measured in the font for the system's text traits, while the spaces around it
    // follow the page's traits.
    ui::Font font = FontUseCase::bannerMessage.font(ui::systemTextTraits());
    // The insets on both sides narrow the text: a fitting width of 320 leaves 300 for the message.
    double message = ui::textSize(banner.message, font, fitting.width - 2 * horizontalInset).height;
    // With spaces of 28 and 16, the fixed part is 5 + 28 + 16 = 49. The distance from the first to
    // the last baseline comes on top, which is why the measured text height is not added directly.
    return {fitting.width, topMargin + messageTopSpace.value(traits) + betweenBaselines(message, font) +
                               messageBottomSpace.value(traits)};
}

BannerCollectionViewCell::BannerCollectionViewCell()
    : messageLabel_(make<DynamicTypeLabel>(FontUseCase::bannerMessage, 0, ui::LineBreak::wordWrap)) {
    messageLabel_->setTextAlignment(ui::TextAlignment::center);
    messageLabel_->setTextColor(Theme::secondaryTextColor);
    roundedBackgroundView_->setBackgroundColor(plateColor);
    roundedBackgroundView_->setCornerRadius(plateRadius);
    // The plate is added first so that it lies behind the message.
    contentView().addSubviews({roundedBackgroundView_, messageLabel_});
}

void BannerCollectionViewCell::apply(Banner& banner, ModelViewLayoutAxis, bool, const Hints&,
                                     const PageTraitEnvironment&) {
    messageLabel_->setText(banner.message);
    // A new message can take a different number of lines, and the label's height is only measured
    // during layout.
    setNeedsLayout();
}

void BannerCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    // Keeps the top margin free, so the plate starts 5 below the content's margin area and fills
    // the rest.
    ui::Rect plate = marginRect(contentView()).inset({topMargin, 0, 0, 0});
    roundedBackgroundView_->setFrame(plate);
    double width = plate.width - 2 * horizontalInset;
    // The vertical position given here is that of the first baseline, not of the label's top edge.
    placeLabel(*messageLabel_,
               {plate.x + horizontalInset, plate.y + messageTopSpace.value(messageLabel_->traitCollection())},
               {width, messageLabel_->sizeThatFits({width, plate.height}).height});
}

}  // namespace quellan
