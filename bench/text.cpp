/*
 * Times the measuring, shaping and drawing of text, and weighs the memory of labels. The
 * benchmarks differ mainly in where they call newText(): before the loop, so that the same text
 * comes back in each iteration, or inside it, so that no iteration can profit from an earlier one.
 * Results go through DoNotOptimize(), or the compiler could drop the calls.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "platform/text/Label.h"
#include "platform/text/TextMeasure.h"

namespace {

using namespace ui;

// Returns 60 letters, different from all earlier texts.
std::string newText() {
    // Shared by the benchmarks, so none gets another's text. Starting at six digits keeps the
    // length at 60 up to 999,999.
    static int number = 100'000;
    return "A conversation about music, machines and memory, part " + std::to_string(number++);
}

void measureAgain(benchmark::State& state) {
    std::string text = newText();
    for (auto _ : state) benchmark::DoNotOptimize(textSize(text, Font::system(16), 300, 2));
}
BENCHMARK(measureAgain);

void measureAtAnotherWidth(benchmark::State& state) {
    std::string text = newText();
    double width = 100;
    // The width differs in each iteration but grows slowly: after 100,000 iterations it is 200.
    for (auto _ : state) benchmark::DoNotOptimize(textSize(text, Font::system(16), width += 0.001, 2));
}
BENCHMARK(measureAtAnotherWidth);

void measureAttributedAgain(benchmark::State& state) {
    AttributedString text(newText(), {.font = Font::system(16, FontWeight::bold)});
    text.append(AttributedString(newText()));
    for (auto _ : state) benchmark::DoNotOptimize(textSize(text, 300));
}
BENCHMARK(measureAttributedAgain);

void shapeNewText(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(textSize(newText(), Font::system(16), 300, 2));
}
BENCHMARK(shapeNewText);

void shapeStartOfLongText(benchmark::State& state) {
    for (auto _ : state) {
        std::string text = newText();
        // Adds 50 × 37 letters, 1,910 in all, of which three lines can show a small part. Building
        // the string is included in the time.
        for (int i = 0; i < 50; i++) text += " and so it goes on, for ever and ever";
        benchmark::DoNotOptimize(textSize(text, Font::system(14), 300, 3));
    }
}
BENCHMARK(shapeStartOfLongText);

void setMeasuredText(benchmark::State& state) {
    std::string text = newText();
    for (auto _ : state) benchmark::DoNotOptimize(TextLayout::make(text, Font::system(16), {.width = 300}));
}
BENCHMARK(setMeasuredText);

void drawText(benchmark::State& state) {
    auto layout = TextLayout::make(newText(), Font::system(16), {.width = 300});
    render({375, 667}, 2, [&](Canvas& canvas) {
        for (auto _ : state) layout->draw(canvas, {16, 100}, Color::black());
    });
}
BENCHMARK(drawText);

// Bytes of a label that was painted, including its layer.
void labelMemory(benchmark::State& state) {
    constexpr int count = 1000;
    std::string text = newText();
    std::vector<Ref<Label>> labels;
    labels.reserve(count);
    render({300, 40}, 2, [&](Canvas& canvas) {
        auto add = [&] {
            labels.push_back(make<Label>(Rect(0, 0, 300, 40)));
            labels.back()->setText(text);
            labels.back()->setNumberOfLines(2);
            labels.back()->draw(canvas);
        };
        // The first label is painted before counting, so that what is set up once is left out. The
        // difference is therefore divided by 999.
        add();
        for (auto _ : state) {
            size_t before = mallinfo2().uordblks;
            while (labels.size() < count) add();
            state.counters["bytes"] = double(mallinfo2().uordblks - before) / (count - 1);
        }
    });
}
// A second iteration would find all 1,000 labels present, add none and report 0 bytes.
BENCHMARK(labelMemory)->Iterations(1);

}  // namespace
