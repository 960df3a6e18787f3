#pragma once

#include <optional>

#include "quellan/theme/FontUseCase.h"

namespace quellan {

// A label or text view whose font follows from what its text is, and so from the text size around it. Whoever sets a
// font ends that.
template <class TextHolder>
class FontFollower : public TextHolder {
public:
    using TextHolder::TextHolder;

    const std::optional<FontUseCase>& fontUseCase() const { return fontUseCase_; }
    void setFontUseCase(const std::optional<FontUseCase>& useCase) {
        fontUseCase_ = useCase;
        takeFont();
    }

    void setFont(const ui::Font& font) override {
        fontUseCase_.reset();
        TextHolder::setFont(font);
    }

    void traitCollectionDidChange(const ui::TraitCollection* previous) override {
        TextHolder::traitCollectionDidChange(previous);
        takeFont();
    }

private:
    void takeFont() {
        if (fontUseCase_) TextHolder::setFont(fontUseCase_->font(this->traitCollection()));
    }

    std::optional<FontUseCase> fontUseCase_;
};

}  // namespace quellan
