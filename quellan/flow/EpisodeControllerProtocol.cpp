/*
 * Provides the fallbacks for a host that implements only a part of the player. Commands do nothing
 * but log the name of the missing override, while functions that return a page return null, which
 * tells the caller to use its own page instead. The fallbacks ignore their arguments and keep no
 * state, so an override needn't call them.
 */
#include "quellan/flow/EpisodeControllerProtocol.h"

#include "kit/base/VLKLog.h"
#include "kit/models/Podcast.h"
#include "platform/controllers/ViewController.h"

namespace quellan {

using Player = EpisodeControllerProtocol;

namespace {

void logMissing(const char* function) { VLKLog(std::string("The player lacks an override of ") + function); }

}  // namespace

void Player::play(Ref<EpisodeOffer> offer) { logMissing("play()"); }
void Player::playEpisode(const std::string& uuid) { logMissing("playEpisode()"); }
void Player::playStation(const std::string& stationUuid, const std::optional<std::string>& episodeUuid) {
    logMissing("playStation()");
}
void Player::presentNowPlaying() { logMissing("presentNowPlaying()"); }

Ref<ui::ViewController> Player::episodeDetailsViewController(const std::string& uuid,
                                                             const std::optional<std::string>& stationUuid) {
    // Not logged, as null is a valid answer here, also from an override.
    return nullptr;
}

void Player::showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<EpisodeOffer> offer) {
    // The two overloads share a name, so the message says which of them is missing.
    logMissing("showContextActions() for episodes");
}
void Player::showContextActions(ui::ViewController& controller, ui::View& sourceView, Ref<PodcastOffer> offer) {
    logMissing("showContextActions() for podcasts");
}
void Player::presentContextActions(ui::ViewController& controller, ui::View& sourceView,
                                   const std::string& episodeUuid) {
    logMissing("presentContextActions()");
}

Ref<ui::ViewController> Player::makeShareViewController(const ShareSheetData& data, Ref<ui::Image> image) {
    return nullptr;
}

}  // namespace quellan
