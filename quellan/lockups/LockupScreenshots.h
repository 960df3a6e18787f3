#pragma once

#include <array>
#include <vector>

#include "kit/artwork/ArtworkLoader.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/AspectRatio.h"

namespace quellan {

enum class ScreenshotDisplayType { oneUp, twoUp, threeUp, landscape, none };

// What an item shows of itself below its name: up to three upright screenshots side by side, or a single wide one.
class LockupScreenshots : public ui::View {
public:
    static constexpr double screenshotSpacing = 8.5;
    static constexpr AspectRatio padVideoAspectRatio{14, 9}, phoneVideoAspectRatio{16, 9};  // of the whole strip

    static ui::Size itemSize(double fittingWidth);  // the same for all screenshots, also for none

    explicit LockupScreenshots(const ui::Rect& frame = {});

    ScreenshotDisplayType screenshotDisplayType() const { return screenshotDisplayType_; }
    const std::array<Ref<ArtworkView>, 3>& imageViews() const { return imageViews_; }

    // Makes room for those that will be seen. Their pictures come once the strip has its size.
    void configureLockupScreenshots(const std::vector<Ref<Artwork>>& screenshots, const ui::TraitCollection& traits);
    void fetchScreenshots(ArtworkLoader& loader);
    void forgetScreenshots(ArtworkLoader& loader);
    void prepareForReuse();

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    void setScreenshotImage(Ref<ui::Image> image, int index);

    ScreenshotDisplayType screenshotDisplayType_ = ScreenshotDisplayType::none;
    std::vector<Ref<Artwork>> screenshots_;  // those it has room for
    std::array<Ref<ArtworkView>, 3> imageViews_;
};

}  // namespace quellan
