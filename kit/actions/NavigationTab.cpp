/*
 * Converts tabs to and from integer tags, page contexts and the identifiers of tabs that can be
 * restored. Two constant tables hold the relations, and the reverse conversions search them from
 * the start. Text becomes an identifier in two steps, by way of NavigationTab.
 */
#include "kit/actions/NavigationTab.h"

#include <climits>

#include "platform/base/EnumTable.h"

namespace velmora {

namespace {

struct Name {
    NavigationTab tab;
    std::string_view text;
};

// A tab that is missing here cannot be found by its tag or its text, and its page context is
// empty.
constexpr Name names[] = {
    {NavigationTab::library, "library"},     {NavigationTab::listenNow, "listenNow"},
    {NavigationTab::browse, "browse"},       {NavigationTab::browseFromSearch, "browseFromSearch"},
    {NavigationTab::current, "current"},     {NavigationTab::search, "search"},
    {NavigationTab::transient, "transient"},
};

using Identifier = StoreTab::Identifier;
// Identifiers and tabs are numbered differently: search is 3 as an identifier but 8 as a tab.
// Hence a cast cannot replace this table.
constexpr ui::EnumTable<NavigationTab, Identifier::search> storedTabs({
    {Identifier::listenNow, NavigationTab::listenNow},
    {Identifier::library, NavigationTab::library},
    {Identifier::browse, NavigationTab::browse},
    {Identifier::search, NavigationTab::search},
});

}  // namespace

// Starts at 100, since a host may number its own tab-bar items from 0, which is also the default tag.
int intValue(NavigationTab tab) { return tab == NavigationTab::transient ? INT_MAX : 100 + int(tab); }

// Compares tags instead of subtracting 100, so that numbers without a tab give nullopt. 102 is
// browse, but 105 is nothing, and so is 110, because the tag of transient is INT_MAX.
std::optional<NavigationTab> navigationTab(int value) {
    for (const Name& name : names)
        if (intValue(name.tab) == value) return name.tab;
    return {};
}

std::optional<NavigationTab> navigationTab(std::string_view pageContext) {
    for (const Name& name : names)
        if (name.text == pageContext) return name.tab;
    return {};
}

std::string_view pageContext(NavigationTab tab) {
    for (const Name& name : names)
        if (name.tab == tab) return name.text;
    return {};
}

std::optional<StoreTab::Identifier> StoreTab::identifier(std::string_view rawValue) {
    auto tab = navigationTab(rawValue);
    return tab ? identifier(*tab) : std::nullopt;
}

// Returns nullopt for tabs that are not stored, such as current or transient.
std::optional<StoreTab::Identifier> StoreTab::identifier(NavigationTab tab) {
    for (size_t i = 0; i < storedTabs.count; ++i)
        if (storedTabs[Identifier(i)] == tab) return Identifier(i);
    return {};
}

// The inverse of identifier(rawValue). If a text in `names` changes, values saved with the old
// text are no longer recognized.
std::string_view rawValue(StoreTab::Identifier identifier) { return pageContext(storedTabs[identifier]); }

}  // namespace velmora
