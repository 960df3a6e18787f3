#pragma once

#include <optional>
#include <string_view>

#include "kit/actions/NavigationTab.h"
#include "platform/base/UserDefaults.h"
#include "quellan/Kit.h"

namespace quellan {

// Settings for debugging and demonstrations, and the last tab that the user selected. They are stored in the app's
// UserDefaults, so the host can read and write them, too.
class DebugSettings {
public:
    struct Keys {
        static constexpr std::string_view debugNotificationsEnabled = "debugNotificationsEnabled";
        static constexpr std::string_view debugGestureEnabled = "debugGestureEnabled";
        static constexpr std::string_view demoScrollTabsToTop = "demoScrollTabsToTop";
        static constexpr std::string_view demoMode = "demoMode";
        static constexpr std::string_view mostRecentTabIdentifier = "mostRecentTabIdentifier";
    };
    static constexpr bool debugFeaturesEnabledByDefault = false;

    explicit DebugSettings(Ref<ui::UserDefaults> store = ui::UserDefaults::standard()) : store_(std::move(store)) {}

    bool isOn(std::string_view key, bool defaultValue = false) const;  // the default unless a number is stored
    void setOn(std::string_view key, bool isOn) { store_->set(key, isOn); }

    bool debugNotificationsEnabled() const { return isOn(Keys::debugNotificationsEnabled); }
    void setDebugNotificationsEnabled(bool enabled) { setOn(Keys::debugNotificationsEnabled, enabled); }
    bool debugGestureEnabled() const { return isOn(Keys::debugGestureEnabled); }
    bool demoScrollTabsToTop() const { return isOn(Keys::demoScrollTabsToTop); }
    void setDemoScrollTabsToTop(bool scrolls) { setOn(Keys::demoScrollTabsToTop, scrolls); }
    bool demoMode() const { return isOn(Keys::demoMode); }
    void setDemoMode(bool isOn) { setOn(Keys::demoMode, isOn); }

    std::optional<StoreTab::Identifier> mostRecentTabIdentifier() const;
    void setMostRecentTabIdentifier(std::optional<StoreTab::Identifier> identifier);  // no-op for nullopt

private:
    Ref<ui::UserDefaults> store_;
};

}  // namespace quellan
