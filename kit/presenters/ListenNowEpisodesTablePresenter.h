#pragma once

#include "kit/presenters/CollectionPresenterView.h"
#include "kit/presenters/LoadingCycle.h"

namespace velmora {

struct LibraryEpisodeLockup;

class ListenNowEpisodesTableView : public virtual ActionPresenterView,
                                   public virtual CollectionPresenterView,
                                   public virtual RefreshablePresenterView {
public:
    // These functions are called after the presenter's data has changed.
    virtual void reloadTable() = 0;
    virtual void deleteTableItem(int row) = 0;
};

// Presents the episodes to listen to next, as a table in narrow windows.
class ListenNowEpisodesTablePresenter : public LoadingCycle {
public:
    explicit ListenNowEpisodesTablePresenter(Ref<LibraryDataProviderProtocol> library);

    void setView(Weak<ListenNowEpisodesTableView> view) { LoadingCycle::setView(std::move(view)); }

    std::optional<std::string> pageTitle() const;
    int numberOfEpisodes() const { return int(episodes_.size()); }
    Ref<LibraryEpisodeLockup> episode(int row) const;

    // Call one of these whenever the width may have changed. The first compact width starts the load. In regular width,
    // where the table is hidden, reloads are postponed.
    void configureForCompactWidth();
    void configureForRegularWidth();

    void didSelectEpisode(int row);
    void deleteEpisode(int row);

protected:
    Load load() override;
    void showContent() override;

private:
    const Ref<LibraryDataProviderProtocol> library_;
    std::vector<Ref<LibraryEpisodeLockup>> episodes_;
    bool hasStarted_ = false;
    ui::Subscription heldReloads_;  // active while the window is wide
};

}  // namespace velmora
