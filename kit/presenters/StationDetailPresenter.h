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

// Presents a station: its next episodes, its saved episodes, and actions such as its settings.
class StationDetailPresenter : public ShelfListPresenter {
public:
    enum class SectionKind { episodes, savedEpisodes, actions };  // in this order; `actions` is removed while editing

    StationDetailPresenter(Ref<LibraryDataProviderProtocol> library, ui::Url stationUrl,
                           const Ref<StationDetail>& station);

    void setView(Weak<StationDetailPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    std::optional<std::string> pageTitle() const override { return title_; }
    SectionKind sectionKind(int section) const { return SectionKind(section); }

    void setEditing(bool isEditing, bool isAnimated);

    // In regular width, the navigation bar has a button for the settings. Otherwise they are the last action.
    bool isRegularWidth() const { return isRegularWidth_; }
    void setRegularWidth(bool isRegularWidth);  // the page must then reload everything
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
    ui::Subscription heldReloads_;  // active while the user edits the list
};

}  // namespace velmora
