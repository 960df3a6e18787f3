/*
 * Maps shelf content types to the classes of the cells that display them, through a table built at
 * compile time and one lookup function. A caller passes the type of a shelf to modelViewType(),
 * which first rejects types without cells and then returns the class that the table points to. The
 * table holds only addresses and does not change, so lookups share no mutable state. A new content
 * type needs an entry in the table, and the entry has to agree with hasCells(), which guards the
 * lookup.
 */
#include "platform/base/EnumTable.h"
#include "platform/base/Fatal.h"
#include "quellan/lockups/AppShowcaseCollectionViewCell.h"
#include "quellan/lockups/AppTrailerLockupCollectionViewCell.h"
#include "quellan/lockups/BannerCollectionViewCell.h"
#include "quellan/lockups/BrickCollectionViewCell.h"
#include "quellan/lockups/EditableLockupCollectionViewCell.h"
#include "quellan/lockups/InAppPurchaseLockupCollectionViewCell.h"
#include "quellan/lockups/InAppPurchaseShowcaseCollectionViewCell.h"
#include "quellan/lockups/LargeLockupCollectionViewCell.h"
#include "quellan/lockups/MediumLockupCollectionViewCell.h"
#include "quellan/lockups/QuoteCollectionViewCell.h"
#include "quellan/lockups/ScreenshotsLockupCollecionViewCell.h"
#include "quellan/lockups/SmallLockupCollectionViewCell.h"
#include "quellan/podcast/EpisodeModelView.h"
#include "quellan/product/AnnotationCollectionViewCell.h"
#include "quellan/product/FootnoteCollectionViewCell.h"
#include "quellan/product/FramedArtworkCollectionViewCell.h"
#include "quellan/product/FramedVideoCollectionViewCell.h"
#include "quellan/product/LinkCollectionViewCell.h"
#include "quellan/product/ParagraphCollectionViewCell.h"
#include "quellan/product/ProductCapabilityCell.h"
#include "quellan/product/ProductDescriptionCollectionViewCell.h"
#include "quellan/product/ProductPageLinkCollectionViewCell.h"
#include "quellan/product/ScreenshotShelfCollectionViewCell.h"
#include "quellan/product/TitledParagraphCollectionViewCell.h"
#include "quellan/reviews/ProductRatingCollectionViewCell.h"
#include "quellan/reviews/ProductReviewActionsCell.h"
#include "quellan/reviews/ProductReviewCollectionViewCell.h"
#include "quellan/reviews/ProductTapToRateCollectionViewCell.h"
#include "quellan/shelves/ActionCollectionViewCell.h"
#include "quellan/shelves/ActionCollectionViewTableCell.h"
#include "quellan/shelves/ArtworkCollectionViewCell.h"
#include "quellan/shelves/RoundedButtonCollectionViewCell.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"
#include "quellan/store/EditorsChoiceCollectionViewCell.h"
#include "quellan/today/EditorialCardCollectionViewCell.h"

namespace quellan {

namespace {

using enum ShelfContentType;
// The entries are addresses of static members, so the table is ready before any code runs and does
// not depend on the order in which the cell classes are initialized. Variants of the same content
// have separate entries: episode leads to EpisodeCollectionViewCell, but swipeableEpisode to
// EpisodeTableViewCell. todayCard is the one type listed with null, as generic shelves do not show
// Today cards; code that reads the table has to rule it out before it dereferences the entry.
constexpr ui::EnumTable<const ModelViewClass*, lastShelfContentType> cells({
    {episode, &EpisodeCollectionViewCell::cellClass},
    {episodeWithArtwork, &EpisodeWithArtworkCollectionViewCell::cellClass},
    {swipeableEpisodeWithArtwork, &EpisodeWithArtworkTableViewCell::cellClass},
    {swipeableEpisode, &EpisodeTableViewCell::cellClass},
    {smallLockup, &SmallLockupCollectionViewCell::cellClass},
    {mediumLockup, &MediumLockupCollectionViewCell::cellClass},
    {largeLockup, &LargeLockupCollectionViewCell::cellClass},
    {inAppPurchaseLockup, &InAppPurchaseNonTiledLockupCollectionViewCell::cellClass},
    {inAppPurchaseTiledLockup, &InAppPurchaseTiledLockupCollectionViewCell::cellClass},
    {editableLockup, &EditableLockupCollectionViewCell::cellClass},
    {action, &ActionCollectionViewCell::cellClass},
    {editableAction, &ActionCollectionViewTableCell::cellClass},
    {artwork, &ArtworkCollectionViewCell::cellClass},
    {paragraph, &ParagraphCollectionViewCell::cellClass},
    {annotation, &AnnotationCollectionViewCell::cellClass},
    {footnote, &FootnoteCollectionViewCell::cellClass},
    {titledParagraph, &TitledParagraphCollectionViewCell::cellClass},
    {editorialCard, &EditorialCardCollectionViewCell::cellClass},
    {brick, &BrickCollectionViewCell::cellClass},
    {productCapability, &ProductCapabilityCell::cellClass},
    {ratings, &ProductRatingCollectionViewCell::cellClass},
    {tapToRate, &ProductTapToRateCollectionViewCell::cellClass},
    {reviews, &ProductReviewCollectionViewCell::cellClass},
    {reviewActions, &ProductReviewActionsCell::cellClass},
    {editorsChoice, &EditorsChoiceCollectionViewCell::cellClass},
    {todayCard, nullptr},
    {link, &LinkCollectionViewCell::cellClass},
    {quote, &QuoteCollectionViewCell::cellClass},
    {framedArtwork, &FramedArtworkCollectionViewCell::cellClass},
    {screenshots, &ScreenshotShelfCollectionViewCell::cellClass},
    {appShowcase, &AppShowcaseCollectionViewCell::cellClass},
    {inAppPurchaseShowcase, &InAppPurchaseShowcaseCollectionViewCell::cellClass},
    {appTrailerLockup, &AppTrailerLockupCollectionViewCell::cellClass},
    {productPageLink, &ProductPageLinkCollectionViewCell::cellClass},
    {framedVideo, &FramedVideoCollectionViewCell::cellClass},
    {productDescription, &ProductDescriptionCollectionViewCell::cellClass},
    {banner, &BannerCollectionViewCell::cellClass},
    {screenshotsLockup, &ScreenshotsLockupCollecionViewCell::cellClass},
    {roundedButton, &RoundedButtonCollectionViewCell::cellClass},
});

}  // namespace

// Returns a reference to the shared class object, not a copy, so the result stays valid for the
// whole run and repeated calls for one type give the same object. For smallLockup, for example, it
// is SmallLockupCollectionViewCell::cellClass itself.
const ModelViewClass& modelViewType(ShelfContentType type) {
    // This has to come before the lookup: the table's entry for todayCard is null, and the next
    // line would dereference it. Such a type in a generic shelf is treated as a programming error,
    // not as a shelf to leave empty.
    if (!hasCells(type)) ui::fatal("Today card found in generic shelf");
    return *cells[type];
}

}  // namespace quellan
