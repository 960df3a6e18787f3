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

// A strip of an item's screenshots: up to three portrait ones side by side, or a single landscape one. A muted video in
// the same orientation may replace the first one.
class LockupScreenshots : public ui::View {
public:
    static constexpr double screenshotSpacing = 8.5;
    static constexpr AspectRatio padVideoAspectRatio{14, 9}, phoneVideoAspectRatio{16, 9};  // of the whole strip

    // Displays one screenshot. Rotates landscape screenshots among portrait ones.
    struct Slot : ArtworkView {
        using ArtworkView::setImage;
        void setImage(Ref<ui::Image> image) override { ArtworkView::setImage(rotatedIfNeeded(image)); }
        void animateToImage(Ref<ui::Image> image) override { ArtworkView::animateToImage(rotatedIfNeeded(image)); }

        bool isRotated = false;

    private:
        Ref<ui::Image> rotatedIfNeeded(const Ref<ui::Image>& image) const;
    };

    static ui::Size itemSize(double fittingWidth);  // does not depend on the screenshots

    explicit LockupScreenshots(const ui::Rect& frame = {});

    ScreenshotDisplayType screenshotDisplayType() const { return screenshotDisplayType_; }
    const std::array<Ref<Slot>, 3>& imageViews() const { return imageViews_; }
    Ref<VideoView> videoView() const;  // null unless a video replaces the first screenshot

    // Prepares the layout. Call fetchScreenshots() when the strip has its size, which determines the images to load.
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
    std::vector<Ref<Artwork>> screenshots_;  // the screenshots that fit the view
    Ref<Video> video_;                       // null unless displayed
    std::array<Ref<Slot>, 3> imageViews_;
    Ref<VideoView> videoView_;  // created for the first video
};

}  // namespace quellan
