#pragma once

#include "kit/models/AppPlatform.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// Corners, border and insets of a screenshot, which depend on the device that the screenshot was taken on.
struct ScreenshotDisplayConfiguration {
    static const ScreenshotDisplayConfiguration standard;
    static const ScreenshotDisplayConfiguration watch;
    static const ScreenshotDisplayConfiguration& forPlatform(std::optional<AppPlatform> platform);

    double cornerRadius = 5;
    double borderWidth = 0.5;
    ui::Color borderColor = ui::Color::black().withAlpha(0.08);
    ui::EdgeInsets insets;  // of the screenshot in its cell

    bool operator==(const ScreenshotDisplayConfiguration&) const = default;
};

// Shows a screenshot, inside a black case if it is of a watch. The owner sets the platform and the image.
class ScreenshotCollectionViewCell : public ui::CollectionViewCell, public CellWithArtworkView {
public:
    static const ui::CellClass cellClass;

    // What the screenshots of a row have in common.
    struct Row {
        std::optional<AppPlatform> platform;
        bool isUpright = false;  // rotates landscape screenshots; set for phones if any screenshot is in portrait
    };

    // Measuring, by the number of columns that fit the page. rowWidth includes the page's margins.
    static double screenshotWidth(bool isPortrait, double rowWidth, const PageTraitEnvironment& page);
    static ui::Size screenshotSize(ui::Size picture, const Row& row, double rowWidth, const PageTraitEnvironment& page);
    static double rowHeight(const std::vector<ui::Size>& pictures, const Row& row, double rowWidth,
                            const PageTraitEnvironment& page);
    static ui::Size placeholderScreenshotSize(AppPlatform platform);  // aspect ratio for measuring an empty row

    ScreenshotCollectionViewCell();

    std::optional<AppPlatform> appPlatform() const { return appPlatform_; }
    void setAppPlatform(std::optional<AppPlatform> platform);  // nullopt only removes the watch's case
    const ScreenshotDisplayConfiguration& displayConfiguration() const { return displayConfiguration_; }
    void setDisplayConfiguration(const ScreenshotDisplayConfiguration& configuration);
    const Ref<ui::View>& chromeBorderView() const { return chromeBorderView_; }  // the watch's case, else null

    Ref<ArtworkView> artworkView() const override { return artworkView_; }
    ui::Size preferredArtworkSize() const override { return pictureFrame().size(); }

    void prepareForReuse() override;
    void layoutSubviews() override;

private:
    ui::Rect pictureFrame() const { return contentView().bounds().inset(displayConfiguration_.insets); }

    const Ref<ArtworkView> artworkView_ = make<ArtworkView>();
    Ref<ui::View> chromeBorderView_;
    std::optional<AppPlatform> appPlatform_;
    ScreenshotDisplayConfiguration displayConfiguration_;
};

}  // namespace quellan
