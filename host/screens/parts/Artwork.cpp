/*
 * Paints covers from nothing but their number, whose remainders pick the colours and place the sun
 * and the hills, and wraps them as artwork models that draw on request.
 */
#include "host/screens/parts/Artwork.h"

#include "platform/graphics/Canvas.h"

namespace host {

using namespace ui;

namespace {

struct Palette {
    Color ground, middle, light;
};

constexpr Palette palettes[] = {
    {{0.10, 0.16, 0.36}, {0.93, 0.35, 0.32}, {1.00, 0.80, 0.45}},
    {{0.05, 0.36, 0.38}, {0.96, 0.62, 0.27}, {0.98, 0.93, 0.80}},
    {{0.33, 0.14, 0.42}, {0.92, 0.36, 0.56}, {0.99, 0.80, 0.74}},
    {{0.13, 0.30, 0.20}, {0.55, 0.74, 0.35}, {0.96, 0.93, 0.62}},
    {{0.55, 0.16, 0.14}, {0.95, 0.52, 0.26}, {0.99, 0.86, 0.62}},
    {{0.09, 0.25, 0.48}, {0.24, 0.62, 0.86}, {0.86, 0.95, 0.99}},
};

}  // namespace

// A sun over three hills.
Ref<Image> cover(int number, double side) {
    // Remainders by 6, 3, 5 and 4 are used in all, so the pictures repeat after 60: cover 60 looks
    // like cover 0.
    const Palette& colors = palettes[number % std::size(palettes)];
    return render({side, side}, 2, [&](Canvas& canvas) {
        Rect all(0, 0, side, side);
        canvas.fillGradient(Path::rect(all), {colors.middle, colors.light}, {0, 1}, {0, 0}, {0, 0.75 * side});
        double sun = side * (0.3 + 0.05 * (number % 3)), x = side * (0.25 + 0.11 * (number % 5));
        canvas.setFillColor(Color::white(1, 0.85));
        canvas.fillEllipse({x, 0.2 * side, sun, sun});
        for (int hill = 0; hill < 3; ++hill) {
            // Later hills start lower and are more opaque: tops at 0.55, 0.68 and 0.81 of the
            // side, opacities 0.45, 0.70 and 0.95.
            double shift = side * 0.37 * ((number + hill * 2) % 4), top = side * (0.55 + 0.13 * hill);
            canvas.setFillColor(colors.ground.withAlpha(0.45 + 0.25 * hill));
            canvas.fillEllipse({shift - 0.9 * side, top, 1.7 * side, 1.2 * side});
        }
    });
}

Ref<velmora::Artwork> coverArtwork(int number) {
    auto artwork = ui::make<velmora::Artwork>();
    artwork->urlTemplate = "cover " + std::to_string(number);
    artwork->width = artwork->height = 600;
    // Completes before the call returns. Covers are square, so the height asked for is not used.
    artwork->imageProvider = [number](Size size, const auto& completion) { completion(cover(number, size.width)); };
    return artwork;
}

}  // namespace host
