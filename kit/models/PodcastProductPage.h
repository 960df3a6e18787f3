#pragma once

#include "kit/models/Lockup.h"
#include "kit/models/ShareSheetData.h"

namespace velmora {

struct EpisodeOffer;
struct Shelf;

// A podcast's page in the store. Its header has no texts unless offerDisplayProperties has a kind.
struct PodcastProductPage : Lockup {
    std::optional<ui::Url> url;
    Ref<Action> contextAction;  // for the More button of tiles, and of the header if the podcast is in the library
    Ref<Action> providerAction;
    std::vector<Ref<EpisodeOffer>> episodes;  // shown as tiles without titles; other episodes belong in shelves
    std::vector<Ref<Shelf>> shelves;
    Ref<Artwork> uberArtwork;
    std::optional<ShareSheetData> shareInfo;  // for PodcastProductViewController::share(), called by the host's button
};

}  // namespace velmora
