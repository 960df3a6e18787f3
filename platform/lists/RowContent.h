#pragma once

#include "platform/lists/TableViewCell.h"

namespace ui {

// What a row of the three styles shows: image, texts and accessory, fitted to its height and following the text size.
class RowContent : public View {
public:
    explicit RowContent(CellStyle style);

    Label& textLabel();  // these three are made when they are first read
    Label& detailTextLabel();
    ImageView& imageView();
    void setAccessory(Ref<View> view);
    void setHidesAccessory(bool hides);

    Size sizeThatFits(Size available) override;  // as high as all of its texts need in this width
    void layoutSubviews() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    Size imageSize() const;
    Size accessorySize(Size available) const;
    void place(View& view, const Rect& frame);
    Rect roomForTexts();
    void layOutSideBySide(const Rect& room);
    void layOutStacked(const Rect& room);

    CellStyle style_;
    Ref<Label> textLabel_, detailTextLabel_;
    Ref<ImageView> imageView_;
    Ref<View> accessory_;
    bool hidesAccessory_ = false;
};

}  // namespace ui
