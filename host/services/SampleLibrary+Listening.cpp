/*
 * Answers two requests from the library's contents: the page of one podcast, and what to play next
 * across the subscribed ones. Both rest on nextEpisodes, whose first entry becomes the page's
 * quick play or the podcast's one place in the Listen Now list. The work runs inside
 * connection_->ask, where a thrown Refusal fails the request.
 */
#include <algorithm>

#include "host/services/SampleLibrary.h"
#include "kit/actions/FlowAction.h"
#include "kit/models/LibraryPodcast.h"

// The page of a podcast, and the episodes of Listen Now.

namespace host {

using namespace velmora;

// The podcast's unplayed episodes. Those in progress come first.
std::vector<const Episode*> SampleLibrary::nextEpisodes(const Podcast& podcast) const {
    std::vector<const Episode*> episodes;
    for (const Episode& episode : podcast.episodes) {
        // Needs this->, as the new variable already hides the method of the same name in its own
        // initializer.
        auto held = this->held(episode);
        if (held.isInLibrary && !held.isPlayed()) episodes.push_back(&episode);
    }
    // Stable, so both halves keep the podcast's order: elapsed times of 0, 40, 0, 10 become 40,
    // 10, 0, 0.
    std::ranges::stable_partition(episodes, [&](const Episode* episode) { return held(*episode).elapsed > 0; });
    return episodes;
}

Promise<Ref<LibraryPodcast>> SampleLibrary::podcast(std::string podcastUuid) {
    return connection_->ask([library = Ref<SampleLibrary>(this), podcastUuid] {
        constexpr size_t episodesShown = 10;
        auto podcast = library->heldPodcast(podcastUuid);
        if (!podcast) throw Refusal{LoadError::Kind::notFound};
        auto answer = make<LibraryPodcast>();
        answer->header = library->header(*podcast);
        auto next = library->nextEpisodes(*podcast);
        if (!next.empty()) answer->quickPlay = library->lockup(*next.front());
        for (const Episode& episode : podcast->episodes) {
            // Counts the episodes added, not those looked at, so episodes outside the library take
            // none of the ten places.
            if (answer->episodes.size() == episodesShown) break;
            if (!library->held(episode).isInLibrary) continue;
            answer->episodes.push_back(make<velmora::Episode>());
            answer->episodes.back()->lockup = library->lockup(episode);
        }
        for (auto [title, page] : {std::pair("Unplayed Episodes", FlowPage::podcastUnplayedEpisodes),
                                   std::pair("Saved Episodes", FlowPage::podcastSavedEpisodes),
                                   std::pair("All Episodes", FlowPage::podcastEpisodes)}) {
            answer->actions.push_back(make<FlowAction>(page, ui::Url::parse(podcastUuid)));
            answer->actions.back()->title = title;
        }
        return answer;
    });
}

// The next episode of each podcast that the user subscribes to.
Promise<std::vector<Ref<LibraryEpisodeLockup>>> SampleLibrary::listenNowEpisodes() {
    return connection_->ask([library = Ref<SampleLibrary>(this)] {
        std::vector<const Episode*> episodes;
        for (const Show& show : library->contents_.shows) {
            auto next = library->nextEpisodes(*show.podcast);
            if (show.isSubscribed && !next.empty()) episodes.push_back(next.front());
        }
        // Newest first. Podcasts whose episodes are equally old stay in the library's order.
        std::ranges::stable_sort(episodes, {}, &Episode::daysAgo);
        return library->lockups(episodes);
    });
}

}  // namespace host
