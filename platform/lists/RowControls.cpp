/*
 * Draws the small controls of a table row and turns a finger on the grip into a movement of that
 * row. The grip's recognizer reports to follow(), which finds the list as the superview of the
 * cell and hands it the finger's position; the list does the moving, and the cell only gets its
 * shadow here. The editing sign and the checkmark are plain drawings that ask to be drawn again
 * when the style or the tint color changes.
 */
#include "platform/lists/RowControls.h"

#include "platform/graphics/Canvas.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"
#include "platform/lists/CollectionView.h"

namespace ui {

namespace {

constexpr Color insertColor{52 / 255.0, 199 / 255.0, 89 / 255.0};
constexpr Color gripColor{199 / 255.0, 199 / 255.0, 204 / 255.0};

// Begins as soon as a finger touches the view, so that the list does not scroll.
class HoldRecognizer : public GestureRecognizer {
protected:
    void touchBegan(Touch&) override { setState(State::began); }
    void touchMoved(Touch&) override { setState(State::changed); }
    void touchEnded(Touch&) override {
        // Ends the hold only if exactly one touch is counted; with another count the state stays
        // as it is.
        if (numberOfTouches() == 1) setState(State::ended);
    }
};

Path line(Point from, Point to) {
    Path path;
    path.moveTo(from);
    path.lineTo(to);
    return path;
}

// Gives the cell a shadow while it is held, because it is in front of the other cells.
void lift(TableViewCell& cell, bool isHeld) {
    Layer& layer = cell.layer();
    // follow() calls this again and again while the finger moves, so an animation starts only when
    // the shadow has to appear or go.
    if ((layer.shadowOpacity() > 0) == isHeld) return;
    layer.setShadowColor(Color::black());
    layer.setShadowRadius(6);
    animate(0.2, {.allowsTouches = true}, [&] { layer.setShadowOpacity(isHeld ? 0.25 : 0); });
}

}  // namespace

// Editing sign.

EditingSign::EditingSign() : Control({0, 0, size, size}) {
    // With 11 and 16 points added on opposite sides, the 22-point sign takes touches in an area of
    // 44 by 54 points.
    setTouchOutsideMargin({11, 16, 11, 16});
    setAbsorbsDoubleTaps(true);  // the second tap would close the row again
}

// The sign for inserting does not take touches, so that they select the row.
void EditingSign::setStyle(CellEditingStyle style) {
    setUserInteractionEnabled(style == CellEditingStyle::remove);
    if (style == style_) return;
    style_ = style;
    setNeedsDisplay();
}

void EditingSign::draw(Canvas& canvas) {
    constexpr double arm = 5.5;
    Point middle = bounds().center();
    bool removes = style_ == CellEditingStyle::remove;
    canvas.setFillColor(removes ? Color::tintRed() : insertColor);
    canvas.fillEllipse(bounds());
    canvas.setStrokeColor(Color::white());
    canvas.setLineWidth(2);
    canvas.setRoundCaps(true);
    canvas.stroke(line({middle.x - arm, middle.y}, {middle.x + arm, middle.y}));
    // The first line alone is a minus, 11 points long; this one across it makes a plus.
    if (!removes) canvas.stroke(line({middle.x, middle.y - arm}, {middle.x, middle.y + arm}));
}

// Grip.

RowGrip::RowGrip(Weak<TableViewCell> cell) : cell_(std::move(cell)) {
    // The lines are placed around the middle, so a new size needs a new drawing rather than a
    // stretched one.
    layer().setContentMode(ContentMode::redraw);
    auto hold = make<HoldRecognizer>();
    hold->addTarget(this, [this](GestureRecognizer& recognizer) { follow(recognizer); });
    addGestureRecognizer(hold);
}

void RowGrip::draw(Canvas& canvas) {
    constexpr double length = 20, step = 5;
    Point middle = bounds().center();
    canvas.setStrokeColor(gripColor);
    canvas.setLineWidth(1.5);
    canvas.setRoundCaps(true);
    for (double y : {middle.y - step, middle.y, middle.y + step})
        canvas.stroke(line({middle.x - length / 2, y}, {middle.x + length / 2, y}));
}

void RowGrip::follow(const GestureRecognizer& hold) {
    // The grip holds the cell weakly; this reference keeps it alive until its shadow is set,
    // whatever the list does meanwhile.
    auto cell = cell_.lock();
    auto list = cell ? as<CollectionView>(cell->superview()) : nullptr;
    if (!list) return;
    switch (hold.state()) {
        case GestureRecognizer::State::began:
            if (auto path = list->indexPath(*cell)) list->beginMovement(*path);
            list->updateMovement(hold.location(list.get()));
            break;
        case GestureRecognizer::State::changed:
            list->updateMovement(hold.location(list.get()));
            break;
        case GestureRecognizer::State::ended:
            list->endMovement();
            break;
        default:
            list->cancelMovement();
    }
    // Comes after the calls to the list, so that isDragging() tells the outcome: a hold that did
    // not get the cell moving leaves it flat, and the end of the hold removes the shadow.
    lift(*cell, hold.isActive() && cell->isDragging());
}

// Checkmark.

Checkmark::Checkmark() { setUserInteractionEnabled(false); }

Size Checkmark::sizeThatFits(Size) { return {14, 12}; }

void Checkmark::tintColorDidChange() { setNeedsDisplay(); }

void Checkmark::draw(Canvas& canvas) {
    // These points are fixed and rely on the size from sizeThatFits(). At the right, 12.5 plus
    // half the line width is 13.5, just inside the 14 points.
    Path tick;
    tick.moveTo({1.5, 6.5});
    tick.lineTo({5, 10});
    tick.lineTo({12.5, 1.5});
    canvas.setStrokeColor(tintColor());
    canvas.setLineWidth(2);
    canvas.setRoundCaps(true);
    canvas.stroke(tick);
}

}  // namespace ui
