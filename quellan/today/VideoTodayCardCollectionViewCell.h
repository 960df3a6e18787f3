#pragma once

#include "quellan/today/TodayCardCollectionViewCell.h"
#include "quellan/video/VideoCollectionViewCell.h"

namespace quellan {

// A card with a video above heading, title and an optional description.
class VideoTodayCardCollectionViewCell
    : public TodayCardCollectionViewCell<VideoTodayCardCollectionViewCell, TodayCardMediaVideo>,
      public virtual VideoViewProviding {
public:
    static const TodayCardClass cellClass;

    // In compact widths, the card is as high as its content unless there is a description.
    static ui::Size size(const TodayCard& card, const TodayCardMediaVideo& media, bool isExpanded,
                         TodayCardSizeCategory category, const PageTraitEnvironment& page, ui::Size fitting);

    VideoTodayCardCollectionViewCell();

    Ref<VideoView> videoView() const override { return videoContainer_->videoView(); }
    DynamicTypeLabel& descriptionLabel() const { return *descriptionLabel_; }

    void apply(const TodayCard& card, const TodayCardMediaVideo& media, TodayCardSizeCategory category,
               const PageTraitEnvironment& page, ArtworkLoader& loader);
    void forgetArtworkFetch(ArtworkLoader& loader) override;

    ui::View* hitTest(ui::Point point) override;

protected:
    void layoutMedia(const ui::Rect& area) override;

private:
    ui::Size videoSize() const;  // the video's size if the texts leave enough space
    void layoutAtBottom(ui::Size video);
    void layoutBelowVideo(ui::Size video);

    const Ref<VideoTransitionViewContainer> videoContainer_;
    const Ref<DynamicTypeLabel> descriptionLabel_;
};

}  // namespace quellan
