#include "kit/presenters/ShelfListPresenter.h"

#include "kit/actions/DialogActions.h"
#include "kit/actions/PlayActions.h"
#include "kit/actions/ShareSheetAction.h"
#include "kit/models/Annotation.h"
#include "kit/models/EditorsChoice.h"
#include "kit/models/Paragraph.h"

namespace velmora {

namespace {

template <class... Classes>
bool isOneOf(const ui::Object* object) {
    return (dynamic_cast<const Classes*>(object) || ...);
}

// A tap on these opens or closes the text.
bool isExpandable(const Ref<ModelProtocol>& model) {
    return isOneOf<Paragraph, TitledParagraph, ProductDescription, Annotation, EditorsChoice>(model.get());
}

// What these show points at the place it was started from.
bool needsAnchor(const Action& action) {
    return isOneOf<SheetAction, ShareSheetAction, EpisodeContextAction, PodcastContextAction, StationShowContextAction>(
        &action);
}

}  // namespace

Ref<Shelf> ShelfListPresenter::shelf(int section) const {
    return section >= 0 && section < int(shelves_.size()) ? shelves_[section] : nullptr;
}

void ShelfListPresenter::prepareToShow() {
    ShelfContentTypeSet types;
    for (int section = 0; section < sectionCount(); ++section) types.insert(contentType(section));
    if (auto view = viewAs<ShelfPresenterView>()) view->prepareToDisplay(types);
}

// The shelf may be in use elsewhere, so another takes its place.
void ShelfListPresenter::setItems(int section, std::vector<Ref<ModelProtocol>> items) {
    ShelfContent content = *shelves_[section];
    content.items = std::move(items);
    shelves_[section] = make<Shelf>(std::move(content));
}

void ShelfListPresenter::didSelectItem(ui::IndexPath path) {
    auto item = model(path);
    if (isExpandable(item)) {
        if (auto view = viewAs<ShelfPresenterView>()) view->reloadItem(pathOnPage(path));
    } else if (auto action = actionOf(item)) {
        if (auto view = viewAs<ActionPresenterView>()) view->perform(action, senderOf(*action, path));
    }
}

Sender ShelfListPresenter::senderOf(const Action& action, ui::IndexPath path) const {
    auto view = needsAnchor(action) ? viewAs<ShelfPresenterView>() : nullptr;
    Sender cell = view ? view->senderAt(pathOnPage(path)) : nullptr;
    return cell ? cell : Sender(model(path));
}

// To the page, a horizontal shelf is a single item.
ui::IndexPath ShelfListPresenter::pathOnPage(ui::IndexPath path) const {
    return prefersHorizontalShelf(path.section) ? ui::IndexPath{path.section, 0} : path;
}

void ShelfListPresenter::didSelectSeeAll(int section) {
    auto action = seeAllAction(section);
    if (auto view = viewAs<ActionPresenterView>(); view && action) view->perform(action, shelf(section));
}

std::optional<PreviewAction> ShelfListPresenter::previewAction(ui::IndexPath path) const {
    auto item = model(path);
    auto action = isExpandable(item) ? nullptr : ui::as<FlowAction>(actionOf(item));
    return action ? std::optional(PreviewAction{action, item}) : std::nullopt;
}

}  // namespace velmora
