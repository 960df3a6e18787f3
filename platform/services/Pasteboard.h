#pragma once

#include <optional>
#include <string>

namespace ui {

// The desktop's clipboard if a Display exists, else a clipboard within the app.
class Pasteboard {
public:
    static Pasteboard& general();

    std::optional<std::string> text() const;
    void setText(std::string text);  // replaces the content

private:
    std::optional<std::string> text_;
};

}  // namespace ui
