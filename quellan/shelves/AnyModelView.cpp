/*
 * Implements the defaults that cell classes inherit through ModelView: the gap between shelves, a
 * basic horizontal layout, artwork prefetching and the report of a model of the wrong class.
 */
#include "quellan/shelves/AnyModelView.h"

#include "kit/artwork/ArtworkLoader.h"
#include "kit/base/VLKLog.h"
#include "kit/models/Artwork.h"
#include "platform/base/TypeName.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

std::optional<double> ModelViewDefaults::spaceBelow(std::optional<ShelfContentType> next, bool nextHasTitle,
                                                    const PageTraitEnvironment& page, ModelViewLayoutAxis) {
    // Without a titled shelf below, nullopt leaves the decision to spaceAbove() of the next shelf.
    if (!next || !nextHasTitle) return {};
    return Dimension::bodySpace16.value(page.traitCollection());
}

HorizontalShelfLayout ModelViewDefaults::makeHorizontalShelfLayout(ui::Size itemSize, int rowsPerColumn,
                                                                   const PageTraitEnvironment& page) {
    return {.contentMargin = page.pageMarginInsets(),
            .itemSize = itemSize,
            .itemSpacing = {page.pageColumnMargin(), 0},
            .rowsPerColumn = rowsPerColumn};
}

void ModelViewDefaults::prefetch(const std::vector<Ref<ModelProtocol>>& items, const std::optional<ArtworkSize>& size,
                                 ArtworkLoader& loader) {
    // No size means that the cell class does not prefetch, which is the default.
    if (!size) return;
    std::vector<ArtworkLoaderConfig> configs;
    configs.reserve(items.size());
    for (const auto& item : items) {
        // Items without artwork are skipped. An artwork's own crop takes precedence over the
        // content mode of the requested size.
        if (auto artwork = artworkOf(item))
            configs.push_back(artwork->config(size->size, artwork->crop.value_or(size->contentMode)));
    }
    if (!configs.empty()) loader.prefetchArtwork(configs);
}

// Only logs. ModelView then skips the call for that model, or returns an empty size for it.
void ModelViewDefaults::reportMismatch(std::string_view cell, const std::type_info& expected,
                                       const ModelProtocol& received) {
    VLKLog("Model-ModelView mismatch: " + std::string(cell) + " expects " + ui::typeName(expected) + ", received " +
               ui::className(received),
           LogType::fault);
}

}  // namespace quellan
