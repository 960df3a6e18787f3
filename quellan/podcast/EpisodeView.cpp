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

constexpr Dimension offerButtonSpace{4, ui::TextStyle::caption2};
constexpr Dimension labelSpace{1, ui::TextStyle::subheadline2};
constexpr Dimension explicitBadgeSpace{2, ui::TextStyle::caption2};
constexpr std::string_view explicitBadge = "🅴";

// A text of the row, measured as its label shows it.
struct LabelConfig {
    double height(double width) const { return ui::textSize(*text, font, width, numberOfLines).height; }
    bool needsLinesAt(double width) const { return text && font.lineHeight() < std::floor(height(width)); }

    ui::Font font;
    std::optional<std::string> text;
    int numberOfLines;
};

LabelConfig configOf(const ui::Label& label) { return {label.font(), label.text(), label.numberOfLines()}; }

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

double textStart(QuellanArtworkStyle style) {
    constexpr double gap = 8;
    return style == QuellanArtworkStyle::none ? 0 : artworkSide(style) + gap;
}

ui::Size measureExplicitBadge() {
    return ui::textSize(explicitBadge, FontUseCase::episodeTitle.font(ui::systemTextTraits()), ui::unlimited, 1);
}

// Between the artwork and the offer button. The explicit mark stands behind the title, and so needs room only where
// a text fills its line.
double textWidth(double width, QuellanArtworkStyle style, bool isExplicit, const LabelConfig& title,
                 const LabelConfig& summary, const ui::TraitCollection& traits) {
    width -= EpisodeView::offerButtonSize.width + textStart(style);
    if (!isExplicit) return width - offerButtonSpace.value(traits);
    double narrow = width - (measureExplicitBadge().width + 2 * explicitBadgeSpace.value(traits));
    return title.needsLinesAt(narrow) || summary.needsLinesAt(narrow) ? narrow : width;
}

Ref<DynamicTypeLabel> makeLabel(const FontUseCase& useCase, int lines) {
    return make<DynamicTypeLabel>(useCase, lines);
}

void show(DynamicTypeLabel& label, const std::optional<std::string>& text) {
    bool hasText = text && !text->empty();
    label.setText(hasText ? text : std::nullopt);
    label.setHidden(!hasText);
}

}  // namespace

// Measuring.

double EpisodeView::height(const EpisodeLockup& episode, double width, const PageTraitEnvironment& page,
                           QuellanArtworkStyle artworkStyle) {
    ui::TraitCollection text = ui::systemTextTraits(), traits = page.traitCollection();
    const LabelConfig rows[] = {{FontUseCase::episodeCaption.font(text), EpisodeCaptionLabel::currentText(episode), 1},
                                {FontUseCase::episodeTitle.font(text), episode.title, 2},
                                {FontUseCase::episodeSummary.font(text), episode.summary, 3}};
    width = textWidth(width, artworkStyle, episode.isExplicit, rows[1], rows[2], traits);

    double height = 0;
    int count = 0;
    for (const LabelConfig& row : rows) {
        if (!row.text) continue;
        height += row.height(width);
        ++count;
    }
    if (double status = PlaybackStatusView::height(page, currentPlayState(episode))) {
        height += status;
        ++count;
    }
    height += std::max(count - 1, 0) * labelSpace.value(traits);
    return std::max(std::ceil(height), artworkSide(artworkStyle));
}

double EpisodeView::estimatedHeight(const PageTraitEnvironment& page, QuellanArtworkStyle artworkStyle) {
    ui::TraitCollection text = ui::systemTextTraits();
    double height =
        FontUseCase::episodeCaption.font(text).lineHeight() + 2 * FontUseCase::episodeTitle.font(text).lineHeight() +
        3 * FontUseCase::episodeSummary.font(text).lineHeight() +
        PlaybackStatusView::height(page, {EpisodePlayState::Played()}) + 4 * labelSpace.value(page.traitCollection());
    return std::max(std::ceil(height), artworkSide(artworkStyle));
}

// The view.

EpisodeView::EpisodeView()
    : artworkView_(ArtworkView::iconArtworkView()),
      offerButton_(make<PodcastOfferButton>(false)),
      captionLabel_(make<EpisodeCaptionLabel>(FontUseCase::episodeCaption, 1, ui::LineBreak::truncateTail)),
      titleLabel_(makeLabel(FontUseCase::episodeTitle, 2)),
      summaryLabel_(makeLabel(FontUseCase::episodeSummary, 3)),
      explicitLabel_(makeLabel(FontUseCase::episodeTitle, 1)),
      playbackView_(make<PlaybackStatusView>()) {
    captionLabel_->setFollowsTint(true);
    summaryLabel_->setTextColor(Theme::halfTransparentBlackColor);
    explicitLabel_->setText(std::string(explicitBadge));
    explicitLabel_->setTextColor(Theme::secondaryTextColor);
    explicitLabel_->setHidden(true);
    for (const Ref<DynamicTypeLabel>& text :
         std::initializer_list<Ref<DynamicTypeLabel>>{captionLabel_, titleLabel_, summaryLabel_})
        text->setTextAlignment(ui::TextAlignment::left);
    addSubviews({captionLabel_, titleLabel_, summaryLabel_, offerButton_, playbackView_, explicitLabel_, artworkView_});
}

void EpisodeView::apply(const EpisodeLockup& episode, QuellanArtworkStyle artworkStyle) {
    artworkStyle_ = artworkStyle;
    artworkView_->setHidden(artworkStyle == QuellanArtworkStyle::none);
    captionLabel_->applyCaption(episode);
    explicitLabel_->setHidden(!episode.isExplicit);
    show(*titleLabel_, episode.title);
    show(*summaryLabel_, episode.summary);
    playbackView_->apply(episode);
    offerButton_->apply(episode.offerDisplayProperties, episode.buttonAction);
    setNeedsLayout();
}

void EpisodeView::setContentSizeChangeHanlder(std::function<void()> handler) {
    captionLabel_->setLineChangeHandler(handler);
    playbackView_->setPlayStateChangeHanlder(std::move(handler));
}

// Places. They are the same for every reading direction, and so all texts begin at the artwork.

void EpisodeView::layoutSubviews() {
    ui::TraitCollection traits = traitCollection();
    offerButton_->setFrame({{}, offerButtonSize});
    offerButton_->setCenter({bounds().width - offerButtonSize.width / 2, std::ceil(bounds().height / 2)});
    layOutTexts(traits);
    if (!explicitLabel_->isHidden()) layOutExplicitBadge(traits);
    double side = artworkSide(artworkStyle_);
    if (side > 0) artworkView_->setFrame({0, 0, side, side});
}

void EpisodeView::layOutTexts(const ui::TraitCollection& traits) {
    double width = textWidth(bounds().width, artworkStyle_, !explicitLabel_->isHidden(), configOf(*titleLabel_),
                             configOf(*summaryLabel_), traits);
    double x = textStart(artworkStyle_), space = labelSpace.value(traits), y = 0;
    auto place = [&](DynamicTypeLabel& label) {
        if (label.isHidden()) return;
        ui::Size size = label.sizeThatFits({width, ui::unlimited});
        label.setFrame({x, y > 0 ? y + space : 0, std::ceil(size.width), std::ceil(size.height)});
        y = label.frame().maxY();
    };
    place(*captionLabel_);
    place(*titleLabel_);
    if (!playbackView_->playState().isUnplayed()) {
        // It reaches as far as the texts may, but never up to the offer button.
        double room = bounds().width - x - offerButtonSize.width - offerButtonSpace.value(traits);
        double height = playbackView_->sizeThatFits({width, ui::unlimited}).height;
        playbackView_->setFrame({x, y + space, std::min(width, room), height});
        y = playbackView_->frame().maxY();
    }
    place(*summaryLabel_);
}

void EpisodeView::layOutExplicitBadge(const ui::TraitCollection& traits) {
    ui::Rect text = (titleLabel_->isHidden() ? summaryLabel_ : titleLabel_)->frame();
    explicitLabel_->setFrame({{text.maxX() + explicitBadgeSpace.value(traits), text.y},
                              explicitLabel_->sizeThatFits({ui::unlimited, ui::unlimited})});
}

}  // namespace quellan
