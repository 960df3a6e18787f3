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

// Base of the library's lists with a ShelfListPresenter. Each is a page, or embedded in the library's page, to which it
// reports its height.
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

    // The grid of shows has its line spacing above the first row, too.
    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView& list, ui::FlowLayout& layout,
                                                  int section) override;
    std::optional<double> minimumLineSpacing(ui::CollectionView&, ui::FlowLayout&, int section) override;

protected:
    // dataSource must use the same presenter.
    ShelfListViewController(Ref<ui::CollectionViewLayout> layout, Ref<ShelfListPresenter> presenter,
                            Ref<ArtworkLoader> artworkLoader, Ref<ShelfDataSource> dataSource);
    ~ShelfListViewController() override;

    // The message that is shown if the last section is empty, by its key in texts.json.
    void setEmptyListMessage(std::string_view textName);

    void setOffersPreviews(bool offers);  // whether a long press on an item previews its page

    void pageSizeDidChange() override { reloadData(); }

private:
    bool isAtTop(int section) const;  // whether no visible section or title is above
    void updateEmptyListMessage();

    const Ref<ShelfListPresenter> presenter_;
    const Ref<FlowPreviewing> flowPreviewing_;
    Ref<ui::PreviewingContext> previewingContext_;
    Ref<EmptyListMessage> emptyListMessage_;
};

}  // namespace quellan
