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

// A tilted wall of icons that fills its whole area. They run in a spiral around one near the lower left corner; if
// there are fewer icons than tiles they repeat. A mixed wall has one large tile in its middle.
//
// Each filling begins with an empty wall and its own number. Icons that come for an earlier one are no longer wanted.
class ArtworkGrid : public ui::View {
public:
    static constexpr double artworkSpacing = 15;
    static constexpr ui::Size smallArtworkSize{88, 88};
    static constexpr ui::Size largeArtworkSize{191, 191};  // two small ones and what lies between them

    static ui::Size artworkSize(GridType type);                         // that icons are to be loaded in
    static int numberOfArtworkImages(GridType type, ui::Size fitting);  // that a wall of this size has room for

    ArtworkGrid();

    int beginFilling(GridType type, int expectedNumberOfArtworkImages);
    void fetchIcon(const Artwork& icon, int index, int filling, ArtworkLoader& loader);
    void setImage(Ref<ui::Image> image, int index, int filling);

    GridType gridType() const { return gridType_; }
    const std::vector<Ref<ArtworkView>>& artworkViews() const { return artworkViews_; }
    void setShowBorder(bool shows);  // with rounded corners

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
    std::vector<Ref<ArtworkView>> artworkViews_;  // in the order of the spiral; the last ones may be hidden
    const Ref<ui::View> contentView_;             // turned, with all tiles in it
    const Ref<BorderView> imageBorderView_;
};

}  // namespace quellan
