#pragma once

#include "kit/artwork/ImageViewProtocol.h"
#include "kit/models/Artwork.h"
#include "platform/controls/NavigationItem.h"
#include "platform/views/ImageView.h"
#include "quellan/views/GradientView.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

// The large header of a page: an image and, below it, the title of the page's navigation item. Ignores touches outside
// of its buttons, so that they reach the list behind it.
class UberHeaderView : public ui::View, public virtual ImageViewProtocol {
public:
    static constexpr double compactImageHeight = 200, regularImageHeight = 350;

    // The image to load: as high as the largest header on this device, or higher if it would be narrower than the page.
    // Artwork of unknown size is loaded in the aspect ratio of the header.
    static ArtworkLoaderConfig artworkConfig(const Artwork& artwork, double pageWidth);

    explicit UberHeaderView(const ui::Rect& frame = {});

    // The observer is called when the title, the margins or the traits may have changed the header's height.
    void setSizeChangeObserver(std::function<void()> observer) { sizeChangeObserver_ = std::move(observer); }

    double imageHeight() const;  // at the current width
    Ref<ui::Image> image() const override { return imageView_->image(); }
    void setImage(Ref<ui::Image> image) override;
    void animateToImage(Ref<ui::Image> image) override;  // fades in unless replacing another image
    std::optional<ui::Color> imageColor() const { return imageContainerView_->backgroundColor(); }  // placeholder color
    void setImageColor(std::optional<ui::Color> color) { imageContainerView_->setBackgroundColor(color); }
    double imageParallaxY() const { return imageParallaxY_; }  // how far the image is moved down in its frame
    void setImageParallaxY(double y);

    double titleHeight() const;  // 0 without title and accessory
    const Ref<ui::NavigationItem>& navigationItem() const { return navigationItem_; }
    void setNavigationItem(Ref<ui::NavigationItem> item);
    ui::EdgeInsets titleLayoutMargins() const { return titleView_->layoutMargins(); }
    void setTitleLayoutMargins(const ui::EdgeInsets& margins);
    Ref<ui::View> titleAccessoryView() const { return titleView_->accessoryView(); }
    void setTitleAccessoryView(Ref<ui::View> view) { titleView_->setAccessoryView(std::move(view)); }

    ui::Size sizeThatFits(ui::Size available) override;  // calculates the height for the current width
    ui::Size intrinsicContentSize() override;
    void layoutSubviews() override;
    ui::View* hitTest(ui::Point point) override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

private:
    void showTitle(const std::optional<std::string>& title);
    void sizeDidChange();

    Ref<ui::View> imageContainerView_;
    Ref<ui::ImageView> imageView_;
    Ref<GradientView> legibilityGradientView_;
    Ref<TitleHeaderView> titleView_;
    double imageParallaxY_ = 0;
    Ref<ui::NavigationItem> navigationItem_;
    ui::Subscription titleSubscription_;
    std::function<void()> sizeChangeObserver_;
};

}  // namespace quellan
