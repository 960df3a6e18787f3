#pragma once

#include <array>
#include <functional>

#include "platform/services/OwnReviews.h"
#include "platform/views/View.h"

namespace ui {

class Label;
class StarPicker;
class TextEditor;
class TextField;

// The input fields of a review: stars, a title and a text.
class ReviewForm : public View {
public:
    ReviewForm();

    Review review() const;
    void setReview(const Review& review);
    void setOnChange(std::function<void()> onChange) { onChange_ = std::move(onChange); }  // not called for the title

    Size sizeThatFits(Size available) override;
    void layoutSubviews() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    struct Plan {
        Rect stars, hint, title, text;
        std::array<double, 2> lines;  // y of the separators below the stars and below the title
        double height;
    };
    Plan plan(double width) const;
    void showFonts();

    Ref<StarPicker> stars_;
    Ref<Label> hint_;
    Ref<TextField> title_;
    Ref<TextEditor> text_;
    std::array<Ref<View>, 2> lines_;
    std::function<void()> onChange_;
};

}  // namespace ui
