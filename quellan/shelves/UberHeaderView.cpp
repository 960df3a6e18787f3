/*
 * Lays out an image with a title below it and derives the header's height from both. The title
 * follows the navigation item through a subscription. Changes of title, margins or relevant traits
 * end in sizeDidChange(), which requests a layout and tells the observer, so that the owner can
 * reserve the new height. A frame higher than sizeThatFits() enlarges the image, not the title.
 */
#include "quellan/shelves/UberHeaderView.h"

#include <algorithm>
#include <cmath>

#include "platform/controls/Control.h"
#include "platform/views/Device.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// A wider and flatter image would show too little.
static constexpr double maxAspectRatio = 4;

ArtworkLoaderConfig UberHeaderView::artworkConfig(const Artwork& artwork, double pageWidth) {
    constexpr double step = 500;  // without it, a window that is being resized would load an image for each width
    bool isTablet = ui::Device::current().idiom() == ui::InterfaceIdiom::tablet;
    double height = isTablet ? regularImageHeight : compactImageHeight;
    // Used if the artwork's size is unknown: as wide as the page, but at most 1400 on a tablet
    // (350 * 4) and 800 elsewhere (200 * 4).
    double width = std::min(pageWidth, height * maxAspectRatio);
    if (artwork.hasSize()) width = height * artwork.width / artwork.height;
    // On a tablet with a page 1024 wide, artwork of 1600 x 800 would be 700 x 350, narrower than
    // the page. It is enlarged to the next multiple of 500, so 1500 x 750 is loaded, and page
    // widths from 1001 to 1500 share that size. The check for a positive width prevents a division
    // by zero.
    double enlargement = width > 0 && width <= pageWidth ? std::ceil(pageWidth / step) * step / width : 1;
    return artwork.config({width * enlargement, height * enlargement}, ui::ContentMode::center);
}

UberHeaderView::UberHeaderView(const ui::Rect& frame)
    : View(frame),
      imageContainerView_(make<ui::View>()),
      imageView_(make<ui::ImageView>()),
      legibilityGradientView_(make<GradientView>()),
      titleView_(make<TitleHeaderView>()) {
    layer().setBackgroundColor(ui::Color::white());
    imageContainerView_->setClipsToBounds(true);
    setImageColor(ui::Color::white());
    imageView_->setContentMode(ui::ContentMode::aspectFill);
    imageContainerView_->addSubview(imageView_);
    addSubview(imageContainerView_);

    // Darkens the upper half of the image, behind the status bar and the buttons of the navigation bar.
    ui::GradientLayer& shade = legibilityGradientView_->gradientLayer();
    shade.setColors({{ui::Color::black().withAlpha(0.23), ui::Color::black().withAlpha(0)}});
    shade.setStartPoint({0.5, 0});
    shade.setEndPoint({0.5, 0.5});
    addSubview(legibilityGradientView_);

    titleView_->setStyle(TitleHeaderView::Style::page);
    titleView_->titleLabel().setNumberOfLines(2);
    addSubview(titleView_);
}

// Image.

double UberHeaderView::imageHeight() const {
    if (!isRegularPad(traitCollection())) return compactImageHeight;
    // Above a width of 1400 (350 * 4), the image grows with the page: at 1600, it is 400 high.
    return std::max(regularImageHeight, frame().width / maxAspectRatio);
}

void UberHeaderView::setImage(Ref<ui::Image> image) { showImage(*imageView_, std::move(image), false); }

// The parameter hides the method image(), hence this->.
void UberHeaderView::animateToImage(Ref<ui::Image> image) { showImage(*imageView_, std::move(image), !this->image()); }

void UberHeaderView::setImageParallaxY(double y) {
    imageParallaxY_ = y;
    // Moving the origin of the bounds shifts the image inside the container, while the container's
    // own frame, which clips it, stays in place.
    imageContainerView_->setBounds({{0, -y}, imageContainerView_->bounds().size()});
}

// Title.

double UberHeaderView::titleHeight() const {
    bool hasTitle = !titleView_->titleLabel().text().value_or("").empty();
    // An accessory view keeps the title area even if the text is empty.
    if (!hasTitle && !titleAccessoryView()) return 0;
    return titleView_->sizeThatFits({frame().width, ui::unlimited}).height;
}

void UberHeaderView::setNavigationItem(Ref<ui::NavigationItem> item) {
    navigationItem_ = std::move(item);
    // Ends the old item's updates first, so that they can't overwrite the new title.
    titleSubscription_.reset();
    if (!navigationItem_) return showTitle({});
    showTitle(navigationItem_->title());
    titleSubscription_ = navigationItem_->observeTitle([this](const auto& title) { showTitle(title); });
}

void UberHeaderView::showTitle(const std::optional<std::string>& title) {
    if (title == titleView_->titleLabel().text()) return;
    titleView_->titleLabel().setText(title);
    sizeDidChange();
}

void UberHeaderView::setTitleLayoutMargins(const ui::EdgeInsets& margins) {
    if (margins == titleLayoutMargins()) return;  // prevents endless layout passes, which set the margins
    titleView_->setLayoutMargins(margins);
    sizeDidChange();
}

void UberHeaderView::sizeDidChange() {
    setNeedsLayout();
    invalidateIntrinsicContentSize();
    // Calls a copy, so that the observer may replace itself while it runs.
    if (auto observer = sizeChangeObserver_) observer();
}

void UberHeaderView::traitCollectionDidChange(const ui::TraitCollection* previous) {
    View::traitCollectionDidChange(previous);
    if (!previous) return;
    ui::TraitCollection traits = traitCollection();
    bool isOtherImage = isRegularPad(*previous) != isRegularPad(traits);
    bool isOtherText = previous->contentSizeCategory != traits.contentSizeCategory;
    // The image height depends on the kind of device layout and the title height on the text size,
    // so a new text size doesn't matter while there is no title.
    if (isOtherImage || (isOtherText && titleHeight() > 0)) sizeDidChange();
}

// Layout.

ui::Size UberHeaderView::sizeThatFits(ui::Size available) { return {available.width, imageHeight() + titleHeight()}; }

ui::Size UberHeaderView::intrinsicContentSize() { return {ui::noIntrinsicSize, imageHeight() + titleHeight()}; }

void UberHeaderView::layoutSubviews() {
    double title = titleHeight();
    // The title keeps its height at the bottom and the image gets the rest. If a header of 200 +
    // 60 is stretched to 300, the image becomes 240 high.
    ui::Rect image = bounds().inset({0, 0, title, 0});
    imageContainerView_->setFrame(image);
    imageView_->setFrame({{}, image.size()});
    legibilityGradientView_->setFrame(image);
    titleView_->setHidden(!(title > 0));
    if (title > 0) titleView_->setFrame({image.x, image.maxY(), image.width, title});
}

ui::View* UberHeaderView::hitTest(ui::Point point) {
    ui::View* hit = View::hitTest(point);
    // Null for anything but a control, which lets the touch pass to the views behind.
    return dynamic_cast<ui::Control*>(hit) ? hit : nullptr;
}

}  // namespace quellan
