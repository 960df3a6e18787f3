#pragma once

#include <array>

#include "platform/lists/TableLayout.h"
#include "quellan/flow/CollapsingExpandingNotifiable.h"
#include "quellan/podcast/PageShield.h"
#include "quellan/shelves/CompositeChildViewController.h"
#include "quellan/shelves/StoreCollectionViewController.h"

namespace velmora {
class LibraryMenuPresenter;
class RecentlyUpdatedPresenter;
class StationActionsPresenter;
}  // namespace velmora

namespace quellan {

// The first page of the library: its menu, the stations and the shows with new episodes. Each part is a page with a
// list of its own, embedded in a row that is as high as the list's content.
class LibraryViewController : public StoreCollectionViewController,
                              public virtual CompositeViewControllerDelegate,
                              public virtual CollapsingExpandingNotifiable,
                              public virtual ui::TableLayoutDelegate {
public:
    LibraryViewController(Ref<LibraryMenuPresenter> menu, Ref<StationActionsPresenter> stations,
                          Ref<RecentlyUpdatedPresenter> recents, const Ref<ArtworkLoader>& artworkLoader);

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void didMoveToParent(ui::ViewController* parent) override;
    void didExpand(ui::SplitViewController& split) override;
    void didCollapse(ui::SplitViewController& split) override;
    void didOpenDetailPage(std::optional<FlowPage> page);  // highlights the menu's row for `page`; nullopt: no row
    void setEditing(bool isEditing, bool isAnimated = false) override;  // edits menu and stations

    void setChildHeight(double height, ui::ViewController& child) override;
    void showChildLoading(ui::ViewController& child) override;
    void hideChildLoading(ui::ViewController& child) override;
    void showChildUpdateError(const Ref<ui::Error>& error, ui::ViewController& child) override;

    int numberOfSections(ui::CollectionView&) override { return int(parts_.size()); }
    int numberOfItems(ui::CollectionView&, int section) override;
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView&, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    bool shouldHighlightItem(ui::CollectionView&, ui::IndexPath) override { return false; }
    bool shouldSelectItem(ui::CollectionView&, ui::IndexPath) override { return false; }
    double heightForRow(ui::CollectionView&, ui::IndexPath path) override { return parts_.at(path.section).height; }

private:
    enum Section { actionsMenu, stations, recents };
    struct Part {
        Ref<ui::CollectionViewController> page;
        Ref<BasePresenter> presenter;
        double height = 0;
        ContentLoading loading = {};
    };

    Part* part(const ui::ViewController& child);
    void adoptHeights();
    void updateRecents();
    void showEditButton();
    void refresh();
    void setLoading(const ui::ViewController& child, ContentLoading loading);
    bool isLoading() const;
    void updateShield();
    bool isInSight(const Part& part) const;
    Ref<ui::Error> visibleError() const;
    void reloadFailedParts();

    const Ref<LibraryMenuPresenter> menuPresenter_;
    const Ref<StationActionsPresenter> stationsPresenter_;
    std::array<Part, 3> parts_;  // indexed by Section
    bool hidesRecents_ = false;  // while there is a second column, or the list is being edited
};

}  // namespace quellan
