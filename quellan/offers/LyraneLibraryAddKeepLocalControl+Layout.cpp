/*
 * Measures and lays out a control with an icon, a title or a progress view over an optional
 * background. expectedSize() computes the size for one status, and the intrinsic size is the
 * maximum over all of them, so it doesn't depend on the current status. layoutSubviews() collects
 * the area covered by the elements and fits the background to it. Frames are computed from left to
 * right, and place() mirrors them where the layout direction asks for it.
 */
#include <algorithm>

#include "platform/graphics/Pixels.h"
#include "platform/text/TextMeasure.h"
#include "quellan/offers/LyraneLibraryAddKeepLocalControl.h"
#include "quellan/theme/LyraneAppTheme.h"

namespace quellan {

namespace {

constexpr double smallestSide = 28, titleMargin = 8, endMargin = 6;

}  // namespace

// expectedSize() measures titles with this font, so a label with another one wouldn't fit the
// computed width.
ui::Font LyraneLibraryAddKeepLocalControl::titleFont(Status::Type type) {
    return type == Status::downloaded ? ui::Font::system(11, ui::FontWeight::bold)
                                      : ui::Font::system(13, ui::FontWeight::semibold);
}

// Sizes.

ui::Size LyraneLibraryAddKeepLocalControl::expectedSize(Status::Type type, double preferredHeight) const {
    if (type == Status::none) return {};
    double height = std::max(preferredHeight, smallestSide);
    std::string title = this->title(type).value_or("");
    if (title.empty()) return {height, height};
    // Rounded up to whole pixels, so that the title isn't truncated for lack of a fraction.
    double width = ui::pixelCeiled(ui::lineSize(title, titleFont(type)).width, traitCollection().displayScale);
    bool hasImage = allowsAddImage_ || type != Status::addable;
    // A title 50 wide needs 50 + 6 + 28 = 84 with an image, and 50 + 2 * 8 = 66 without one.
    // Without an image, the height isn't raised to smallestSide.
    return hasImage ? ui::Size(width + endMargin + smallestSide, height)
                    : ui::Size(width + 2 * titleMargin, std::max(preferredHeight, 0.0));
}

ui::Size LyraneLibraryAddKeepLocalControl::sizeThatFits(ui::Size available) {
    return expectedSize(controlStatus_.statusType, available.height);
}

ui::Size LyraneLibraryAddKeepLocalControl::maximumSize(double preferredHeight) const {
    ui::Size largest;
    // This relies on the statuses being numbered without gaps from none to downloaded; one added
    // after downloaded would be left out. Width and height may come from different statuses.
    for (int type = Status::none; type <= Status::downloaded; ++type) {
        ui::Size size = expectedSize(Status::Type(type), preferredHeight);
        largest = {std::max(largest.width, size.width), std::max(largest.height, size.height)};
    }
    return largest;
}

ui::Size LyraneLibraryAddKeepLocalControl::intrinsicContentSize() {
    return maximumSize(LyraneAppTheme::defaultLibraryAddKeepLocalControlHeight);
}

// Layout.

void LyraneLibraryAddKeepLocalControl::layoutSubviews() {
    Control::layoutSubviews();
    contentView_->setFrame(bounds());
    ui::Rect area = contentView_->bounds(), covered = ui::Rect::null();
    // layOutImage() also places the title, so layOutTitle() is needed only for a title that stands
    // alone.
    if (imageView_) {
        covered = layOutImage(area);
    } else if (titleLabel_) {
        covered = layOutTitle(area);
    }
    if (progressView_) covered = covered.united(layOutProgressView(area));
    if (!backgroundView_) return;
    place(*backgroundView_, covered.isNull() ? ui::Rect() : covered);
    // This gives round ends: an area of 84 by 28 gets a radius of 14.
    backgroundView_->setCornerRadius(std::min(covered.width, covered.height) / 2);
}

void LyraneLibraryAddKeepLocalControl::place(ui::View& view, const ui::Rect& frame) const {
    view.setFrame(ui::mirrored(frame, contentView_->bounds(), layoutDirection()));
}

// The x at which an element of this width begins.
double LyraneLibraryAddKeepLocalControl::startOf(double width, const ui::Rect& area) const {
    switch (contentHorizontalAlignment()) {
        case ui::HorizontalAlignment::left:
            return area.minX();
        case ui::HorizontalAlignment::right:
            return area.maxX() - width;
        case ui::HorizontalAlignment::center:
            break;
    }
    return ui::centeredHorizontally({0, 0, width, 0}, area, traitCollection().displayScale).x;
}

ui::Rect LyraneLibraryAddKeepLocalControl::layOutTitle(const ui::Rect& area) {
    double scale = traitCollection().displayScale;
    ui::Rect title({}, titleLabel_->sizeThatFits({ui::unlimited, ui::unlimited}));
    // The margins are taken off before aligning and added again in the result. In an area that
    // starts at 0, a left-aligned title 50 wide begins at 8, and the area reported as covered goes
    // from 0 to 66.
    title.x = startOf(title.width, area.inset({0, titleMargin, 0, titleMargin}));
    place(*titleLabel_, ui::centeredVertically(title, area, scale));
    return {title.x - titleMargin, area.y, title.width + 2 * titleMargin, area.height};
}

// The icon for downloaded items has some space on both sides, which separates it from a title.
static ui::EdgeInsets imageInsets(LyraneLibraryAddKeepLocalControlStatus::Type type, double scale) {
    if (type != LyraneLibraryAddKeepLocalControlStatus::downloaded) return {};
    // Negative insets enlarge the space: at scale 2, an image 20 wide gets a slot of 1.5 + 20 + 3
    // = 24.5.
    return {0, scale == 2 ? -1.5 : -2, 0, -3};
}

// The icon is followed by the title, which is truncated if the area is too narrow.
ui::Rect LyraneLibraryAddKeepLocalControl::layOutImage(const ui::Rect& area) {
    double scale = traitCollection().displayScale, margin = titleLabel_ ? endMargin : 0;
    ui::EdgeInsets insets = imageInsets(controlStatus_.statusType, scale);
    ui::Size image = imageView_->sizeThatFits(area.size());
    ui::Rect slot({}, ui::Rect({}, image).inset(insets).size()), title;
    ui::Rect room = area.inset({0, 0, 0, margin});
    if (titleLabel_) title = {{}, titleLabel_->sizeThatFits({ui::unlimited, ui::unlimited})};
    // The title gets at most what the slot leaves over: in a room of 70 with a slot of 28, a title
    // of 50 is cut to 42. Without a title, the width stays 0.
    title.width = std::clamp(room.width - slot.width, 0.0, title.width);

    // Icon and title are aligned as one block, so their widths are added up.
    slot.x = startOf(slot.width + title.width, room);
    title.x = slot.maxX();
    slot = ui::centeredVertically(slot, area, scale);
    title = ui::centeredVertically(title, area, scale);
    // Subtracting the negative left inset moves the image into its slot, from 0 to 1.5 in the
    // example above.
    place(*imageView_, {{slot.x - insets.left, slot.y - insets.top}, image});
    if (titleLabel_) place(*titleLabel_, title);
    // Adds the margin after the title again, so that the background extends beyond its end.
    return slot.united(title).inset({0, 0, 0, -margin});
}

ui::Rect LyraneLibraryAddKeepLocalControl::layOutProgressView(const ui::Rect& area) {
    // The progress view is the largest square that fits, aligned like the other elements.
    double side = std::min(area.width, area.height);
    ui::Rect square =
        ui::centeredVertically({startOf(side, area), 0, side, side}, area, traitCollection().displayScale);
    place(*progressView_, square);
    return square;
}

}  // namespace quellan
