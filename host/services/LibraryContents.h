#pragma once

#include <map>

#include "host/services/Catalogue.h"
#include "kit/actions/FlowPage.h"
#include "platform/base/Date.h"
#include "platform/base/UserDefaults.h"

namespace host {

// The content of the user's library, as saved in a file.
struct LibraryContents {
    struct MenuRow {
        std::string title;
        velmora::FlowPage page{};
    };
    struct Show {
        const Podcast* podcast = nullptr;
        bool isSubscribed = true;
        bool isFromStore = true;  // false: added by its feed's URL, without a page in the store
    };
    struct Station {  // plays the episodes of several podcasts, sorted by date
        std::string name, title;
        std::vector<const Podcast*> podcasts;
        bool playsOnlyUnplayed = true, beginsWithNewest = true;
    };
    struct HeldEpisode {
        const Episode* episode = nullptr;
        bool isInLibrary = true;  // false: for example, only played from the store
        bool isSaved = false, isDownloaded = false, isDownloading = false;
        double elapsed = 0;               // playback position in seconds
        std::optional<ui::Date> endedOn;  // when it was last played to its end
        bool isEndKnown = true;           // false: endedOn is only an estimate, which is not shown

        bool isPlayed() const { return endedOn && elapsed == 0; }  // false after it was started again
    };

    std::vector<MenuRow> menu;
    std::vector<Show> shows;  // in the user's own order
    std::vector<Station> stations;
    std::map<const Episode*, HeldEpisode> episodes;

    // Lists that are missing in the user's file are read from the catalogue.
    static LibraryContents read(const Catalogue& catalogue, ui::UserDefaults& file);
    void write(ui::UserDefaults& file) const;
};

}  // namespace host
