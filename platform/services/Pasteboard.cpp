#include "platform/services/Pasteboard.h"

#include <SDL.h>

#include <memory>
#include <utility>

namespace ui {

namespace {

bool hasSystemClipboard() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

}  // namespace

Pasteboard& Pasteboard::general() {
    static Pasteboard pasteboard;
    return pasteboard;
}

std::optional<std::string> Pasteboard::text() const {
    if (!hasSystemClipboard()) return text_;
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text && *text ? std::optional<std::string>(text.get()) : std::nullopt;
}

void Pasteboard::setText(std::string text) {
    if (hasSystemClipboard()) {
        SDL_SetClipboardText(text.c_str());
    } else {
        text_ = std::move(text);
    }
}

}  // namespace ui
