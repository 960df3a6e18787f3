#pragma once

#include <vector>

#include "kit/presenters/LoadingCycle.h"
#include "kit/presenters/PresenterPreviewing.h"
#include "kit/presenters/ShelfPresenter.h"
#include "kit/presenters/ShelfPresenterView.h"

namespace velmora {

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

    const std::vector<Ref<Shelf>>& shelves() const { return shelves_; }
    void setShelves(std::vector<Ref<Shelf>> shelves) { shelves_ = std::move(shelves); }
    void setItems(int section, std::vector<Ref<ModelProtocol>> items);

private:
    Sender senderOf(const Action& action, ui::IndexPath path) const;
    ui::IndexPath pathOnPage(ui::IndexPath path) const;

    std::vector<Ref<Shelf>> shelves_;
};

}  // namespace velmora
