/*
 * Paints a tree of layers that imitates a scrolling list, without views or a layout. List builds a
 * window layer with ten rows, and scrollTo() moves these rows to where the offset needs them. The
 * scrolling benchmarks share scroll(), which paints the whole tree with LayerPainter at each step;
 * the last one uses a ScreenPicture instead, with a single moving layer.
 */
#include <benchmark/benchmark.h>

#include "platform/layers/BackdropLayer.h"
#include "platform/layers/LayerPainter.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/text/Label.h"

// Painting a list. While it scrolls, each step repaints the whole window.

namespace {

using namespace ui;

constexpr double scale = 2, rowHeight = 76;
// 667 / 76 is 8.8, so at most ten rows are at least partly in sight at any offset.
constexpr int rowsInSight = 10;

// Without a colour, the layer has no background of its own.
Ref<Layer> plate(const Rect& frame, std::optional<Color> color = {}) {
    auto layer = make<Layer>();
    layer->setFrame(frame);
    layer->setBackgroundColor(color);
    return layer;
}

Ref<Image> artwork(unsigned seed) {
    auto bitmap = make<Bitmap>(240, 240, Bitmap::Format::opaque);
    for (int y = 0; y < 240; ++y) {
        // The shift comes before the bitwise or, so the product fills only the lower 24 bits and
        // the top byte stays 0xff.
        for (int x = 0; x < 240; ++x) bitmap->row(y)[x] = 0xff000000 | (unsigned(x * y) + seed) * 2654435761u >> 8;
    }
    bitmap->pixelsChanged();
    return make<Image>(bitmap, 2);
}

// Reuses rows like a list: those that leave the screen on one side reappear on the other.
struct List {
    explicit List(bool hasBorders, bool hasTexts = false) {
        window->addSublayer(list);
        list->setMasksToBounds(true);
        for (int i = 0; i < 40; ++i) artworks.push_back(artwork(i * 7919));
        for (int i = 0; i < rowsInSight; ++i) {
            // The row has no frame yet. scrollTo() sets it, along with the picture, so it must run
            // before the first painting.
            Ref<Layer> row = plate({}, Color::white()), content = plate({0, 0, 375, rowHeight});
            Ref<Layer> picture = plate({16, 8, 60, 60}, Color::white(0.9));
            picture->setContinuousCornerRadius(13);
            picture->setMasksToBounds(true);
            if (hasBorders) {
                picture->setBorderColor(Color::white(0, 0.1));
                picture->setBorderWidth(0.5);
            }
            content->addSublayer(picture);
            // A separator of one pixel at the bottom of the row, beginning where the texts do.
            content->addSublayer(plate({92, rowHeight - 0.5, 283, 0.5}, Color::white(0.8)));
            for (int line = 0; line < (hasTexts ? 3 : 0); ++line) {
                auto label = make<Label>(Rect(92, 10 + 20 * line, 260, 20));
                label->setText("The story of row " + std::to_string(i) + ", told in line " + std::to_string(line));
                content->addSublayer(label->layer());
                // The tree takes only the layer, so the label itself is kept here.
                labels.push_back(label);
            }
            row->addSublayer(content);
            list->addSublayer(row);
            rows.push_back({row, picture});
        }
    }

    // Moves the list by its bounds and gives each visible row number a layer, the remainder by
    // ten. At offset 120 the first row is 1, so rows 1 to 10 are placed: row 10 takes layer 0,
    // moves to 760 and gets artwork 10. Texts stay with their layer. The offset must not be
    // negative, as the remainder would then be no valid index.
    void scrollTo(double offset) {
        list->setBounds({0, offset, 375, 667});
        int first = int(offset / rowHeight);
        for (int i = first; i < first + rowsInSight; ++i) {
            auto& [row, picture] = rows[i % rowsInSight];
            row->setFrame({0, i * rowHeight, 375, rowHeight});
            picture->setContents(artworks[i % artworks.size()]);
        }
    }

    struct Row {
        Ref<Layer> layer, picture;
    };
    Ref<Layer> window = plate({0, 0, 375, 667}, Color::white());
    Ref<Layer> list = plate({0, 0, 375, 667}, Color::white());
    std::vector<Row> rows;
    std::vector<Ref<Image>> artworks;
    std::vector<Ref<Label>> labels;
};

void scroll(benchmark::State& state, List& list) {
    auto screen = make<Bitmap>(750, 1334, Bitmap::Format::opaque);
    Canvas canvas(screen, scale);
    LayerOwner owner;  // rows have an owner, so that they don't animate
    for (auto& row : list.rows) {
        row.layer->setOwner(&owner);
        row.picture->setOwner(&owner);
    }
    list.list->setOwner(&owner);
    double offset = 0;
    for (auto _ : state) {
        // Runs from 0 to 2040 in steps of 40. The last offset shows rows 26 to 35, so each visible
        // row has another of the 40 artworks.
        offset = offset > 2000 ? 0 : offset + 40;
        list.scrollTo(offset);
        LayerPainter::paint(*list.window, canvas);
    }
}

void scrollingList(benchmark::State& state) {
    List list(state.range(0), state.range(1));
    scroll(state, list);
}
BENCHMARK(scrollingList)
    ->ArgNames({"borders", "texts"})
    ->Args({0, 0})
    ->Args({1, 0})
    ->Args({1, 1})
    ->Unit(benchmark::kMicrosecond);

void scrollingListUnderGlass(benchmark::State& state) {
    List list(false);
    auto bar = make<BackdropLayer>();
    bar->setFrame({0, 0, 375, 64});
    bar->setStyle({20, 1.8, Color::white(1, 0.7)});
    // Added after the list, so it lies above the rows and its backdrop changes with each step.
    list.window->addSublayer(bar);
    scroll(state, list);
}
BENCHMARK(scrollingListUnderGlass)->Unit(benchmark::kMicrosecond);

// One layer moves on a static screen. Only its area is repainted.
void oneThingMoves(benchmark::State& state) {
    List list(true);
    // Places the rows, which have no frames before this.
    list.scrollTo(0);
    Ref<Layer> wheel = plate({180, 300, 20, 20}, Color::tintBlue());
    list.window->addSublayer(wheel);
    // One picture serves all iterations, as it needs the previous state to find what changed.
    ScreenPicture picture;
    double turn = 0;
    for (auto _ : state) {
        wheel->setTransform(Transform::rotation(turn += 0.1));
        picture.update({list.window}, {375, 667}, scale);
    }
}
BENCHMARK(oneThingMoves)->Unit(benchmark::kMicrosecond);

}  // namespace
