/*
 * Repeats single Canvas operations on a bitmap of 750 x 1334 pixels, which is 375 x 667 points at
 * scale 2. The names speak of kept and new results: some benchmarks repeat the same size or style,
 * others change it each time so that an earlier result doesn't fit. Each benchmark draws on one
 * canvas throughout, without restoring its pixels between iterations.
 */
#include <benchmark/benchmark.h>

#include "platform/graphics/Canvas.h"

// The painting operations of a typical frame on a phone.

namespace {

using namespace ui;

constexpr double scale = 2;

Ref<Bitmap> screen() {
    auto target = make<Bitmap>(750, 1334, Bitmap::Format::opaque);
    Canvas canvas(target, scale);
    // 67 stripes of 10 points make 670, enough for the height of 667.
    for (int row = 0; row < 67; ++row) {
        canvas.setFillColor(row % 2 ? Color::tintBlue() : Color::white());
        canvas.fill(Rect(0, 10 * row, 375, 10));
    }
    return target;
}

Ref<Image> artwork(int side) {
    auto bitmap = make<Bitmap>(side, side, Bitmap::Format::opaque);
    for (int y = 0; y < side; ++y) {
        // For a side of 600 the largest value is 599 * 599 * 31 = 11,122,831, which stays below
        // the top byte.
        for (int x = 0; x < side; ++x) bitmap->row(y)[x] = 0xff000000 | unsigned(x * y * 31);
    }
    return make<Image>(bitmap, 1);
}

void keptPicture(benchmark::State& state) {
    Canvas canvas(screen(), scale);
    Ref<Image> image = artwork(600);
    CornerShape corners{.radius = double(state.range(0)), .continuous = true};
    double y = 0;
    for (auto _ : state) {
        // Only the position changes, by 1.4 pixels. The picture ends at 660.6 points at the
        // lowest, still on the canvas.
        y = y > 600 ? 0 : y + 0.7;
        canvas.drawFitted(*image, {20, y, 60, 60}, {0, 0, 1, 1}, corners);
    }
}
BENCHMARK(keptPicture)->Arg(0)->Arg(8);

void keptPictureOfWhichAPartShows(benchmark::State& state) {
    Canvas canvas(screen(), scale);
    Ref<Image> image = artwork(600);
    CornerShape corners{.radius = double(state.range(0)), .continuous = true};
    double y = 0;
    for (auto _ : state) {
        // Moves the shown part by a thousandth of the image. It ends near 0.8, so it never leaves
        // the image.
        y = y > 0.2 ? 0 : y + 0.001;
        canvas.drawFitted(*image, {20, 20, 335, 200}, {0, y, 1, 0.6}, corners);
    }
}
BENCHMARK(keptPictureOfWhichAPartShows)->Arg(0)->Arg(8);

void pictureWhoseSizeMoves(benchmark::State& state) {
    Canvas canvas(screen(), scale);
    Ref<Image> image = artwork(600);
    double side = 100;
    for (auto _ : state) {
        // Grows by one pixel per iteration, from 100 to 200.5 points, then starts again.
        side = side > 200 ? 100 : side + 0.5;
        canvas.drawFitted(*image, {20, 20, side, side}, {0, 0, 1, 1}, {.radius = 8}, true);
    }
}
BENCHMARK(pictureWhoseSizeMoves);

void fittingAPicture(benchmark::State& state) {
    Ref<Image> image = artwork(600);
    // Scales 600 pixels down to 120. The result is unused, so DoNotOptimize keeps the compiler
    // from dropping the work.
    for (auto _ : state) benchmark::DoNotOptimize(image->rendered({60, 60}, scale));
}
BENCHMARK(fittingAPicture);

void blurredBar(benchmark::State& state) {
    Canvas canvas(screen(), scale);
    BackdropStyle look{.blurRadius = 17.5, .saturation = 1.8, .tint = Color::white(1, 0.3)};
    for (auto _ : state) canvas.drawBackdrop({0, double(state.range(0)), 375, 64}, {}, look);
}
BENCHMARK(blurredBar)->Arg(0)->Arg(300);

const ShadowStyle shadowLook{.color = Color::black().withAlpha(0.2), .radius = 6, .offset = {0, 5}};

void keptShadow(benchmark::State& state) {
    Canvas canvas(screen(), scale);
    Rect tile(20, 100, 120, 120);
    for (auto _ : state) canvas.drawShadow(tile, {.radius = 8}, shadowLook, tile.inset(8, 8));
}
BENCHMARK(keptShadow);

void newShadow(benchmark::State& state) {
    Canvas canvas(screen(), scale);
    ShadowStyle look = shadowLook;
    look.radius = double(state.range(0));
    Rect tile(20, 100, 120, 120);
    for (auto _ : state) {
        // Makes each style differ from the last, while the colour looks the same.
        look.color.red += 1e-9;
        canvas.drawShadow(tile, {.radius = 8}, look, tile.inset(8, 8));
    }
}
BENCHMARK(newShadow)->Arg(6)->Arg(20);

void fadingGroup(benchmark::State& state) {
    Canvas canvas(screen(), scale);
    // Only the group's area depends on the argument. The content stays 100 x 20 points, so the
    // difference is the cost of the area.
    Rect area(0, 0, 375, double(state.range(0)));
    for (auto _ : state) {
        canvas.beginGroup(area);
        canvas.fill(Rect(20, 10, 100, 20));
        canvas.endGroup(0.5);
    }
}
BENCHMARK(fadingGroup)->Arg(64)->Arg(667);

}  // namespace
