/*
 * Presents what PodcastProductPresenter supplies on the collection of a product page. Control runs
 * both ways: the presenter asks through PodcastProductPresenterView for a section to be reloaded
 * or hands over an icon, while the collection asks for counts, cells and sizes by index path. The
 * navigation title depends on the header's visibility, so each change of that visibility leads to
 * showNavigationTitle().
 */
#pragma once

#include "kit/presenters/PodcastProductPresenter.h"
#include "quellan/product/ProductPageViewController.h"

namespace ui {
class BarButtonItem;
}

namespace quellan {

// A podcast of the store: header, quick-play tiles and shelves.
class PodcastProductViewController : public ProductPageViewController, public virtual PodcastProductPresenterView {
public:
    PodcastProductViewController(Ref<PodcastProductPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    void share(ui::BarButtonItem& sender);
    bool prefersLargeTitleInNavigationBar() const override { return false; }  // the header shows the title

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    // The section number goes to the base class unchanged.
    void reloadSection(int section) override { reloadProductSection(section); }
    void processLockup(const std::string& tolmId, const Ref<Artwork>& icon) override;

    int numberOfItems(ui::CollectionView& list, int section) override;
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view, ui::ElementKind kind,
                                  ui::IndexPath path) override;

    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout& layout, ui::IndexPath path) override;
    // The answer is the same for each layout and section, so it holds in wide windows, too.
    bool shouldLayoutManageMultiColumn(ui::CollectionView&, ui::FlowLayout&, int) override { return false; }

protected:
    // Both arguments are ignored, because showNavigationTitle() takes none and decides by itself.
    void headerVisibilityDidChange(ProductNavigationBarMode, double) override { showNavigationTitle(); }

private:
    using Item = PodcastProductPresenter::Item;

    void showHeader(ui::CollectionViewCell& cell, const Item::Header& header);
    void showEpisode(ui::CollectionViewCell& cell, const Item::Episode& episode);
    void fetchIcon(const Ref<Artwork>& icon);
    void showNavigationTitle();  // only while the header is off screen, and never on pages with an uber image

    // Set once by the constructor, so the page keeps the same presenter throughout its life.
    const Ref<PodcastProductPresenter> presenter_;
};

}  // namespace quellan
