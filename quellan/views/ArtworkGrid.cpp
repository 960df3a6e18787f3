/*
 * Computes a rotated wall of square tiles and fills it with icons that arrive over time.
 * beginFilling() sets the type and the number of image slots, fetchIcon() and setImage() fill
 * them, and each stored image asks for a new layout. layoutSubviews() lists the tiles from the
 * center outwards, moves the content view so that the first tile lands at a fixed place, and gives
 * views to the tiles in sight. Tile rectangles are in the content view's coordinates and must be
 * converted before they are compared with the grid's bounds.
 */
#include "quellan/views/ArtworkGrid.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "platform/layers/Animation.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/BorderView.h"
#include "quellan/views/SeparatorView.h"

namespace quellan {

namespace {

constexpr double rotationAngle = -std::numbers::pi / 6;
constexpr double roundness = 5;
constexpr double small = ArtworkGrid::smallArtworkSize.width, large = ArtworkGrid::largeArtworkSize.width;

double tileSide(GridType type) { return type == GridType::large ? large : small; }
double firstTileSide(GridType type) { return type == GridType::small ? small : large; }

// A row or column of tiles as a line through two points. lengthTo() measures from `b` to the right edge of the view, to
// estimate the number of tiles.
struct Line {
    ui::Point a, b;

    double lengthTo(double width) const {
        double slope = (a.y - b.y) / (a.x - b.x);
        return std::abs(width - b.x) * std::sqrt(1 + slope * slope);
    }
};

struct Plan {
    Line row, column;
    // x of the first tile's top left corner, and distance of its bottom left corner from the view's bottom.
    ui::Point anchor;
};

constexpr Plan plan(GridType type) {
    switch (type) {
        case GridType::small:
            return {{{88, 88}, {160, 135}}, {{101, 148}, {146, 74}}, {64, 53}};
        case GridType::large:
            return {{{132, 53}, {296, 183}}, {{168, 189}, {262, 53}}, {84, 6}};
        case GridType::mixed:
            break;
    }
    return {{{39, 103}, {204, 198}}, {{74, 235}, {171, 66}}, {-7, 19}};
}

// Number of tiles in each row and column of the wall. Mixed walls have one more.
int tileCount(GridType type, double width) {
    double reach = std::max(plan(type).row.lengthTo(width), plan(type).column.lengthTo(width));
    int middle = type == GridType::mixed ? 2 : 1;
    // The reach counts on both sides of the center, so it is doubled. A small wall 375 wide has a
    // reach of about 441, which is 4.3 steps of 103, rounded up to 5, and gets 2 * 5 + 1 = 11
    // tiles. The result is odd for small and large walls and even for mixed ones, as the two
    // spiral methods need.
    return 2 * int(std::ceil(reach / (tileSide(type) + ArtworkGrid::artworkSpacing))) + middle;
}

}  // namespace

ui::Size ArtworkGrid::artworkSize(GridType type) {
    return type == GridType::small ? smallArtworkSize : largeArtworkSize;
}

int ArtworkGrid::numberOfArtworkImages(GridType type, ui::Size fitting) {
    auto count = [side = tileSide(type)](double length) {
        // For a small wall of 375 by 200, the width gives ceil(4.26 - 0 + 1) = 6 and the height
        // ceil(2.27 - 0 + 1) = 4, so 24 icons.
        return std::ceil(length / side - std::floor(length / side * artworkSpacing / side) + 1);
    };
    return int(count(fitting.width) * count(fitting.height));
}

ArtworkGrid::ArtworkGrid() : contentView_(make<ui::View>()), imageBorderView_(make<BorderView>()) {
    imageBorderView_->setBorderColor(ArtworkView::iconBorderColor);
    imageBorderView_->setCornerRadius(roundness);
    addSubviews({contentView_, imageBorderView_});
    setClipsToBounds(true);
    layer().setCachesImage(true);  // painting rotated images in every frame would be slow
}

void ArtworkGrid::setShowBorder(bool shows) {
    imageBorderView_->setHidden(!shows);
    setCornerRadius(shows ? roundness : 0);
}

// Content.

int ArtworkGrid::beginFilling(GridType type, int expectedNumberOfArtworkImages) {
    gridType_ = type;
    artworkImages_.assign(expectedNumberOfArtworkImages, nullptr);
    for (const auto& view : artworkViews_) view->setImage(nullptr, false);
    setNeedsLayout();
    // Icons of earlier fillings that are still loading now fail the check in setImage().
    return ++filling_;
}

void ArtworkGrid::fetchIcon(const Artwork& icon, int index, int filling, ArtworkLoader& loader) {
    if (filling != filling_) return;
    loader.fetchArtwork(
        icon.config(artworkSize(gridType_), ui::ContentMode::aspectFit), ResourceLoadReason::display,
        [self = Weak<ArtworkGrid>(this), index, filling](const Ref<ui::Image>& image, const Ref<ui::Error>&) {
            if (auto grid = self.lock(); grid && image) grid->setImage(image, index, filling);
        });
}

void ArtworkGrid::setImage(Ref<ui::Image> image, int index, int filling) {
    if (filling != filling_ || index >= int(artworkImages_.size())) return;
    artworkImages_[index] = std::move(image);
    setNeedsLayout();
}

// Spiral, from its center.

std::vector<ArtworkGrid::Position> ArtworkGrid::spiralPositions(int count) {
    // Walks right, down, left and up in ever longer runs. The offsets from the center begin (0,
    // 0), (1, 0), (1, 1), (0, 1), (-1, 1). With an odd count, the cells fill the columns and rows
    // from 0 to count - 1 exactly.
    std::vector<Position> positions;
    int x = 0, y = 0, wayX = 0, wayY = -1;
    while (int(positions.size()) < count * count) {
        positions.push_back({x + count / 2, y + count / 2});
        // The walk turns on the diagonals, one of which is shifted by a cell so that each round
        // gets wider than the last. The exchange makes the direction (x, y) into (-y, x), a
        // quarter turn.
        if (x == y || (x < 0 && y == -x) || (x > 0 && y == 1 - x)) wayX = std::exchange(wayY, wayX) * -1;
        x += wayX;
        y += wayY;
    }
    return positions;
}

// The large tile in the center replaces four small ones.
std::vector<ArtworkGrid::Position> ArtworkGrid::mixedSpiralPositions(int count) {
    std::vector<Position> positions;
    int middle = (count + 1) / 2, x = 0, y = 0, wayX = 0, wayY = 1;
    while (int(positions.size()) < (count + 1) * (count + 1)) {
        positions.push_back({x + middle, y + middle});
        if (x == y || (x < 0 && y == -(x + 1)) || (x > 0 && y == -x)) wayX = std::exchange(wayY, wayX) * -1;
        x += wayX;
        y += wayY;
    }
    // The walk starts (0, 0), (-1, 0), (-1, -1), (0, -1). Dropping the first two and then the
    // fourth leaves (-1, -1) in front, from where the large tile covers all four cells.
    positions.erase(positions.begin(), positions.begin() + 2);
    positions.erase(positions.begin() + 1);
    return positions;
}

// Layout.

void ArtworkGrid::layoutSubviews() {
    View::layoutSubviews();
    int count = tileCount(gridType_, bounds().width);
    bool isMixed = gridType_ == GridType::mixed;
    std::vector<ui::Rect> tiles;
    for (Position position : isMixed ? mixedSpiralPositions(count) : spiralPositions(count)) {
        double side = tiles.empty() ? firstTileSide(gridType_) : tileSide(gridType_);
        double step = tileSide(gridType_) + artworkSpacing;
        tiles.push_back({artworkSpacing + position.column * step, artworkSpacing + position.row * step, side, side});
    }
    ui::withoutAnimation([&] {
        imageBorderView_->setFrame(bounds());
        imageBorderView_->setBorderWidth(hairline(traitCollection()));
        // The content view has to be in place first, because layoutArtworkViews() tests the tiles
        // through its transform.
        positionContentView(tiles.front());
        layoutArtworkViews(tiles);
    });
}

void ArtworkGrid::positionContentView(const ui::Rect& firstTile) {
    contentView_->setBounds({{}, bounds().size()});
    contentView_->setTransform(ui::Transform::rotation(rotationAngle));
    ui::Point topLeft = ui::convertPoint(firstTile.origin(), contentView_.get(), this);
    ui::Point bottomLeft = ui::convertPoint({firstTile.x, firstTile.maxY()}, contentView_.get(), this);
    ui::Point anchor = plan(gridType_).anchor, center = contentView_->center();
    // Shifts by the difference between the wanted and the current place, so repeated layouts do
    // not add up. With a height of 300 and an anchor of (64, 53), the top left corner gets x = 64
    // and the bottom left corner y = 247.
    contentView_->setCenter({center.x + anchor.x - topLeft.x, center.y + bounds().height - anchor.y - bottomLeft.y});
}

// Creates views for visible tiles only.
void ArtworkGrid::layoutArtworkViews(const std::vector<ui::Rect>& tiles) {
    size_t used = 0;
    for (size_t index = 0; index < tiles.size(); ++index) {
        if (!ui::convertRect(tiles[index], contentView_.get(), this).intersects(bounds())) continue;
        ArtworkView& view = artworkView(used++);
        view.setHidden(false);
        view.setFrame(tiles[index]);
        // Icons repeat by the tile's index in the spiral, not by the view's: with 10 icons, tile
        // 12 shows icon 2.
        Ref<ui::Image> image = artworkImages_.empty() ? nullptr : artworkImages_[index % artworkImages_.size()];
        if (image != view.image()) view.setImage(image, false);
    }
    for (; used < artworkViews_.size(); ++used) artworkViews_[used]->setHidden(true);
}

ArtworkView& ArtworkGrid::artworkView(size_t index) {
    // Grows by one view at a time, so the index must not exceed the number of existing views.
    if (index == artworkViews_.size()) {
        artworkViews_.push_back(ArtworkView::iconArtworkView());
        artworkViews_.back()->setShadow(artworkGridShadow);
        contentView_->addSubview(artworkViews_.back());
    }
    return *artworkViews_[index];
}

}  // namespace quellan
