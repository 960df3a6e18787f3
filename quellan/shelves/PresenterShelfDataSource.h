#pragma once

#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/HorizontalShelfView.h"

namespace velmora {
class ShelfPresenter;
}

namespace quellan {

// Provides one section of a page's presenter to a HorizontalShelfView. The section's content type at construction
// determines the cell class.
class PresenterShelfDataSource : public ui::Object, public virtual HorizontalShelfDataSource {
public:
    PresenterShelfDataSource(const Ref<ShelfPresenter>& presenter, ArtworkLoader& artworkLoader, int section,
                             int rowsPerColumn, ui::Size containerSize, const PageTraitEnvironment& page);

    int section() const { return section_; }
    void setSection(int section) { section_ = section; }  // call when the shelf's section number has changed
    const std::optional<std::string>& title() const { return title_; }  // of the shelf at the last updateLayout()

    // Call before each display, since the section and the page's size may have changed.
    void updateLayout(int rowsPerColumn, int section, ui::Size containerSize, const PageTraitEnvironment& page);

    const HorizontalShelfLayout& layout() const override { return layout_; }
    int numberOfItems() const override;
    Ref<ui::CollectionViewCell> makeView() override;
    void configure(ui::CollectionViewCell& view, int index) override;
    void prepareForReuse(ui::CollectionViewCell& view) override;
    void apply(HorizontalShelfSelectionState state, ui::CollectionViewCell& view) override;

private:
    std::optional<ShelfPresentationHints> presentationHints() const;

    const Weak<ShelfPresenter> presenter_;
    const Weak<ArtworkLoader> artworkLoader_;
    const ModelViewClass& cellClass_;
    int section_;
    std::optional<std::string> title_;
    HorizontalShelfLayout layout_;
    Ref<const SnapshotPageTraitEnvironment> page_;  // the page's traits at the last updateLayout()
};

}  // namespace quellan
