#pragma once

#include "kit/presenters/CollectionPresenterView.h"
#include "kit/presenters/ShelfListPresenter.h"
#include "platform/controllers/CollectionViewController.h"
#include "quellan/shelves/CompositeChildViewController.h"
#include "quellan/shelves/ShelfListDelegate.h"
#include "quellan/views/PresenterPage.h"

namespace ui {
class PreviewingContext;
}  // namespace ui

namespace quellan {

class EmptyListMessage;
class FlowPreviewing;

// The base of the library's lists, as ShelfListPresenter is of their presenters. Each stands for itself or inside the
// library's page, which always knows how high it is.
class ShelfListViewController : public EmbeddablePage<PresenterPage<ui::CollectionViewController>>,
                                public ShelfListDelegate,
                                public virtual PresenterCollectionView {
public:
    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    void prepareToDisplay(const ShelfContentTypeSet& types) override;
    void reloadData() override;
    void reloadItem(ui::IndexPath path) override;
    void reloadShelves(const IndexSet& sections) override;
    void showShelfError(const Ref<ui::Error>& error, int section) override;
    void performUpdates(const CollectionPresenterViewUpdates& updates, std::function<void()> applyData,
                        std::function<void()> completion = nullptr) override;
    Sender senderAt(ui::IndexPath path) override;

    // Shows stand in a grid. It keeps its distance from the bar above it, too.
    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView& list, ui::FlowLayout& layout,
                                                  int section) override;
    std::optional<double> minimumLineSpacing(ui::CollectionView&, ui::FlowLayout&, int section) override;

protected:
    // The data source shows the same presenter's shelves.
    ShelfListViewController(Ref<ui::CollectionViewLayout> layout, Ref<ShelfListPresenter> presenter,
                            Ref<ArtworkLoader> artworkLoader, Ref<ShelfDataSource> dataSource);
    ~ShelfListViewController() override;

    // What the page says in its middle when there is nothing in its last section, by the name of the text.
    void setEmptyListMessage(std::string_view textName);

    void setOffersPreviews(bool offers);  // of the pages its items lead to, when they are pressed

    void pageSizeDidChange() override { reloadData(); }

private:
    bool standsAtTop(int section) const;  // without even a title above it
    void updateEmptyListMessage();

    const Ref<ShelfListPresenter> presenter_;
    const Ref<FlowPreviewing> flowPreviewing_;
    Ref<ui::PreviewingContext> previewingContext_;
    Ref<EmptyListMessage> emptyListMessage_;
};

}  // namespace quellan
