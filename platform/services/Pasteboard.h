#pragma once

#include <optional>
#include <string>

namespace ui {

// The clipboard: that of the desktop if a Display exists, else one of the app's own.
class Pasteboard {
public:
    static Pasteboard& general();

    std::optional<std::string> text() const;
    void setText(std::string text);  // replaces the content

private:
    std::optional<std::string> text_;
};

}  // namespace ui
