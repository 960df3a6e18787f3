#pragma once

#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

struct StationDetail;

// Sections are inserted and deleted after the presenter's data has changed.
class StationDetailPresenterView : public virtual ItemPresenterView, public virtual ReloadablePresenterView {
public:
    virtual bool isListEditing() const = 0;
    virtual void insertSections(const IndexSet& sections, bool isAnimated) = 0;
    virtual void deleteSections(const IndexSet& sections, bool isAnimated) = 0;
};

// Presents a station: its next episodes, its saved episodes, and further actions.
class StationDetailPresenter : public ShelfListPresenter {
public:
    enum class SectionKind { episodes, savedEpisodes, actions };  // in this order; `actions` is removed while editing

    StationDetailPresenter(Ref<LibraryDataProviderProtocol> library, ui::Url stationUrl,
                           const Ref<StationDetail>& station);

    void setView(Weak<StationDetailPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    std::optional<std::string> pageTitle() const override { return title_; }
    SectionKind sectionKind(int section) const { return SectionKind(section); }

    void setEditing(bool isEditing, bool isAnimated);

    // Whether the navigation bar has a button for the settings, instead of the edit button.
    bool showsSettingsButton() const { return !isEditing() && (settingsAction_ || !hasContent()); }
    const Ref<Action>& settingsAction() const { return settingsAction_; }  // null if the station has no settings

protected:
    Load load() override;
    bool notFoundMeansDeleted() const override { return true; }

private:
    bool isEditing() const;

    const Ref<LibraryDataProviderProtocol> library_;
    const ui::Url url_;
    std::optional<std::string> title_;
    Ref<Shelf> actions_;
    Ref<Action> settingsAction_;
    ui::Subscription heldReloads_;  // active while the user edits the list
};

}  // namespace velmora
