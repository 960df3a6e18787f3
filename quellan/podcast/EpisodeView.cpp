/*
 * Measures and lays out an episode: artwork at the left, lines of text and playback status beside
 * it, and the offer button at the right. The struct Lines computes the frames for all three uses:
 * height fills it from the model, estimatedHeight from placeholder texts, and layoutSubviews from
 * the labels. Any change to the lines therefore belongs there, or rows would be measured
 * differently from how they are drawn. apply fills the subviews and requests a layout, which reads
 * the texts back from them.
 */
#include "quellan/podcast/EpisodeView.h"

#include <algorithm>
#include <cmath>

#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/offers/PodcastOfferButton.h"
#include "quellan/podcast/EpisodeCaptionLabel.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

// These spaces depend on the user's text size, so they are resolved with the current traits at
// each use.
constexpr Dimension offerButtonSpace{4, ui::TextStyle::caption2};
constexpr Dimension labelSpace{1, ui::TextStyle::subheadline2};
constexpr Dimension explicitBadgeSpace{2, ui::TextStyle::caption2};
constexpr std::string_view explicitBadge = "🅴";
constexpr int titleLines = 2, summaryLines = 3;

// The side of the square artwork. It is 0 without artwork, so it can be used in sums and maxima
// without a special case.
double artworkSide(QuellanArtworkStyle style) {
    switch (style) {
        case QuellanArtworkStyle::regular:
            return 59;
        case QuellanArtworkStyle::large:
            return 100;
        case QuellanArtworkStyle::none:
            break;
    }
    return 0;
}

// The left edge of the texts: 0 without artwork, 67 for regular (59 + 8), 108 for large (100 + 8).
double textStart(QuellanArtworkStyle style) {
    constexpr double gap = 8;
    return style == QuellanArtworkStyle::none ? 0 : artworkSide(style) + gap;
}

ui::Font fontOf(const FontUseCase& useCase) { return useCase.font(ui::systemTextTraits()); }

// The badge is measured in the title's font because explicitLabel_ is drawn with it.
ui::Size measureExplicitBadge() {
    return ui::textSize(explicitBadge, fontOf(FontUseCase::episodeTitle), ui::unlimited, 1);
}

// The texts of a row. Empty texts have no line.
struct Texts {
    std::string caption, title, summary;
    bool isExplicit = false;
};

// Returns the width for texts between the artwork and the offer button. The explicit badge, to the right of the title,
// only narrows the texts if the title or the summary wraps.
double textWidth(const Texts& texts, double width, QuellanArtworkStyle style, const ui::TraitCollection& traits) {
    // For a row of 320 with large artwork, 320 - (28 + 108) leaves 184 for texts, before the space
    // at the button.
    width -= EpisodeView::offerButtonSize.width + textStart(style);
    if (!texts.isExplicit) return width - offerButtonSpace.value(traits);
    // The width that leaves room for the badge with a space on both sides. With 184 left, a badge
    // of 14 and spaces of 2, this is 166.
    double narrow = width - (measureExplicitBadge().width + 2 * explicitBadgeSpace.value(traits));
    // Two lines are enough to detect wrapping. Rounding down keeps a fraction in the measured
    // height from passing for a second line.
    auto wraps = [&](const std::string& text, const FontUseCase& useCase) {
        ui::Font font = fontOf(useCase);
        return std::floor(ui::textSize(text, font, narrow, 2).height) > font.lineHeight();
    };
    // If neither text wraps, both fit into the narrow width, so the badge has its room even though
    // the full width is returned.
    return wraps(texts.title, FontUseCase::episodeTitle) || wraps(texts.summary, FontUseCase::episodeSummary) ? narrow
                                                                                                              : width;
}

// The frames of the lines beside the artwork, from top to bottom, for measuring, estimating and laying out rows.
struct Lines {
    Lines(const Texts& texts, double statusHeight, double rowWidth, QuellanArtworkStyle style,
          const ui::TraitCollection& traits) {
        double width = textWidth(texts, rowWidth, style, traits);
        // Places a line below the previous ones and advances `height`. With a space of 1, a
        // caption of 13 is followed by a title at 14; if the title is 40 high, `height` is then
        // 54. A line without height gets an empty frame and adds no space.
        auto add = [&](ui::Size size) {
            if (size.height == 0) return ui::Rect();
            double y = height > 0 ? height + labelSpace.value(traits) : 0;
            height = y + size.height;
            return ui::Rect({textStart(style), y}, size);
        };
        auto addText = [&](const std::string& text, const FontUseCase& useCase, int lines) {
            if (text.empty()) return ui::Rect();
            ui::Size size = ui::textSize(text, fontOf(useCase), width, lines);
            // Rounded up so that a label is never smaller than its text, which could cut the text
            // off.
            return add({std::ceil(std::min(size.width, width)), std::ceil(size.height)});
        };
        // The status is as wide as the texts may be, but never reaches the offer button.
        double room = rowWidth - textStart(style) - EpisodeView::offerButtonSize.width - offerButtonSpace.value(traits);
        // The order of these calls is the order of the lines on screen, since each starts where
        // the previous one ended.
        caption = addText(texts.caption, FontUseCase::episodeCaption, 1);
        title = addText(texts.title, FontUseCase::episodeTitle, titleLines);
        // The text width of an explicit episode may not include the space before the offer button,
        // hence the limit by `room`.
        status = add({std::min(width, room), statusHeight});
        summary = addText(texts.summary, FontUseCase::episodeSummary, summaryLines);
    }

    ui::Rect caption, title, status, summary;  // empty if absent
    double height = 0;
};

// The row is at least as high as its artwork. With large artwork, lines of 72.4 give 100, and
// lines of 120.3 give 121.
double rowHeight(const Lines& lines, QuellanArtworkStyle style) {
    return std::max(std::ceil(lines.height), artworkSide(style));
}

// An empty text is treated like a missing one. This matches Lines, which gives neither a line.
void show(DynamicTypeLabel& label, const std::optional<std::string>& text) {
    bool hasText = text && !text->empty();
    label.setText(hasText ? text : std::nullopt);
    label.setHidden(!hasText);
}

}  // namespace

// Measuring.

double EpisodeView::height(const EpisodeLockup& episode, double width, const PageTraitEnvironment& page,
                           QuellanArtworkStyle artworkStyle) {
    // Caption and play state are looked up as they are now, since both can add or remove a line
    // and the model alone doesn't hold them.
    Texts texts{EpisodeCaptionLabel::currentText(episode).value_or(""), episode.title.value_or(""),
                episode.summary.value_or(""), episode.isExplicit};
    Lines lines(texts, PlaybackStatusView::height(page, currentPlayState(episode)), width, artworkStyle,
                page.traitCollection());
    return rowHeight(lines, artworkStyle);
}

double EpisodeView::estimatedHeight(const PageTraitEnvironment& page, QuellanArtworkStyle artworkStyle) {
    const std::string longest = "\n\n\n";  // a text that needs all lines
    // Without a limit on the width nothing wraps, so the line breaks alone fill the permitted
    // lines: one for the caption, two for the title, three for the summary.
    Lines lines({longest, longest, longest}, PlaybackStatusView::height(page, {EpisodePlayState::Played()}),
                ui::unlimited, artworkStyle, page.traitCollection());
    return rowHeight(lines, artworkStyle);
}

// View.

EpisodeView::EpisodeView()
    : artworkView_(ArtworkView::iconArtworkView()),
      offerButton_(make<PodcastOfferButton>(false)),
      captionLabel_(make<EpisodeCaptionLabel>(FontUseCase::episodeCaption)),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::episodeTitle, titleLines)),
      summaryLabel_(make<DynamicTypeLabel>(FontUseCase::episodeSummary, summaryLines)),
      explicitLabel_(make<DynamicTypeLabel>(FontUseCase::episodeTitle)),
      playbackView_(make<PlaybackStatusView>()) {
    captionLabel_->setFollowsTint(true);
    summaryLabel_->setTextColor(Theme::halfTransparentBlackColor);
    explicitLabel_->setText(std::string(explicitBadge));
    explicitLabel_->setTextColor(Theme::secondaryTextColor);
    // layoutSubviews takes the visibility of this label as the sign of an explicit episode, so it
    // starts hidden.
    explicitLabel_->setHidden(true);
    for (const Ref<DynamicTypeLabel>& text :
         std::initializer_list<Ref<DynamicTypeLabel>>{captionLabel_, titleLabel_, summaryLabel_})
        text->setTextAlignment(ui::TextAlignment::left);
    addSubviews({captionLabel_, titleLabel_, summaryLabel_, offerButton_, playbackView_, explicitLabel_, artworkView_});
}

void EpisodeView::apply(const EpisodeLockup& episode, QuellanArtworkStyle artworkStyle) {
    // Kept for layoutSubviews, which has no access to the episode or its style.
    artworkStyle_ = artworkStyle;
    artworkView_->setHidden(artworkStyle == QuellanArtworkStyle::none);
    captionLabel_->applyCaption(episode);
    explicitLabel_->setHidden(!episode.isExplicit);
    show(*titleLabel_, episode.title);
    show(*summaryLabel_, episode.summary);
    playbackView_->apply(episode);
    offerButton_->apply(episode.offerDisplayProperties, episode.buttonAction);
    // The frames depend on the new texts, and a reused view may keep its size, which alone would
    // not cause a layout.
    setNeedsLayout();
}

void EpisodeView::setContentSizeChangeHanlder(std::function<void()> handler) {
    // The caption label gets a copy first. Moving the handler before that would leave the label
    // without one.
    captionLabel_->setLineChangeHandler(handler);
    playbackView_->setPlayStateChangeHanlder(std::move(handler));
}

// Layout. Not mirrored in right-to-left languages: all texts start at the artwork.

void EpisodeView::layoutSubviews() {
    ui::TraitCollection traits = traitCollection();
    offerButton_->setFrame({{}, offerButtonSize});
    // The center is set after the frame, which gives the size. In a width of 320 it lies at 306,
    // so the button ends at the right edge.
    offerButton_->setCenter({bounds().width - offerButtonSize.width / 2, std::ceil(bounds().height / 2)});
    double side = artworkSide(artworkStyle_);
    if (side > 0) artworkView_->setFrame({0, 0, side, side});

    // The texts come from the labels, not from the episode, so a saved state that changed since
    // apply is included.
    Texts texts{captionLabel_->text().value_or(""), titleLabel_->text().value_or(""),
                summaryLabel_->text().value_or(""), !explicitLabel_->isHidden()};
    Lines lines(texts, playbackView_->sizeThatFits({}).height, bounds().width, artworkStyle_, traits);
    captionLabel_->setFrame(lines.caption);
    titleLabel_->setFrame(lines.title);
    playbackView_->setFrame(lines.status);
    summaryLabel_->setFrame(lines.summary);

    // The badge follows the title, or the summary if there is no title.
    ui::Rect marked = titleLabel_->isHidden() ? lines.summary : lines.title;
    explicitLabel_->setFrame({{marked.maxX() + explicitBadgeSpace.value(traits), marked.y}, measureExplicitBadge()});
}

}  // namespace quellan
