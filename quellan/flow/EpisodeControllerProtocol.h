#pragma once

#include <optional>
#include <string>

#include "quellan/Kit.h"

namespace ui {
class Image;
class View;
class ViewController;
}  // namespace ui

namespace velmora {
struct EpisodeOffer;
struct PodcastOffer;
struct ShareSheetData;
}  // namespace velmora

namespace quellan {

// The host's player: plays episodes, and offers what else can be done with them. Whatever it does not support is logged
// and changes nothing. Library episodes and stations go by the names that the library gives them, those of the store
// come with their offer.
class EpisodeControllerProtocol {
public:
    virtual ~EpisodeControllerProtocol() = default;

    virtual void play(Ref<EpisodeOffer> offer);
    virtual void playEpisode(const std::string& uuid);
    virtual void playStation(const std::string& stationUuid, const std::optional<std::string>& episodeUuid);
    virtual void presentNowPlaying();

    // None: in its place the user reads that the page is to come.
    virtual Ref<ui::ViewController> episodeDetailsViewController(const std::string& uuid,
                                                                 const std::optional<std::string>& stationUuid);

    // Menus over the controller, anchored at the view. The last is behind the "…" beside LibraryPodcast::quickPlay.
    virtual void showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<EpisodeOffer> offer);
    virtual void showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<PodcastOffer> offer);
    virtual void presentContextActions(ui::ViewController& controller, ui::View& sourceView,
                                       const std::string& episodeUuid);

    // What a long press on the view offers, until it is unregistered. Only items with an offer action are registered.
    virtual void registerOfferPreview(ui::ViewController& controller, ui::View& view, Ref<EpisodeOffer> offer) {}
    virtual void registerEpisodePreview(ui::ViewController& controller, ui::View& view, const std::string& episodeUuid,
                                        const std::optional<std::string>& stationUuid) {}
    virtual void registerStationShowPreview(ui::ViewController& controller, ui::View& view,
                                            const std::string& stationUuid, const std::string& showUuid) {}
    virtual void unregisterPreview(ui::ViewController& controller, ui::View* view) {}  // none: all its views

    // None: the framework shows a sheet of its own.
    virtual Ref<ui::ViewController> makeShareViewController(const ShareSheetData& data, Ref<ui::Image> image);
};

}  // namespace quellan
