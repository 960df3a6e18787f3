#pragma once

#include <string>

#include "quellan/shelves/PresenterShelfDataSource.h"

namespace quellan {

class HorizontalShelfCollectionViewCell;

// Implemented by pages: called when an item inside a horizontal shelf appears or disappears.
class HorizontalShelfCollectionViewCellDelegate {
public:
    virtual ~HorizontalShelfCollectionViewCellDelegate() = default;

    virtual void willDisplayShelfItem(HorizontalShelfCollectionViewCell& shelf, ui::CollectionViewCell& item,
                                      int index) = 0;
    virtual void didEndDisplayingShelfItem(HorizontalShelfCollectionViewCell& shelf, ui::CollectionViewCell& item,
                                           int index) = 0;
};

// Shows a whole shelf of a page as one row that scrolls horizontally. Updates its section number when other sections
// are inserted or removed above it.
class HorizontalShelfCollectionViewCell : public ui::CollectionViewCell, public virtual HorizontalShelfDelegate {
public:
    static const ui::CellClass cellClass;
    static std::string reuseIdentifier(ShelfContentType type);  // differs for each type of items

    const Ref<PresenterShelfDataSource>& dataSource() const { return dataSource_; }
    void setDataSource(Ref<PresenterShelfDataSource> dataSource);  // replaces the shelf view; null removes it
    const Ref<HorizontalShelfView>& shelfView() const { return shelfView_; }  // null without a data source
    void reloadData();

    void setDelegate(Weak<HorizontalShelfCollectionViewCellDelegate> delegate) { delegate_ = std::move(delegate); }
    void setScrollCoordinator(Ref<ScrollCoordinatorProtocol> coordinator);
    void setDidSelectHandler(std::function<bool(int index)> handler);  // the handler returns true to deselect the item

    void layoutSubviews() override;
    void prepareForReuse() override;
    void applyLayoutAttributes(const ui::LayoutAttributes& attributes) override;
    void willMoveToSuperview(ui::View* superview) override;

    void willDisplay(ui::CollectionViewCell& view, int index) override;
    void didEndDisplaying(ui::CollectionViewCell& view, int index) override;

private:
    Ref<PresenterShelfDataSource> dataSource_;
    Ref<HorizontalShelfView> shelfView_;
    Weak<HorizontalShelfCollectionViewCellDelegate> delegate_;
    Ref<ScrollCoordinatorProtocol> scrollCoordinator_;
    std::function<bool(int)> didSelectHandler_;
};

}  // namespace quellan
