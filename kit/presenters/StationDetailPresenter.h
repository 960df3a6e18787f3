#pragma once

#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

struct StationDetail;

// The presenter's data has changed already when sections come or go.
class StationDetailPresenterView : public virtual ItemPresenterView, public virtual ReloadablePresenterView {
public:
    virtual bool isListEditing() const = 0;
    virtual void insertSections(const IndexSet& sections, bool isAnimated) = 0;
    virtual void deleteSections(const IndexSet& sections, bool isAnimated) = 0;
};

// Presents a station: what it plays next, what the user has saved of it, and what can be done with it.
class StationDetailPresenter : public ShelfListPresenter {
public:
    enum class SectionKind { episodes, savedEpisodes, actions };  // in this order; the last leaves while editing

    StationDetailPresenter(Ref<LibraryDataProviderProtocol> library, ui::Url stationUrl,
                           const Ref<StationDetail>& station);

    void setView(Weak<StationDetailPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    std::optional<std::string> pageTitle() const override { return title_; }
    SectionKind sectionKind(int section) const { return SectionKind(section); }

    void setEditing(bool isEditing, bool isAnimated);

    // Where the bar has no room for the settings, they are the last of the actions.
    bool isRegularWidth() const { return isRegularWidth_; }
    void setRegularWidth(bool isRegularWidth);
    bool showsSettingsButton() const { return isRegularWidth_ && !isEditing(); }
    const Ref<Action>& settingsAction() const { return settingsAction_; }

protected:
    Load load() override;
    bool notFoundMeansDeleted() const override { return true; }

private:
    bool isEditing() const;
    Ref<Shelf> makeActionsShelf() const;

    const Ref<LibraryDataProviderProtocol> library_;
    const ui::Url url_;
    std::optional<std::string> title_;
    std::vector<Ref<Action>> actions_;
    Ref<Action> settingsAction_;
    bool isRegularWidth_ = false;
    ui::Subscription heldReloads_;  // while the user edits the list
};

}  // namespace velmora
