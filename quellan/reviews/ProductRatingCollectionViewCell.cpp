/*
 * Draws a product's average rating, the number of ratings and five bars for their distribution, in
 * a compact or a one-line arrangement. apply() fills the labels and bars and keeps a snapshot of
 * the page, which the later layout pass reads to choose the arrangement. size() makes the same
 * choice with the same test, so the two must change together. In both arrangements the average is
 * placed first, as other views are positioned from its baseline and frame.
 */
#include "quellan/reviews/ProductRatingCollectionViewCell.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "platform/graphics/Canvas.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr int highestRating = 5;
constexpr double captionSize = 15;
constexpr ui::Color averageColor{74 / 255.0, 74 / 255.0, 79 / 255.0};
constexpr ui::Color barColor{0.5256144, 0.5262296, 0.5444857};
constexpr ui::Color trackColor{233 / 255.0, 233 / 255.0, 235 / 255.0};

constexpr double height = 75, heightOnOneLine = 43;
constexpr double top = 5, topOnOneLine = 1;  // of the average's digits
constexpr double captionGap = 10;            // between the average and the caption beside it
constexpr double captionSpace = 23;          // between the baselines of the average and the caption below it
constexpr double rowsHeight = 44, rowsGap = 12, rowsAdditionalWidth = 50;
constexpr double starsEnd = 38, barStart = 50;

// The canvas has scale 1, so the bitmap has one pixel for each unit of the size.
Ref<ui::Image> barImage(ui::Color color) {
    constexpr ui::Size size{1, 2};
    auto bitmap = make<ui::Bitmap>(int(size.width), int(size.height));
    ui::Canvas canvas(bitmap, 1);
    canvas.setFillColor(color);
    canvas.fill(ui::Rect({}, size));
    return make<ui::Image>(bitmap);
}

}  // namespace

RatingRowView::RatingRowView(int stars) {
    // Made on first use and shared by all rows. The references bind to heap objects that are never
    // deleted, so no destructor runs for them at exit.
    static const auto& trackImage = *new auto(barImage(trackColor));
    static const auto& progressImage = *new auto(barImage(barColor));
    ratingView_->setStarSize(StarSize::xxxSmall);
    ratingView_->setShowsEmptyStars(false);
    ratingView_->setRating(stars);
    ratingView_->setTintColor(barColor);
    barView_->setTrackImage(trackImage);
    barView_->setProgressImage(progressImage);
    barView_->setClipsToBounds(true);
    barView_->setLayoutDirectionOverride(ui::LayoutDirection::leftToRight);  // as the stars are always on the left
    addSubviews({ratingView_, barView_});
}

void RatingRowView::layoutSubviews() {
    ui::Rect area = bounds();
    ui::Size stars = ratingView_->sizeThatFits(area.size());
    // The stars end at 38 whatever their width, so the rows align: stars 30 wide start at 8, and
    // the bar follows at 50.
    ratingView_->setFrame({{starsEnd - stars.width, area.midY() - stars.height / 2}, stars});
    // A row narrower than 50 would give a negative width without the max().
    ui::Size bar = barView_->sizeThatFits({std::max(area.width - barStart, 0.0), area.height});
    barView_->setFrame({{barStart, area.midY() - bar.height / 2}, bar});
    // Half the height makes the ends round; the clipping set in the constructor applies this to
    // the bar's content.
    barView_->setCornerRadius(bar.height / 2);
}

constinit const ModelViewClass ProductRatingCollectionViewCell::cellClass =
    modelViewClass<ProductRatingCollectionViewCell>("ProductRatingCollectionViewCell");

std::optional<double> ProductRatingCollectionViewCell::spaceBelow(std::optional<ShelfContentType>, bool,
                                                                  const PageTraitEnvironment& page,
                                                                  ModelViewLayoutAxis) {
    return Dimension::bodySpace16.value(page.traitCollection());
}

ui::Size ProductRatingCollectionViewCell::size(const Ratings&, ui::Size fitting, bool,
                                               const PageTraitEnvironment& page) {
    return {fitting.width, isRegularPad(page.traitCollection()) ? heightOnOneLine : height};
}

// The order matters: apply() pairs the rows with ratingCounts by index alone.
ProductRatingCollectionViewCell::ProductRatingCollectionViewCell()
    : ratingRows_{make<RatingRowView>(5), make<RatingRowView>(4), make<RatingRowView>(3), make<RatingRowView>(2),
                  make<RatingRowView>(1)} {
    currentRatingLabel_->setFont(FontUseCase::productRatingShelfRating.font(ui::systemTextTraits()));
    currentRatingLabel_->setTextColor(averageColor);
    outOfRatingLabel_->setFont(ui::Font::system(captionSize, ui::FontWeight::bold));
    outOfRatingLabel_->setTextColor(Theme::secondaryTextColor);
    outOfRatingLabel_->setTextAlignment(ui::TextAlignment::center);
    ratingCountLabel_->setFont(ui::Font::system(captionSize));
    ratingCountLabel_->setTextColor(Theme::secondaryTextColor);
    contentView().addSubview(currentRatingLabel_);
    for (const auto& row : ratingRows_) contentView().addSubview(row);
    contentView().addSubviews({ratingCountLabel_, outOfRatingLabel_});
}

void ProductRatingCollectionViewCell::apply(Ratings& ratings, ModelViewLayoutAxis, bool, const Hints&,
                                            const PageTraitEnvironment& page) {
    currentRatingLabel_->setAttributedText(
        ui::AttributedString(localizedString("RATING_FORMAT", ui::fixedText(ratings.average, 1)), {.kerning = -1}));
    outOfRatingLabel_->setText(localizedString("RATING_MAX_CAPTION", ui::numberText(highestRating)));
    // A count of exactly 1 takes the singular text; 0 takes the plural one.
    ratingCountLabel_->setText(
        localizedString(ratings.totalCount == 1 ? "RATING_COUNT_ONE_FORMAT" : "RATING_COUNT_FORMAT",
                        ui::numberText(ratings.totalCount)));
    const auto& counts = ratings.ratingCounts;
    // The bars need one count for each row and a total above 0, which also avoids a division by
    // zero. With 60 of 100 ratings in the first count, the top bar is at 0.6. Otherwise all bars
    // go to 0, so a reused cell doesn't keep its old ones.
    bool isKnown = counts && counts->size() == ratingRows_.size() && ratings.totalCount > 0;
    for (size_t i = 0; i < ratingRows_.size(); ++i)
        ratingRows_[i]->setRatingProportion(isKnown ? float((*counts)[i]) / float(ratings.totalCount) : 0);
    page_ = page.snapshotPageTraitEnvironment();
    setNeedsLayout();
}

void ProductRatingCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    // Before apply() there is no page, and the compact layout is taken, as it doesn't read page_.
    bool isOnOneLine = page_ && isRegularPad(page_->traitCollection());
    double topOfDigits = area.y + (isOnOneLine ? topOnOneLine : top);
    // Uses the capital height, so that the digits themselves, not the label's frame, start at
    // topOfDigits. With a capital height of 30 and an area at 0, the compact baseline is at 5 + 30
    // = 35.
    double baseline = topOfDigits + currentRatingLabel_->font().capHeight();
    placeLabel(*currentRatingLabel_, {area.x, baseline}, currentRatingLabel_->sizeThatFits(area.size()));
    isOnOneLine ? layOutOnOneLine(area, topOfDigits, baseline) : layOutCompact(area, topOfDigits, baseline);
}

// The number of ratings is at the end of the page's first column, the bars are in the second.
void ProductRatingCollectionViewCell::layOutOnOneLine(const ui::Rect& area, double top, double baseline) {
    placeLabel(*outOfRatingLabel_, {currentRatingLabel_->frame().maxX() + captionGap, baseline},
               outOfRatingLabel_->sizeThatFits(area.size()));
    double column = page_->pageColumnWidth();
    ui::Size count = ratingCountLabel_->sizeThatFits(area.size());
    // Aligned by its right edge: in a column of 300, a count 80 wide starts at 220.
    placeLabel(*ratingCountLabel_, {area.x + column - count.width, baseline}, count);
    double start = area.x + column + page_->pageColumnMargin();
    // At most one column wide, and never negative. With columns of 300, a margin of 20 and an area
    // 500 wide, the rows start at 320 and get 180.
    layOutRows({start, top, std::clamp(area.maxX() - start, 0.0, column), baseline - area.y});
}

void ProductRatingCollectionViewCell::layOutCompact(const ui::Rect& area, double top, double baseline) {
    const ui::Rect average = currentRatingLabel_->frame();
    // The centred caption gets the width of the average, which puts it in the middle below the
    // digits.
    placeLabel(*outOfRatingLabel_, {area.x, baseline + captionSpace},
               {average.width, outOfRatingLabel_->sizeThatFits(area.size()).height});
    // The rows take the right half of the area and 50 more, unless the average needs the space. In
    // an area from 0 to 350 they start at 125; an average that ends at 120 moves them to 132.
    double start = std::max(average.maxX() + rowsGap, area.maxX() - area.width / 2 - rowsAdditionalWidth);
    layOutRows({start, top, std::max(area.maxX() - start, 0.0), rowsHeight});
    ui::Size count = ratingCountLabel_->sizeThatFits(area.size());
    // Placed by its frame in the bottom right corner, not by a baseline, so it depends on the
    // cell's height.
    ratingCountLabel_->setFrame({{area.maxX() - count.width, area.maxY() - count.height}, count});
}

void ProductRatingCollectionViewCell::layOutRows(const ui::Rect& area) {
    // In the compact layout, the height of 44 is split into five rows of 8.8.
    double height = area.height / double(ratingRows_.size()), y = area.y;
    for (const auto& row : ratingRows_) {
        row->setFrame({area.x, y, area.width, height});
        y += height;
    }
}

}  // namespace quellan
