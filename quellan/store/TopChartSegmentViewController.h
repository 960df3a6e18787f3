#pragma once

#include "kit/presenters/TopChartSegmentPresenter.h"
#include "quellan/shelves/BaseShelfViewController.h"

namespace quellan {

// One of the top charts. In a column, its title is displayed above the list.
class TopChartSegmentViewController : public BaseShelfViewController {
public:
    TopChartSegmentViewController(Ref<TopChartSegmentPresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    ui::EdgeInsets pageMarginInsets() const override;  // none in a column, since the container has the page's margins

    void viewDidLoad() override;

    double heightForGlobalHeaderView(ui::CollectionView&, ui::FlowLayout&) override;
    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView& list, ui::FlowLayout& layout,
                                                  int section) override;
    Ref<ui::ReusableView> viewForSupplementary(ui::CollectionView& list, ui::ElementKind kind,
                                               ui::IndexPath path) override;
    void willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view, ui::ElementKind kind,
                                  ui::IndexPath path) override;

private:
    bool isColumn() const;

    const Ref<TopChartSegmentPresenter> presenter_;
};

}  // namespace quellan
