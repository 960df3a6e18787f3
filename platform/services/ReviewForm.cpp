#include "platform/services/ReviewForm.h"

#include <algorithm>

#include "platform/base/Bundle.h"
#include "platform/graphics/Pixels.h"
#include "platform/input/Touch.h"
#include "platform/text/Label.h"
#include "platform/text/TextEditor.h"
#include "platform/views/ImageView.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

constexpr double margin = 16, space = 12;
constexpr double leastTextHeight = 160;  // so that an empty text can be tapped

// The return key moves to the next field, the review's text.
class TitleField : public TextField {
protected:
    void finishLine() override { Window::editNextField(); }
};

}  // namespace

// Five stars, chosen by a tap or by sliding along them. They count from the left in every language.
class StarPicker : public Control {
public:
    static constexpr int count = 5;
    static constexpr double side = 44;

    StarPicker() {
        for (auto& star : stars_) {
            star = make<ImageView>();
            star->setContentMode(ContentMode::center);
            addSubview(star);
        }
        setRating(0);
    }

    int rating() const { return rating_; }
    void setRating(int rating) {
        rating_ = rating;
        for (int i = 0; i < count; ++i) {
            stars_[i]->setImage(
                Image::required(i < rating ? "StarFilledLarge" : "StarHollowLarge", Bundle::framework()));
        }
    }

    Size sizeThatFits(Size) override { return {count * side, side}; }

    void layoutSubviews() override {
        for (int i = 0; i < count; ++i) stars_[i]->setFrame({i * side, 0, side, bounds().height});
    }

protected:
    bool beginTracking(Touch& touch) override { return continueTracking(touch); }

    bool continueTracking(Touch& touch) override {
        int rating = std::clamp(int(touch.location(this).x / side) + 1, 1, count);
        if (rating == rating_) return true;
        setRating(rating);
        sendEvent(ControlEvent::valueChanged);
        return true;
    }

private:
    int rating_ = 0;
    std::array<Ref<ImageView>, count> stars_;
};

ReviewForm::ReviewForm()
    : stars_(make<StarPicker>()), hint_(make<Label>()), title_(make<TitleField>()), text_(make<TextEditor>()) {
    hint_->setText(Bundle::main().text("REVIEW_STARS"));
    hint_->setTextColor(Color::gray());
    hint_->setTextAlignment(TextAlignment::center);
    title_->setPlaceholder(AttributedString(Bundle::main().text("REVIEW_TITLE")));
    text_->setPlaceholder(AttributedString(Bundle::main().text("REVIEW_TEXT")));
    auto notify = [this](Control&) {
        if (onChange_) onChange_();
    };
    stars_->addTarget(this, ControlEvent::valueChanged, notify);
    text_->addTarget(this, ControlEvent::editingChanged, notify);
    addSubviews({stars_, hint_, title_, text_});
    for (auto& line : lines_) {
        line = make<View>();
        line->setBackgroundColor(Color::white(0.85));
        addSubview(line);
    }
    showFonts();
}

Review ReviewForm::review() const { return {stars_->rating(), title_->text(), text_->text()}; }

void ReviewForm::setReview(const Review& review) {
    stars_->setRating(review.stars);
    title_->setText(review.title);
    text_->setText(review.text);
}

void ReviewForm::showFonts() {
    hint_->setFont(Font::preferred(TextStyle::footnote, traitCollection()));
    title_->setFont(Font::preferred(TextStyle::body, traitCollection(), {.bold = true}));
    text_->setFont(Font::preferred(TextStyle::body, traitCollection()));
}

void ReviewForm::traitCollectionDidChange(const TraitCollection* previous) {
    View::traitCollectionDidChange(previous);
    showFonts();
}

// Layout.

ReviewForm::Plan ReviewForm::plan(double width) const {
    Rect room{margin, 0, width - 2 * margin, 0};
    auto below = [&](double y, double height) { return Rect{room.x, y, room.width, height}; };
    Plan plan;
    Size stars = stars_->sizeThatFits({});
    plan.stars = {{(width - stars.width) / 2, space}, stars};
    plan.hint = below(plan.stars.maxY(), hint_->sizeThatFits(room.size()).height);
    plan.lines[0] = plan.hint.maxY() + margin;
    plan.title = below(plan.lines[0], title_->sizeThatFits(room.size()).height + 2 * space);
    plan.lines[1] = plan.title.maxY();
    double textHeight = text_->sizeThatFits(room.size()).height;
    plan.text = below(plan.lines[1] + space, std::max(textHeight, leastTextHeight));
    plan.height = plan.text.maxY() + margin;
    return plan;
}

Size ReviewForm::sizeThatFits(Size available) { return {available.width, plan(available.width).height}; }

void ReviewForm::layoutSubviews() {
    Plan plan = this->plan(bounds().width);
    stars_->setFrame(plan.stars);
    hint_->setFrame(plan.hint);
    title_->setFrame(plan.title);
    text_->setFrame(plan.text);
    double hairline = 1 / usableScale(traitCollection().displayScale);
    for (size_t i = 0; i < lines_.size(); ++i) {
        lines_[i]->setFrame(
            mirrored({margin, plan.lines[i], bounds().width - margin, hairline}, bounds(), layoutDirection()));
    }
}

}  // namespace ui
