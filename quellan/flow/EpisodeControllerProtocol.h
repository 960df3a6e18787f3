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

// The host's player: plays episodes, and offers what else can be done with them.
class EpisodeControllerProtocol {
public:
    virtual ~EpisodeControllerProtocol() = default;

    virtual Ref<ui::ViewController> episodeDetailsViewController(const std::string& uuid,
                                                                 const std::optional<std::string>& stationUuid) = 0;

    virtual void play(Ref<EpisodeOffer> offer) = 0;
    virtual void playEpisode(const std::string& uuid) = 0;
    virtual void playStation(const std::string& stationUuid, const std::optional<std::string>& episodeUuid) = 0;
    virtual void presentNowPlaying() = 0;

    // Menus over the controller, anchored at the view.
    virtual void showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<EpisodeOffer> offer) = 0;
    virtual void showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<PodcastOffer> offer) = 0;
    virtual void presentContextActions(ui::ViewController& controller, ui::View& sourceView,
                                       const std::string& episodeUuid) = 0;

    // What a long press on the view offers, until it is unregistered.
    virtual void registerOfferPreview(ui::ViewController& controller, ui::View& view, Ref<EpisodeOffer> offer) = 0;
    virtual void registerEpisodePreview(ui::ViewController& controller, ui::View& view, const std::string& episodeUuid,
                                        const std::optional<std::string>& stationUuid) = 0;
    virtual void registerStationShowPreview(ui::ViewController& controller, ui::View& view,
                                            const std::string& stationUuid, const std::string& showUuid) = 0;
    virtual void unregisterPreview(ui::ViewController& controller, ui::View* view) = 0;  // none: all its views

    virtual Ref<ui::ViewController> makeShareViewController(const ShareSheetData& data, Ref<ui::Image> image) = 0;
};

}  // namespace quellan
