#pragma once

#include <vector>

#include "kit/presenters/LoadingCycle.h"
#include "kit/presenters/PresenterPreviewing.h"
#include "kit/presenters/ShelfPresenter.h"
#include "kit/presenters/ShelfPresenterView.h"
#include "kit/providers/CheckedPage.h"

namespace velmora {

class StoreDataProviderProtocol;

// The base of presenters that show each shelf as a section. Subclasses load the shelves and call setShelves().
class ShelfListPresenter : public LoadingCycle, public virtual ShelfPresenter, public virtual PresenterPreviewing {
public:
    int sectionCount() const override { return int(shelves_.size()); }
    Ref<Shelf> shelf(int section) const override;

    void didSelectItem(ui::IndexPath path) override;
    void didSelectSeeAll(int section) override;
    std::optional<PreviewAction> previewAction(ui::IndexPath path) const override;

protected:
    void prepareToShow() override;
    static bool isExpandable(const Ref<ModelProtocol>& item);  // whether a tap expands the item

    const std::vector<Ref<Shelf>>& shelves() const { return shelves_; }
    void setShelves(std::vector<Ref<Shelf>> shelves);
    void addShelves(const std::vector<Ref<Shelf>>& shelves);
    void setItems(int section, std::vector<Ref<ModelProtocol>> items);

    // Loads the shelves that have only a url. They are hidden until then; when the page reloads, the old ones stay
    // visible until the new ones are loaded. Call after each setShelves() or addShelves(), when the page shows the
    // other shelves. Requests each shelf once.
    void loadDeferredShelves(const Ref<StoreDataProviderProtocol>& store, PageCheck check = checked);

private:
    struct DeferredShelf;

    Ref<ui::Error> applyDeferredShelf(const DeferredShelf& late, const Ref<Shelf>& answer, PageCheck check);
    void deliverDeferredShelf(const DeferredShelf& late, const Load::Apply& apply);
    Sender senderOf(const Action& action, ui::IndexPath path) const;

    std::vector<Ref<Shelf>> shelves_;
    std::vector<Ref<DeferredShelf>> lateShelves_;  // all shelves of this page that have only a url, loaded or not
};

}  // namespace velmora
