#pragma once

#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/HorizontalShelfView.h"

namespace velmora {
class ShelfPresenter;
}

namespace quellan {

// One section of a page's presenter as a row that scrolls sideways. The cells are those of the section's content type
// at the start.
class PresenterShelfDataSource : public ui::Object, public virtual HorizontalShelfDataSource {
public:
    PresenterShelfDataSource(const Ref<ShelfPresenter>& presenter, ArtworkLoader& artworkLoader, int section,
                             int rowsPerColumn, ui::Size containerSize, const PageTraitEnvironment& page);

    int section() const { return section_; }
    void setSection(int section) { section_ = section; }  // the same shelf, with others before it come or gone
    const std::optional<std::string>& title() const { return title_; }  // of the shelf that is displayed

    // For each display: the row may show another section now, on a page of another size.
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
    Ref<const SnapshotPageTraitEnvironment> page_;  // as it was when the layout was made
};

}  // namespace quellan
