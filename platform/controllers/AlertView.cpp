/*
 * Shows a dialog as two scrolling areas, the texts and input fields above and the buttons below,
 * with the cancel button fixed under or beside the other buttons. showTexts() and showActions()
 * replace the subviews but set no frames. plan() measures everything for a given width, and both
 * sizeThatFits() and layoutSubviews() use it, so that the requested size and the layout agree. The
 * gaps that it leaves between white subviews let the background through as lines.
 */
#include "platform/controllers/AlertView.h"

#include <algorithm>

#include "platform/graphics/Pixels.h"
#include "platform/lists/RowControls.h"
#include "platform/lists/ScrollView.h"
#include "platform/text/Label.h"
#include "platform/text/TextField.h"

namespace ui {

namespace {

constexpr double margin = 20;
constexpr double messageSpace = 4, fieldSpace = 8;
constexpr double groupSpace = 6;  // above the cancel button of an action sheet
constexpr Color lineColor = Color::white(0.87);

}  // namespace

// A button of the dialog. Long titles take up to three lines.
class AlertView::Row : public Control {
public:
    Row(const Ref<AlertAction>& action, AlertStyle style, bool isPreferred)
        : action_(action), style_(style), isPreferred_(isPreferred), label_(make<Label>()) {
        setAbsorbsDoubleTaps(true);  // the second tap would reach the page behind the dialog
        label_->setNumberOfLines(3);
        label_->setTextAlignment(TextAlignment::center);
        label_->setText(action->title());
        addSubview(label_);
        setBackgroundColor(Color::white());
        subscription_ = action->observeChanges([this] { showState(); });
        showState();
        showFont();
    }

    void setHighlighted(bool highlighted) override {
        Control::setHighlighted(highlighted);
        setBackgroundColor(Color::white(highlighted ? 0.93 : 1));
    }

    Size sizeThatFits(Size available) override {
        constexpr double leastHeight = 48;
        // A width of 0 asks for the natural width, as isCancelBeside() does. With side margins of
        // 10, a text 60 wide and 20 high gives 80 by 48, since 36 would be below the least height.
        // A text 60 high gives a height of 76.
        double room = available.width > 0 ? available.width - 2 * sideMargin() : unlimited;
        Size text = label_->sizeThatFits({room, unlimited});
        return {text.width + 2 * sideMargin(), std::max(leastHeight, text.height + 2 * messageSpace + fieldSpace)};
    }

    void layoutSubviews() override {
        Rect bounds = this->bounds();
        label_->setFrame(bounds.inset({0, sideMargin(), 0, sideMargin()}));
        if (!checkmark_) return;
        Size size = checkmark_->sizeThatFits(bounds.size());
        Rect frame{bounds.maxX() - margin - size.width, bounds.midY() - size.height / 2, size.width, size.height};
        checkmark_->setFrame(mirrored(frame, bounds, layoutDirection()));
    }

    void traitCollectionDidChange(const TraitCollection* previous) override {
        Control::traitCollectionDidChange(previous);
        showFont();
    }

    void tintColorDidChange() override { showState(); }

private:
    // The checkmark needs room on one side only, but both sides grow from 10 to 40, so that the
    // title stays centered.
    double sideMargin() const { return checkmark_ ? 2 * margin : margin / 2; }

    void showState() {
        bool isDestructive = action_->style() == AlertActionStyle::destructive;
        setEnabled(action_->isEnabled());
        label_->setTextColor(isEnabled() ? isDestructive ? Color::tintRed() : tintColor() : Color::lightGray());
        if (action_->isChecked() == bool(checkmark_)) return;
        if (checkmark_) checkmark_->removeFromSuperview();
        checkmark_ = action_->isChecked() ? make<Checkmark>() : nullptr;
        if (checkmark_) addSubview(checkmark_);
        // The checkmark changes sideMargin() and with it the size of the row.
        invalidateIntrinsicContentSize();
    }

    void showFont() {
        TextStyle size = style_ == AlertStyle::alert ? TextStyle::body : TextStyle::title3;
        Font font = Font::preferred(size, traitCollection());
        if (isPreferred_) font.weight = FontWeight::semibold;
        label_->setFont(font);
    }

    Ref<AlertAction> action_;
    AlertStyle style_;
    bool isPreferred_;
    Ref<Label> label_;
    Ref<View> checkmark_;
    // Declared last and so destroyed first, before the members that its handler uses.
    Subscription subscription_;
};

// The rounded box around a text field. The dialog retains the field too, so it can outlive the
// box, which showTexts() replaces.
class AlertView::FieldFrame : public View {
public:
    explicit FieldFrame(Ref<TextField> field) : field_(std::move(field)) {
        setBackgroundColor(Color::white(0.945));
        setContinuousCornerRadius(8);
        addSubview(field_);
    }

    bool isEditing() const { return field_->isEditing(); }

    void traitCollectionDidChange(const TraitCollection* previous) override {
        View::traitCollectionDidChange(previous);
        // Starts from the field's own font, as the dialog's configure function may have changed
        // it.
        field_->setFont(field_->font().adjustedTo(traitCollection()));
    }

    Size sizeThatFits(Size available) override {
        return {available.width, field_->sizeThatFits(available).height + 2 * fieldSpace};
    }

    void layoutSubviews() override { field_->setFrame(bounds().inset({0, margin / 2, 0, margin / 2})); }

private:
    Ref<TextField> field_;
};

AlertView::AlertView(AlertStyle style)
    : style_(style),
      textArea_(make<ScrollView>()),
      rowArea_(make<ScrollView>()),
      title_(make<Label>()),
      message_(make<Label>()) {
    for (const auto& area : {textArea_, rowArea_}) {
        area->setBounces(false);
        addSubview(area);
    }
    for (const auto& label : {title_, message_}) {
        label->setNumberOfLines(0);
        label->setTextAlignment(TextAlignment::center);
        textArea_->addSubview(label);
    }
    setBackgroundColor(lineColor);  // visible as lines between texts and buttons
    textArea_->setBackgroundColor(Color::white());
    if (style == AlertStyle::actionSheet) title_->setTextColor(Color::white(0.45));
    message_->setTextColor(Color::white(style == AlertStyle::alert ? 0.2 : 0.45));
    showFonts();
}

void AlertView::showTexts(const std::optional<std::string>& title, const std::optional<std::string>& message,
                          const std::vector<Ref<TextField>>& fields) {
    title_->setText(title);
    message_->setText(message);
    // Only the boxes are discarded; the same fields are put into new ones below.
    for (const auto& frame : std::exchange(fields_, {})) frame->removeFromSuperview();
    for (const auto& field : fields) {
        fields_.push_back(make<FieldFrame>(field));
        textArea_->addSubview(fields_.back());
    }
}

// Adds a button for each action, in the given order except that the cancel button is last.
void AlertView::showActions(const std::vector<Ref<AlertAction>>& actions, const Ref<AlertAction>& preferred,
                            const std::function<void(AlertAction&)>& onChoice) {
    for (const auto& row : std::exchange(rows_, {})) row->removeFromSuperview();
    if (auto row = std::exchange(cancelRow_, nullptr)) row->removeFromSuperview();
    for (const auto& action : actions) {
        bool cancels = action->style() == AlertActionStyle::cancel;
        // Without a preferred action, the cancel button is the emphasized one.
        auto row = make<Row>(action, style_, preferred ? action == preferred : cancels);
        row->addTarget(this, ControlEvent::touchUpInside, [onChoice, action](Control&) { onChoice(*action); });
        // Only the first cancel action gets the fixed place outside of the scrolling area; a
        // further one becomes an ordinary row.
        if (cancels && !cancelRow_) {
            addSubview(cancelRow_ = row);
        } else {
            rowArea_->addSubview(row);
            rows_.push_back(row);
        }
    }
}

void AlertView::showFonts() {
    bool isAlert = style_ == AlertStyle::alert;
    TextStyle size = isAlert ? TextStyle::subheadline : TextStyle::subheadline2;
    title_->setFont(Font::preferred(isAlert ? TextStyle::headline1 : size, traitCollection(), {.bold = !isAlert}));
    message_->setFont(Font::preferred(size, traitCollection()));
}

void AlertView::traitCollectionDidChange(const TraitCollection* previous) {
    View::traitCollectionDidChange(previous);
    showFonts();
}

std::vector<Ref<View>> AlertView::texts() const {
    // plan() lists its frames in this order and layoutSubviews() pairs them by index, so texts
    // without height must stay in the list.
    std::vector<Ref<View>> texts{title_, message_};
    texts.insert(texts.end(), fields_.begin(), fields_.end());
    return texts;
}

// Layout. If the content is too high, the area of the buttons shrinks first, down to half of the dialog.

Size AlertView::sizeThatFits(Size available) {
    Plan plan = this->plan(available.width);
    return {available.width, std::min(plan.heightOfTexts + plan.heightOfRows + plan.belowRows, available.height)};
}

void AlertView::layoutSubviews() {
    Size size = bounds().size();
    Plan plan = this->plan(size.width);
    // For 280 by 400 with texts of 300, rows of 200 and 49 below them, the buttons may take
    // max(100, 200) = 200. The rows get 151 of these and scroll, and the texts scroll in the upper
    // 200.
    double mostForButtons = std::max(size.height - plan.heightOfTexts, size.height / 2);
    double heightOfRows = std::min(plan.heightOfRows, mostForButtons - plan.belowRows);
    double top = size.height - heightOfRows - plan.belowRows;
    textArea_->setFrame({0, 0, size.width, top});
    textArea_->setContentSize({size.width, plan.heightOfTexts});
    rowArea_->setFrame({0, top, size.width, heightOfRows});
    rowArea_->setContentSize({size.width, plan.heightOfRows});

    auto place = [&](const Ref<View>& view, const Rect& frame) {
        view->setFrame(mirrored(frame, {{}, size}, layoutDirection()));
    };
    auto texts = this->texts();
    for (size_t index = 0; index < texts.size(); ++index) place(texts[index], plan.texts[index]);
    for (size_t index = 0; index < rows_.size(); ++index) place(rows_[index], plan.rows[index]);
    // The planned y counts from the bottom edge, so it is negative until the height is added.
    if (cancelRow_) place(cancelRow_, plan.cancel.offset(0, size.height));
    // Needs the new frames and content sizes, so it comes last.
    showEditedField();
}

void AlertView::showEditedField() {
    auto edited = std::ranges::find_if(fields_, &FieldFrame::isEditing);
    if (edited == fields_.end()) return;
    // If a field ends at 260 and the area shows 0 to 200, 68 are hidden, including the space below
    // the field, and the texts scroll by that much. A field above the visible part doesn't cause
    // scrolling.
    double hidden = (*edited)->frame().maxY() + fieldSpace - textArea_->bounds().maxY();
    if (hidden > 0) textArea_->setContentOffset(textArea_->contentOffset() + Point{0, hidden});
}

AlertView::Plan AlertView::plan(double width) const {
    Plan plan;
    double y = margin;
    for (const auto& text : texts()) {
        double height = text->sizeThatFits({width - 2 * margin, unlimited}).height;
        // The first two texts are title and message, the rest are fields. With heights of 20, 30
        // and 36 they start at 20, 44 and 82, and heightOfTexts becomes 138. A title without
        // height takes no space, so the message then starts at 20.
        double space = plan.texts.size() < 2 ? messageSpace : fieldSpace;
        if (height > 0 && y > margin) y += space;
        plan.texts.emplace_back(margin, y, width - 2 * margin, height);
        y += height;
    }
    if (y > margin) plan.heightOfTexts = y + margin;

    // One pixel of the screen, such as 0.5 at a scale of 2.
    double line = 1 / usableScale(traitCollection().displayScale);
    double lineAbove = plan.heightOfTexts > 0 ? line : 0;
    auto heightOf = [](const Ref<Row>& row, double width) { return row->sizeThatFits({width, unlimited}).height; };
    if (isCancelBeside(width)) {
        // For a width of 280 and a line of 0.5, each half is 139.75 and the cancel button starts
        // at 140.25. Nothing is added to belowRows, since the cancel button lies beside the row,
        // and both get the greater height.
        double half = (width - line) / 2;
        double height = std::max(heightOf(rows_.front(), half), heightOf(cancelRow_, half));
        plan.rows.emplace_back(0, lineAbove, half, height);
        plan.heightOfRows = lineAbove + height;
        plan.cancel = {half + line, -height, half, height};
        return plan;
    }
    for (const auto& row : rows_) {
        // Two rows of 48 under a text, with lines of 0.5, start at 0.5 and 49 and end at 97.
        plan.heightOfRows += plan.rows.empty() ? lineAbove : line;
        plan.rows.emplace_back(0, plan.heightOfRows, width, heightOf(row, width));
        plan.heightOfRows += plan.rows.back().height;
    }
    if (cancelRow_) {
        double height = heightOf(cancelRow_, width);
        double space = style_ == AlertStyle::actionSheet ? groupSpace : line;
        plan.cancel = {0, -height, width, height};
        // In a sheet with other rows, a cancel button of 48 reserves 54; in an alert, a line
        // replaces the 6.
        plan.belowRows = height + (rows_.empty() ? lineAbove : space);
    }
    return plan;
}

bool AlertView::isCancelBeside(double width) const {
    if (style_ != AlertStyle::alert || rows_.size() != 1 || !cancelRow_) return false;
    auto widthOf = [](const Ref<Row>& row) { return row->sizeThatFits({}).width; };
    // At a width of 280, each title with its margins may take 140. One wider title is enough to
    // put the buttons below each other.
    return std::max(widthOf(rows_.front()), widthOf(cancelRow_)) <= width / 2;
}

}  // namespace ui
