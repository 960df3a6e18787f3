#pragma once

#include "kit/models/Lockup.h"
#include "kit/models/ShareSheetData.h"

namespace velmora {

struct EpisodeOffer;
struct Shelf;

// A podcast's page in the store. Its header has texts only with an offer: offerDisplayProperties of a kind.
struct PodcastProductPage : Lockup {
    std::optional<ui::Url> url;
    Ref<Action> contextAction;  // shown while the library's state of the tolmId is InLibrary
    Ref<Action> providerAction;
    std::vector<Ref<EpisodeOffer>> episodes;  // to play at once, in rows without their titles; all others are shelves
    std::vector<Ref<Shelf>> shelves;
    Ref<Artwork> uberArtwork;
    std::optional<ShareSheetData> shareInfo;  // for a button of the host's, which calls share of the page's controller
};

}  // namespace velmora
