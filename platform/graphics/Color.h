#pragma once

namespace ui {

// A color with straight (not premultiplied) alpha, each component 0…1.
struct Color {
    double red = 0, green = 0, blue = 0, alpha = 1;

    static constexpr Color white(double level = 1, double alpha = 1) { return {level, level, level, alpha}; }
    static constexpr Color black() { return white(0); }
    static constexpr Color clear() { return white(0, 0); }
    static constexpr Color gray() { return white(0.5); }
    static constexpr Color midGray() { return white(0.6); }
    static constexpr Color lightGray() { return white(2.0 / 3); }
    static constexpr Color separator() { return {205 / 255.0, 206 / 255.0, 211 / 255.0}; }
    static constexpr Color tintBlue() { return {0, 122 / 255.0, 1}; }
    static constexpr Color tintRed() { return {1, 59 / 255.0, 48 / 255.0}; }

    // Keeps red, green and blue, so that a gradient from white().withAlpha(0) to white() is white everywhere.
    constexpr Color withAlpha(double replacement) const { return {red, green, blue, replacement}; }

    bool operator==(const Color&) const = default;
};

}  // namespace ui
