#pragma once

#include "kit/artwork/ImageViewProtocol.h"
#include "kit/models/Artwork.h"
#include "platform/views/ImageView.h"
#include "quellan/views/RoundedCornerView.h"
#include "quellan/views/Shadow.h"

namespace velmora {
class ArtworkLoader;
}

namespace quellan {

class ShadowView;

using ArtworkViewStyle = ArtworkStyle;

// Shows artwork: an icon, a screenshot, a brick. imageSize() and the content mode determine the frame of the image.
// Corners, border, shadow and placeholder color apply to the image's frame, not to the view.
class ArtworkView : public RoundedCornerView, public virtual ImageViewProtocol {
public:
    static constexpr ui::Color iconBorderColor = ui::Color::black().withAlpha(0.08);
    static constexpr double iconBorderWidth = 0.5;

    static Ref<ArtworkView> iconArtworkView();
    static Ref<ArtworkView> iapIconArtworkView();
    static Ref<ArtworkView> cardArtworkView();
    static Ref<ArtworkView> brickArtworkView();
    static Ref<ArtworkView> screenshotArtworkView();

    explicit ArtworkView(const ui::Rect& frame = {});

    // Adopts the artwork's style and content mode, and the size in `config`; the image itself is set by the loader.
    // Without a style, the view keeps its own.
    void apply(const Artwork& artwork, const ArtworkLoaderConfig& config);

    const std::optional<ArtworkViewStyle>& style() const { return style_; }
    void setStyle(std::optional<ArtworkViewStyle> style);  // sets corners and border of this style
    ui::Size imageSize() const { return imageSize_; }
    void setImageSize(ui::Size size);  // by default the size of the frame
    const std::optional<Shadow>& shadow() const { return shadow_; }
    void setShadow(const std::optional<Shadow>& shadow);

    ui::ImageView& imageView() const { return *imageView_; }
    Ref<ui::Image> image() const override { return imageView_->image(); }
    void setImage(Ref<ui::Image> image) override { imageView_->setImage(std::move(image)); }
    void setImage(Ref<ui::Image> image, bool animated);
    void animateToImage(Ref<ui::Image> image) override;  // fades in unless there is an image already

    void setFrame(const ui::Rect& frame) override;
    std::optional<ui::Color> backgroundColor() const override { return ui::Color::clear(); }
    void setBackgroundColor(std::optional<ui::Color> color) override;  // the placeholder color
    void setCorner(double radius, CornerStyle style) override;
    void setRoundedCorners(ui::Corners corners) override;
    void layoutSubviews() override;

private:
    struct Appearance {
        std::optional<ArtworkViewStyle> style;
        Corner corner;
        ui::Corners roundedCorners;
        ui::Color borderColor;
        double borderWidth;
    };

    void showStyle(std::optional<ArtworkViewStyle> style);
    void show(const Appearance& appearance);
    void roundForStyle(ui::Size picture);
    void updateShadowView();

    Ref<ui::ImageView> imageView_;
    Ref<ShadowView> shadowView_;  // null without shadow and placeholder color
    std::optional<Shadow> shadow_;
    std::optional<ui::Color> placeholderColor_;
    ui::Size imageSize_;
    std::optional<ArtworkViewStyle> style_;
    // The view's own corners and border, while those of the artwork's style replace them.
    std::optional<Appearance> ownAppearance_;
};

// Replaces the view's image; if animated, the new one fades in.
void showImage(ui::ImageView& view, Ref<ui::Image> image, bool animated, double alpha = 1);

// Replaces the view's image by this artwork, which the loader loads in the given size. Null empties the view.
void showArtwork(ArtworkView& view, const Ref<Artwork>& artwork, ui::Size size, ArtworkLoader& loader,
                 ui::ContentMode uncropped = ui::ContentMode::aspectFit);
void forgetArtwork(ArtworkView& view, ArtworkLoader& loader);

}  // namespace quellan
