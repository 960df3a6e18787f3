#pragma once

#include <functional>

#include "kit/models/SearchResult.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/LockupScreenshots.h"
#include "quellan/search/SmallSearchLockupView.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/video/VideoPlaybackCoordinator.h"

namespace quellan {

// An app or an advertisement among the search results: a lockup above screenshots or a video. An advertisement may have
// a description, which is below the lockup in compact widths, else beside it.
class ContentSearchResultCollectionViewCell : public ui::CollectionViewCell, public virtual VideoViewProviding {
public:
    static const ui::CellClass cellClass;

    static ui::Size itemSize(const std::optional<std::string>& descriptionText, bool hasScreenshots, double width,
                             const ui::TraitCollection& traits);
    static double lockupHeight(const ui::TraitCollection& traits);
    // The artwork to prefetch for a cell of this width.
    static std::vector<ArtworkLoaderConfig> artworkConfigs(const Lockup& lockup, double width,
                                                           const ui::TraitCollection& traits);

    ContentSearchResultCollectionViewCell();

    void apply(const Lockup& lockup, const PageTraitEnvironment& page);
    void apply(const SearchResult::Ad& ad, bool showsDescription, std::function<void()> adActionHandler,
               const PageTraitEnvironment& page);
    void fetchArtwork(const Lockup& lockup, ArtworkLoader& loader);
    void forgetArtwork(ArtworkLoader& loader);

    SmallSearchLockupView& lockupView() const { return *lockupView_; }
    LockupScreenshots& screenshots() const { return *screenshots_; }
    Ref<VideoView> videoView() const override { return screenshots_->videoView(); }
    std::optional<std::string> descriptionText() const;
    void setDescriptionText(std::optional<std::string> text);

    void layoutSubviews() override;
    void prepareForReuse() override;

private:
    bool hasTwoColumns() const;
    ui::Rect lockupFrame() const;
    ui::Rect descriptionFrame() const;
    ui::Rect screenshotsFrame() const;

    const Ref<SmallSearchLockupView> lockupView_;
    const Ref<LockupScreenshots> screenshots_;
    const Ref<DynamicTypeLabel> descriptionLabel_;
    double columnSpacing_ = 0;
};

}  // namespace quellan
