/*
 * Shows an item in a row whose height depends on the text size and the artwork size but not on the
 * texts. apply() copies the model into the subviews and requests a layout. layoutSubviews() works
 * inwards from both ends: the artwork determines where the texts start, the offer button where
 * they end. The ordinal and the subtitle button come last, since they are fitted to the finished
 * text layout.
 */
#include "quellan/lockups/SmallLockupView.h"

#include <algorithm>

#include "platform/base/Text.h"
#include "quellan/lockups/LockupTexts.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/RankedLabelLayout.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

constexpr double badgeTopMargin = 3;  // between the offer button and the badge
constexpr Dimension titleLineSpace{26, ui::TextStyle::body}, compressedTitleLineSpace{18, ui::TextStyle::body},
    bottomLineSpace{16, ui::TextStyle::footnote};
constexpr Dimension ordinalWidths[] = {
    {24, ui::TextStyle::body}, {32, ui::TextStyle::body}, {43, ui::TextStyle::body}};  // for 1, 2, 3+ characters

}  // namespace

// The higher of the text block and the artwork wins. The unscaled line spaces add up to 26 + 20 +
// 16 = 62, exactly the default artwork height, so larger text makes the row grow beyond the icon.
double SmallLockupView::preferredHeight(const ui::TraitCollection& traits, ui::Size artworkSize) {
    double texts = titleLineSpace.value(traits) + subtitleLineSpace.value(traits) + bottomLineSpace.value(traits);
    return std::max(texts, artworkSize.height);
}

SmallLockupView::SmallLockupView(const ui::Rect& frame)
    : View(frame),
      artworkView_(ArtworkView::iconArtworkView()),
      ordinalLabel_(make<DynamicTypeLabel>(FontUseCase::smallLockupEmphasizedTitle)),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::lockupTitle, labelLineCount_)),
      subtitleLabel_(make<DynamicTypeLabel>(FontUseCase::lockupSubtitle, labelLineCount_)),
      subtitleButton_(DynamicTypeButton::adTransparencyButton()),
      offerButton_(make<OfferButton>()),
      buyBadgeLabel_(DynamicTypeLabel::makeInAppPurchaseLabel(ui::TextAlignment::center)) {
    for (const auto& text : {ordinalLabel_, titleLabel_, subtitleLabel_})
        text->setTextAlignment(ui::TextAlignment::left);
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    subtitleButton_->setHidden(true);
    subtitleButton_->addTarget(Weak<SmallLockupView>(this), ui::ControlEvent::touchUpInside, [this](ui::Control&) {
        // Calls a copy, because the callback may call apply() or set another callback, which would
        // destroy the function while it is running.
        if (auto callback = subtitleButtonCallback_) callback();
    });
    addSubviews(
        {artworkView_, ordinalLabel_, titleLabel_, subtitleLabel_, subtitleButton_, offerButton_, buyBadgeLabel_});
}

void SmallLockupView::apply(const Lockup& lockup) {
    titleLabel_->setText(lockup.title);
    subtitleLabel_->setText(joinedSubtitles(lockup));
    ordinalLabel_->setText(lockup.ordinal);
    offerButton_->apply(lockup.offerDisplayProperties, lockup.buttonAction);
    buyBadgeLabel_->setText(inAppPurchasesNote(lockup));
    // A hidden artwork view also gives up its space: layOutArtwork() checks this flag.
    artworkView_->setHidden(!lockup.artwork);
    // Resets what the owner set for the previous item, so a reused view does not keep its button
    // or callback.
    subtitleButton_->setHidden(true);
    subtitleButtonCallback_ = nullptr;
    setNeedsLayout();
}

void SmallLockupView::setArtworkSize(ui::Size size) {
    artworkSize_ = size;
    // The intrinsic height includes the artwork's height. The margin set below affects only
    // horizontal positions and needs no such call.
    invalidateIntrinsicContentSize();
    setNeedsLayout();
}

void SmallLockupView::setImageLabelMargin(double margin) {
    imageLabelMargin_ = margin;
    setNeedsLayout();
}

void SmallLockupView::setLabelLineCount(int count) {
    labelLineCount_ = count;
    setNeedsLayout();
}

// Takes the offered width as it is and ignores the offered height.
ui::Size SmallLockupView::sizeThatFits(ui::Size available) {
    return {available.width, preferredHeight(traitCollection(), artworkSize_)};
}

// Passes the marker for "no intrinsic size" through as the width, so only the height is fixed.
ui::Size SmallLockupView::intrinsicContentSize() { return sizeThatFits({ui::noIntrinsicSize, 0}); }

// Layout. Not mirrored in right-to-left languages: the artwork is always on the left, and texts are left-aligned.

void SmallLockupView::layoutSubviews() {
    View::layoutSubviews();
    ui::Rect content = marginRect(*this);
    // "this->" is needed because the new variable hides the method of the same name.
    double start = layOutArtwork(content), ordinalWidth = this->ordinalWidth();
    layOutOffer(content);

    // With content from 0 to 320 and a button 70 wide, the button begins at 250 and the texts end
    // at 250 - 16 = 234.
    double textStart = start + ordinalWidth, textEnd = offerButton_->frame().x - labelButtonMargin;
    RankedLabelLayout texts{.primaryLabel = titleLabel_,
                            .secondaryLabel = subtitleLabel_,
                            .primaryRegularSpace = titleLineSpace,
                            .primaryCompressedSpace = compressedTitleLineSpace,
                            .secondarySpace = subtitleLineSpace,
                            .numberOfLines = labelLineCount_};
    auto layOutTexts = [&](double end) {
        // The width is kept from becoming negative when artwork, ordinal and button leave no room.
        texts.layout({textStart, content.y, std::max(end - textStart, 0.0), content.height}, *this);
    };
    layOutTexts(textEnd);
    // The second pass runs only if the button is hidden and a text did not fit. In the example
    // above, the texts may then extend to 320 instead of 234.
    if (offerButton_->isHidden() && (isTextTruncated(*titleLabel_) || isTextTruncated(*subtitleLabel_)))
        layOutTexts(content.maxX());

    bool hasOrdinal = ordinalWidth > 0;
    ordinalLabel_->setHidden(!hasOrdinal);
    if (hasOrdinal) {
        // The ordinal wins over the button, which stays hidden until the owner shows it again.
        subtitleButton_->setHidden(true);
        double height = ordinalLabel_->sizeThatFits(content.size()).height;
        // lastPrimarySpace is read after the texts are laid out, so the ordinal follows the
        // spacing used for the title.
        placeLabel(*ordinalLabel_, {start, content.y + texts.lastPrimarySpace}, {ordinalWidth, height});
    } else if (!subtitleButton_->isHidden()) {
        layOutSubtitleButton(content);
    }
}

// Returns the x coordinate at which the ordinal or the texts begin.
double SmallLockupView::layOutArtwork(const ui::Rect& content) {
    if (artworkView_->isHidden()) return 0;
    // Both sides are limited by the content's height, so an icon of 62 by 62 becomes 50 by 50 in a
    // row with 50 available.
    ui::Size size{std::min(artworkSize_.width, content.height), std::min(artworkSize_.height, content.height)};
    artworkView_->setFrame({{content.x, content.midY() - size.height / 2}, size});
    return artworkView_->frame().maxX() + imageLabelMargin_;
}

// A hidden offer button still reserves its space, so that the texts of all rows have the same width. layoutSubviews()
// uses the space only for texts that would be truncated otherwise.
void SmallLockupView::layOutOffer(const ui::Rect& content) {
    ui::Size size = offerButton_->intrinsicContentSize();
    ui::Rect frame{{content.maxX() - size.width, content.midY() - size.height / 2}, size};
    offerButton_->setFrame(frame);
    // The badge is as wide as the button and wraps within that width. It hangs below the button,
    // which stays vertically centered whether or not there is a badge.
    double badgeHeight = buyBadgeLabel_->sizeThatFits({size.width, ui::unlimited}).height;
    buyBadgeLabel_->setFrame({frame.x, frame.maxY() + badgeTopMargin, size.width, badgeHeight});
}

double SmallLockupView::ordinalWidth() const {
    size_t characters = ui::characterCount(ordinalLabel_->text().value_or(""));
    // Must come before the lookup, where 0 - 1 would wrap around to a huge index.
    if (characters == 0) return 0;
    // Longer ordinals share the last width: 1 character gives index 0 (24), 2 give index 1 (32),
    // and 5 give min(5, 3) - 1 = 2 (43), before scaling.
    return ordinalWidths[std::min(characters, std::size(ordinalWidths)) - 1].value(traitCollection());
}

// Aligns the baselines of button and subtitle.
void SmallLockupView::layOutSubtitleButton(const ui::Rect& content) {
    // Starts from the frame that the text layout has just set. Since each layout pass sets it
    // anew, the shift below does not add up over several passes.
    ui::Rect subtitle = subtitleLabel_->frame();
    ui::Size size = subtitleButton_->sizeThatFits(content.size());
    // The distance from the button's top to its baseline. If it is 15 and the subtitle at y 40 has
    // its baseline 12 below its top, the button goes to 40 + 12 - 15 = 37.
    double baseline = subtitleButton_->contentInsets().top + subtitleButton_->titleLabel().firstBaselineFromTop();
    subtitleButton_->setFrame({{subtitle.x, subtitle.y + subtitleLabel_->firstBaselineFromTop() - baseline}, size});
    // A button 30 wide takes 30 + 10 = 40, which leaves 160 of a subtitle width of 200.
    double taken = size.width + subtitleButtonToLabelMargin;
    subtitleLabel_->setFrame({subtitle.x + taken, subtitle.y, std::max(subtitle.width - taken, 0.0), subtitle.height});
}

}  // namespace quellan
