#include <benchmark/benchmark.h>

#include "platform/text/TextLayout.h"
#include "platform/text/TextMeasure.h"

namespace {

using namespace ui;

// 60 letters that no earlier text shared.
std::string newText() {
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

void setMeasuredText(benchmark::State& state) {
    std::string text = newText();
    for (auto _ : state) benchmark::DoNotOptimize(TextLayout::make(text, Font::system(16), {.width = 300}));
}
BENCHMARK(setMeasuredText);

}  // namespace
