#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/models/ModelProtocol.h"
#include "kit/models/TolmId.h"

namespace velmora {

struct OfferDisplayProperties;
struct Paragraph;
struct Screenshots;
struct Video;

// An item with its icon, texts and offer button: an app, a podcast, an episode. Texts are displayed literally: remove
// tags and surrounding line breaks from texts of a feed.
struct Lockup : ArtworkModelProtocol {
    TolmId tolmId;
    std::optional<std::string> title;
    std::optional<std::vector<std::string>> subtitles;  // front(): an app's developer; back(): a podcast's provider
    std::optional<std::string> ordinal;                 // the position in a chart
    std::optional<std::string> subtitle;                // a short description for the install page
    std::optional<std::string> tagline;

    Ref<OfferDisplayProperties> offerDisplayProperties;
    // Performed in every state of an app, also while the button says "Open": use an OfferAction or AppStateAction.
    Ref<Action> buttonAction;
    Sender clickSender;

    std::vector<Ref<Screenshots>> screenshots;  // only the first element is shown
    Ref<Video> video;
    std::optional<double> rating;  // from 0 to 5
    std::optional<std::string> ratingCountText;
    Ref<Paragraph> releaseNotes;
};

struct ScreenshotsLockup : Lockup, ManagedArtworkModelProtocol {};

struct AppTrailersLockup : Lockup, ManagedArtworkModelProtocol {
    bool allowsAutoPlay = false;
    bool looping = false;
};

}  // namespace velmora
