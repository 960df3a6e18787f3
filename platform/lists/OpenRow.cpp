/*
 * Slides a cell's content aside to uncover a panel with action buttons. Each position goes through
 * show(), whether it comes from a finger in pull() or from the animations in open() and end(). A
 * shield over the rest of the list turns a touch there into close(). Closing, cancelling and
 * performing an action all lead to end(), which takes effect once, removes the shield and the
 * panel, and reports to the owner.
 */
#include "platform/lists/OpenRow.h"

#include <cmath>

#include "platform/controls/Control.h"
#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"
#include "platform/text/Label.h"
#include "platform/text/TextMeasure.h"

namespace ui {

namespace {

constexpr double slideDuration = 0.3;

}  // namespace

// A button with an action's title and color, as high as the row.
class OpenRow::ActionButton : public Control {
public:
    ActionButton(const SwipeAction& action, const TraitCollection& traits)
        : handler_(action.handler), shade_(make<View>()), label_(make<Label>()) {
        setAbsorbsDoubleTaps(true);
        layer().setBackgroundColor(action.color);
        shade_->setBackgroundColor(Color::white(0, 0.15));
        shade_->setAlpha(0);
        // The shade covers the whole button, so it must leave the touches to it.
        shade_->setUserInteractionEnabled(false);
        label_->setText(action.title);
        label_->setFont(Font::preferred(TextStyle::callout, traits));
        label_->setTextColor(Color::white());
        label_->setTextAlignment(TextAlignment::center);
        addSubviews({shade_, label_});
    }

    const std::function<void(View&)>& handler() const { return handler_; }

    double width() const { return width_; }
    void setWidth(double width) { width_ = width; }

    // A long title takes two lines if the row is high enough.
    double naturalWidth(double height) {
        // The title gets a margin of 15 on both sides: a width of 60.2 gives 61 + 30 = 91, while a
        // width of 30 gives the least width, 74.
        constexpr double least = 74, widestLine = 120;
        const Font& font = label_->font();
        // With a line height of 20, rows from a height of 40 get two lines. The label keeps this
        // setting for its layout.
        int lines = height >= 2 * font.lineHeight() ? 2 : 1;
        label_->setNumberOfLines(lines);
        double title = textSize(label_->text().value_or(""), font, lines > 1 ? widestLine : 0, lines).width;
        return std::max(least, std::ceil(title) + 2 * margin);
    }

    void setHighlighted(bool highlighted) override {
        Control::setHighlighted(highlighted);
        shade_->setAlpha(highlighted ? 1 : 0);
    }

    void layoutSubviews() override {
        shade_->setFrame(bounds());
        label_->setFrame(bounds().inset({0, margin, 0, margin}));
    }

private:
    static constexpr double margin = 15;

    std::function<void(View&)> handler_;
    Ref<View> shade_;
    Ref<Label> label_;
    double width_ = 0;
};

// Covers the whole list except for the buttons. A touch on the shield closes the row.
class OpenRow::Shield : public View {
public:
    Shield(const CollectionView& list, OpenRow& row) : View(list.bounds()), row_(row) {}

    // Leaves out the panel, so that touches there reach the buttons.
    bool pointInside(Point point) override {
        auto row = row_.lock();
        return View::pointInside(point) &&
               !(row && row->panel_->pointInside(convertPoint(point, this, row->panel_.get())));
    }
    void touchesBegan(const Touches&) override {}
    void touchesMoved(const Touches&) override {}
    // The row closes when the finger lifts; a cancelled touch leaves it open.
    void touchesEnded(const Touches&) override { close(); }
    void touchesCancelled(const Touches&) override {}
    void didMoveToWindow() override {
        if (!window()) close();
    }

private:
    void close() {
        if (auto row = row_.lock()) row->close();
    }

    // Weak, because the row owns the shield and a strong reference would keep both alive.
    Weak<OpenRow> row_;
};

OpenRow::OpenRow(CollectionView& list, CollectionViewCell& cell, std::vector<SwipeAction> actions, End end)
    : list_(list), cell_(cell), end_(std::move(end)), panel_(make<View>()) {
    constexpr double largestShare = 0.75;  // of the row's width
    Size size = cell.bounds().size();
    panel_->setClipsToBounds(true);
    // In reverse, so that the last action is next to the row's content and the first one at the
    // outer edge.
    for (auto action = actions.rbegin(); action != actions.rend(); ++action) {
        auto button = make<ActionButton>(*action, cell.traitCollection());
        button->setWidth(button->naturalWidth(size.height));
        button->addTarget(this, ControlEvent::touchUpInside,
                          [this](Control& tapped) { perform(static_cast<ActionButton&>(tapped)); });
        width_ += button->width();
        buttons_.push_back(button);
        panel_->addSubview(button);
    }
    // In a row of 320 points the buttons get at most 240. If they need 300, each is scaled by 0.8.
    if (width_ > size.width * largestShare) {
        double share = size.width * largestShare / width_;
        for (const auto& button : buttons_) button->setWidth(button->width() * share);
        width_ *= share;
    }
    // The row may be created during an animation, which must not include the panel's first
    // placement.
    withoutAnimation([&] {
        cell.addSubview(panel_);
        show(0);
    });
    // Created after panel_, which its pointInside() uses.
    shield_ = make<Shield>(list, *this);
    list.addSubview(shield_);
}

// Defined here, where ActionButton and Shield are complete types.
OpenRow::~OpenRow() = default;

void OpenRow::pull(double width) {
    constexpr double softness = 80;  // the row can be pulled at most so many points beyond its fully open position
    double beyond = std::max(0.0, width - width_);
    // Beyond the open position the row follows at half the finger's speed at first, then ever
    // slower. With width_ = 150, a pull of 230 is 80 beyond and shows about 150 + 31.5 points. A
    // negative width counts as 0.
    show(std::clamp(width, 0.0, width_) + softness * (1 - std::exp(-beyond / (2 * softness))));
}

void OpenRow::endPull(double velocity) {
    constexpr double reach = 0.2;  // seconds for which the movement is extrapolated
    // With width_ = 160, a row shown by 40 points and moving at 300 points per second counts as 40
    // + 60 = 100, more than 80, and opens.
    if (shownWidth_ + velocity * reach > width_ / 2) {
        open();
    } else {
        close();
    }
}

void OpenRow::open() {
    animate(slideDuration, {.curve = Curve::easeOut, .allowsTouches = true, .laysOutSubviews = true},
            [this] { show(width_); });
}

void OpenRow::close() {
    auto list = list_.lock();
    // Asks for the index path now, since the cell's position may have changed while the row was
    // open.
    end(list ? list->indexPath(*cell_) : std::nullopt);
}

void OpenRow::cancel() { end({}); }

// The buttons are disabled at once, while the row slides back.
void OpenRow::end(std::optional<IndexPath> path) {
    // Must precede the removal of the shield, which calls close() again when it leaves the window.
    if (std::exchange(isOver_, true)) return;
    // Keeps the row alive if the End callback drops the owner's reference.
    Ref<OpenRow> self = this;
    shield_->removeFromSuperview();
    panel_->setUserInteractionEnabled(false);
    // The completion captures the panel rather than the row, which may be gone by then.
    animate(
        slideDuration, {.curve = Curve::easeOut, .allowsTouches = true, .laysOutSubviews = true}, [this] { show(0); },
        [panel = panel_](bool) { panel->removeFromSuperview(); });
    if (auto end = std::exchange(end_, {})) end(path);
}

void OpenRow::perform(ActionButton& button) {
    if (isOver_) return;
    // The handler may release the row or the button, and both are still needed here.
    Ref<OpenRow> self = this;
    Ref<View> source = button;
    if (auto handler = button.handler()) handler(*source);
    // Runs after the handler, so End gets the path that is valid after the handler's changes. Does
    // nothing if the handler has already closed or cancelled the row.
    close();
}

// Moves the content of the cell aside. The buttons overlap until the row is fully open.
void OpenRow::show(double width) {
    width = shownWidth_ = pixelRounded(width, cell_->traitCollection().displayScale);
    Size size = cell_->bounds().size();
    bool isRightToLeft = cell_->layoutDirection() == LayoutDirection::rightToLeft;
    // Shifting the origin of the bounds moves all subviews, including the panel, which lies just
    // outside the cell. In a cell of 320 points with width 100, the panel at x = 320 appears at
    // 220. From right to left it lies at -100 and appears at 0.
    cell_->setBounds({{isRightToLeft ? -width : width, 0}, size});
    panel_->setFrame({isRightToLeft ? -width : size.width, 0, width, size.height});
    // Without actions width_ is 0, and the check avoids a division by zero.
    double share = width_ > 0 ? width / width_ : 0, start = 0;
    for (const auto& button : buttons_) {
        // For buttons of 80 and 70 points at width 75, `share` is 0.5: they start at 0 and 40 in
        // full width, and the second covers part of the first. Above 1, the widths grow too, which
        // leaves no gaps.
        Rect frame{start * share, 0, button->width() * std::max(share, 1.0), size.height};
        button->setFrame(mirrored(frame, panel_->bounds(), cell_->layoutDirection()));
        start += button->width();
    }
}

}  // namespace ui
