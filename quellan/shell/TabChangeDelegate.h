#pragma once

#include "kit/actions/NavigationTab.h"
#include "platform/controllers/TabBarController.h"
#include "quellan/Kit.h"

namespace velmora {
class StoreDataProviderProtocol;
}

namespace quellan {

// Follows the user from tab to tab. A tap on the tab that is open already leads back to its first page.
class TabChangeDelegate : public ui::Object, public virtual ui::TabBarControllerDelegate {
public:
    explicit TabChangeDelegate(Ref<StoreDataProviderProtocol> storeDataProvider);

    bool shouldSelect(ui::TabBarController& tabs, ui::ViewController& page) override;
    void didSelect(ui::TabBarController& tabs, ui::ViewController& page) override;

private:
    void scrollLeftTabToTop() const;

    const Ref<StoreDataProviderProtocol> storeDataProvider_;
    Weak<ui::ViewController> previouslySelectedViewController_;
};

std::optional<NavigationTab> selectedTab(const ui::TabBarController& tabs);  // none: its item names no tab
void recordSelectedTab(NavigationTab tab);                                   // what the user does now belongs to it

}  // namespace quellan
