/*
 * Shows a station as three sections: its episodes, its saved episodes and its actions. load()
 * builds them from one answer and keeps the actions shelf separately, so that setEditing() can
 * take the section out and put it back without a request. Whether the list is being edited is
 * asked of the view, not stored here.
 */
#include "kit/presenters/StationDetailPresenter.h"

#include "kit/models/Station.h"

namespace velmora {

constexpr int actionsSection = int(StationDetailPresenter::SectionKind::actions);

template <class Item>
static Ref<Shelf> makeShelf(ShelfContentType type, const std::vector<Ref<Item>>& answered) {
    auto shelf = make<Shelf>(type);
    // Null entries are dropped, so that each row has an item.
    auto items = withoutNull(answered);
    shelf->items.assign(items.begin(), items.end());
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
                actions_ = makeShelf(ShelfContentType::action, station->actions);
                settingsAction_ = station->settingsAction;
                std::vector<Ref<Shelf>> shelves = {
                    makeShelf(ShelfContentType::episodeWithArtwork, station->episodes),
                    makeShelf(ShelfContentType::episodeWithArtwork, station->savedEpisodes)};
                // A reload while editing leaves the actions out, but actions_ is already renewed
                // for when editing ends.
                if (!isEditing()) shelves.push_back(actions_);
                setShelves(std::move(shelves));
            }};
}

bool StationDetailPresenter::isEditing() const {
    auto view = viewAs<StationDetailPresenterView>();
    // Without a view the station counts as not being edited.
    return view && view->isListEditing();
}

void StationDetailPresenter::setEditing(bool isEditing, bool isAnimated) {
    auto view = viewAs<StationDetailPresenterView>();
    auto all = shelves();
    if (isEditing && shelf(actionsSection)) {
        // The actions are the last section, so pop_back() removes just them. On a repeated call
        // shelf(actionsSection) is null and nothing more is removed.
        all.pop_back();
        setShelves(std::move(all));
        if (view) view->deleteSections({actionsSection}, isAnimated);
    } else if (!isEditing && int(all.size()) == actionsSection) {
        all.push_back(actions_);
        setShelves(std::move(all));
        if (view) view->insertSections({actionsSection}, isAnimated);
    }
    // Assigning an empty subscription ends the hold when editing ends.
    heldReloads_ = isEditing ? holdReloads() : ui::Subscription();
}

}  // namespace velmora
