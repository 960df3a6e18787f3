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

// What a row shows beside its content while its list is being edited.
struct EditingControls {
    CellEditingStyle style = CellEditingStyle::none;
    bool indents = false;  // a row with a sign always does
    bool canMove = false;

    bool operator==(const EditingControls&) const = default;
};

// The room at the sides of a list's rows and titles: its layout margins, and never less than 16.
EdgeInsets rowMargins(const View* list);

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
    Ref<View> accessoryView() const { return accessoryView_; }  // in place of the type's
    void setAccessoryView(Ref<View> view);
    CellSelectionStyle selectionStyle() const { return selectionStyle_; }
    void setSelectionStyle(CellSelectionStyle style);
    EdgeInsets separatorInset() const;  // from the text on, until it is set
    void setSeparatorInset(const EdgeInsets& inset);
    double heightOfTexts(const View& list);  // with all their lines, as a row of the list that nobody edits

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
    Ref<RowContent> content_;  // none while a subclass shows its own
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
