#pragma once

#include <map>

#include "host/services/Catalogue.h"
#include "kit/actions/FlowPage.h"
#include "platform/base/Date.h"
#include "platform/base/UserDefaults.h"

namespace host {

// Somebody's library, as it is written in a file.
struct LibraryContents {
    struct MenuRow {
        std::string title;
        velmora::FlowPage page{};
    };
    struct Show {
        const Podcast* podcast = nullptr;
        bool isSubscribed = true;
        bool isFromStore = true;  // which has no page for podcasts that were added by the address of their feed
    };
    struct Station {  // plays episodes of several podcasts, one after the other
        std::string name, title;
        std::vector<const Podcast*> podcasts;
        bool playsOnlyUnplayed = true, beginsWithNewest = true;
    };
    struct HeldEpisode {
        const Episode* episode = nullptr;
        bool isInLibrary = true;  // it may have been played without
        bool isSaved = false, isDownloaded = false, isDownloading = false;
        double elapsed = 0;               // how far it was played, in seconds
        std::optional<ui::Date> endedOn;  // when it was played to its end
        bool isEndKnown = true;           // else that was long ago, and nobody knows the day

        bool isPlayed() const { return endedOn && elapsed == 0; }  // and not begun once more
    };

    std::vector<MenuRow> menu;
    std::vector<Show> shows;  // in the user's own order
    std::vector<Station> stations;
    std::map<const Episode*, HeldEpisode> episodes;

    // Lists that the user's file lacks are those of the catalogue.
    static LibraryContents read(const Catalogue& catalogue, ui::UserDefaults& file);
    void write(ui::UserDefaults& file) const;
};

}  // namespace host
