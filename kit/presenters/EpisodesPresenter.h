#pragma once

#include <set>

#include "kit/models/EpisodeListType.h"
#include "kit/presenters/CollectionPresenterView.h"
#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

struct LibraryEpisodeLockup;

// Sections and rows are inserted and deleted after the presenter's data has changed.
class EpisodesPresenterView : public virtual PresenterCollectionView, public virtual RefreshablePresenterView {
public:
    virtual void insertSections(const IndexSet& sections, bool isAnimated) = 0;
    virtual void deleteSections(const IndexSet& sections, bool isAnimated) = 0;
    virtual void deleteItem(ui::IndexPath path, bool isAnimated) = 0;
    virtual void deselectItems(const std::vector<ui::IndexPath>& paths, bool isAnimated) = 0;
};

// Presents a list of episodes in the library. While the user edits it, taps select episodes, and a row at the top
// deletes the selected ones.
class EpisodesPresenter : public ShelfListPresenter {
public:
    EpisodesPresenter(Ref<LibraryDataProviderProtocol> library, EpisodeListType type);

    void setView(Weak<EpisodesPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    std::optional<std::string> pageTitle() const override;
    ShelfContentType episodeContentType() const;
    bool supportsEditing() const;
    bool notFoundMeansDeleted() const override;                 // true for the lists of a podcast or station
    bool supportsRefresh() const { return !listsDownloads(); }  // the list of downloads is always up to date

    bool isEditing() const { return isEditing_; }
    void setEditing(bool isEditing, bool isAnimated);

    bool isSelected(ui::IndexPath path) const;  // unlike the view's selection, preserved when the list reloads
    bool shouldHighlightItem(ui::IndexPath path) const;
    void didSelectItem(ui::IndexPath path) override;
    void didDeselectItem(ui::IndexPath path);

    bool canDeleteItem(ui::IndexPath path) const;
    void deleteItem(ui::IndexPath path);

protected:
    Load load() override;

private:
    bool listsDownloads() const;
    bool listsSavedEpisodes() const;
    Ref<LibraryEpisodeLockup> episode(ui::IndexPath path) const;
    std::vector<ui::IndexPath> selectedPaths() const;
    void deleteSelectedItems();
    void remove(const std::string& episodeUuid);
    void reloadDeletionRow();
    void removeSection(int section);

    const Ref<LibraryDataProviderProtocol> library_;
    const EpisodeListType type_;
    const Ref<Shelf> deletionShelf_;  // the first section while the user edits the list
    bool isEditing_ = false;
    ui::Subscription heldReloads_;    // active while the user edits the list
    std::set<std::string> selected_;  // uuids of the selected episodes
};

}  // namespace velmora
