/*
 * Computes the size of a showcase cell and places its lockup and video. The cell's height, the
 * preview sizes and the final frames all come from arrangement(), so a change there keeps them in
 * step. apply() stores the video's shape and gives the type to the lockup view, from which
 * layoutSubviews() works without the model. Icons and previews are loaded separately by
 * fetchManagedArtwork(), and prepareForReuse() removes the former icon.
 */
#include "quellan/lockups/AppShowcaseCollectionViewCell.h"

#include <algorithm>

#include "kit/models/Lockup.h"
#include "platform/base/EnumTable.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/video/VideoContent.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

constexpr double verticalInset = 20;   // above the lockup, and also below it unless a video follows
constexpr double lockupVideoGap = 25;  // between lockup and video if they are side by side
constexpr Dimension videoSpacing{20, FontUseCase::showcaseDescription};  // above and below a stacked video
constexpr AspectRatio portraitVideoAspectRatio{9, 16};
constexpr double largeVideoHeight = 256, compactVideoHeight = 188;  // of 9:16 videos; also minimum cell heights

constexpr double minimumHeight(AppShowcaseType type) {
    return type == AppShowcaseType::large ? largeVideoHeight : compactVideoHeight;
}

constexpr ui::EnumTable<double, AppShowcaseType::compactLeading> lockupInsets({
    {AppShowcaseType::large, 0},
    {AppShowcaseType::compact, 30},
    {AppShowcaseType::compactLeading, 25},
});

// The arrangement of lockup and video in a cell.
struct Arrangement {
    double lockupWidth;
    ui::Size video = {};
    bool isStacked = false;  // the video is below the lockup, not beside it
};

// Divides the width between lockup and video. A large cell 320 wide with a 9:16 video gives the
// video 256 * 9 / 16 = 144 and the lockup 320 - 25 - 144 = 151. With a 16:9 video, the same cell
// is stacked: the lockup keeps 320 and the video is 320 by 180.
Arrangement arrangement(AppShowcaseType type, const std::optional<AspectRatio>& video, double width) {
    double room = width - lockupInsets[type];
    if (!video) return {.lockupWidth = room};
    // A square video counts as wide.
    bool isWide = video->horizontal >= video->vertical;
    if (type == AppShowcaseType::large && isWide)
        return {.lockupWidth = room, .video = video->sizeAcross(width), .isStacked = true};
    // The column beside the lockup has the width of a 9:16 video whatever the video's real shape
    // is, so a landscape video in a compact cell gets the same width but is less tall.
    double side = portraitVideoAspectRatio.sizeFitting({ui::unlimited, minimumHeight(type)}).width;
    // A very narrow cell would make the lockup's width negative; it stops at 0.
    return {.lockupWidth = std::max(room - lockupVideoGap - side, 0.0), .video = video->sizeAcross(side)};
}

Arrangement arrangement(const AppShowcase& showcase, double width) {
    return arrangement(showcase.type, previewAspectRatio(showcase.video), width);
}

}  // namespace

constinit const ModelViewClass AppShowcaseCollectionViewCell::cellClass =
    modelViewClass<AppShowcaseCollectionViewCell>("AppShowcaseCollectionViewCell");

void AppShowcaseCollectionViewCell::prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis,
                                                    ui::Size fitting, const PageTraitEnvironment&,
                                                    ArtworkLoader& loader) {
    for (const auto& item : items) {
        auto showcase = ui::as<AppShowcase>(item);
        if (!showcase) continue;
        if (const auto& icon = showcase->lockup->artwork)
            prefetch({icon}, ArtworkSize{AppShowcaseLockupView::preferredIconSize(showcase->type, icon->style)},
                     loader);
        // Without a ratio there is no preview to load, and `video` might be null.
        if (previewAspectRatio(showcase->video))
            prefetch({showcase->video->preview}, ArtworkSize{arrangement(*showcase, fitting.width).video}, loader);
    }
}

ui::Size AppShowcaseCollectionViewCell::size(const AppShowcase& showcase, ui::Size fitting, bool,
                                             const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    auto [lockupWidth, video, isStacked] = arrangement(showcase, fitting.width);
    double lockup = AppShowcaseLockupView::preferredHeight(showcase, lockupWidth, traits);
    // If stacked, the spacing below the video takes the place of the lower inset. Otherwise the
    // tallest part decides: a large cell with a lockup of 200 and no video gets max(240, 0, 256) =
    // 256.
    double height = isStacked ? verticalInset + lockup + video.height + 2 * videoSpacing.value(traits)
                              : std::max({lockup + 2 * verticalInset, video.height, minimumHeight(showcase.type)});
    return {fitting.width, height};
}

AppShowcaseCollectionViewCell::AppShowcaseCollectionViewCell()
    : videoContainer_(make<TransitionViewContainer<VideoView>>(make<VideoView>(VideoConfiguration()))) {
    contentView().addSubviews({lockupView_, videoContainer_});
}

void AppShowcaseCollectionViewCell::apply(AppShowcase& showcase, ModelViewLayoutAxis, bool, const Hints&,
                                          const PageTraitEnvironment&) {
    lockupView_->apply(showcase);
    // Kept for layoutSubviews(). A video without a ratio is treated like no video: its container
    // is hidden and showVideo() gets null.
    videoShape_ = previewAspectRatio(showcase.video);
    videoContainer_->setHidden(!videoShape_);
    showVideo(*videoView(), videoShape_ ? showcase.video : nullptr,
              {.aspectRatio = videoShape_,
               .canPlayFullScreen = true,
               .allowsAutoPlay = showcase.allowsAutoPlay,
               .looping = false,
               .roundedCorners = true});
    setNeedsLayout();
}

void AppShowcaseCollectionViewCell::fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) {
    auto showcase = ui::as<AppShowcase>(model);
    if (!showcase) return;
    lockupView_->fetchIcon(*showcase, loader);
    ui::Size size = arrangement(*showcase, marginRect(contentView()).width).video;
    showPreview(*videoView(), showcase->video, size, loader);
}

void AppShowcaseCollectionViewCell::forgetManagedArtworkFetch(ArtworkLoader& loader) {
    forgetArtwork(*lockupView_->iconView(), loader);
    forgetPreview(*videoView(), loader);
}

void AppShowcaseCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    // apply() doesn't touch the icon, so the former app's icon would remain until the next fetch.
    lockupView_->iconView()->setImage(nullptr, false);
    videoView()->prepareForReuse();
}

void AppShowcaseCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect content = marginRect(contentView());
    AppShowcaseType type = lockupView_->type();
    auto [lockupWidth, video, isStacked] = arrangement(type, videoShape_, content.width);
    ui::Size lockup = lockupView_->sizeThatFits({lockupWidth, content.height});
    // A lockup beside a video, or alone, is centred vertically; a stacked one starts at the top to
    // leave room for the video.
    double top = isStacked ? content.y + verticalInset : content.midY() - lockup.height / 2;
    lockupView_->setFrame({{content.x + lockupInsets[type], top}, lockup});
    ui::Rect frame = lockupView_->frame();
    // In a large cell 320 wide with a 9:16 video, the lockup ends at 151 and the video spans 176
    // to 320, exactly up to the right edge.
    ui::Point corner = isStacked ? ui::Point(content.x, frame.maxY() + videoSpacing.value(traitCollection()))
                                 : ui::Point(frame.maxX() + lockupVideoGap, content.midY() - video.height / 2);
    videoContainer_->setFrame({corner, video});
}

}  // namespace quellan
