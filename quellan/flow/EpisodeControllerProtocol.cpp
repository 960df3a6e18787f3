#include "quellan/flow/EpisodeControllerProtocol.h"

#include "kit/base/VLKLog.h"
#include "kit/models/Podcast.h"
#include "platform/controllers/ViewController.h"

namespace quellan {

using Player = EpisodeControllerProtocol;

namespace {

void logUnsupported(const char* request) { VLKLog(std::string("The player does not support ") + request); }

}  // namespace

void Player::play(Ref<EpisodeOffer> offer) { logUnsupported("episodes of the store"); }
void Player::playEpisode(const std::string& uuid) { logUnsupported("episodes"); }
void Player::playStation(const std::string& stationUuid, const std::optional<std::string>& episodeUuid) {
    logUnsupported("stations");
}
void Player::presentNowPlaying() { logUnsupported("a page of its own"); }

Ref<ui::ViewController> Player::episodeDetailsViewController(const std::string& uuid,
                                                             const std::optional<std::string>& stationUuid) {
    return nullptr;
}

void Player::showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<EpisodeOffer> offer) {
    logUnsupported("menus for episodes of the store");
}
void Player::showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<PodcastOffer> offer) {
    logUnsupported("menus for podcasts of the store");
}
void Player::presentContextActions(ui::ViewController& controller, ui::View& sourceView,
                                   const std::string& episodeUuid) {
    logUnsupported("menus for episodes");
}

Ref<ui::ViewController> Player::makeShareViewController(const ShareSheetData& data, Ref<ui::Image> image) {
    return nullptr;
}

}  // namespace quellan
