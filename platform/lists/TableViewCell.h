#pragma once

#include "platform/lists/CollectionViewCell.h"

namespace ui {

class EditingSign;
class ImageView;
class Label;
class RowContent;
class RowGrip;
class TableLayout;

enum class CellStyle { standard, value, subtitle };  // value: text left, detail right
enum class CellAccessory { none, checkmark, disclosure };
enum class CellSelectionStyle { standard, none };
enum class CellEditingStyle { none, remove, insert };

// The controls that a row shows beside its content while its list is being edited.
struct EditingControls {
    CellEditingStyle style = CellEditingStyle::none;
    bool indents = false;  // whether the content is indented even if `style` is none
    bool canMove = false;

    bool operator==(const EditingControls&) const = default;
};

// The left and right margins of the rows and titles in a list: its layout margins, but at least 16.
EdgeInsets rowMargins(const View* list);

// A row with separator, accessory and editing controls, for tables and for collection views with a TableLayout.
class TableViewCell : public CollectionViewCell {
public:
    static const CellClass cellClass;

    explicit TableViewCell(CellStyle style = CellStyle::standard);

    CellStyle style() const { return style_; }
    Label& textLabel();  // these three views are created when they are first used
    Label& detailTextLabel();
    ImageView& imageView();

    CellAccessory accessoryType() const { return accessoryType_; }
    void setAccessoryType(CellAccessory type);

    // Replaces the view for accessoryType(). Its size is always that of sizeThatFits(): to give a text field or a
    // progress bar a width, put it into a plain View with a frame.
    Ref<View> accessoryView() const { return accessoryView_; }
    void setAccessoryView(Ref<View> view);

    CellSelectionStyle selectionStyle() const { return selectionStyle_; }
    void setSelectionStyle(CellSelectionStyle style);
    EdgeInsets separatorInset() const;  // by default, the separator begins where the image or text does
    void setSeparatorInset(const EdgeInsets& inset);
    double heightOfTexts(const View& list);  // the height that shows all lines of text at the list's width

    void applyLayoutAttributes(const LayoutAttributes& attributes) override;
    void setEditing(bool editing) override;
    void layoutSubviews() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    RowContent& content();
    void showAccessory();
    TableLayout* tableLayout() const;
    void showControls(const EditingControls& controls);
    void placeContentView();
    void layOutContent();
    void layOutSeparator();
    void layOutControls();
    double indentation() const;

    CellStyle style_;
    CellAccessory accessoryType_ = CellAccessory::none;
    CellSelectionStyle selectionStyle_ = CellSelectionStyle::none;
    std::optional<EdgeInsets> separatorInset_;
    bool hasSeparator_ = true;
    EditingControls controls_;
    Ref<RowContent> content_;  // null if a subclass shows content of its own
    Ref<View> accessoryView_;
    Ref<View> separator_;
    Ref<EditingSign> sign_;
    Ref<RowGrip> grip_;
};

// A section's header or footer.
class TableHeaderFooterView : public ReusableView {
public:
    static const CellClass cellClass;

    TableHeaderFooterView();

    View& contentView() const { return *contentView_; }

private:
    Ref<View> contentView_;
};

}  // namespace ui
