/*
 * Models a library podcast as an ordered list of sections, each holding one kind of content, and
 * declares the view that displays them. The view reads counts, titles and sections by index and
 * passes taps and deletions back as index paths. A successful load replaces the list as a whole.
 */
#pragma once

#include <variant>

#include "kit/models/LibraryPodcast.h"
#include "kit/presenters/LoadingCycle.h"
#include "kit/presenters/ShelfPresenterView.h"

namespace velmora {

struct PodcastDetail;

class PodcastDetailPresenterView : public virtual ItemPresenterView,
                                   public virtual ReloadablePresenterView,
                                   public virtual RefreshablePresenterView {
public:
    // These functions are called after the presenter's data has changed.
    virtual void reloadSections(const IndexSet& sections) = 0;
    // The path is the row's position before the deletion; the presenter's data no longer contains
    // it.
    virtual void deleteItem(ui::IndexPath path, bool isAnimated) = 0;
};

// Presents a podcast in the library, in sections of several kinds.
class PodcastDetailPresenter : public LoadingCycle {
public:
    // A kind added to the variant falls to the generic cases of the visitors: it gets one row, and
    // taps on it do nothing.
    struct Section {
        struct Header {
            Ref<LibraryShowLockup> lockup;
        };
        struct QuickPlay {
            Ref<LibraryEpisodeLockup> lockup;
        };
        struct Episodes {
            std::vector<Ref<Episode>> episodes;
        };
        struct Actions {
            std::vector<Ref<Action>> actions;
        };
        struct Title {};  // the title of the next section
        struct TappableTitle {
            Ref<Action> action;
        };

        std::variant<Header, QuickPlay, Episodes, Actions, Title, TappableTitle> value;
    };

    PodcastDetailPresenter(Ref<LibraryDataProviderProtocol> library, const Ref<PodcastDetail>& podcast);

    void setView(Weak<PodcastDetailPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    int sectionCount() const { return int(sections_.size()); }
    // Throws for an index out of range, whereas numberOfRows() returns 0 and title() returns
    // nullopt.
    const Section& section(int section) const { return sections_.at(section); }
    int numberOfRows(int section) const;
    std::optional<std::string> title(int section) const;  // nullopt unless the section is a title

    void didSelectItem(ui::IndexPath path);
    bool canDeleteItem(ui::IndexPath path) const;
    void deleteItem(ui::IndexPath path);
    std::optional<std::string> quickPlayEpisodeUuid() const;

protected:
    Load load() override;
    // A load yields four sections, or five with quick play, even if the podcast has no episodes or
    // actions.
    bool isContentCurrent() const override { return sectionCount() > 1; }  // false while only the header is known
    bool notFoundMeansDeleted() const override { return true; }

private:
    void show(const LibraryPodcast& podcast);
    Ref<LibraryEpisodeLockup> episode(ui::IndexPath path) const;
    void play(const Ref<LibraryEpisodeLockup>& episode);

    const Ref<LibraryDataProviderProtocol> library_;
    const std::string podcastUuid_;
    // Index paths refer to positions in this list, so the view must learn of every change to it.
    std::vector<Section> sections_;
};

}  // namespace velmora
