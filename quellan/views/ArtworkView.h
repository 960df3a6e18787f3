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

// Shows artwork: an icon, a screenshot, a brick. The picture stands in the view as its own size and the content mode
// say; corners, border, shadow and the coloured ground seen until it arrives follow the picture, not the view.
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

    // Takes the artwork's shape and size; the loader brings it. Artwork without a style looks as the view was made.
    void apply(const Artwork& artwork, const ArtworkLoaderConfig& config);

    const std::optional<ArtworkViewStyle>& style() const { return style_; }
    void setStyle(std::optional<ArtworkViewStyle> style);  // rounds the picture as such an icon, with a border
    ui::Size imageSize() const { return imageSize_; }
    void setImageSize(ui::Size size);  // until it is set to another size, it is the frame's
    const std::optional<Shadow>& shadow() const { return shadow_; }
    void setShadow(const std::optional<Shadow>& shadow);

    ui::ImageView& imageView() const { return *imageView_; }
    Ref<ui::Image> image() const override { return imageView_->image(); }
    void setImage(Ref<ui::Image> image) override { imageView_->setImage(std::move(image)); }
    void setImage(Ref<ui::Image> image, bool animated);
    void animateToImage(Ref<ui::Image> image) override;  // fades in where there was none

    void setFrame(const ui::Rect& frame) override;
    std::optional<ui::Color> backgroundColor() const override { return ui::Color::clear(); }
    void setBackgroundColor(std::optional<ui::Color> color) override;  // of the picture's ground
    void setCorner(double radius, CornerStyle style) override;
    void setRoundedCorners(ui::Corners corners) override;
    void layoutSubviews() override;

private:
    struct Look {
        std::optional<ArtworkViewStyle> style;
        Corner corner;
        ui::Corners roundedCorners;
        ui::Color borderColor;
        double borderWidth;
    };

    void showStyle(std::optional<ArtworkViewStyle> style);
    void show(const Look& look);
    void roundForStyle(ui::Size picture);
    void updateShadowView();

    Ref<ui::ImageView> imageView_;
    Ref<ShadowView> shadowView_;  // behind the picture, while there is a shadow or a ground
    std::optional<Shadow> shadow_;
    std::optional<ui::Color> groundColor_;
    ui::Size imageSize_;
    std::optional<ArtworkViewStyle> style_;
    std::optional<Look> ownLook_;  // while the artwork's style is shown in its place
};

// In place of what the view showed; animated it fades in.
void showImage(ui::ImageView& view, Ref<ui::Image> image, bool animated, double alpha = 1);

// Has the artwork brought into the view in this size, in place of what the view showed. None leaves it empty.
void showArtwork(ArtworkView& view, const Ref<Artwork>& artwork, ui::Size size, ArtworkLoader& loader,
                 ui::ContentMode uncropped = ui::ContentMode::aspectFit);
void forgetArtwork(ArtworkView& view, ArtworkLoader& loader);

}  // namespace quellan
