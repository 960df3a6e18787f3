#pragma once

#include <vector>

#include "kit/models/TodayCardMedia.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace velmora {
class ArtworkLoader;
}

namespace quellan {

class ArtworkView;
class BorderView;

// A tilted wall of icons that fills the whole view. The tiles form a spiral around a tile near the lower left corner.
// Icons repeat if there are more tiles than icons. In a mixed wall, the center tile is large and all others are small.
//
// beginFilling() empties the wall and returns a number to pass with the icons. Icons with an older number are ignored.
class ArtworkGrid : public ui::View {
public:
    static constexpr double artworkSpacing = 15;
    static constexpr ui::Size smallArtworkSize{88, 88};
    static constexpr ui::Size largeArtworkSize{191, 191};  // two small tiles and the space between them

    static ui::Size artworkSize(GridType type);                         // the size to load icons in
    static int numberOfArtworkImages(GridType type, ui::Size fitting);  // that are visible in a view of this size

    ArtworkGrid();

    int beginFilling(GridType type, int expectedNumberOfArtworkImages);
    void fetchIcon(const Artwork& icon, int index, int filling, ArtworkLoader& loader);
    void setImage(Ref<ui::Image> image, int index, int filling);

    GridType gridType() const { return gridType_; }
    const std::vector<Ref<ArtworkView>>& artworkViews() const { return artworkViews_; }
    void setShowBorder(bool shows);  // also rounds the corners

    void layoutSubviews() override;

private:
    struct Position {
        int column, row;
    };

    static std::vector<Position> spiralPositions(int count);
    static std::vector<Position> mixedSpiralPositions(int count);

    void positionContentView(const ui::Rect& firstTile);
    void layoutArtworkViews(const std::vector<ui::Rect>& tiles);
    ArtworkView& artworkView(size_t index);

    GridType gridType_ = GridType::small;
    int filling_ = 0;
    std::vector<Ref<ui::Image>> artworkImages_;
    std::vector<Ref<ArtworkView>> artworkViews_;  // in the order of the spiral; unused ones at the end are hidden
    const Ref<ui::View> contentView_;             // contains the tiles and is rotated
    const Ref<BorderView> imageBorderView_;
};

}  // namespace quellan
