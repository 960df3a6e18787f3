#pragma once

#include "kit/models/AppPlatform.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// How a screenshot is framed, by the device it was taken on.
struct ScreenshotDisplayConfiguration {
    static const ScreenshotDisplayConfiguration standard;
    static const ScreenshotDisplayConfiguration watch;
    static const ScreenshotDisplayConfiguration& forPlatform(std::optional<AppPlatform> platform);

    double cornerRadius = 5;
    double borderWidth = 0.5;
    ui::Color borderColor = ui::Color::black().withAlpha(0.08);
    ui::EdgeInsets insets;  // of the picture in its cell

    bool operator==(const ScreenshotDisplayConfiguration&) const = default;
};

// One screenshot, that of a watch in a black case. Its owner says where it comes from and brings the picture.
class ScreenshotCollectionViewCell : public ui::CollectionViewCell, public CellWithArtworkView {
public:
    static const ui::CellClass cellClass;

    // What the screenshots of a row have in common.
    struct Row {
        std::optional<AppPlatform> platform;
        bool isUpright = false;  // phone screenshots among which there are upright ones: wide ones are turned
    };

    // Sizes in rows of this width, the page's margins included. A screenshot takes a few of the page's columns.
    static double screenshotWidth(bool isPortrait, double rowWidth, const PageTraitEnvironment& page);
    static ui::Size screenshotSize(ui::Size picture, const Row& row, double rowWidth, const PageTraitEnvironment& page);
    static double rowHeight(const std::vector<ui::Size>& pictures, const Row& row, double rowWidth,
                            const PageTraitEnvironment& page);
    static ui::Size placeholderScreenshotSize(AppPlatform platform);  // in place of the screenshots of an empty row

    ScreenshotCollectionViewCell();

    std::optional<AppPlatform> appPlatform() const { return appPlatform_; }
    void setAppPlatform(std::optional<AppPlatform> platform);  // none takes the case away and leaves the rest
    const ScreenshotDisplayConfiguration& displayConfiguration() const { return displayConfiguration_; }
    void setDisplayConfiguration(const ScreenshotDisplayConfiguration& configuration);
    const Ref<ui::View>& chromeBorderView() const { return chromeBorderView_; }  // the watch's case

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
