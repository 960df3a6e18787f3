/*
 * Shows a card over a background image that is larger than the card and is partly cut off at its
 * edges. The size of the collapsed card comes from the page, and the frame and crop of the image
 * follow from that size. apply() requests the image in this size and hides the views until it
 * arrives, unless a cached one can stand in. imageSize_ carries the requested size from apply() to
 * layoutBackgrounds(), which runs again when the image arrives. forgetArtworkFetch() brings the
 * cell back to a visible state without an image, ready for reuse.
 */
#include "quellan/today/TodayCardCollectionViewCellWithBackground.h"

#include <algorithm>
#include <cmath>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "platform/layers/Animation.h"

namespace quellan {

namespace {

// The frame starts above and to the left of the card and ends beyond its bottom edge.
struct BackgroundArtworkLayout {
    ui::Rect frame;  // of the image in the collapsed card
    ui::ContentMode crop;
};

// An unspecified size class counts as compact too.
bool isCompact(const ui::TraitCollection& traits) { return traits.horizontalSizeClass != ui::SizeClass::regular; }

// Images are designed with a height of 2160 units, of which a collapsed card shows 1810. Each image has three crops of
// different widths: the narrowest one that fills the card is used. An expanded card shows the image in full height.
BackgroundArtworkLayout backgroundArtworkLayout(ui::Size card, std::optional<double> expandedWidth = {}) {
    constexpr double imageHeight = 2160, shownHeight = 1810, bleed = 175;
    constexpr std::pair<double, ui::ContentMode> crops[] = {
        {1646, ui::ContentMode::center}, {2806, ui::ContentMode::top}, {3524, ui::ContentMode::aspectFill}};
    double unit = card.height / shownHeight, left = std::round(bleed * unit / 2);
    // A collapsed card needs `left` in addition to its width, as the frame starts left of the
    // card. For example, a card of 300 by 362 has a unit of 0.2 and needs 18 + 300 = 318. The
    // crops are 329, 561 and 705 wide, so the first is used, and the frame is (-18, -35, 329,
    // 432).
    double needed = expandedWidth.value_or(left + card.width);
    auto crop = std::ranges::find_if(crops, [&](const auto& each) { return std::round(each.first * unit) >= needed; });
    // If no crop is wide enough, the widest is used, and std::max() below stretches its frame: a
    // card of 800 by 362 gets a width of 818 instead of 705.
    if (crop == std::end(crops)) --crop;
    return {{-left, -std::round(bleed * unit), std::max(std::round(crop->first * unit), needed),
             std::round(imageHeight * unit)},
            crop->second};
}

// In compact widths, cards have a fixed aspect ratio up to a maximum height.
ui::Size collapsedSize(TodayCardSizeCategory category, const PageTraitEnvironment& page, double width) {
    // The decimal point prevents an integer division, which would give 1. A width of 335 without
    // margins gives a height of 411.9, rounded to 412 at a scale of 2; a width of 500 would give
    // 615 and is limited to 566.
    constexpr double ratio = 905 / 736.0, greatestHeight = 566;
    ui::TraitCollection traits = page.traitCollection();
    if (!isCompact(traits)) return page.todayPageCardSize(category);
    ui::EdgeInsets margins = page.todayPageMarginInsets();
    width -= margins.left + margins.right;
    // A scale of 0 would turn the height into NaN, so the screen's scale replaces it.
    double scale = traits.displayScale > 0 ? traits.displayScale : ui::Screen::main().scale();
    return {width, std::min(std::round(width * ratio * scale) / scale, greatestHeight)};
}

}  // namespace

// constinit guarantees that the class is ready before any dynamic initializer runs.
constinit const TodayCardClass TodayCardCollectionViewCellWithBackground::cellClass =
    todayCardClass<TodayCardCollectionViewCellWithBackground>("TodayCardArtwork");

ui::Size TodayCardCollectionViewCellWithBackground::size(const TodayCard&, const TodayCardMediaWithArtwork&,
                                                         bool isExpanded, TodayCardSizeCategory category,
                                                         const PageTraitEnvironment& page, ui::Size fitting) {
    ui::Size card = collapsedSize(category, page, fitting.width);
    if (!isExpanded) return card;
    // The height of the image depends only on the collapsed card, so the expanded width isn't
    // passed: a collapsed height of 362 becomes 432.
    return {fitting.width, backgroundArtworkLayout(card).frame.height};
}

TodayCardCollectionViewCellWithBackground::TodayCardCollectionViewCellWithBackground()
    : imageBackgroundView_(make<ui::ImageView>()) {
    imageBackgroundView_->setContentMode(ui::ContentMode::aspectFill);
    backgroundView()->addSubview(imageBackgroundView_);
}

void TodayCardCollectionViewCellWithBackground::apply(const TodayCard& card, const TodayCardMediaWithArtwork& media,
                                                      TodayCardSizeCategory category, const PageTraitEnvironment& page,
                                                      ArtworkLoader& loader) {
    showTexts(card, page);
    if (!media.artwork) return applyMissingBackgroundArtwork(media, loader);
    // A color of the card itself takes precedence over that of the artwork.
    if (!card.backgroundColor && media.artwork->backgroundColor)
        backgroundView()->setBackgroundColor(media.artwork->backgroundColor);
    applyBackgroundArtwork(*media.artwork, category, page, loader);
}

// Image.

void TodayCardCollectionViewCellWithBackground::applyBackgroundArtwork(const Artwork& artwork,
                                                                       TodayCardSizeCategory category,
                                                                       const PageTraitEnvironment& page,
                                                                       ArtworkLoader& loader) {
    // The page's width is used instead of bounds(), so the request doesn't depend on an earlier
    // layout of the cell.
    ui::Size card = collapsedSize(category, page, page.pageContainerSize().width);
    auto [frame, crop] =
        backgroundArtworkLayout(card, isExpanded() ? std::optional(page.pageContainerSize().width) : std::nullopt);
    // Must be set before the fetch, since layoutBackgrounds() reads it once there is an image.
    imageSize_ = frame.size();
    fadeInWith(artwork.config(imageSize_, crop), imageBackgroundView_, loader);
}

void TodayCardCollectionViewCellWithBackground::applyMissingBackgroundArtwork(const TodayCardMediaWithArtwork&,
                                                                              ArtworkLoader& loader) {
    // The qualified call bypasses overrides in subclasses, so only the background image is dropped
    // here.
    TodayCardCollectionViewCellWithBackground::forgetArtworkFetch(loader);
}

void TodayCardCollectionViewCellWithBackground::forgetArtworkFetch(ArtworkLoader& loader) {
    imageBackgroundView_->setImage(nullptr);
    loader.forgetFetch(imageBackgroundView_);
    // The forgotten fetch may have left the views hidden, and nothing else would show them again.
    showContentViews();
}

void TodayCardCollectionViewCellWithBackground::layoutBackgrounds() {
    // Goes first, because it makes the image view fill the card, which the frame below replaces.
    TodayCardCollectionViewCell::layoutBackgrounds();
    if (!imageBackgroundView_->image()) return;
    auto [width, height] = imageSize_;
    imageBackgroundView_->setFrame(isExpanded() ? ui::Rect(0, 0, std::max(width, bounds().width), height)
                                                : backgroundArtworkLayout(bounds().size()).frame);
}

// Fading in.

void TodayCardCollectionViewCellWithBackground::fadeInWith(const ArtworkLoaderConfig& artwork,
                                                           const Ref<ui::ImageView>& view, ArtworkLoader& loader) {
    Ref<ui::Image> cachedImage = loader.closestCachedImage(artwork);
    view->setImage(cachedImage);
    cachedImage ? showContentViews() : hideContentViews();
    // The weak references let the cell and the view go away during the fetch. `appears` records
    // whether the views were hidden when the fetch began.
    auto show = [self = Weak<TodayCardCollectionViewCellWithBackground>(this), shown = Weak<ui::ImageView>(view),
                 appears = !cachedImage](const Ref<ui::Image>& image, const Ref<ui::Error>&) {
        auto cell = self.lock();
        auto view = shown.lock();
        if (!cell || !view) return;
        // After a failure, a cached image stays, and the card still fades in below instead of
        // remaining hidden.
        if (image) view->setImage(image);
        cell->layoutBackgrounds();
        if (appears) cell->animateContentViews();
    };
    loader.fetchArtwork(artwork, ResourceLoadReason::display, show, view);
}

// Hiding, showing and fading all use this list, so an override changes the three together.
std::vector<Ref<ui::View>> TodayCardCollectionViewCellWithBackground::animatedContentViews() const {
    return {imageBackgroundView_, contentView()};
}

void TodayCardCollectionViewCellWithBackground::hideContentViews() {
    for (const auto& view : animatedContentViews()) {
        view->layer().removeAllAnimations();
        view->setHidden(true);
    }
}

void TodayCardCollectionViewCellWithBackground::showContentViews() {
    for (const auto& view : animatedContentViews()) {
        view->layer().removeAllAnimations();
        view->setAlpha(1);
        view->setHidden(false);
    }
}

void TodayCardCollectionViewCellWithBackground::animateContentViews() {
    constexpr double duration = 0.15;
    auto views = animatedContentViews();
    // The start values must take effect at once, even if the caller is animating; only the change
    // to 1 is to be seen.
    ui::withoutAnimation([&] {
        for (const auto& view : views) {
            view->setAlpha(0);
            view->setHidden(false);
        }
    });
    ui::animate(duration, {.allowsTouches = true}, [&] {
        for (const auto& view : views) view->setAlpha(1);
    });
}

}  // namespace quellan
