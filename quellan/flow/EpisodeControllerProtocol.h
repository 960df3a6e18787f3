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

// The host's player, which also shows menus for episodes and podcasts. Functions that the host doesn't override have no
// effect, and most of them log this. The library's episodes and stations are identified by their uuid, the store's
// episodes by their offer.
class EpisodeControllerProtocol {
public:
    virtual ~EpisodeControllerProtocol() = default;

    virtual void play(Ref<EpisodeOffer> offer);
    virtual void playEpisode(const std::string& uuid);
    virtual void playStation(const std::string& stationUuid, const std::optional<std::string>& episodeUuid);
    virtual void presentNowPlaying();

    // If this returns null, the framework shows a page that says "Coming Soon".
    virtual Ref<ui::ViewController> episodeDetailsViewController(const std::string& uuid,
                                                                 const std::optional<std::string>& stationUuid);

    // Present a menu over the controller, anchored at the view. presentContextActions() is called for the "…" button
    // next to LibraryPodcast::quickPlay.
    virtual void showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<EpisodeOffer> offer);
    virtual void showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<PodcastOffer> offer);
    virtual void presentContextActions(ui::ViewController& controller, ui::View& sourceView,
                                       const std::string& episodeUuid);

    // Called for items with an offer or context action: let a long press open their menu, until unregisterPreview().
    virtual void registerOfferPreview(ui::ViewController& controller, ui::View& view, Ref<EpisodeOffer> offer) {}
    virtual void registerEpisodePreview(ui::ViewController& controller, ui::View& view, const std::string& episodeUuid,
                                        const std::optional<std::string>& stationUuid) {}
    virtual void registerStationShowPreview(ui::ViewController& controller, ui::View& view,
                                            const std::string& stationUuid, const std::string& showUuid) {}
    virtual void unregisterPreview(ui::ViewController& controller, ui::View* view) {}  // null: all views

    // If this returns null, the framework presents its own sheet.
    virtual Ref<ui::ViewController> makeShareViewController(const ShareSheetData& data, Ref<ui::Image> image);
};

}  // namespace quellan
