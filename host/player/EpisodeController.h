#pragma once

#include "host/player/Player.h"
#include "host/services/Storefront.h"
#include "quellan/flow/EpisodeControllerProtocol.h"
#include "quellan/flow/FlowController.h"

namespace ui {
class GestureRecognizer;
}

namespace velmora {
struct Action;
}

namespace host {

class NowPlayingPage;

// Plays episodes for the framework, and provides menus for episodes and podcasts, and details pages for episodes.
class EpisodeController : public ui::Object, public virtual quellan::EpisodeControllerProtocol {
public:
    explicit EpisodeController(ui::Ref<Player> player);
    ~EpisodeController() override;

    const ui::Ref<Player>& player() const { return player_; }
    void setRootFlowController(ui::Weak<quellan::FlowController> controller) { rootFlowController_ = controller; }

    ui::Ref<ui::ViewController> episodeDetailsViewController(const std::string& uuid,
                                                             const std::optional<std::string>& stationUuid) override;

    // The play functions pause an episode that is already playing, except with the second click of a double click.
    void play(ui::Ref<velmora::EpisodeOffer> offer) override;
    void playEpisode(const std::string& uuid) override;
    void playStation(const std::string& stationUuid, const std::optional<std::string>& episodeUuid) override;
    void presentNowPlaying() override;

    void showContextActions(ui::ViewController& controller, ui::View& sourceView,
                            ui::Ref<velmora::EpisodeOffer> offer) override;
    void showContextActions(ui::ViewController& controller, ui::View& sourceView,
                            ui::Ref<velmora::PodcastOffer> offer) override;
    void presentContextActions(ui::ViewController& controller, ui::View& sourceView,
                               const std::string& episodeUuid) override;

    // For the host's own pages.
    void showAllActions(const Episode& episode, ui::View& source);
    void showActions(const Episode& episode, ui::View& source);  // without actions that open pages
    void goToPodcast(const Episode& episode, ui::View& source);

    void registerOfferPreview(ui::ViewController& controller, ui::View& view,
                              ui::Ref<velmora::EpisodeOffer> offer) override;
    void registerEpisodePreview(ui::ViewController& controller, ui::View& view, const std::string& episodeUuid,
                                const std::optional<std::string>& stationUuid) override;
    void registerStationShowPreview(ui::ViewController& controller, ui::View& view, const std::string& stationUuid,
                                    const std::string& showUuid) override;
    void unregisterPreview(ui::ViewController& controller, ui::View* view) override;

    ui::Ref<ui::ViewController> makeShareViewController(const velmora::ShareSheetData& data,
                                                        ui::Ref<ui::Image> image) override;

private:
    struct Preview {
        ui::Weak<ui::ViewController> page;
        ui::Weak<ui::View> view;
        ui::Ref<ui::GestureRecognizer> press;
    };

    // Pauses the episode if it is playing. Resumes it if it is the player's current episode and `station` is nullopt or
    // unchanged. Otherwise plays the episode, and then `next`.
    void playOrPause(const Episode& episode, const std::optional<std::string>& station = {},
                     std::vector<const Episode*> next = {});
    void registerPreview(ui::ViewController& page, ui::View& view, std::function<void(ui::View&)> showActions);

    void showActions(const Podcast& podcast, ui::View& source);
    std::vector<ui::Ref<velmora::Action>> actionsFor(const Episode& episode) const;
    std::vector<ui::Ref<velmora::Action>> pageActionsFor(const Episode& episode) const;
    void goTo(const ui::Ref<velmora::Action>& page, const velmora::Sender& source) const;

    const ui::Ref<Player> player_;
    const ui::Ref<SampleLibrary> library_;
    const Storefront storefront_{Catalogue::shared()};
    ui::Weak<quellan::FlowController> rootFlowController_;  // presents the player's page
    std::vector<Preview> previews_;
    ui::Weak<NowPlayingPage> nowPlayingPage_;
};

}  // namespace host
