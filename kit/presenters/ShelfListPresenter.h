#pragma once

#include <vector>

#include "kit/presenters/LoadingCycle.h"
#include "kit/presenters/PresenterPreviewing.h"
#include "kit/presenters/ShelfPresenter.h"
#include "kit/presenters/ShelfPresenterView.h"
#include "kit/providers/CheckedPage.h"

namespace velmora {

class StoreDataProviderProtocol;

// The base of presenters that load shelves, and show each as a section. They only have to set them.
class ShelfListPresenter : public LoadingCycle, public virtual ShelfPresenter, public virtual PresenterPreviewing {
public:
    int sectionCount() const override { return int(shelves_.size()); }
    Ref<Shelf> shelf(int section) const override;

    void didSelectItem(ui::IndexPath path) override;
    void didSelectSeeAll(int section) override;
    std::optional<PreviewAction> previewAction(ui::IndexPath path) const override;

protected:
    void prepareToShow() override;
    static bool isExpandable(const Ref<ModelProtocol>& item);  // a tap expands or collapses its text

    const std::vector<Ref<Shelf>>& shelves() const { return shelves_; }
    void setShelves(std::vector<Ref<Shelf>> shelves);
    void addShelves(const std::vector<Ref<Shelf>>& shelves);
    void setItems(int section, std::vector<Ref<ModelProtocol>> items);

    // A shelf that has but an address comes later than its page, and is hidden until then. When the page is loaded
    // again it stays as it last came until it is there anew. Presenters whose shelves may come late ask for them once
    // the page shows the others; each is asked for once.
    void loadLateShelves(const Ref<StoreDataProviderProtocol>& store, PageCheck check = checked);

private:
    struct LateShelf;

    Ref<ui::Error> takeLateShelf(const LateShelf& late, const Ref<Shelf>& answer, PageCheck check);
    void deliverLateShelf(const LateShelf& late, const Load::Taking& take);
    Sender senderOf(const Action& action, ui::IndexPath path) const;

    std::vector<Ref<Shelf>> shelves_;
    std::vector<Ref<LateShelf>> lateShelves_;  // those of the present page, whether they have come or not
};

}  // namespace velmora
