#pragma once

#include <optional>

#include "quellan/theme/FontUseCase.h"

namespace quellan {

// A label or text view whose font is that of its use case, at the current text size. setFont() resets the use case.
template <class TextHolder>
class FontFollower : public TextHolder {
public:
    using TextHolder::TextHolder;

    const std::optional<FontUseCase>& fontUseCase() const { return fontUseCase_; }
    void setFontUseCase(const std::optional<FontUseCase>& useCase) {
        fontUseCase_ = useCase;
        updateFont();
    }

    void setFont(const ui::Font& font) override {
        fontUseCase_.reset();
        TextHolder::setFont(font);
    }

    void traitCollectionDidChange(const ui::TraitCollection* previous) override {
        TextHolder::traitCollectionDidChange(previous);
        updateFont();
    }

private:
    void updateFont() {
        if (fontUseCase_) TextHolder::setFont(fontUseCase_->font(this->traitCollection()));
    }

    std::optional<FontUseCase> fontUseCase_;
};

}  // namespace quellan
