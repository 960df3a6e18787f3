/*
 * Sizes, fills and lays out a card whose video fills the width above its texts. size() works
 * without a cell, from fonts and strings, while the layout functions use the real labels. apply()
 * sets the description, and its presence then selects the layout: without one, heading and title
 * are stacked up from the bottom edge; with one, the texts follow the video downwards. In both
 * layouts the video gets the height that the texts leave.
 */
#include "quellan/today/VideoTodayCardCollectionViewCell.h"

#include <algorithm>

#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/today/CardParts.h"
#include "quellan/video/VideoContent.h"

namespace quellan {

namespace {

constexpr AspectRatio videoCardAspectRatio{16, 9};
constexpr double margin = 20;
constexpr Dimension titleBaselineSpace{34, FontUseCase::todayCardTitle};            // below the heading's frame
constexpr Dimension descriptionBaselineSpace{28, FontUseCase::todayCardParagraph};  // from the title's last baseline

double textHeight(const std::optional<std::string>& text, const FontUseCase& useCase, double width) {
    // A missing text takes no height. Longer texts are measured as at most two lines.
    return text ? ui::textSize(*text, useCase.font(ui::systemTextTraits()), width, 2).height : 0;
}

// Keeps x, width and height, so the view must have been sized before.
void moveTop(ui::View& view, double y) {
    ui::Rect frame = view.frame();
    view.setFrame({frame.x, y, frame.width, frame.height});
}

}  // namespace

constinit const TodayCardClass VideoTodayCardCollectionViewCell::cellClass =
    todayCardClass<VideoTodayCardCollectionViewCell>("TodayCardVideo");

ui::Size VideoTodayCardCollectionViewCell::size(const TodayCard& card, const TodayCardMediaVideo& media,
                                                bool isExpanded, TodayCardSizeCategory category,
                                                const PageTraitEnvironment& page, ui::Size fitting) {
    ui::TraitCollection traits = page.traitCollection();
    // Regular widths and cards with a description use the common card size; the sum below has no
    // term for a description.
    if (traits.horizontalSizeClass != ui::SizeClass::compact || media.descriptionText)
        return cardSize(isExpanded, category, page, fitting);
    // A collapsed card is inset by the page margins, an expanded one takes the full width.
    if (!isExpanded) fitting = ui::Rect({}, fitting).inset(page.pageMarginInsets()).size();
    double textWidth = fitting.width - 2 * margin;
    // The gap between the heading's frame and the title's top: the baseline distance less the part
    // of the title above its baseline. An ascender of 27 turns 34 into 7. There is no label to ask
    // here, so the font supplies the value.
    double aboveTitle =
        titleBaselineSpace.value(traits) - FontUseCase::todayCardTitle.font(ui::systemTextTraits()).ascender();
    // For a width of 320 and enough height, the video is 180 high. With a heading of 20, a gap of
    // 7 and a title of 33, the card is 180 + 20 + 20 + 7 + 33 + 20 = 280 high.
    return {fitting.width, videoCardAspectRatio.sizeFitting(fitting).height + margin +
                               textHeight(card.heading, FontUseCase::todayCardHeading, textWidth) + aboveTitle +
                               textHeight(card.title, FontUseCase::todayCardTitle, textWidth) + margin};
}

VideoTodayCardCollectionViewCell::VideoTodayCardCollectionViewCell()
    : videoContainer_(make<VideoTransitionViewContainer>(make<VideoView>(VideoConfiguration{}))),
      descriptionLabel_(make<DynamicTypeLabel>(FontUseCase::todayCardParagraph, 2, ui::LineBreak::wordWrap)) {
    titleLabel().setNumberOfLines(0);
    contentView().addSubviews({videoContainer_, descriptionLabel_});
}

void VideoTodayCardCollectionViewCell::apply(const TodayCard& card, const TodayCardMediaVideo& media,
                                             TodayCardSizeCategory, const PageTraitEnvironment& page,
                                             ArtworkLoader& loader) {
    showTexts(card, page);
    descriptionLabel_->setText(media.descriptionText);
    descriptionLabel_->setTextColor(secondaryTextColor(card.style));

    std::optional<AspectRatio> ratio = previewAspectRatio(media.video);
    showVideo(
        *videoView(), media.video,
        {.aspectRatio = ratio, .showAudioControl = true, .allowsAutoPlay = media.autoplays, .looping = media.loops});
    // The preview is requested large enough to cover the video area: a 4:3 preview for 320 x 180
    // is 320 x 240. Without a known ratio, the area's own size is used. Both depend on the cell's
    // bounds at the time of this call.
    showPreview(*videoView(), media.video, ratio ? ratio->sizeFilling(videoSize()) : videoSize(), loader);
}

void VideoTodayCardCollectionViewCell::forgetArtworkFetch(ArtworkLoader& loader) {
    forgetPreview(*videoView(), loader);
}

// Touches on the video go to its own controls, even if the card is tappable as a whole.
ui::View* VideoTodayCardCollectionViewCell::hitTest(ui::Point point) {
    if (!videoContainer_->frame().contains(point)) return TodayCardCollectionViewCell::hitTest(point);
    return videoContainer_->hitTest(ui::convertPoint(point, this, videoContainer_.get()));
}

// Layout.

// On cards that are wider than 16:9, the video is cropped at the top and bottom.
ui::Size VideoTodayCardCollectionViewCell::videoSize() const {
    // The width is that of the card even if the height is the limit: a card of 400 x 180 fits 16:9
    // at 320 x 180, but the video becomes 400 x 180.
    return {bounds().width, videoCardAspectRatio.sizeFitting(bounds().size()).height};
}

void VideoTodayCardCollectionViewCell::layoutMedia(const ui::Rect&) {
    descriptionLabel_->text() ? layoutBelowVideo(videoSize()) : layoutAtBottom(videoSize());
}

// If there is not enough space, the video is cropped, not the texts.

void VideoTodayCardCollectionViewCell::layoutAtBottom(ui::Size video) {
    // Works upwards, since each frame depends on the one below it: title, heading, then the video
    // in the remaining room.
    moveTop(titleLabel(), bounds().maxY() - titleLabel().frame().height - margin);
    double aboveTitle = titleBaselineSpace.value(traitCollection()) - titleLabel().firstBaselineFromTop();
    moveTop(headingLabel(), titleLabel().frame().minY() - aboveTitle - headingLabel().frame().height);
    double room = headingLabel().frame().minY() - margin;
    // If the heading starts at 190, the room is 170 and a video 180 high loses 10. Texts taller
    // than the card make the room negative, which the clamp turns into an empty video.
    videoContainer_->setFrame({0, 0, video.width, std::clamp(room, 0.0, video.height)});
}

void VideoTodayCardCollectionViewCell::layoutBelowVideo(ui::Size video) {
    ui::Rect area = contentView().bounds().inset(contentView().layoutMargins());
    ui::Size description{area.width, descriptionLabel_->sizeThatFits(area.size()).height};
    double aboveDescription =
        descriptionBaselineSpace.value(traitCollection()) - descriptionLabel_->firstBaselineFromTop();
    double texts = margin + headingLabel().frame().height + titleLabel().frame().height + description.height +
                   aboveDescription + margin + FontUseCase::todayCardParagraph.font(ui::systemTextTraits()).descender();
    // Comes before the texts are placed, because the heading hangs from the video's lower edge,
    // the title from the heading's last baseline and the description from the title's.
    videoContainer_->setFrame({0, 0, video.width, std::clamp(bounds().height - texts, 0.0, video.height)});

    headingLabel().setFrame({{area.x, videoContainer_->frame().maxY() + margin}, headingLabel().frame().size()});
    moveTop(titleLabel(), headingLabel().lastBaselineMaxY() + titleSpace.value(traitCollection()) -
                              titleLabel().firstBaselineFromTop());
    // The description rests on the bottom margin unless the title reaches too far down. With a
    // title baseline at 250 and a gap of 12, it needs 262; a card 320 high with a description of
    // 40 would put it at 260, so 262 wins and the bottom margin shrinks.
    double top =
        std::max(titleLabel().lastBaselineMaxY() + aboveDescription, bounds().maxY() - description.height - margin);
    descriptionLabel_->setFrame({{area.x, top}, description});
}

}  // namespace quellan
