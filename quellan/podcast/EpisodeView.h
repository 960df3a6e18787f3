/*
 * Declares the view that draws an episode and can also compute its height without an instance.
 * apply must be called with the style used for measuring, or the content won't fit the row. After
 * that, the caption and the playback status can change by themselves, which the content size
 * handler reports.
 */
#pragma once

#include "quellan/podcast/PlaybackStatusView.h"

namespace quellan {

class ArtworkView;
class EpisodeCaptionLabel;
class PodcastOfferButton;

// The size of the artwork: regular is 59 points wide, large is 100, and none leaves its space to
// the texts.
enum class QuellanArtworkStyle { regular, large, none };

// An episode: artwork, texts, playback status, and the button to add or download it.
class EpisodeView : public ui::View {
public:
    // Also reserved beside the texts when measuring, so a change affects where they wrap.
    static constexpr ui::Size offerButtonSize{28, 28};

    // Measures without a view, by the episode's current states.
    static double height(const EpisodeLockup& episode, double width, const PageTraitEnvironment& page,
                         QuellanArtworkStyle artworkStyle);
    static double estimatedHeight(const PageTraitEnvironment& page, QuellanArtworkStyle artworkStyle);  // the maximum

    EpisodeView();

    void apply(const EpisodeLockup& episode, QuellanArtworkStyle artworkStyle);

    const Ref<ArtworkView>& artworkView() const { return artworkView_; }
    PodcastOfferButton& offerButton() const { return *offerButton_; }
    EpisodeCaptionLabel& captionLabel() const { return *captionLabel_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& summaryLabel() const { return *summaryLabel_; }
    DynamicTypeLabel& explicitLabel() const { return *explicitLabel_; }
    PlaybackStatusView& playbackView() const { return *playbackView_; }
    // Replaces the previous handler. Null removes it, which is needed before the view is reused
    // for another row.
    void setContentSizeChangeHanlder(std::function<void()> handler);

    void layoutSubviews() override;

private:
    // The subviews are created once and kept for the life of the view. apply only changes their
    // content and visibility.
    const Ref<ArtworkView> artworkView_;
    const Ref<PodcastOfferButton> offerButton_;
    const Ref<EpisodeCaptionLabel> captionLabel_;
    const Ref<DynamicTypeLabel> titleLabel_, summaryLabel_, explicitLabel_;
    const Ref<PlaybackStatusView> playbackView_;
    // The style of the last apply, used for layout.
    QuellanArtworkStyle artworkStyle_ = QuellanArtworkStyle::large;
};

}  // namespace quellan
