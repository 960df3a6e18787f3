#pragma once

#include "kit/presenters/PodcastProductPresenter.h"
#include "quellan/product/ProductScrollCoordinator.h"
#include "quellan/shelves/ShelfPageViewController.h"

namespace ui {
class BarButtonItem;
class Button;
}  // namespace ui

namespace quellan {

class IconRecipients;

// A podcast of the store: its header, episodes to play at once, and the shelves of its page. The navigation bar has its
// title once the header has scrolled away.
class PodcastProductViewController : public ShelfPageViewController, public virtual PodcastProductPresenterView {
public:
    PodcastProductViewController(Ref<PodcastProductPresenter> presenter, Ref<ArtworkLoader> artworkLoader);
    ~PodcastProductViewController() override;

    void share(ui::BarButtonItem& sender);

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override;
    void didScroll(ui::ScrollView& list) override;

    void hideLoading() override { setOverlayView(nullptr); }
    void reloadData() override;
    void reloadSection(int section) override;
    void processLockup(const std::string& tolmId, const Ref<Artwork>& icon) override;

    int numberOfItems(ui::CollectionView& list, int section) override;
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view, ui::ElementKind kind,
                                  ui::IndexPath path) override;
    bool shouldSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout& layout, ui::IndexPath path) override;
    bool shouldLayoutManageMultiColumn(ui::CollectionView&, ui::FlowLayout&, int) override { return false; }

private:
    using Item = PodcastProductPresenter::Item;

    void showHeader(ui::CollectionViewCell& cell, const Item::Header& header);
    void showEpisode(ui::CollectionViewCell& cell, const Item::Episode& episode);
    std::function<void(ui::Button& sender)> performing(const Ref<Action>& action);
    void fetchIcon(const Ref<Artwork>& icon);
    void updateNavigationBar();
    void showNavigationTitle();

    const Ref<PodcastProductPresenter> presenter_;
    const Ref<ProductScrollCoordinator> productScrollCoordinator_;
    const Ref<IconRecipients> iconRecipients_;
};

}  // namespace quellan
