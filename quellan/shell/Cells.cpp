#include "quellan/lockups/BannerCollectionViewCell.h"
#include "quellan/lockups/BrickCollectionViewCell.h"
#include "quellan/lockups/EditableLockupCollectionViewCell.h"
#include "quellan/lockups/InAppPurchaseLockupCollectionViewCell.h"
#include "quellan/lockups/InAppPurchaseShowcaseCollectionViewCell.h"
#include "quellan/lockups/LargeLockupCollectionViewCell.h"
#include "quellan/lockups/MediumLockupCollectionViewCell.h"
#include "quellan/lockups/QuoteCollectionViewCell.h"
#include "quellan/lockups/SmallLockupCollectionViewCell.h"
#include "quellan/podcast/EpisodeCollectionViewCell.h"
#include "quellan/podcast/EpisodeTableViewCell.h"
#include "quellan/podcast/EpisodeWithArtworkCollectionViewCell.h"
#include "quellan/podcast/EpisodeWithArtworkTableViewCell.h"
#include "quellan/product/AnnotationCollectionViewCell.h"
#include "quellan/product/FootnoteCollectionViewCell.h"
#include "quellan/product/LinkCollectionViewCell.h"
#include "quellan/product/ParagraphCollectionViewCell.h"
#include "quellan/product/ProductCapabilityCell.h"
#include "quellan/product/ProductDescriptionCollectionViewCell.h"
#include "quellan/product/ProductPageLinkCollectionViewCell.h"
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

const ModelViewClass* cellsFor(ShelfContentType type) {
    switch (type) {
        case ShelfContentType::smallLockup:
            return &SmallLockupCollectionViewCell::cellClass;
        case ShelfContentType::mediumLockup:
            return &MediumLockupCollectionViewCell::cellClass;
        case ShelfContentType::largeLockup:
            return &LargeLockupCollectionViewCell::cellClass;
        case ShelfContentType::editableLockup:
            return &EditableLockupCollectionViewCell::cellClass;
        case ShelfContentType::inAppPurchaseLockup:
            return &InAppPurchaseNonTiledLockupCollectionViewCell::cellClass;
        case ShelfContentType::inAppPurchaseTiledLockup:
            return &InAppPurchaseTiledLockupCollectionViewCell::cellClass;
        case ShelfContentType::inAppPurchaseShowcase:
            return &InAppPurchaseShowcaseCollectionViewCell::cellClass;
        case ShelfContentType::action:
            return &ActionCollectionViewCell::cellClass;
        case ShelfContentType::editableAction:
            return &ActionCollectionViewTableCell::cellClass;
        case ShelfContentType::artwork:
            return &ArtworkCollectionViewCell::cellClass;
        case ShelfContentType::brick:
            return &BrickCollectionViewCell::cellClass;
        case ShelfContentType::editorialCard:
            return &EditorialCardCollectionViewCell::cellClass;
        case ShelfContentType::quote:
            return &QuoteCollectionViewCell::cellClass;
        case ShelfContentType::banner:
            return &BannerCollectionViewCell::cellClass;
        case ShelfContentType::roundedButton:
            return &RoundedButtonCollectionViewCell::cellClass;
        case ShelfContentType::episode:
            return &EpisodeCollectionViewCell::cellClass;
        case ShelfContentType::episodeWithArtwork:
            return &EpisodeWithArtworkCollectionViewCell::cellClass;
        case ShelfContentType::swipeableEpisode:
            return &EpisodeTableViewCell::cellClass;
        case ShelfContentType::swipeableEpisodeWithArtwork:
            return &EpisodeWithArtworkTableViewCell::cellClass;
        case ShelfContentType::paragraph:
            return &ParagraphCollectionViewCell::cellClass;
        case ShelfContentType::titledParagraph:
            return &TitledParagraphCollectionViewCell::cellClass;
        case ShelfContentType::productDescription:
            return &ProductDescriptionCollectionViewCell::cellClass;
        case ShelfContentType::annotation:
            return &AnnotationCollectionViewCell::cellClass;
        case ShelfContentType::footnote:
            return &FootnoteCollectionViewCell::cellClass;
        case ShelfContentType::link:
            return &LinkCollectionViewCell::cellClass;
        case ShelfContentType::productPageLink:
            return &ProductPageLinkCollectionViewCell::cellClass;
        case ShelfContentType::productCapability:
            return &ProductCapabilityCell::cellClass;
        case ShelfContentType::ratings:
            return &ProductRatingCollectionViewCell::cellClass;
        case ShelfContentType::tapToRate:
            return &ProductTapToRateCollectionViewCell::cellClass;
        case ShelfContentType::reviews:
            return &ProductReviewCollectionViewCell::cellClass;
        case ShelfContentType::reviewActions:
            return &ProductReviewActionsCell::cellClass;
        case ShelfContentType::editorsChoice:
            return &EditorsChoiceCollectionViewCell::cellClass;
        default:
            return nullptr;
    }
}

}  // namespace quellan
