#pragma once

#include <optional>
#include <string_view>

namespace velmora {

// The tabs of the app, and requests for one.
enum class NavigationTab {
    library = 0,
    listenNow = 1,
    browse = 2,
    browseFromSearch = 3,  // browse for who is in search or on a transient page, else the present one
    current = 4,
    search = 8,
    transient = 10  // a page that stands in the tab bar only while it is shown
};

int intValue(NavigationTab tab);  // the tag of its tab-bar item
std::optional<NavigationTab> navigationTab(int intValue);
std::optional<NavigationTab> navigationTab(std::string_view pageContext);
std::string_view pageContext(NavigationTab tab);

// The tabs that are remembered from one start of the app to the next.
struct StoreTab {
    enum class Identifier { listenNow, library, browse, search };

    static std::optional<Identifier> identifier(std::string_view rawValue);
    static std::optional<Identifier> identifier(NavigationTab tab);
};

std::string_view rawValue(StoreTab::Identifier identifier);

}  // namespace velmora
