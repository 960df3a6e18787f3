/*
 * Declares one object with two roles: it answers the flow layout's questions about sizes and
 * spacing, and it tells UpdatesCollectionViewFlowLayout where dividers go. The layout reaches the
 * second role by casting the list's delegate, so this object must be set as that delegate for
 * dividers to appear. Measuring works from the presenter's data without needing a cell, and the
 * willDisplay methods later fill the views to fit those measurements.
 */
#pragma once

#include "kit/artwork/ArtworkLoader.h"
#include "kit/presenters/UpdatesPresenter.h"
#include "quellan/store/UpdatesCollectionViewFlowLayout.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// Declarations are enough, since these classes are used only by reference in this header.
class ActionCollectionViewCell;
class TitleHeaderView;
class UpdatesLockupCollectionViewCell;

// Measures and fills the rows of the updates page. Apps have one column on narrow pages, else two. Empty sections
// have no height.
class UpdatesCollectionViewDelegate : public ui::Object,
                                      public virtual ui::FlowLayoutDelegate,
                                      public virtual UpdatesCollectionViewDelegateTableFlowLayout {
public:
    // `page` must outlive the list.
    UpdatesCollectionViewDelegate(Ref<UpdatesPresenter> presenter, Ref<ArtworkLoader> artworkLoader,
                                  const PageTraitEnvironment& page)
        : presenter_(std::move(presenter)), artworkLoader_(std::move(artworkLoader)), page_(page) {}

    // Also decides whether release notes can be expanded: in two columns they stay collapsed.
    bool isCompact() const;

    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath path) override;
    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView&, ui::FlowLayout&, int section) override;
    std::optional<double> minimumLineSpacing(ui::CollectionView&, ui::FlowLayout&, int) override;
    std::optional<double> minimumInteritemSpacing(ui::CollectionView&, ui::FlowLayout&, int) override;
    std::optional<ui::Size> headerSize(ui::CollectionView& list, ui::FlowLayout&, int section) override;
    std::optional<ui::Size> footerSize(ui::CollectionView& list, ui::FlowLayout&, int section) override;
    // The layout also asks about items that have just been removed, so this must answer from
    // counts alone and give false past the end.
    bool showsDividerBelow(ui::IndexPath path) const override;
    ui::Size dividerSize(const ui::CollectionView& list) const override;

    void willDisplaySupplementary(ui::CollectionView&, ui::ReusableView& view, ui::ElementKind kind,
                                  ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void didEndDisplayingCell(ui::CollectionView&, ui::CollectionViewCell& cell, ui::IndexPath) override;
    void didSelectItem(ui::CollectionView&, ui::IndexPath path) override { presenter_->didSelectItem(path); }

private:
    double contentWidth(const ui::CollectionView& list) const;
    double columnWidth(const ui::CollectionView& list) const;
    // Insets, header and footer all depend on this, so a section that loses its last app gives up
    // its space at the next layout.
    bool isEmpty(int section) const { return presenter_->numberOfItems(UpdatesSection(section)) == 0; }

    void fill(TitleHeaderView& header, UpdatesSection section);
    void fill(ActionCollectionViewCell& cell, ui::IndexPath path);
    void fill(UpdatesLockupCollectionViewCell& cell, ui::CollectionView& list, ui::IndexPath path);
    void didTapMore(const ui::ReusableView& cell, ui::CollectionView& list);

    const Ref<UpdatesPresenter> presenter_;
    const Ref<ArtworkLoader> artworkLoader_;
    // A plain reference, because the page owns this object and a counted reference back would keep
    // both alive.
    const PageTraitEnvironment& page_;
};

}  // namespace quellan
