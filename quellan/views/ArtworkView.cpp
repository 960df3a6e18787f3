/*
 * Shows an image with a border, rounded corners, a placeholder color and a shadow, all fitted to
 * the rectangle of the picture and not to the bounds. One extra view below the image draws both
 * the shadow and the placeholder, and exists only while one of them is set. A style sets the
 * border at once and the corner radius in layoutSubviews(); without a style, the corners stay as
 * setCorner() left them. showArtwork() and forgetArtwork() connect a view to a loader: both clear
 * the image first, then start or drop the fetch.
 */
#include "quellan/views/ArtworkView.h"

#include "kit/artwork/ArtworkLoader.h"
#include "platform/layers/Animation.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/BorderView.h"
#include "quellan/views/ShadowView.h"

namespace quellan {

static constexpr ui::Corners purchaseCorners = ui::Corners::topRight;

Ref<ArtworkView> ArtworkView::iconArtworkView() {
    auto view = make<ArtworkView>();
    view->setStyle(ArtworkViewStyle::roundedRect);
    return view;
}

Ref<ArtworkView> ArtworkView::iapIconArtworkView() {
    auto view = make<ArtworkView>();
    view->setStyle(ArtworkViewStyle::iap);
    return view;
}

Ref<ArtworkView> ArtworkView::cardArtworkView() {
    auto view = screenshotArtworkView();
    // No style is set here, so layoutSubviews() does not replace this fixed radius.
    view->setCorner(5, CornerStyle::arc);
    return view;
}

Ref<ArtworkView> ArtworkView::brickArtworkView() { return cardArtworkView(); }

Ref<ArtworkView> ArtworkView::screenshotArtworkView() {
    auto view = make<ArtworkView>();
    view->setBorderColor(iconBorderColor);
    view->setBorderWidth(iconBorderWidth);
    return view;
}

ArtworkView::ArtworkView(const ui::Rect& frame)
    : RoundedCornerView(frame),
      imageView_(make<ui::ImageView>()),
      placeholderColor_(Theme::artworkPlaceholderColor),
      imageSize_(frame.size()) {
    View::setClipsToBounds(false);  // so that the shadow is visible
    setContentMode(ui::ContentMode::aspectFit);
    addSubview(imageView_);
    updateShadowView();
}

void ArtworkView::apply(const Artwork& artwork, const ArtworkLoaderConfig& config) {
    if (artwork.style) {
        // Saved only for the first of several styled artworks in a row, because later ones would
        // save the look of the artwork before them. The next artwork without a style puts the
        // saved look back.
        if (!ownAppearance_) ownAppearance_ = {style_, corner(), roundedCorners(), borderColor(), borderWidth()};
        showStyle(artwork.style);
    } else if (auto own = std::exchange(ownAppearance_, {})) {
        show(*own);
    }
    setContentMode(artwork.contentMode());
    setImageSize(config.size);
}

void ArtworkView::setStyle(std::optional<ArtworkViewStyle> style) {
    ownAppearance_.reset();
    showStyle(style);
}

void ArtworkView::show(const Appearance& appearance) {
    // The style goes first, because showStyle() overwrites the border and may change the rounded
    // corners.
    showStyle(appearance.style);
    setBorderColor(appearance.borderColor);
    setBorderWidth(appearance.borderWidth);
    setRoundedCorners(appearance.roundedCorners);
    setCorner(appearance.corner.radius, appearance.corner.style);
}

void ArtworkView::showStyle(std::optional<ArtworkViewStyle> style) {
    if (style_ == style) return;
    style_ = style;
    setBorderColor(style ? iconBorderColor : ui::Color::clear());
    setBorderWidth(style ? iconBorderWidth : 0);
    if (style == ArtworkViewStyle::iap) {
        setRoundedCorners(purchaseCorners);
    } else if (style && roundedCorners() == purchaseCorners) {  // the previous style was `iap`
        setRoundedCorners(ui::Corners::all);
    }
    setNeedsLayout();
}

void ArtworkView::setImageSize(ui::Size size) {
    imageSize_ = size;
    setNeedsLayout();
}

void ArtworkView::setShadow(const std::optional<Shadow>& shadow) {
    shadow_ = shadow;
    updateShadowView();
}

void ArtworkView::setBackgroundColor(std::optional<ui::Color> color) {
    // The color goes to the shadow view, so it fills the picture's rectangle and not the whole
    // view.
    placeholderColor_ = color;
    updateShadowView();
}

void ArtworkView::setImage(Ref<ui::Image> image, bool animated) { showImage(*imageView_, std::move(image), animated); }

// Fades in only if the view was empty; an image that is already there is replaced at once.
void ArtworkView::animateToImage(Ref<ui::Image> image) { setImage(std::move(image), !this->image()); }

void ArtworkView::setFrame(const ui::Rect& frame) {
    ui::Size before = this->frame().size();
    RoundedCornerView::setFrame(frame);
    // The image size follows the frame until it is set to something else. If frame and image size
    // are both 60 by 60, a new frame of 80 by 80 changes both, while an image size of 100 by 50
    // would stay.
    if (imageSize_ == ui::Size() || imageSize_ == before) setImageSize(this->frame().size());
}

void ArtworkView::setCorner(double radius, CornerStyle style) {
    if (shadowView_) shadowView_->setCorner(radius, style);
    imageView_->setClipsToBounds(roundCorners(*imageView_, radius, style));
    storeCorner(radius, style);
}

void ArtworkView::setRoundedCorners(ui::Corners corners) {
    RoundedCornerView::setRoundedCorners(corners);
    if (shadowView_) shadowView_->layer().setMaskedCorners(corners);
    imageView_->layer().setMaskedCorners(corners);
}

void ArtworkView::updateShadowView() {
    if (!shadow_ && !placeholderColor_) {
        if (shadowView_) shadowView_->removeFromSuperview();
        shadowView_ = nullptr;
        return;
    }
    if (!shadowView_) {
        shadowView_ = make<ShadowView>();
        insertSubviewBelow(shadowView_, *imageView_);
    }
    // A new shadow view has missed the earlier calls of setCorner() and setRoundedCorners(), so it
    // gets their values here.
    shadowView_->setCorner(corner().radius, corner().style);
    shadowView_->layer().setMaskedCorners(roundedCorners());
    shadowView_->setBackgroundColor(placeholderColor_);
    shadowView_->setShadow(shadow_);
}

void ArtworkView::layoutSubviews() {
    ui::Rect picture = ui::placement(contentMode(), imageSize_, bounds());
    // Repeated in each layout, since the radius depends on the size of the picture.
    if (style_) roundForStyle(picture.size());
    imageView_->setFrame(picture);
    if (shadowView_) shadowView_->setFrame(picture);
    if (borderView()) borderView()->setFrame(picture);
}

// The corners of an in-app purchase have the radius of an icon that is twice as large.
void ArtworkView::roundForStyle(ui::Size picture) {
    bool isPurchase = style_ == ArtworkViewStyle::iap;
    // A purchase picture of 50 by 50 gets the radius of a 100 by 100 icon. The other branch can
    // read the style without a check because layoutSubviews() calls this only if there is one.
    double radius = isPurchase ? iconCornerRadius(ArtworkStyle::roundedRect, {2 * picture.width, 2 * picture.height})
                               : iconCornerRadius(*style_, picture);
    setCorner(radius, style_ == ArtworkViewStyle::round ? CornerStyle::arc : CornerStyle::continuous);
}

void showImage(ui::ImageView& view, Ref<ui::Image> image, bool animated, double alpha) {
    constexpr double fadeDuration = 0.15;
    // Stops a fade that is still running for the previous image before the new one is set.
    view.layer().removeAllAnimations();
    view.setImage(std::move(image));
    if (!animated) return;
    view.setAlpha(0);
    ui::animate(fadeDuration, [&] { view.setAlpha(alpha); });
}

void showArtwork(ArtworkView& view, const Ref<Artwork>& artwork, ui::Size size, ArtworkLoader& loader,
                 ui::ContentMode uncropped) {
    if (!artwork) return forgetArtwork(view, loader);
    Ref<ui::Image> currentImage = view.image();  // retained, so that fetchArtwork() can find the image in the cache
    view.setImage(nullptr, false);
    ui::ContentMode mode = artwork->crop.value_or(uncropped);
    ArtworkLoaderConfig config = artwork->config(size, mode);
    view.apply(*artwork, config);
    // Has to follow apply(), which sets the artwork's own content mode.
    view.setContentMode(mode);
    loader.fetchArtwork(config, ResourceLoadReason::display, view);
}

void forgetArtwork(ArtworkView& view, ArtworkLoader& loader) {
    view.setImage(nullptr, false);
    loader.forgetFetch(view);
}

}  // namespace quellan
