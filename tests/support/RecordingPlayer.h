/*
 * Writes each playback, context menu and preview request as a line in `calls`, and keeps the view
 * it came with in `lastView`. Both are set together by note(), which the recording methods share.
 * Methods that return a view controller bypass note(): they describe the request in the title of a
 * new page. RecordingHost derives from this class and uses the same list and page().
 */
#pragma once

#include <string>
#include <vector>

#include "kit/models/Podcast.h"
#include "platform/controllers/ViewController.h"
#include "quellan/flow/EpisodeControllerProtocol.h"

namespace quellan {

// A player that records its calls, except for pages: it returns empty pages whose titles describe the request.
class RecordingPlayer : public ui::Object, public virtual EpisodeControllerProtocol {
public:
    // Grows until the test empties it, as RunnerTest::takeCalls() does.
    std::vector<std::string> calls;
    Ref<ui::View> lastView;  // the view that was passed to the last call, or null

    // Each call makes a new controller, so tests should compare titles and not identity.
    static Ref<ui::ViewController> page(const std::string& title) {
        auto page = make<ui::ViewController>();
        page->setTitle(title);
        return page;
    }

    Ref<ui::ViewController> episodeDetailsViewController(const std::string& uuid,
                                                         const std::optional<std::string>& stationUuid) override {
        // Episode "e1" in station "s1" gives the title "e1 in s1"; without a station it is "e1".
        return page(uuid + in(stationUuid));
    }
    void play(Ref<EpisodeOffer> offer) override { note("play offer " + offer->tolmId.text()); }
    void playEpisode(const std::string& uuid) override { note("play " + uuid); }
    void playStation(const std::string& stationUuid, const std::optional<std::string>& episodeUuid) override {
        // Station "s1" with episode "e1" gives "play station s1 from e1"; the last part is left
        // out without an episode.
        note("play station " + stationUuid + (episodeUuid ? " from " + *episodeUuid : ""));
    }
    void presentNowPlaying() override { note("now playing"); }

    void showContextActions(ui::ViewController&, ui::View& sourceView, Ref<EpisodeOffer> offer) override {
        // The word "episode" or "podcast" tells which overload was called, since both record only
        // the id of the offer.
        note("context of episode offer " + offer->tolmId.text(), &sourceView);
    }
    void showContextActions(ui::ViewController&, ui::View& sourceView, Ref<PodcastOffer> offer) override {
        note("context of podcast offer " + offer->tolmId.text(), &sourceView);
    }
    void presentContextActions(ui::ViewController&, ui::View& sourceView, const std::string& episodeUuid) override {
        note("context of " + episodeUuid, &sourceView);
    }

    void registerOfferPreview(ui::ViewController&, ui::View& view, Ref<EpisodeOffer> offer) override {
        note("register offer " + offer->tolmId.text(), &view);
    }
    void registerEpisodePreview(ui::ViewController&, ui::View& view, const std::string& episodeUuid,
                                const std::optional<std::string>& stationUuid) override {
        note("register " + episodeUuid + in(stationUuid), &view);
    }
    void registerStationShowPreview(ui::ViewController&, ui::View& view, const std::string& stationUuid,
                                    const std::string& showUuid) override {
        // The text names the show first, although the station is the first of the two parameters.
        note("register show " + showUuid + " in " + stationUuid, &view);
    }
    void unregisterPreview(ui::ViewController&, ui::View* view) override {
        // A null view stands for all previews, and also leaves `lastView` null.
        note(view ? "unregister view" : "unregister all", view);
    }

    Ref<ui::ViewController> makeShareViewController(const ShareSheetData&, Ref<ui::Image>) override {
        return page("share");
    }

private:
    // Starts with a space, so that callers can append it without checking for a station.
    static std::string in(const std::optional<std::string>& station) { return station ? " in " + *station : ""; }

    // A call without a view resets `lastView` to null, so it never keeps the view of an earlier
    // call. Code that appends to `calls` directly, as RecordingHost does, leaves `lastView` as it
    // was.
    void note(std::string call, ui::View* view = nullptr) {
        calls.push_back(std::move(call));
        lastView = view;
    }
};

}  // namespace quellan
