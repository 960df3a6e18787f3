/*
 * Maps each shelf content type to its name and to the model class that its items must have. One
 * constant table holds both, and the three public functions only look up a type's row in it. The
 * class check in a row is a pointer to an instance of isA, which tests the model at run time. That
 * test needs complete classes, so the header of each model class in the table must be included
 * here.
 */
#include "kit/models/ShelfContentType.h"

#include "kit/actions/Action.h"
#include "kit/models/Annotation.h"
#include "kit/models/AppShowcase.h"
#include "kit/models/Artwork.h"
#include "kit/models/Banner.h"
#include "kit/models/Brick.h"
#include "kit/models/EditorialCard.h"
#include "kit/models/EditorsChoice.h"
#include "kit/models/EpisodeLockup.h"
#include "kit/models/FramedMedia.h"
#include "kit/models/InAppPurchaseLockup.h"
#include "kit/models/Link.h"
#include "kit/models/Paragraph.h"
#include "kit/models/ProductCapability.h"
#include "kit/models/Quote.h"
#include "kit/models/Ratings.h"
#include "kit/models/Review.h"
#include "kit/models/RoundedButton.h"
#include "kit/models/Screenshots.h"
#include "kit/models/TodayCard.h"
#include "platform/base/EnumTable.h"

namespace velmora {

namespace {

// Null yields false, as dynamic_cast keeps it null. Derived classes pass: smallLockup accepts an
// InAppPurchaseLockup, which is also a Lockup, whereas inAppPurchaseLockup rejects a plain Lockup.
template <class Model>
bool isA(const ModelProtocol* model) {
    return dynamic_cast<const Model*>(model);
}

struct Type {
    std::string_view name;
    // Also serves to identify the model class, see isEpisodeType().
    bool (*accepts)(const ModelProtocol*);
};

using enum ShelfContentType;
// A new content type needs a row here, and lastShelfContentType must remain the last enumerator.
// Types that share a model class, such as episode and swipeableEpisode, still need different
// names, because the name is also the reuse identifier of their cells.
constexpr ui::EnumTable<Type, lastShelfContentType> types({
    {episode, {"episode", isA<EpisodeLockup>}},
    {episodeWithArtwork, {"episodeWithArtwork", isA<EpisodeLockup>}},
    {swipeableEpisodeWithArtwork, {"swipeableEpisodeWithArtwork", isA<EpisodeLockup>}},
    {swipeableEpisode, {"swipeableEpisode", isA<EpisodeLockup>}},
    {smallLockup, {"smallLockup", isA<Lockup>}},
    {mediumLockup, {"mediumLockup", isA<Lockup>}},
    {largeLockup, {"largeLockup", isA<Lockup>}},
    {inAppPurchaseLockup, {"inAppPurchaseLockup", isA<InAppPurchaseLockup>}},
    {inAppPurchaseTiledLockup, {"inAppPurchaseTiledLockup", isA<InAppPurchaseLockup>}},
    {editableLockup, {"editableLockup", isA<Lockup>}},
    {action, {"action", isA<Action>}},
    {editableAction, {"editableAction", isA<Action>}},
    {artwork, {"artwork", isA<Artwork>}},
    {paragraph, {"paragraph", isA<Paragraph>}},
    {annotation, {"annotation", isA<Annotation>}},
    {footnote, {"footnote", isA<Footnote>}},
    {titledParagraph, {"titledParagraph", isA<TitledParagraph>}},
    {editorialCard, {"editorialCard", isA<EditorialCard>}},
    {brick, {"brick", isA<Brick>}},
    {productCapability, {"productCapability", isA<ProductCapability>}},
    {ratings, {"ratings", isA<Ratings>}},
    {tapToRate, {"tapToRate", isA<TapToRate>}},
    {reviews, {"reviews", isA<Review>}},
    {reviewActions, {"reviewActions", isA<ReviewActions>}},
    {editorsChoice, {"editorsChoice", isA<EditorsChoice>}},
    {todayCard, {"todayCard", isA<TodayCard>}},
    {link, {"link", isA<Link>}},
    {quote, {"quote", isA<Quote>}},
    {framedArtwork, {"framedArtwork", isA<FramedArtwork>}},
    {screenshots, {"screenshots", isA<Screenshots>}},
    {appShowcase, {"appShowcase", isA<AppShowcase>}},
    {inAppPurchaseShowcase, {"inAppPurchaseShowcase", isA<InAppPurchaseShowcase>}},
    {appTrailerLockup, {"appTrailerLockup", isA<AppTrailersLockup>}},
    {productPageLink, {"productPageLink", isA<ProductPageLink>}},
    {framedVideo, {"framedVideo", isA<FramedVideo>}},
    {productDescription, {"productDescription", isA<ProductDescription>}},
    {banner, {"banner", isA<Banner>}},
    {screenshotsLockup, {"screenshotsLockup", isA<ScreenshotsLockup>}},
    {roundedButton, {"roundedButton", isA<RoundedButton>}},
});

}  // namespace

std::string_view name(ShelfContentType type) { return types[type].name; }

// Compares function pointers, so the four rows with isA<EpisodeLockup> yield true without being
// listed here. A row that checks for a class derived from EpisodeLockup would yield false, since
// that is a different function.
bool isEpisodeType(ShelfContentType type) { return types[type].accepts == isA<EpisodeLockup>; }

bool accepts(ShelfContentType type, const Ref<ModelProtocol>& model) { return types[type].accepts(model.get()); }

}  // namespace velmora
