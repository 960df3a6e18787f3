/*
 * Lists the sample screens for searching, in the search tab and in the store, with the actions
 * that bring them up. An entry built with visit has a way in and then named steps, which work in
 * order on the same window, so a step builds on what the earlier ones left there. The actions look
 * up their target when they run: pushSearchPage, openFilters and searchingStore start from
 * shownStack, the navigation stack of the selected tab. The compact header's entry replaces the
 * window's root controller instead, so shownStack can't be used there.
 */
#include "host/screens/Visit.h"
#include "host/services/Catalogue.h"
#include "kit/actions/FlowAction.h"
#include "kit/base/NetworkObserver.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/TabBarController.h"
#include "platform/controls/SegmentedControl.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/search/CompactSearchHeaderView.h"
#include "quellan/search/SearchFacetSetsViewController.h"
#include "quellan/search/SearchResultsViewController.h"

namespace host {

using namespace ui;

namespace {

using Act = SampleScreen::Act;

const Act tapField = tapping("Podcasts and Episodes");

// Taps the segment by its position, since a tab has the same title.
void searchInLibrary(Window& window) {
    // Throws if the window has no segmented control, so the results must be showing by the time
    // this step runs.
    SegmentedControl* control = viewsIn<SegmentedControl>(window).at(0);
    Rect bounds = control->bounds();
    // With two equal segments, three quarters of the width is the middle of the second: x is 150
    // in a control 200 wide. From right to left the order is mirrored, so the second segment is
    // hit at a quarter, x = 50.
    double place = control->layoutDirection() == LayoutDirection::rightToLeft ? 0.25 : 0.75;
    tap(convertPoint({bounds.width * place, bounds.midY()}, control, nullptr));
}

// The line break submits the term. Text typed without it stays in the field, which is how the step
// "hints" stops at "mo" before "results" adds the rest of "moon".
Act searchingFor(const std::string& term) { return inOrder({tapField, typing(term + "\n")}); }

// The root controller must be the tab bar controller and the selected tab must hold a navigation
// controller, otherwise the cast to a reference throws std::bad_cast.
NavigationController& shownStack(Window& window) {
    auto tabs = as<TabBarController>(window.rootViewController());
    return dynamic_cast<NavigationController&>(*tabs->selectedViewController());
}

// Opens the search page like search buttons do.
void pushSearchPage(Window& window) {
    quellan::nearestFlowController(shownStack(window))
        ->show({quellan::FlowDestination::SearchResults()}, {.context = velmora::FlowPresentationContext::push});
}

// Opens the filters for search results other than podcasts. No page of the app has a button for them.
void openFilters(Window& window) {
    // The results page must already be on top of the stack, so this action has to come after
    // searchingStore. The filters get the presenter of that page, so both work on the same search.
    auto& results = dynamic_cast<quellan::SearchResultsViewController&>(*shownStack(window).topViewController());
    auto filters = ui::make<NavigationController>();
    filters->push(ui::make<quellan::SearchFacetSetsViewController>(results.presenter()), false);
    filters->setModalPresentationStyle(ModalPresentationStyle::popover);
    filters->popoverPresentationController()->setSourceView(results.view());
    // Anchors the popover to a single point 64 below the top of the results, halfway across: x is
    // 512 in a view 1024 wide.
    filters->popoverPresentationController()->setSourceRect({results.view().bounds().midX(), 64, 1, 1});
    quellan::nearestFlowController(results)->show({quellan::FlowDestination::ViewController{filters}},
                                                  quellan::FlowPresentationHints::standard);
}

// SearchHeaderView hides its filter button on phones.
SampleScreen exceptOnPhones(SampleScreen screen) {
    // The screen is taken by value, so only this copy loses the phone size; its other sizes keep
    // their order.
    std::erase(screen.sizes, SampleScreen::phone);
    return screen;
}

// Shows the compact search header, which no page of the app has.
struct CompactHeaderPage : quellan::MeasuredPage<ViewController> {
    void viewDidLoad() override {
        view().setBackgroundColor(Color::white());
        header = ui::make<quellan::CompactSearchHeaderView>(snapshotPageTraitEnvironment());
        view().addSubview(header);
    }
    void viewDidLayoutSubviews() override {
        // Traits can change with the size of the page, so they are renewed before the header is
        // measured with them.
        header->setPageTraits(snapshotPageTraitEnvironment());
        header->setFrame({{0, StatusBarWindow::height}, header->sizeThatFits(view().bounds().size())});
    }

    Ref<quellan::SearchHeaderView> header;
};

}  // namespace

SampleScreen::Act searchingStore(std::string term) {
    // The term is moved into the action, which outlives this call. The term "the" gives the
    // address "found/the", and as the action names no known page, only the address tells what to
    // open.
    return [address = "found/" + std::move(term)](Window& window) {
        auto open = ui::make<velmora::FlowAction>(velmora::FlowPage::unknown, Catalogue::url(address));
        quellan::perform(shownStack(window), open, nullptr);
    };
}

// The search tab, and the store's search results other than podcasts.
std::vector<SampleScreen> searchScreens() {
    const Act toSearch = tapping("Search");
    auto connection = ui::make<Connection>();
    // The lambda holds the same Connection that the entry "search-error" passes to visit and to
    // retrying. The failure is set just before the search, after toSearch has opened the tab.
    auto fail = [connection, search = searchingFor("moon")](Window& window) {
        connection->failure = velmora::LoadError::Kind::failed;
        search(window);
    };
    // Runs after toSearch, so the search tab is already open when the network is reported lost,
    // and the search itself comes later as a step.
    auto loseStore = [](Window&) { velmora::NetworkObserver::report(false, false, false); };
    return {
        inAllVariants(visit("search", {{toSearch}},
                            {{"field", tapField},
                             {"hints", typing("mo")},
                             {"results", typing("on\n")},
                             scrolledTo("end", 1),
                             {"library", searchInLibrary}})),
        visit("search-from-page", {.address = "page/samples"},
              {{"results", tappingFurtherDown("Search for “moon”")}, {"pushed", pushSearchPage}}),
        visit("search-nothing", {{toSearch, searchingFor("xylophone")}}),
        visit("search-error", {.way = {toSearch, fail}, .connection = connection}, {{"retry", retrying(connection)}}),
        visit("search-offline", {{toSearch, loseStore}}, {{"results", searchingFor("moon")}}),
        inAllVariants(visit("store-search", {{searchingStore("the")}},
                            {scrolledTo("quarter", 0.25), scrolledTo("middle", 0.5), scrolledTo("further", 0.75),
                             scrolledTo("end", 1)})),
        visit("store-search-nothing", {{searchingStore("xylophone")}}),
        exceptOnPhones(visit("store-search-filters", {{searchingStore("the"), openFilters}},
                             {{"values", tapping("Kind")}, {"filtered", tapping("Purchases")}})),
        {.name = "search-compact-header",
         .open = [](Window& window) { window.setRootViewController(ui::make<CompactHeaderPage>()); },
         .steps = {{"typing", inOrder({tapField, typing("moon")})}}},
    };
}

}  // namespace host
