/*
 * Shows one sample page at a time between a navigation bar and a tab bar. A table links each tab
 * to its title, icon and page function; the constructor makes the tab items from it, and show()
 * uses it to swap the page. Both the first page and later selections go through show(), and
 * layoutSubviews() then fits the page around the bars.
 */
#include "host/screens/specimen/Specimen.h"

#include "platform/base/Bundle.h"
#include "platform/controls/NavigationBar.h"
#include "platform/controls/TabBar.h"
#include "platform/views/Window.h"

namespace host {

using namespace ui;

namespace {

struct Section {
    std::string title, icon;
    Ref<Page> (*page)();
};

const Section& section(Specimen::Tab tab) {
    // Indexed by the tab's number, so the rows must keep the order of the enum. It holds functions
    // rather than pages, so a page is built when it is shown.
    static const Section sections[] = {
        {"Type", "WriteReview", typePage},
        {"Text", "ProductEULALink", textPage},
        {"Controls", "UniversalAddControlAdd", controlsPage},
        {"Bars", "PlatformPhone", barsPage},
        {"Layers", "TabBar_Library", layersPage},
        {"Icons", "TabBar_Search", iconsPage},
    };
    return sections[int(tab)];
}

}  // namespace

Specimen::Specimen(Tab tab) : navigationBar_(make<NavigationBar>()), tabBar_(make<TabBar>()) {
    std::vector<Ref<TabBarItem>> items;
    for (Tab each : {Tab::type, Tab::text, Tab::controls, Tab::bars, Tab::layers, Tab::icons}) {
        const Section& shown = section(each);
        items.push_back(make<TabBarItem>(shown.title, Image::required(shown.icon, Bundle::main())));
    }
    tabBar_->setItems(items);
    tabBar_->setOnSelect([this](int index) { show(Tab(index)); });
    addSubview(navigationBar_);
    addSubview(tabBar_);
    show(tab);
}

void Specimen::show(Tab tab) {
    if (page_) page_->removeFromSuperview();
    // The page is built anew at each selection, so what was changed or scrolled on it earlier is
    // gone. Index 0 puts it beneath both bars.
    page_ = section(tab).page();
    insertSubview(page_, 0);
    navigationBar_->setItems({make<NavigationItem>(section(tab).title)});
    tabBar_->setSelectedIndex(int(tab));
}

void Specimen::layoutSubviews() {
    Rect bounds = this->bounds(), free = bounds.inset(safeAreaInsets());
    // With a height of 800, safe insets of 20 and 30, and bars 44 and 50 high, top is 64 and
    // bottom is 720, which gives content insets of 64 and 80.
    double top = free.y + navigationBar_->sizeThatFits(bounds.size()).height, bottom = free.maxY() - TabBar::height;
    navigationBar_->setFrame({0, free.y, bounds.width, top - free.y});
    tabBar_->setFrame({0, bottom, bounds.width, TabBar::height});
    // The page covers the full bounds so that its content can pass behind the bars; the insets
    // keep its start and end clear of them.
    page_->setFrame(bounds);
    page_->setContentInset({top, 0, bounds.height - bottom, 0});
    page_->setScrollIndicatorInsets(page_->contentInset());
}

void openSpecimen(Window& window, Specimen::Tab tab) {
    auto specimen = make<Specimen>(tab);
    specimen->setAutoresizing({true, true});
    specimen->setFrame(window.bounds());
    window.addSubview(specimen);
}

}  // namespace host
