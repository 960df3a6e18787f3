/*
 * Measures and lays out a row with an image, up to two texts and an accessory. The labels and the
 * image view are created when first asked for, so the layout must cope with null ones. Image and
 * accessory take their room first, and the texts share the rest, side by side or stacked according
 * to style and space. Frames are calculated from left to right, and place() mirrors them if
 * necessary. Measuring changes the labels' line limits, so each layout sets them again.
 */
#include "platform/lists/RowContent.h"

#include "platform/graphics/Pixels.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"

namespace ui {

namespace {

constexpr double spacing = 12;
constexpr double verticalMargin = 4;  // the least distance between the texts and the row's top and bottom
constexpr Color detailColor{142 / 255.0, 142 / 255.0, 147 / 255.0};

// Lays out the row's content again when an image of another size is set.
class RowImageView : public ImageView {
public:
    void setImage(Ref<Image> image) override {
        Size before = sizeThatFits({});
        ImageView::setImage(std::move(image));
        // An image of the same size needs no new layout.
        if (sizeThatFits({}) != before) invalidateIntrinsicContentSize();
    }
};

bool hasText(const Ref<Label>& label) { return label && !label->text().value_or("").empty(); }

// Shows as many lines of text as fit into the room, and returns their height.
double fitLines(Label& label, Size room) {
    double lineHeight = label.font().lineHeight();
    // A room of 50 with a line height of 20 gets two lines. There is at least one, even if the
    // room is too low or negative.
    label.setNumberOfLines(std::max(1, int(room.height / lineHeight)));
    // An empty label still takes the height of a line.
    return std::max(label.sizeThatFits(room).height, lineHeight);
}

double widthOfLine(Label& label) {
    label.setNumberOfLines(1);
    return label.sizeThatFits({unlimited, unlimited}).width;
}

}  // namespace

RowContent::RowContent(CellStyle style) : style_(style) { setLayoutMargins(rowMargins(nullptr)); }

Label& RowContent::textLabel() {
    if (!textLabel_) {
        textLabel_ = make<Label>();
        textLabel_->setFont(Font::preferred(TextStyle::body, traitCollection()));
        addSubview(textLabel_);
    }
    return *textLabel_;
}

Label& RowContent::detailTextLabel() {
    if (!detailTextLabel_) {
        TextStyle textStyle = style_ == CellStyle::subtitle ? TextStyle::footnote : TextStyle::body;
        detailTextLabel_ = make<Label>();
        detailTextLabel_->setFont(Font::preferred(textStyle, traitCollection()));
        detailTextLabel_->setTextColor(detailColor);
        addSubview(detailTextLabel_);
    }
    return *detailTextLabel_;
}

ImageView& RowContent::imageView() {
    if (!imageView_) {
        imageView_ = make<RowImageView>();
        addSubview(imageView_);
    }
    return *imageView_;
}

void RowContent::setAccessory(Ref<View> view) {
    if (view == accessory_) return;
    // The old accessory may have been moved to another view meanwhile, and must then stay there.
    if (accessory_ && accessory_->superview() == this) accessory_->removeFromSuperview();
    accessory_ = std::move(view);
    if (!accessory_) return;
    // A new accessory takes over the current hidden state.
    accessory_->setAlpha(hidesAccessory_ ? 0 : 1);
    addSubview(accessory_);
}

void RowContent::setHidesAccessory(bool hides) {
    if (hides == hidesAccessory_) return;
    hidesAccessory_ = hides;
    if (accessory_) accessory_->setAlpha(hides ? 0 : 1);
    // A hidden accessory counts as having no size, so the texts can use its room.
    setNeedsLayout();
}

void RowContent::traitCollectionDidChange(const TraitCollection* previous) {
    View::traitCollectionDidChange(previous);
    for (const auto& label : {textLabel_, detailTextLabel_}) {
        // Adjusts the label's current font, which keeps one that the page has set.
        if (label) label->setFont(label->font().adjustedTo(traitCollection()));
    }
}

Size RowContent::imageSize() const { return imageView_ ? imageView_->sizeThatFits({}) : Size{}; }
Size RowContent::accessorySize(Size available) const {
    return accessory_ && !hidesAccessory_ ? accessory_->sizeThatFits(available) : Size{};
}

Size RowContent::sizeThatFits(Size available) {
    // Image and accessory only narrow the texts; their heights do not add to the row's.
    double width = available.width - layoutMargins().left - layoutMargins().right;
    for (Size beside : {imageSize(), accessorySize(available)})
        if (beside.width > 0) width -= beside.width + spacing;

    // Starts at -spacing to cancel the gap before the first text: widths of 100 and 50 give -12 +
    // 112 + 62 = 162.
    double line = -spacing, highest = 0, stacked = 0;
    for (const auto& label : {textLabel_, detailTextLabel_}) {
        if (!hasText(label)) continue;
        line += spacing + widthOfLine(*label);
        // 0 means no limit, so the height is that of the whole wrapped text.
        label->setNumberOfLines(0);
        double height = label->sizeThatFits({std::max(width, 0.0), unlimited}).height;
        highest = std::max(highest, height);
        stacked += height;
    }
    // On one line the higher text decides; otherwise the heights add up.
    bool isOneLine = style_ != CellStyle::subtitle && line <= width;
    return {available.width, (isOneLine ? highest : stacked) + 2 * verticalMargin};
}

void RowContent::layoutSubviews() {
    Rect room = placeImageAndAccessory();
    if (!hasText(detailTextLabel_)) {
        if (!textLabel_) return;
        // Called for the line limit alone; the label gets the full height of the room.
        fitLines(*textLabel_, {room.width, room.height - 2 * verticalMargin});
        place(*textLabel_, room);
    } else if (style_ == CellStyle::subtitle) {
        layOutStacked(room);
    } else {
        layOutSideBySide(room);
    }
}

// Places image and accessory, and returns the room between them.
Rect RowContent::placeImageAndAccessory() {
    Rect room = bounds().inset(layoutMargins());
    Size image = imageSize();
    if (image.width > 0 && image.height > 0) {
        // Shrinks a high image but does not enlarge a low one. In a room of 48, an image of 60 by
        // 60 becomes 40 by 40.
        double scale = std::min(1.0, (room.height - 2 * verticalMargin) / image.height);
        image = {image.width * scale, image.height * scale};
        place(*imageView_, {room.x, room.midY() - image.height / 2, image.width, image.height});
        room = room.inset({0, image.width + spacing, 0, 0});
    }
    // Measured in the room that the image has left.
    if (Size accessory = accessorySize(room.size()); accessory.width > 0) {
        place(*accessory_,
              {room.maxX() - accessory.width, room.midY() - accessory.height / 2, accessory.width, accessory.height});
        room = room.inset({0, 0, 0, accessory.width + spacing});
    }
    // Wide images or accessories can use up more than the room, which would make the width
    // negative.
    room.width = std::max(room.width, 0.0);
    return room;
}

// If the two texts do not fit side by side, they are stacked in a row that is high enough, else truncated.
void RowContent::layOutSideBySide(const Rect& room) {
    double text = textLabel_ ? widthOfLine(*textLabel_) : 0, detail = widthOfLine(*detailTextLabel_);
    if (text + spacing + detail > room.width) {
        double height = textLabel().font().lineHeight() + detailTextLabel_->font().lineHeight();
        if (height <= room.height) return layOutStacked(room);
        // The detail gives way first, but not below a third of the room. In 300 points, texts of
        // 250 and 100 leave 38 for the detail, so it gets 100 and the text 188.
        detail = std::min(detail, std::max(room.width - spacing - text, room.width / 3));
    }
    if (textLabel_) place(*textLabel_, room.inset({0, 0, 0, detail + spacing}));
    bool isRightToLeft = layoutDirection() == LayoutDirection::rightToLeft;
    // The detail is aligned to the row's end. place() mirrors the frame but not the alignment, so
    // the direction matters here.
    detailTextLabel_->setTextAlignment(isRightToLeft ? TextAlignment::left : TextAlignment::right);
    place(*detailTextLabel_, {room.maxX() - detail, room.y, detail, room.height});
}

void RowContent::layOutStacked(const Rect& room) {
    // Undoes the alignment of an earlier side-by-side layout.
    detailTextLabel_->setTextAlignment(TextAlignment::natural);
    Size left{room.width, room.height - 2 * verticalMargin};
    double detailLine = detailTextLabel_->font().lineHeight();
    // Keeps one line free for the detail, which then gets whatever the text does not use. With 80
    // points and a detail line of 16, the text may take 64; if it needs 40, the detail has 40.
    double text = textLabel_ ? fitLines(*textLabel_, {left.width, left.height - detailLine}) : 0;
    double detail = fitLines(*detailTextLabel_, {left.width, left.height - text});
    // Centers both texts as one block.
    double top = room.midY() - (text + detail) / 2;
    if (textLabel_) place(*textLabel_, {room.x, top, room.width, text});
    place(*detailTextLabel_, {room.x, top + text, room.width, detail});
}

void RowContent::place(View& view, const Rect& frame) { view.setFrame(mirrored(frame, bounds(), layoutDirection())); }

}  // namespace ui
