#pragma once

#include "platform/controllers/CollectionViewController.h"
#include "quellan/product/GalleryPictures.h"
#include "quellan/views/PresenterPage.h"

namespace quellan {

// Shows images in full screen, one at a time. A tap hides the bars and makes the background black, and so does
// scrolling. A swipe down or the Done button closes the gallery.
class GalleryViewController : public PresenterPage<ui::CollectionViewController> {
public:
    GalleryViewController(std::vector<Ref<Artwork>> artwork, Ref<ArtworkLoader> artworkLoader);

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    bool prefersStatusBarHidden() const override { return areBarsHidden(); }

    int numberOfItems(ui::CollectionView&, int) override { return int(artwork_.size()); }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout& layout, ui::IndexPath path) override;
    void willBeginDragging(ui::ScrollView& list) override;

private:
    bool areBarsHidden() const;
    void barsDidChange();
    void pageSizeDidChange() override;

    const std::vector<Ref<Artwork>> artwork_;
    GalleryPictures pictures_;
};

}  // namespace quellan
