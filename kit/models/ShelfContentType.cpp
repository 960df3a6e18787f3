#include "kit/models/ShelfContentType.h"

#include <iterator>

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

namespace velmora {

namespace {

template <class Model>
bool isA(const ModelProtocol* model) {
    return dynamic_cast<const Model*>(model);
}

struct Type {
    std::string_view name;
    bool (*accepts)(const ModelProtocol*);
};

constexpr Type types[] = {
    {"episode", isA<EpisodeLockup>},
    {"episodeWithArtwork", isA<EpisodeLockup>},
    {"swipeableEpisodeWithArtwork", isA<EpisodeLockup>},
    {"swipeableEpisode", isA<EpisodeLockup>},
    {"smallLockup", isA<Lockup>},
    {"mediumLockup", isA<Lockup>},
    {"largeLockup", isA<Lockup>},
    {"inAppPurchaseLockup", isA<InAppPurchaseLockup>},
    {"inAppPurchaseTiledLockup", isA<InAppPurchaseLockup>},
    {"editableLockup", isA<Lockup>},
    {"action", isA<Action>},
    {"editableAction", isA<Action>},
    {"artwork", isA<Artwork>},
    {"paragraph", isA<Paragraph>},
    {"annotation", isA<Annotation>},
    {"footnote", isA<Footnote>},
    {"titledParagraph", isA<TitledParagraph>},
    {"editorialCard", isA<EditorialCard>},
    {"brick", isA<Brick>},
    {"productCapability", isA<ProductCapability>},
    {"ratings", isA<Ratings>},
    {"tapToRate", isA<TapToRate>},
    {"reviews", isA<Review>},
    {"reviewActions", isA<ReviewActions>},
    {"editorsChoice", isA<EditorsChoice>},
    {"todayCard", isA<TodayCard>},
    {"link", isA<Link>},
    {"quote", isA<Quote>},
    {"framedArtwork", isA<FramedArtwork>},
    {"screenshots", isA<Screenshots>},
    {"appShowcase", isA<AppShowcase>},
    {"inAppPurchaseShowcase", isA<InAppPurchaseShowcase>},
    {"appTrailerLockup", isA<AppTrailersLockup>},
    {"productPageLink", isA<ProductPageLink>},
    {"framedVideo", isA<FramedVideo>},
    {"productDescription", isA<ProductDescription>},
    {"banner", isA<Banner>},
    {"screenshotsLockup", isA<ScreenshotsLockup>},
    {"roundedButton", isA<RoundedButton>},
};
static_assert(std::size(types) == size_t(lastShelfContentType) + 1);

}  // namespace

std::string_view name(ShelfContentType type) { return types[int(type)].name; }

bool isEpisodeType(ShelfContentType type) { return type <= ShelfContentType::swipeableEpisode; }

bool accepts(ShelfContentType type, const Ref<ModelProtocol>& model) { return types[int(type)].accepts(model.get()); }

}  // namespace velmora
