/*
 * Fills and lays out a card for a single app: a small icon, a large title and, if there is no
 * artwork, a background made from the same icon. apply() lets the base class work first and then
 * puts its own title and icon on top of that result. The two background hooks both begin by
 * removing the enlarged icon of an earlier card, so a reused cell holds at most one. Both icons
 * are fetched through the loader, and forgetArtworkFetch() gives up both fetches.
 */
#include "quellan/today/BrandedAppTodayCardCollectionViewCell.h"

#include <numbers>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "platform/graphics/Pixels.h"
#include "platform/views/Device.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/GradientView.h"

namespace quellan {

namespace {

// The size of the title depends on the device, not on the user's text size.
struct TitleMetrics {
    // In each set, lineHeight is smaller than fontSize, which draws the lines of a long title
    // closely together, and baselineOffset is negative.
    double fontSize, lineHeight, baselineOffset, topSpace;  // topSpace: from the icon to the title's baseline
};

// Phones from 414 wide get the largest title and phones below 375 the smallest. Widths between
// them, such as 390, and tablets of any width fall through to the last set.
TitleMetrics titleMetrics() {
    double width = ui::Screen::main().referenceBounds().width;
    if (ui::Device::current().idiom() != ui::InterfaceIdiom::tablet) {
        if (width >= 414) return {60, 49, -11, 80};
        if (width < 375) return {46, 38, -8, 60};
    }
    return {54, 44, -10, 70};
}

// Equal minimum and maximum line heights fix each line to that height, for example 49 for a font
// size of 60.
ui::AttributedString titleText(const std::string& title) {
    TitleMetrics metrics = titleMetrics();
    return {title,
            {.font = ui::Font::system(metrics.fontSize, ui::FontWeight::heavy),
             .paragraph =
                 ui::ParagraphStyle{.minimumLineHeight = metrics.lineHeight, .maximumLineHeight = metrics.lineHeight},
             .baselineOffset = metrics.baselineOffset}};
}

// The cast is not checked at run time, so `media` must be the branded single app kind, the one
// cellClass is registered for. The result refers into `media` and must not outlive it.
const Ref<Artwork>& iconOf(const TodayCardMediaWithArtwork& media) {
    return static_cast<const TodayCardMediaBrandedSingleApp&>(media).icon;
}

}  // namespace

// The background without artwork: the icon, enlarged and rotated, in the upper corner opposite the small icon.
class BrandedAppTodayCardCollectionViewCell::NoArtBackgroundView : public ui::View {
public:
    static constexpr ui::Size imageSize{230, 230};

    // The gradient is added after the image and therefore tints it from the front.
    NoArtBackgroundView() : imageView_(make<ui::ImageView>()), gradientView_(make<GradientView>()) {
        imageView_->setAlpha(0.4);
        imageView_->setClipsToBounds(true);
        imageView_->layer().setCachesImage(true);
        constexpr double gray = 121 / 255.0;
        gradientView_->gradientLayer().setColors({{ui::Color::clear(), ui::Color{gray, gray, gray, 0.5}}});
        addSubviews({imageView_, gradientView_});
    }

    const Ref<ui::ImageView>& imageView() const { return imageView_; }

    // Only one of the two radii is ever set, and the other goes back to 0 so that they do not add
    // up. Round icons use the plain radius, other styles the continuous one, and no style means
    // square corners.
    void setStyle(std::optional<ArtworkStyle> style) {
        double radius = style ? iconCornerRadius(*style, imageSize) : 0;
        bool isArc = style == ArtworkStyle::round;
        imageView_->setCornerRadius(isArc ? radius : 0);
        imageView_->setContinuousCornerRadius(isArc ? 0 : radius);
    }

    void layoutSubviews() override {
        constexpr ui::Point middle{36, 128};  // distance from the corner
        constexpr double angle = std::numbers::pi / 6;
        View::layoutSubviews();
        gradientView_->setFrame(bounds());
        // In a view 300 wide, read from left to right, the centre is at x = 300 - 36 = 264. Half
        // of the image is 115 wide, so it runs past the side. From right to left, both the side
        // and the 30 degree turn are reversed.
        bool isLeft = layoutDirection() == ui::LayoutDirection::rightToLeft;
        imageView_->setBounds({{}, imageSize});
        imageView_->setCenter({isLeft ? bounds().x + middle.x : bounds().maxX() - middle.x, middle.y});
        imageView_->setTransform(ui::Transform::rotation(isLeft ? angle : -angle));
    }

private:
    const Ref<ui::ImageView> imageView_;
    const Ref<GradientView> gradientView_;
};

// constinit has the value built at compile time, so code that runs during static initialization
// can already use it.
constinit const TodayCardClass BrandedAppTodayCardCollectionViewCell::cellClass =
    todayCardClass<BrandedAppTodayCardCollectionViewCell>("TodayCardMediaBrandedSingleApp");

// The font use case is cleared because titleText() brings its own font, which must not follow the
// user's text size.
BrandedAppTodayCardCollectionViewCell::BrandedAppTodayCardCollectionViewCell()
    : iconArtworkView_(ArtworkView::iconArtworkView()) {
    titleLabel().setFontUseCase(std::nullopt);
    headingLabel().setHidden(true);
    iconArtworkView_->setShadow(lockupIconShadow);
    contentView().addSubview(iconArtworkView_);
}

BrandedAppTodayCardCollectionViewCell::~BrandedAppTodayCardCollectionViewCell() = default;

// The base class has to run first, so that the attributed title set here is the one that stays. A
// card without a title keeps whatever the base class has set.
void BrandedAppTodayCardCollectionViewCell::apply(const TodayCard& card, const TodayCardMediaWithArtwork& media,
                                                  TodayCardSizeCategory category, const PageTraitEnvironment& page,
                                                  ArtworkLoader& loader) {
    TodayCardCollectionViewCellWithBackground::apply(card, media, category, page, loader);
    if (card.title) titleLabel().setAttributedText(titleText(*card.title));
    showArtwork(*iconArtworkView_, iconOf(media), iconArtworkSize, loader);
}

// Drops the small icon's fetch and the whole enlarged background, then lets the base class drop
// its own fetches.
void BrandedAppTodayCardCollectionViewCell::forgetArtworkFetch(ArtworkLoader& loader) {
    forgetArtwork(*iconArtworkView_, loader);
    removeNoArtBackground(loader);
    TodayCardCollectionViewCellWithBackground::forgetArtworkFetch(loader);
}

// Background.

std::vector<Ref<ui::View>> BrandedAppTodayCardCollectionViewCell::animatedContentViews() const {
    // The enlarged icon joins the base class's views only while it exists, so the list can differ
    // from card to card.
    auto views = TodayCardCollectionViewCellWithBackground::animatedContentViews();
    if (noArtBackgroundView_) views.push_back(noArtBackgroundView_);
    return views;
}

void BrandedAppTodayCardCollectionViewCell::applyBackgroundArtwork(const Artwork& artwork,
                                                                   TodayCardSizeCategory category,
                                                                   const PageTraitEnvironment& page,
                                                                   ArtworkLoader& loader) {
    // The cell may still show the enlarged icon of a card without artwork.
    removeNoArtBackground(loader);
    TodayCardCollectionViewCellWithBackground::applyBackgroundArtwork(artwork, category, page, loader);
}

void BrandedAppTodayCardCollectionViewCell::applyMissingBackgroundArtwork(const TodayCardMediaWithArtwork& media,
                                                                          ArtworkLoader& loader) {
    // The old view goes first, since the assignment below would otherwise lose track of it while
    // it is still a subview. The new one is added after the base class has run, so it lies in
    // front of what is in the background by then. The icon is requested again at 230 by 230, apart
    // from the 88 by 88 one, and must not be null.
    removeNoArtBackground(loader);
    TodayCardCollectionViewCellWithBackground::applyMissingBackgroundArtwork(media, loader);
    noArtBackgroundView_ = make<NoArtBackgroundView>();
    noArtBackgroundView_->setStyle(iconOf(media)->style);
    backgroundView()->addSubview(noArtBackgroundView_);
    fadeInWith(iconOf(media)->config(NoArtBackgroundView::imageSize, ui::ContentMode::scaleToFill),
               noArtBackgroundView_->imageView(), loader);
}

// Can be called at any time: without such a view it does nothing. The member is emptied first, and
// the fetch is forgotten before the view is let go, so that no late image is delivered to it.
void BrandedAppTodayCardCollectionViewCell::removeNoArtBackground(ArtworkLoader& loader) {
    auto view = std::exchange(noArtBackgroundView_, nullptr);
    if (!view) return;
    loader.forgetFetch(view->imageView());
    view->removeFromSuperview();
}

// Layout. The icon has the same distance from the top and from the side.

void BrandedAppTodayCardCollectionViewCell::layoutLabels(ui::Rect& area) {
    // area.x is used for both coordinates. With area.x = 20 the icon ends at 20 + 88 = 108, and
    // the largest title then has its baseline at 108 + 80 - 11 = 177.
    iconArtworkView_->setFrame(ui::mirrored({{area.x, area.x}, iconArtworkSize}, area, layoutDirection()));
    TitleMetrics metrics = titleMetrics();
    double baseline = iconArtworkView_->frame().maxY() + metrics.topSpace + metrics.baselineOffset;
    // The lower limit of 0 keeps the height from going negative when the area is shorter than the
    // icon's bottom edge.
    ui::Size room{area.width, std::max(area.height - iconArtworkView_->frame().maxY(), 0.0)};
    placeLabel(titleLabel(), {area.x, baseline}, {area.width, titleLabel().sizeThatFits(room).height});
    // What follows starts at the title's last baseline, not at its frame's bottom. If the title
    // ends at 230 with its baseline 12 above that, and area.y is 20, the inset is 198 and the new
    // top is 218.
    area = area.inset({titleLabel().frame().maxY() - titleLabel().lastBaselineFromBottom() - area.y, 0, 0, 0});
}

}  // namespace quellan
