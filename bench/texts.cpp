#include <benchmark/benchmark.h>

#include <chrono>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Paragraph.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/shelves/PageViewController.h"

// A page of the store with 100 paragraphs of 600 letters, each cut to its first lines.

namespace {

using namespace quellan;
using Clock = std::chrono::steady_clock;

// No two texts are the same.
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

class Store : public ui::Object, public virtual StoreDataProviderProtocol {
public:
    Promise<Ref<Page>> page(ui::Url) override { return answer; }

    Promise<Ref<Page>> answer;
};

struct OpenPage {
    OpenPage() {
        static int lastNumber = 0;
        auto shelf = make<Shelf>(ShelfContentType::paragraph);
        for (int i = 0; i < 100; ++i) shelf->items.push_back(newParagraph(++lastNumber));
        content->shelves = {shelf};
        window->setHidden(false);
        window->setRootViewController(page);
        ui::MainQueue::runFor(0);
    }

    const Ref<Page> content = make<Page>();
    const Ref<Store> store = make<Store>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<PagePresenter> presenter = make<PagePresenter>(store, nullptr, ui::Url::parse("store:/texts"));
    const Ref<PageViewController> page = make<PageViewController>(presenter, loader);
    const Ref<ui::Window> window = make<ui::Window>();
};

void measure(benchmark::State& state, const std::function<void()>& work) {
    auto start = Clock::now();
    work();
    state.SetIterationTime(std::chrono::duration<double>(Clock::now() - start).count());
}

// From the store's answer until the first frame is laid out.
void openingPageOfTexts(benchmark::State& state) {
    for (auto _ : state) {
        OpenPage open;
        measure(state, [&] {
            open.store->answer.resolve(open.content);
            ui::MainQueue::runFor(0);
            open.window->layoutIfNeeded();
        });
    }
}
BENCHMARK(openingPageOfTexts)->UseManualTime()->Unit(benchmark::kMillisecond);

// From a tap on "more" until the whole text stands there.
void openingText(benchmark::State& state) {
    for (auto _ : state) {
        OpenPage open;
        open.store->answer.resolve(open.content);
        ui::MainQueue::runFor(0);
        open.window->layoutIfNeeded();
        ui::CollectionView& list = open.page->collectionView();
        measure(state, [&] {
            open.page->didSelectItem(list, {0, 1});
            open.window->layoutIfNeeded();
        });
        if (list.cellForItem({0, 1})->bounds().height < 200) state.SkipWithError("the text is still cut");
    }
}
BENCHMARK(openingText)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
