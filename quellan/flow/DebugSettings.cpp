/*
 * Reads and writes the settings in UserDefaults, where the host may have stored values of another
 * type, so a value of the wrong type is treated like a missing one.
 */
#include "quellan/flow/DebugSettings.h"

namespace quellan {

bool DebugSettings::isOn(std::string_view key, bool defaultValue) const {
    auto stored = store_->value(key);
    return stored && stored->isNumber() ? stored->truth() : defaultValue;
}

std::optional<StoreTab::Identifier> DebugSettings::mostRecentTabIdentifier() const {
    auto stored = store_->value(Keys::mostRecentTabIdentifier);
    // Null both if nothing is stored and if the value isn't text.
    auto text = stored ? stored->text() : std::nullopt;
    return text ? StoreTab::identifier(*text) : std::nullopt;
}

void DebugSettings::setMostRecentTabIdentifier(std::optional<StoreTab::Identifier> identifier) {
    if (identifier) store_->set(Keys::mostRecentTabIdentifier, rawValue(*identifier));
}

}  // namespace quellan
