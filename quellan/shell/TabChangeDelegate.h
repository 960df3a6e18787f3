#pragma once

#include "kit/actions/NavigationTab.h"
#include "platform/controllers/TabBarController.h"
#include "quellan/Kit.h"

namespace velmora {
class StoreDataProviderProtocol;
}

namespace quellan {

// Records which tab the user has selected. A tap on the selected tab returns to the tab's first page.
class TabChangeDelegate : public ui::Object, public virtual ui::TabBarControllerDelegate {
public:
    explicit TabChangeDelegate(Ref<StoreDataProviderProtocol> storeDataProvider);

    bool shouldSelect(ui::TabBarController& tabs, ui::ViewController& page) override;
    void didSelect(ui::TabBarController& tabs, ui::ViewController& page) override;

private:
    void scrollPreviousTabToTop() const;

    const Ref<StoreDataProviderProtocol> storeDataProvider_;
    Weak<ui::ViewController> previouslySelectedViewController_;
};

// Returns nullopt if there are no tabs, or if the selected tab's item has an unknown tag.
std::optional<NavigationTab> selectedTab(const ui::TabBarController& tabs);

// Stores the tab in DebugSettings, and as the page context of further metrics events.
void recordSelectedTab(NavigationTab tab);

}  // namespace quellan
