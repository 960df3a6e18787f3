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

// An item with its icon, texts and offer button: an app, a podcast, an episode. Texts are shown as they are: those of a
// feed lose their tags and the line breaks around them first.
struct Lockup : ArtworkModelProtocol {
    TolmId tolmId;
    std::optional<std::string> title;
    std::optional<std::vector<std::string>> subtitles;  // the first names the developer, the last the provider
    std::optional<std::string> ordinal;                 // its place in a chart
    std::optional<std::string> subtitle;                // a line of description, on the install page
    std::optional<std::string> tagline;

    Ref<OfferDisplayProperties> offerDisplayProperties;
    Ref<Action> buttonAction;
    Sender clickSender;

    std::vector<Ref<Screenshots>> screenshots;  // only the first is shown
    Ref<Video> video;
    std::optional<double> rating;  // of five
    std::optional<std::string> ratingCountText;
    Ref<Paragraph> releaseNotes;
};

struct ScreenshotsLockup : Lockup, ManagedArtworkModelProtocol {};

struct AppTrailersLockup : Lockup, ManagedArtworkModelProtocol {
    bool allowsAutoPlay = false;
    bool looping = false;
};

}  // namespace velmora
