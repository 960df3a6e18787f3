#pragma once

#include "kit/artwork/ArtworkIconFetcher.h"
#include "kit/models/SearchResult.h"
#include "platform/lists/CollectionViewCell.h"
#include "platform/views/ImageView.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkGrid.h"

namespace velmora {
class ArtworkLoader;
}

namespace quellan {

class ArtworkView;

enum class ContentDisplayType { none, artworkGrid, artwork };

// A story, a collection or the like among the search results: texts above an image or a grid of app icons.
class EditorialSearchResultCollectionViewCell : public ui::CollectionViewCell {
public:
    static const ui::CellClass cellClass;

    static ui::Size size(double fittingWidth, const ui::TraitCollection& traits);  // does not depend on the texts
    static ui::Size contentSize(double itemWidth);                                 // size of the image or grid

    EditorialSearchResultCollectionViewCell();

    void apply(const EditorialSearchResult& result, ArtworkIconFetcher& iconFetcher, const Ref<ArtworkLoader>& loader);

    ContentDisplayType displayType() const { return displayType_; }
    ArtworkView& artwork() const { return *artwork_; }
    ArtworkGrid& artworkGrid() const { return *artworkGrid_; }

    void layoutSubviews() override;
    void prepareForReuse() override;

private:
    void setDisplayType(ContentDisplayType type);
    void showGrid(const EditorialSearchResult::Grid& grid, ArtworkIconFetcher& iconFetcher,
                  const Ref<ArtworkLoader>& loader);

    const Ref<DynamicTypeLabel> editorialTypeLabel_, titleLabel_, subtitleLabel_;
    const Ref<ui::ImageView> editorialIcon_;
    const Ref<ArtworkView> artwork_;
    const Ref<ArtworkGrid> artworkGrid_;
    ContentDisplayType displayType_ = ContentDisplayType::none;
};

}  // namespace quellan
