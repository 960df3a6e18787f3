#pragma once

#include "platform/lists/TableViewCell.h"

namespace ui {

// The content of a TableViewCell: image, texts and accessory. Adapts to the row's height and the user's text size.
class RowContent : public View {
public:
    explicit RowContent(CellStyle style);

    Label& textLabel();  // these three views are created when they are first used
    Label& detailTextLabel();
    ImageView& imageView();
    void setAccessory(Ref<View> view);
    void setHidesAccessory(bool hides);

    Size sizeThatFits(Size available) override;  // the height at which all lines of text fit into this width
    void layoutSubviews() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    Size imageSize() const;
    Size accessorySize(Size available) const;
    void place(View& view, const Rect& frame);
    Rect placeImageAndAccessory();
    void layOutSideBySide(const Rect& room);
    void layOutStacked(const Rect& room);

    CellStyle style_;
    Ref<Label> textLabel_, detailTextLabel_;
    Ref<ImageView> imageView_;
    Ref<View> accessory_;
    bool hidesAccessory_ = false;
};

}  // namespace ui
