/*
 * Styles and lays out the cell of one screenshot. setAppPlatform() adds or removes the watch's
 * case and passes the matching configuration to setDisplayConfiguration(), which styles the
 * artwork view and keeps a copy for the insets that layoutSubviews() applies later.
 */
#include "quellan/product/ScreenshotCollectionViewCell.h"

namespace quellan {

constexpr double chromeInset = 15;

constinit const ScreenshotDisplayConfiguration ScreenshotDisplayConfiguration::standard;
// The insets are 18.75 above and below and 15 at the sides, so a cell of 100 by 120 leaves 70 by
// 82.5 for the picture.
constinit const ScreenshotDisplayConfiguration ScreenshotDisplayConfiguration::watch{
    .cornerRadius = 10,
    .borderWidth = 0,
    .borderColor = ui::Color::black(),
    .insets = {1.25 * chromeInset, chromeInset, 1.25 * chromeInset, chromeInset}};

const ScreenshotDisplayConfiguration& ScreenshotDisplayConfiguration::forPlatform(std::optional<AppPlatform> platform) {
    // An empty optional is unequal to any platform and therefore gives the standard look.
    return platform == AppPlatform::watch ? watch : standard;
}

constinit const ui::CellClass ScreenshotCollectionViewCell::cellClass{"ScreenshotCollectionViewCell",
                                                                      ui::makeCell<ScreenshotCollectionViewCell>};

ScreenshotCollectionViewCell::ScreenshotCollectionViewCell() { contentView().addSubview(artworkView_); }

void ScreenshotCollectionViewCell::setAppPlatform(std::optional<AppPlatform> platform) {
    appPlatform_ = platform;
    // The old case goes first, so setting the watch twice does not stack two cases.
    if (chromeBorderView_) chromeBorderView_->removeFromSuperview();
    chromeBorderView_ = nullptr;
    if (platform == AppPlatform::watch) {
        chromeBorderView_ = make<ui::View>();
        chromeBorderView_->setBackgroundColor(ui::Color::black());
        chromeBorderView_->setCornerRadius(ScreenshotDisplayConfiguration::watch.cornerRadius);
        // Above the artwork view, the case would cover the screenshot.
        contentView().insertSubviewBelow(chromeBorderView_, *artworkView_);
    }
    if (platform) setDisplayConfiguration(ScreenshotDisplayConfiguration::forPlatform(platform));
}

void ScreenshotCollectionViewCell::setDisplayConfiguration(const ScreenshotDisplayConfiguration& configuration) {
    displayConfiguration_ = configuration;
    artworkView_->setCorner(configuration.cornerRadius, CornerStyle::arc);
    artworkView_->setBorderWidth(configuration.borderWidth);
    artworkView_->setBorderColor(configuration.borderColor);
    artworkView_->setBackgroundColor(configuration.borderColor);  // visible until the image is set
    setNeedsLayout();
}

void ScreenshotCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    // Otherwise a recycled cell would show the previous screenshot until its own has loaded.
    artworkView_->setImage(nullptr, false);
    setAppPlatform({});
}

void ScreenshotCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    artworkView_->setFrame(pictureFrame());
    if (chromeBorderView_) chromeBorderView_->setFrame(contentView().bounds());
}

}  // namespace quellan
