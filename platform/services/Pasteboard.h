#pragma once

#include <optional>
#include <string>

namespace ui {

// What was copied last, for other apps too.
class Pasteboard {
public:
    static Pasteboard& general();

    const std::optional<std::string>& text() const { return text_; }
    void setText(std::string text);  // replaces the content

private:
    std::optional<std::string> text_;
};

}  // namespace ui
