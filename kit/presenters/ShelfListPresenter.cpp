/*
 * Keeps the page as a list of shelves in which a shelf's index is its section number. A shelf that
 * arrives without items but with a url stays in the list as an empty placeholder, and a late
 * record remembers its section. loadDeferredShelves() requests these records one by one; an answer
 * replaces the placeholder, and the view reloads just that section. The records point into the
 * current list, so setShelves() renews both together. Taps either expand an item in place or
 * perform its action.
 */
#include "kit/presenters/ShelfListPresenter.h"

#include <algorithm>

#include "kit/actions/DialogActions.h"
#include "kit/actions/PlayActions.h"
#include "kit/actions/ShareSheetAction.h"
#include "kit/models/Annotation.h"
#include "kit/models/EditorsChoice.h"
#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

// The section and url of a shelf that is loaded after its page.
struct ShelfListPresenter::DeferredShelf : ui::Object {
    DeferredShelf(int section, ui::Url url) : section(section), url(std::move(url)) {}

    const int section;
    const ui::Url url;
    // Stays set once the request starts, even if it fails. A page reload makes new records, so the
    // shelf is then requested again.
    bool isAskedFor = false;
};

namespace {

// A null object gives false, because dynamic_cast of a null pointer is null.
template <class... Classes>
bool isOneOf(const ui::Object* object) {
    return (dynamic_cast<const Classes*>(object) || ...);
}

// Whether the action may open a popover, which needs the tapped cell as its anchor.
bool needsAnchor(const Action& action) {
    return isOneOf<SheetAction, ShareSheetAction, EpisodeContextAction, PodcastContextAction, StationShowContextAction>(
        &action);
}

}  // namespace

Ref<Shelf> ShelfListPresenter::shelf(int section) const {
    return section >= 0 && section < int(shelves_.size()) ? shelves_[section] : nullptr;
}

// Placeholders count here with the type they came with. The type is announced again when the
// answer arrives, because it may differ.
void ShelfListPresenter::prepareToShow() {
    ShelfContentTypeSet types;
    for (int section = 0; section < sectionCount(); ++section)
        if (shelf(section)) types.insert(contentType(section));
    if (auto view = viewAs<ShelfPresenterView>()) view->prepareToDisplay(types);
}

void ShelfListPresenter::setShelves(std::vector<Ref<Shelf>> shelves) {
    // Both lists are emptied first, so that addShelves() numbers the sections from 0 again.
    auto former = std::exchange(shelves_, {});
    auto formerLate = std::exchange(lateShelves_, {});
    addShelves(shelves);
    // Carries loaded content over by url, because the section may have moved: if the url was
    // section 3 and is now section 2, former[3] goes to shelves_[2]. The new record is still not
    // asked for, so the old items stay just until the answer comes.
    for (const auto& late : lateShelves_) {
        auto last = std::ranges::find(formerLate, late->url, &DeferredShelf::url);
        if (last == formerLate.end()) continue;
        const auto& asItCame = former[(*last)->section];
        // A former shelf without items has nothing to keep, so the new placeholder stays.
        if (!asItCame->items.empty()) shelves_[late->section] = asItCame;
    }
}

void ShelfListPresenter::addShelves(const std::vector<Ref<Shelf>>& shelves) {
    for (const auto& shelf : shelves) {
        if (shelf->items.empty() && shelf->url) {
            // The size before push_back is the index that the shelf is about to get: with 4
            // shelves in the list, the next one is section 4.
            lateShelves_.push_back(make<DeferredShelf>(int(shelves_.size()), *shelf->url));
        }
        shelves_.push_back(shelf);
    }
}

// Replaces the shelf by a copy, because others may still use the original.
void ShelfListPresenter::setItems(int section, std::vector<Ref<ModelProtocol>> items) {
    // The section must exist, because the index is not checked here as it is in shelf().
    ShelfContent content = *shelves_[section];
    content.items = std::move(items);
    shelves_[section] = make<Shelf>(std::move(content));
}

void ShelfListPresenter::loadDeferredShelves(const Ref<StoreDataProviderProtocol>& store, PageCheck check) {
    for (const auto& late : lateShelves_) {
        // Tests and marks in one step, so a call after addShelves() requests just the added
        // shelves.
        if (std::exchange(late->isAskedFor, true)) continue;
        // Holds plain pointers, so it may run only while the presenter and the record exist. The
        // locked references in `deliver` keep both alive during apply().
        auto take = [this, late = late.get(), check](const Ref<Shelf>& answer) {
            return applyDeferredShelf(*late, answer, check);
        };
        auto deliver = [self = Weak<ShelfListPresenter>(this),
                        late = Weak<DeferredShelf>(late)](const Load::Apply& apply) {
            auto presenter = self.lock();
            auto shelf = late.lock();  // null if the page was reloaded meanwhile
            if (presenter && shelf) presenter->deliverDeferredShelf(*shelf, apply);
        };
        Load(store->shelf(late->url), take).whenFinished(deliver);
    }
}

Ref<ui::Error> ShelfListPresenter::applyDeferredShelf(const DeferredShelf& late, const Ref<Shelf>& answer,
                                                      PageCheck check) {
    // Wraps the single shelf in a page, because the check works on whole pages.
    auto page = make<Page>();
    page->url = late.url;
    page->shelves = {answer};
    page = check(page);
    // The check may have removed the shelf, so the list is tested before its first element. An
    // empty result counts as an error and leaves shelves_ as it was.
    if (page->shelves.empty() || page->shelves[0]->items.empty()) return make<LoadError>(LoadError::Kind::empty);
    shelves_[late.section] = page->shelves[0];
    return nullptr;
}

void ShelfListPresenter::deliverDeferredShelf(const DeferredShelf& late, const Load::Apply& apply) {
    // Changes the data before the view is told, and also if there is no view.
    auto error = apply();
    // This also removes items that setShelves() carried over from the former page.
    if (error) setItems(late.section, {});  // hides the section
    auto view = viewAs<ShelfPresenterView>();
    if (!view) return;
    if (error) return view->showShelfError(error, late.section);
    view->prepareToDisplay({contentType(late.section)});
    view->reloadShelves({late.section});
}

bool ShelfListPresenter::isExpandable(const Ref<ModelProtocol>& item) {
    return isOneOf<Paragraph, TitledParagraph, ProductDescription, Annotation, EditorsChoice>(item.get());
}

void ShelfListPresenter::didSelectItem(ui::IndexPath path) {
    auto item = model(path);
    // Comes first, so an expandable item expands even if it has an action, too.
    if (isExpandable(item)) {
        if (auto view = viewAs<ItemPresenterView>()) view->reloadItem(path);
    } else if (auto action = actionOf(item)) {
        perform(action, senderOf(*action, path));
    }
}

// The cell is looked up just for actions that need an anchor. Otherwise, or if the item has no
// visible cell, the item itself is the sender.
Sender ShelfListPresenter::senderOf(const Action& action, ui::IndexPath path) const {
    auto view = needsAnchor(action) ? viewAs<ItemPresenterView>() : nullptr;
    Sender cell = view ? view->senderAt(path) : nullptr;
    return cell ? cell : Sender(model(path));
}

void ShelfListPresenter::didSelectSeeAll(int section) { perform(seeAllAction(section), shelf(section)); }

std::optional<PreviewAction> ShelfListPresenter::previewAction(ui::IndexPath path) const {
    auto item = model(path);
    // Only a FlowAction can be previewed; for other actions and for expandable items the result is
    // nullopt.
    auto action = isExpandable(item) ? nullptr : ui::as<FlowAction>(actionOf(item));
    return action ? std::optional(PreviewAction{action, item}) : std::nullopt;
}

}  // namespace velmora
