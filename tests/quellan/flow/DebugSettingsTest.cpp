/*
 * Checks how debug settings are read from a store of user defaults, which may hold values of
 * unsuitable types. The first test writes raw values past the settings object, the second one goes
 * through its setters.
 */
#include "quellan/flow/DebugSettings.h"

#include <gtest/gtest.h>

namespace quellan {
namespace {

using Identifier = StoreTab::Identifier;

TEST(DebugSettingsTest, StoredValuesOfOtherTypesAreIgnored) {
    struct Case {
        ui::Value stored;
        bool isOn;
        std::optional<Identifier> tab;
    };
    for (const Case& each : {Case{{}, false, {}}, Case{2, true, {}}, Case{0, false, {}}, Case{"true", false, {}},
                             Case{"browse", false, Identifier::browse}, Case{"nowhere", false, {}}}) {
        SCOPED_TRACE(each.stored.description());
        auto store = make<ui::UserDefaults>();
        DebugSettings settings(store);
        store->set(DebugSettings::Keys::demoMode, each.stored);
        store->set(DebugSettings::Keys::mostRecentTabIdentifier, each.stored);
        EXPECT_EQ(settings.demoMode(), each.isOn);
        // The default of true is used only where no number is stored: 0 yields false, while
        // "browse" falls back to true.
        EXPECT_EQ(settings.isOn(DebugSettings::Keys::demoMode, true), each.isOn || !each.stored.isNumber());
        EXPECT_EQ(settings.mostRecentTabIdentifier(), each.tab);
    }
}

TEST(DebugSettingsTest, NulloptDoesNotReplaceTheMostRecentTab) {
    auto store = make<ui::UserDefaults>();
    DebugSettings settings(store);
    settings.setDemoMode(true);
    settings.setMostRecentTabIdentifier(Identifier::search);
    // An empty optional leaves the stored search tab alone instead of clearing it.
    settings.setMostRecentTabIdentifier({});
    EXPECT_EQ(settings.mostRecentTabIdentifier(), Identifier::search);
    EXPECT_TRUE(store->value("demoMode")->isNumber());
}

}  // namespace
}  // namespace quellan
