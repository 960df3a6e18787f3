#pragma once

#include "platform/text/TextField.h"

namespace ui {

// A text field with any number of lines. It doesn't scroll its text: the ScrollView that contains it follows the caret.
class TextEditor : public TextField {
public:
    using TextField::TextField;

    Rect textRect(const Rect& bounds) override;
    Size sizeThatFits(Size available) override;  // the text's height at the available width

    void insertText(std::string_view text) override;
    void pressReturn() override { insertText("\n"); }
    void moveCaret(CaretMove move) override;

protected:
    std::string shownText() const override;
    TextLayoutOptions layoutOptions(double room) const override;
    void revealOffset(size_t offset) override { scrollToCaret(); }

private:
    double heightOfText(double width) const;
};

}  // namespace ui
