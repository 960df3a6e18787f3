#pragma once

#include <array>
#include <vector>

#include "kit/artwork/ArtworkLoader.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/AspectRatio.h"

namespace velmora {
struct Video;
}

namespace quellan {

class VideoView;

enum class ScreenshotDisplayType { oneUp, twoUp, threeUp, landscape, none };

// What an item shows of itself below its name: up to three upright screenshots side by side, or a single wide one. A
// silent video of the same shape may take the place of the first.
class LockupScreenshots : public ui::View {
public:
    static constexpr double screenshotSpacing = 8.5;
    static constexpr AspectRatio padVideoAspectRatio{14, 9}, phoneVideoAspectRatio{16, 9};  // of the whole strip

    // A place in the strip. A wide screenshot among upright ones lies on its side there.
    struct Slot : ArtworkView {
        using ArtworkView::setImage;
        void setImage(Ref<ui::Image> image) override { ArtworkView::setImage(asSeen(image)); }
        void animateToImage(Ref<ui::Image> image) override { ArtworkView::animateToImage(asSeen(image)); }

        bool isTurned = false;

    private:
        Ref<ui::Image> asSeen(const Ref<ui::Image>& image) const;
    };

    static ui::Size itemSize(double fittingWidth);  // the same for all screenshots, also for none

    explicit LockupScreenshots(const ui::Rect& frame = {});

    ScreenshotDisplayType screenshotDisplayType() const { return screenshotDisplayType_; }
    const std::array<Ref<Slot>, 3>& imageViews() const { return imageViews_; }
    Ref<VideoView> videoView() const;  // none while there is no video

    // Makes room for those that will be seen. Their pictures come once the strip has its size.
    void configureLockupScreenshots(const std::vector<Ref<Artwork>>& screenshots, const Ref<Video>& video,
                                    const ui::TraitCollection& traits);
    void fetchScreenshots(ArtworkLoader& loader);
    void forgetScreenshots(ArtworkLoader& loader);
    void prepareForReuse();

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    void showVideo();

    ScreenshotDisplayType screenshotDisplayType_ = ScreenshotDisplayType::none;
    std::vector<Ref<Artwork>> screenshots_;  // those it has room for
    Ref<Video> video_;                       // if it is seen
    std::array<Ref<Slot>, 3> imageViews_;
    Ref<VideoView> videoView_;  // from the first video on
};

}  // namespace quellan
