#pragma once

#include "platform/lists/CollectionViewCell.h"

namespace ui {

class Button;
class ImageView;
class Label;

enum class CellStyle { standard, value, subtitle };  // value: text left, detail right
enum class CellAccessory { none, checkmark, disclosure };
enum class CellSelectionStyle { standard, none };
enum class CellEditingStyle { none, remove, insert };

// A row with separator, accessory and editing controls, for tables and for collection views with a TableLayout.
class TableViewCell : public CollectionViewCell {
public:
    static const CellClass cellClass;

    explicit TableViewCell(CellStyle style = CellStyle::standard);

    CellStyle style() const { return style_; }
    Label& textLabel();  // these three are made when they are first read
    Label& detailTextLabel();
    ImageView& imageView();

    CellAccessory accessoryType() const { return accessoryType_; }
    void setAccessoryType(CellAccessory type);
    Ref<View> accessoryView() const { return accessoryView_; }
    void setAccessoryView(Ref<View> view);
    CellSelectionStyle selectionStyle() const { return selectionStyle_; }
    void setSelectionStyle(CellSelectionStyle style);
    EdgeInsets separatorInset() const { return separatorInset_; }
    void setSeparatorInset(const EdgeInsets& inset);
    bool showsSeparator() const { return showsSeparator_; }
    void setShowsSeparator(bool shows);

    // What the list shows beside the content while it is edited.
    struct EditingControls {
        CellEditingStyle style = CellEditingStyle::none;
        bool indents = false;
        bool canMove = false;

        bool operator==(const EditingControls&) const = default;
    };
    void setEditingControls(const EditingControls& controls);

    void setEditing(bool editing) override;
    void layoutSubviews() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    friend class TableLayout;

    CellStyle style_;
    CellAccessory accessoryType_ = CellAccessory::none;
    CellSelectionStyle selectionStyle_ = CellSelectionStyle::standard;
    EdgeInsets separatorInset_{0, 16, 0, 0};
    bool showsSeparator_ = true;
    EditingControls editingControls_;
    Ref<Label> textLabel_, detailTextLabel_;
    Ref<ImageView> imageView_;
    Ref<View> accessoryView_, accessoryTypeView_;
    Ref<View> separator_;
    Ref<Button> editingButton_;
    Ref<View> grip_;
};

// A section's header or footer.
class TableHeaderFooterView : public ReusableView {
public:
    static const CellClass cellClass;

    TableHeaderFooterView();

    View& contentView() const { return *contentView_; }
    Ref<View> backgroundView() const { return backgroundView_; }  // behind everything
    void setBackgroundView(Ref<View> view);

private:
    Ref<View> contentView_;
    Ref<View> backgroundView_;
};

}  // namespace ui
