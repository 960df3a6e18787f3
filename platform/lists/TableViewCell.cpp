/*
 * Builds a table row from parts that are created when first needed: texts and image, accessory,
 * separator and editing controls. The list's margins and the attributes from its layout decide
 * where content and separator go, while the TableLayout decides which controls appear.
 * setEditing() fetches these controls, and showControls() creates and stores them, moves the
 * content aside and requests layout. Frames are computed as if the row ran from left to right and
 * are mirrored at the end for the other direction.
 */
#include "platform/lists/TableViewCell.h"

#include "platform/base/Bundle.h"
#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"
#include "platform/lists/RowContent.h"
#include "platform/lists/RowControls.h"
#include "platform/lists/TableLayout.h"
#include "platform/views/ImageView.h"

namespace ui {

namespace {

constexpr double margin = 16;
constexpr Color selectionColor{217 / 255.0, 217 / 255.0, 217 / 255.0};

Ref<View> viewFor(CellAccessory type) {
    switch (type) {
        case CellAccessory::none:
            break;
        case CellAccessory::checkmark:
            return make<Checkmark>();
        case CellAccessory::disclosure:
            return make<ImageView>(
                Image::required("DisclosureIndicator", Bundle::framework())->mirroredForRightToLeft());
    }
    return {};
}

// Inserts the view behind the parent's other subviews. It always has the parent's size.
void fill(View& parent, const Ref<View>& view) {
    view->setFrame({{}, parent.bounds().size()});
    view->setAutoresizing({true, true});
    parent.insertSubview(view, 0);
}

}  // namespace

EdgeInsets rowMargins(const View* list) {
    // Margins of 8 and 20 become 16 and 20; without a list, both are 16.
    EdgeInsets own = list ? list->layoutMargins() : EdgeInsets{};
    return {0, std::max(own.left, margin), 0, std::max(own.right, margin)};
}

constinit const CellClass TableViewCell::cellClass{"TableViewCell", makeCell<TableViewCell>};

TableViewCell::TableViewCell(CellStyle style) : style_(style) {
    layer().setBackgroundColor(Color::white());
    // The field starts as none, so this call passes the check for equal styles and creates the
    // background.
    setSelectionStyle(CellSelectionStyle::standard);
}

// Content.

RowContent& TableViewCell::content() {
    if (!content_) fill(contentView(), content_ = make<RowContent>(style_));
    return *content_;
}

Label& TableViewCell::textLabel() { return content().textLabel(); }
Label& TableViewCell::detailTextLabel() { return content().detailTextLabel(); }
ImageView& TableViewCell::imageView() { return content().imageView(); }

void TableViewCell::setAccessoryType(CellAccessory type) {
    if (type == accessoryType_) return;
    accessoryType_ = type;
    showAccessory();
}

void TableViewCell::setAccessoryView(Ref<View> view) {
    if (view == accessoryView_) return;
    accessoryView_ = std::move(view);
    showAccessory();
}

void TableViewCell::showAccessory() {
    // A view set by the caller hides the one for accessoryType_, which returns when the caller's
    // view is set to null.
    content().setAccessory(accessoryView_ ? accessoryView_ : viewFor(accessoryType_));
}

void TableViewCell::setSelectionStyle(CellSelectionStyle style) {
    if (style == selectionStyle_) return;
    selectionStyle_ = style;
    Ref<View> background;
    if (style == CellSelectionStyle::standard) {
        background = make<View>();
        background->setBackgroundColor(selectionColor);
    }
    setSelectedBackgroundView(background);
}

void TableViewCell::traitCollectionDidChange(const TraitCollection* previous) {
    CollectionViewCell::traitCollectionDidChange(previous);
    placeContentView();
}

void TableViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    layOutContent();
    layOutSeparator();
    layOutControls();
}

// Subclasses that show content of their own read the margins from contentView().
void TableViewCell::layOutContent() {
    EdgeInsets margins = rowMargins(superview());
    contentView().setLayoutMargins(margins);
    if (content_) content_->setLayoutMargins(margins);
}

double TableViewCell::heightOfTexts(const View& list) {
    // The margins come from the argument because the cell may not be in the list yet, when
    // superview() can't supply them.
    content().setLayoutMargins(rowMargins(&list));
    return content().sizeThatFits({list.bounds().width, unlimited}).height;
}

// Separator.

EdgeInsets TableViewCell::separatorInset() const {
    EdgeInsets margins = rowMargins(superview());
    bool isRightToLeft = layoutDirection() == LayoutDirection::rightToLeft;
    // The left value stands for the side where the row starts, since layOutSeparator() mirrors the
    // finished frame. With margins of 16 left and 20 right, it is 20 in a right-to-left layout.
    return separatorInset_.value_or(EdgeInsets{0, isRightToLeft ? margins.right : margins.left, 0, 0});
}

void TableViewCell::setSeparatorInset(const EdgeInsets& inset) {
    separatorInset_ = inset;
    setNeedsLayout();
}

void TableViewCell::applyLayoutAttributes(const LayoutAttributes& attributes) {
    CollectionViewCell::applyLayoutAttributes(attributes);
    // Attributes can be applied often; only a changed separator needs a new layout.
    if (attributes.hasSeparator == hasSeparator_) return;
    hasSeparator_ = attributes.hasSeparator;
    setNeedsLayout();
}

void TableViewCell::layOutSeparator() {
    if (separator_) separator_->setHidden(!hasSeparator_);
    // A row that has had no separator so far returns here without creating the view.
    if (!hasSeparator_) return;
    if (!separator_) {
        separator_ = make<View>();
        separator_->setBackgroundColor(Color::separator());
        separator_->setUserInteractionEnabled(false);
        addSubview(separator_);
    }
    Size size = bounds().size();
    // The line is one pixel of the screen thick: half a point at a scale of 2.
    double thickness = 1 / usableScale(traitCollection().displayScale);
    EdgeInsets inset = separatorInset();
    double start = indentation() + inset.left;
    // For a row of 320 by 44 at a scale of 2, with an inset of 16 on the left and no indentation,
    // this is x 16, y 43.5, width 304 and height 0.5.
    Rect frame{start, size.height - thickness, size.width - start - inset.right, thickness};
    separator_->setFrame(mirrored(frame, {{}, size}, layoutDirection()));
}

// Editing. The layout of the list decides which controls the row has.

TableLayout* TableViewCell::tableLayout() const {
    auto* list = dynamic_cast<CollectionView*>(superview());
    // Null while the cell is in no collection view, or in one with another kind of layout; the row
    // then shows no editing controls.
    return list ? dynamic_cast<TableLayout*>(list->collectionViewLayout().get()) : nullptr;
}

void TableViewCell::setEditing(bool editing) {
    CollectionViewCell::setEditing(editing);
    TableLayout* layout = tableLayout();
    // Leaving the editing mode also closes this row if it is open. This comes before the controls
    // change.
    if (layout && !editing) layout->closeRow(*this);
    showControls(layout && editing ? layout->editingControls(*this) : EditingControls());
}

void TableViewCell::showControls(const EditingControls& controls) {
    if (controls == controls_) return;
    withoutAnimation([&] {  // places new controls outside the row, from where they slide in
        if (controls.style != CellEditingStyle::none && !sign_) {
            sign_ = make<EditingSign>();
            sign_->addTarget(this, ControlEvent::touchUpInside, [this](Control&) {
                if (TableLayout* layout = tableLayout()) layout->showDeleteButton(*this);
            });
            addSubview(sign_);
        }
        if (controls.canMove && !grip_) {
            grip_ = make<RowGrip>(this);
            addSubview(grip_);
        }
        // controls_ still has its old value here, so a new sign or grip gets its hidden position.
        // The layout requested at the end uses the new value and moves it into the row.
        layOutControls();
        // The sign keeps its last style when the new one is none, so it doesn't change its look
        // while it leaves.
        if (controls.style != CellEditingStyle::none) sign_->setStyle(controls.style);
    });
    controls_ = controls;
    if (content_) content_->setHidesAccessory(controls != EditingControls());
    placeContentView();
    setNeedsLayout();
}

double TableViewCell::indentation() const {
    // A row without a sign can still be indented, which keeps its text in line with rows that have
    // one.
    bool indents = controls_.indents || controls_.style != CellEditingStyle::none;
    return indents ? margin + EditingSign::size : 0;
}

void TableViewCell::placeContentView() {
    Size size = bounds().size();
    // The content gives up room at its start for the sign and at its end for the grip, so neither
    // covers it.
    double start = indentation(), end = controls_.canMove ? RowGrip::width : 0;
    contentView().setFrame(mirrored({start, 0, size.width - start - end, size.height}, {{}, size}, layoutDirection()));
}

// Controls that are not shown are placed outside the row.
void TableViewCell::layOutControls() {
    Size size = bounds().size();
    auto place = [&](View& view, bool isShown, Rect frame) {
        view.setAlpha(isShown ? 1 : 0);
        view.setFrame(mirrored(frame, {{}, size}, layoutDirection()));
    };
    if (sign_) {
        bool isShown = controls_.style != CellEditingStyle::none;
        double side = EditingSign::size;
        // A hidden sign ends exactly at the row's starting edge, at x -side, and a hidden grip
        // begins at the opposite edge, at x size.width. Mirroring swaps the two sides.
        place(*sign_, isShown, {isShown ? margin : -side, (size.height - side) / 2, side, side});
    }
    if (grip_)
        place(*grip_, controls_.canMove,
              {size.width - (controls_.canMove ? RowGrip::width : 0), 0, RowGrip::width, size.height});
}

// Headers and footers.

constinit const CellClass TableHeaderFooterView::cellClass{"TableHeaderFooterView", makeCell<TableHeaderFooterView>};

// The content view exists from construction on, because contentView() dereferences it without a
// check.
TableHeaderFooterView::TableHeaderFooterView() : contentView_(make<View>()) { fill(*this, contentView_); }

}  // namespace ui
