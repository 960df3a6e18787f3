#pragma once

#include "bench/Timing.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "kit/models/Page.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/shelves/PageViewController.h"

// Shows a page of the store in a window, with the shelves that a benchmark needs.

namespace quellan {

inline Ref<Artwork> newArtwork(int number) {
    static const Ref<ui::Bitmap> bitmap = make<ui::Bitmap>(320, 320, ui::Bitmap::Format::opaque);
    auto artwork = make<Artwork>();
    artwork->urlTemplate = std::to_string(number);
    artwork->width = artwork->height = 600;
    artwork->imageProvider = [](ui::Size, const auto& completion) { completion(make<ui::Image>(bitmap, 2)); };
    return artwork;
}

// The benchmark resolves `answer` to load the page.
struct OnePageStore : ui::Object, virtual StoreDataProviderProtocol {
    Promise<Ref<Page>> page(ui::Url) override { return answer; }

    Promise<Ref<Page>> answer;
};

struct StorePage {
    explicit StorePage(Ref<Page> content) : content(std::move(content)) {
        window->setHidden(false);
        window->setRootViewController(page);
        ui::MainQueue::runFor(0);
    }

    void load() {
        store->answer.resolve(content);
        ui::MainQueue::runFor(0);
    }

    // Scrolls down by a step, or from the end back to the top. Returns the milliseconds that the frame took.
    double scroll(double step = 40) {
        ui::CollectionView& list = page->collectionView();
        double y = list.contentOffset().y + step;
        if (y + list.bounds().height > list.contentSize().height) y = 0;
        return milliseconds([&] {
            list.setContentOffset({0, y});
            window->layoutIfNeeded();
        });
    }

    const Ref<Page> content;
    const Ref<OnePageStore> store = make<OnePageStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<PagePresenter> presenter = make<PagePresenter>(store, nullptr, ui::Url::parse("store:/new"));
    const Ref<PageViewController> page = make<PageViewController>(presenter, loader);
    const Ref<ui::Window> window = make<ui::Window>();
};

}  // namespace quellan
