/*
 * Searches the held shows and episodes for a term whose spacing is evened out once, before the
 * request runs. Shows match by title, maker or category and come in the library's order. Episodes
 * match by title alone and come newest first, as the list of all episodes does.
 */
#include "host/services/SampleLibrary.h"
#include "kit/providers/SearchResponse.h"
#include "platform/base/Text.h"

namespace host {

using namespace velmora;

Promise<LibrarySearchResponse> SampleLibrary::search(std::string term) {
    return connection_->ask([library = Ref<SampleLibrary>(this), wanted = ui::evenlySpaced(term)] {
        auto matches = [&](const std::string& text) { return bool(ui::firstMatch(wanted, text)); };
        LibrarySearchResponse answer;
        for (const Show& show : library->contents_.shows) {
            const Podcast& podcast = *show.podcast;
            if (matches(podcast.title) || matches(podcast.maker) || matches(podcast.category->title))
                answer.shows.push_back(library->lockup(podcast));
        }
        for (const Episode* episode : library->episodes(EpisodeListType::Library::allEpisodes))
            if (matches(episode->title)) answer.episodes.push_back(library->lockup(*episode));
        return answer;
    });
}

}  // namespace host
