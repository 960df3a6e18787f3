#include <benchmark/benchmark.h>

#include "bench/StorePage.h"
#include "kit/models/Paragraph.h"

// A page of the store with 100 paragraphs of 600 letters, each truncated to its first lines.

namespace {

using namespace quellan;

// The text contains `number`, so that all texts are different.
Ref<ModelProtocol> newParagraph(int number) {
    constexpr size_t length = 600;
    std::string text = "Evening " + std::to_string(number) + ".";
    for (int word = number; text.size() < length; ++word)
        text += word % 7 ? " lamp " + std::to_string(word) : " The ferry leaves without anybody.";
    auto paragraph = make<Paragraph>();
    paragraph->text = {text.substr(0, length)};
    paragraph->isCollapsed = true;
    return paragraph;
}

Ref<Page> newPage() {
    static int lastNumber = 0;
    auto shelf = make<Shelf>(ShelfContentType::paragraph);
    for (int i = 0; i < 100; ++i) shelf->items.push_back(newParagraph(++lastNumber));
    auto page = make<Page>();
    page->shelves = {shelf};
    return page;
}

// Measures the time from the store's response to the layout of the first frame.
void openingPageOfTexts(benchmark::State& state) {
    for (auto _ : state) {
        StorePage open(newPage());
        double time = milliseconds([&] {
            open.load();
            open.window->layoutIfNeeded();
        });
        state.SetIterationTime(time / 1000);
    }
}
BENCHMARK(openingPageOfTexts)->UseManualTime()->Unit(benchmark::kMillisecond);

// Measures the time from a tap on "more" to the layout of the expanded text.
void openingText(benchmark::State& state) {
    for (auto _ : state) {
        StorePage open(newPage());
        open.load();
        open.window->layoutIfNeeded();
        ui::CollectionView& list = open.page->collectionView();
        double time = milliseconds([&] {
            open.page->didSelectItem(list, {0, 1});
            open.window->layoutIfNeeded();
        });
        state.SetIterationTime(time / 1000);
        if (list.cellForItem({0, 1})->bounds().height < 200) state.SkipWithError("the text is still cut");
    }
}
BENCHMARK(openingText)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
