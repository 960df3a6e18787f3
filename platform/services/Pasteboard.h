#pragma once

#include <optional>
#include <string>

namespace ui {

// What was copied last. With a window on the screen it is shared with all other programs.
class Pasteboard {
public:
    static Pasteboard& general();

    std::optional<std::string> text() const;
    void setText(std::string text);  // replaces the content

private:
    std::optional<std::string> text_;
};

}  // namespace ui
