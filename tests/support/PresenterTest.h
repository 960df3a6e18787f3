#pragma once

#include "kit/models/Page.h"
#include "kit/models/Shelf.h"
#include "tests/support/ClockedTest.h"
#include "tests/support/ManualLibrary.h"
#include "tests/support/ManualStore.h"
#include "tests/support/RecordingPresenterView.h"

namespace velmora {

// Fixture for tests of presenters, with a view that records all calls and providers whose requests the test answers.
class PresenterTest : public ui::ClockedTest {
protected:
    using Calls = RecordingPresenterView::Calls;

    // Creates a presenter and connects it with `view`.
    template <class Presenter, class... Arguments>
    Ref<Presenter> present(Arguments&&... arguments) {
        auto presenter = make<Presenter>(std::forward<Arguments>(arguments)...);
        presenter->setView(view);
        view->presenter = ui::as<ShelfPresenter>(presenter);
        return presenter;
    }

    // Runs the due turns of the main queue, and returns the view's calls since the last time.
    Calls callsAfterTurn() {
        ui::MainQueue::runFor(0);
        return view->takeCalls();
    }

    static ui::Url url(const std::string& text) { return *ui::Url::parse(text); }

    static Ref<Shelf> shelf(ShelfContentType type, std::vector<Ref<ModelProtocol>> items) {
        auto shelf = make<Shelf>(type);
        shelf->items = std::move(items);
        return shelf;
    }
    static Ref<Page> page(std::vector<Ref<Shelf>> shelves, std::optional<ui::Url> nextPageUrl = {}) {
        auto page = make<Page>();
        page->shelves = std::move(shelves);
        page->nextPageUrl = std::move(nextPageUrl);
        return page;
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ManualLibrary> library = make<ManualLibrary>();
    Ref<RecordingPresenterView> view = make<RecordingPresenterView>();
};

}  // namespace velmora
