#include "kit/presenters/StationDetailPresenter.h"

#include "kit/models/Station.h"

namespace velmora {

constexpr int actionsSection = int(StationDetailPresenter::SectionKind::actions);

static Ref<Shelf> makeShelf(const std::vector<Ref<LibraryEpisodeLockup>>& answered) {
    auto shelf = make<Shelf>(ShelfContentType::episodeWithArtwork);
    auto episodes = withoutNull(answered);
    shelf->items.assign(episodes.begin(), episodes.end());
    return shelf;
}

StationDetailPresenter::StationDetailPresenter(Ref<LibraryDataProviderProtocol> library, ui::Url stationUrl,
                                               const Ref<StationDetail>& station)
    : library_(std::move(library)),
      url_(std::move(stationUrl)),
      title_(station ? std::optional(station->title) : std::nullopt) {
    followLibrary(library_, {LibraryChange::stations, LibraryChange::episodes});
}

Load StationDetailPresenter::load() {
    return {library_->station(url_), [this](const Ref<Station>& station) {
                if (station->detail) title_ = station->detail->title;  // the user may have renamed the station
                actions_ = station->actions;
                settingsAction_ = station->settingsAction;
                std::vector<Ref<Shelf>> shelves = {makeShelf(station->episodes), makeShelf(station->savedEpisodes)};
                if (!isEditing()) shelves.push_back(makeActionsShelf());
                setShelves(std::move(shelves));
            }};
}

Ref<Shelf> StationDetailPresenter::makeActionsShelf() const {
    auto shelf = make<Shelf>(ShelfContentType::action);
    shelf->items.assign(actions_.begin(), actions_.end());
    if (!isRegularWidth_) shelf->items.push_back(settingsAction_);
    std::erase(shelf->items, nullptr);
    return shelf;
}

void StationDetailPresenter::setRegularWidth(bool isRegularWidth) {
    isRegularWidth_ = isRegularWidth;
    if (shelf(actionsSection)) setItems(actionsSection, makeActionsShelf()->items);
}

bool StationDetailPresenter::isEditing() const {
    auto view = viewAs<StationDetailPresenterView>();
    return view && view->isListEditing();
}

void StationDetailPresenter::setEditing(bool isEditing, bool isAnimated) {
    auto view = viewAs<StationDetailPresenterView>();
    auto all = shelves();
    if (isEditing && shelf(actionsSection)) {
        all.pop_back();
        setShelves(std::move(all));
        if (view) view->deleteSections({actionsSection}, isAnimated);
    } else if (!isEditing && int(all.size()) == actionsSection) {
        all.push_back(makeActionsShelf());
        setShelves(std::move(all));
        if (view) view->insertSections({actionsSection}, isAnimated);
    }
    heldReloads_ = isEditing ? holdReloads() : ui::Subscription();
}

}  // namespace velmora
