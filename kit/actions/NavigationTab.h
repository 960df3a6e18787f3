#pragma once

#include <optional>
#include <string_view>

namespace velmora {

// The tabs of the app, and values that select one depending on the current tab.
enum class NavigationTab {
    library = 0,
    listenNow = 1,
    browse = 2,
    browseFromSearch = 3,  // `browse` if search or a transient page is open, otherwise the current tab
    current = 4,
    search = 8,
    transient = 10  // a page that is in the tab bar only while it is open
};

int intValue(NavigationTab tab);  // the tag of the tab's TabBarItem
std::optional<NavigationTab> navigationTab(int intValue);
std::optional<NavigationTab> navigationTab(std::string_view pageContext);
std::string_view pageContext(NavigationTab tab);

// The tabs that can be restored when the app starts again.
struct StoreTab {
    enum class Identifier { listenNow, library, browse, search };

    static std::optional<Identifier> identifier(std::string_view rawValue);
    static std::optional<Identifier> identifier(NavigationTab tab);
};

std::string_view rawValue(StoreTab::Identifier identifier);

}  // namespace velmora
