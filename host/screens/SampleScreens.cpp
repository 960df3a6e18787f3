#include "host/screens/SampleScreen.h"
#include "platform/lists/ScrollView.h"

namespace host {

using namespace ui;

std::vector<SampleScreen> sampleScreens() {
    std::vector<SampleScreen> (*const groups[])() = {
        appScreens,     specimenScreens, viewsScreens,    cellScreens,    headersScreens,
        shelvesScreens, pagesScreens,    servicesScreens, dialogsScreens,
    };
    std::vector<SampleScreen> screens;
    for (auto group : groups) std::ranges::move(group(), std::back_inserter(screens));
    return screens;
}

namespace {

double scrollableHeight(const ScrollView& view) {
    EdgeInsets insets = view.effectiveContentInset();
    return insets.top + view.contentSize().height + insets.bottom - view.bounds().height;
}

ScrollView* longestPage(const View& view) {
    ScrollView* longest = nullptr;
    for (const auto& subview : view.subviews()) {
        for (ScrollView* page : {dynamic_cast<ScrollView*>(subview.get()), longestPage(*subview)}) {
            if (page && (!longest || scrollableHeight(*page) > scrollableHeight(*longest))) longest = page;
        }
    }
    return longest;
}

}  // namespace

SampleScreen::Step scrolledTo(std::string name, double part) {
    return {std::move(name), [part](Window& window) {
                ScrollView* page = longestPage(window);
                if (!page) return;
                double way = std::max(scrollableHeight(*page), 0.0);
                page->setContentOffset({page->contentOffset().x, part * way - page->effectiveContentInset().top});
            }};
}

}  // namespace host
