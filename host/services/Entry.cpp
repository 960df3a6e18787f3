/*
 * Turns raw values from files into texts, numbers and truth values, and throws a Fault that names
 * the place if one does not fit. Fields notes which keys were asked for, so that end() can detect
 * the others. Faults are caught in readIfValid(), which logs them through reportSkipped().
 */
#include "host/services/Entry.h"

#include <cmath>

#include "kit/base/VLKLog.h"

namespace host {

std::string Entry::text() const {
    auto text = value.text();
    if (!text || text->empty()) fail("is not a text, or empty");
    return *text;
}

void Entry::reportSkipped(const Fault& fault) const {
    std::string file = userFile ? "the user's own file" : "the catalogue";
    velmora::VLKLog("Left out of " + file + ": " + fault.what(), velmora::LogType::error);
    // A skipped entry is absent from what was read, so writing the list back would lose it.
    if (userFile) userFile->keepOriginal();
}

Fields::Fields(const Entry& entry) : entry_(entry) {
    if (entry.value.kind() != ui::Value::Kind::map) entry.fail("has no fields");
}

void Fields::end() const {
    // A later version may have added fields that are unknown here, so they are accepted in the
    // user's file.
    if (entry_.userFile) return;
    for (const auto& [key, value] : entry_.value.map()) {
        if (!names_.contains(key)) entry_.field(key).fail("is an unknown field");
    }
}

void read(const Entry& entry, std::string& text) { text = entry.text(); }

void read(const Entry& entry, double& number) {
    auto value = entry.value.number();
    if (!value) entry.fail("is not a number");
    number = *value;
}

void read(const Entry& entry, int& number) {
    double value = 0;
    read(entry, value);
    // The limit keeps the conversion within the range of int. 3.0 passes, while 2.5 and NaN fail,
    // as neither equals its rounded value.
    if (value != std::round(value) || std::abs(value) > 1e9) entry.fail("is not a whole number");
    number = int(value);
}

void read(const Entry& entry, bool& truth) {
    auto value = entry.value.number();
    if (value != 0 && value != 1) entry.fail("is neither true nor false");
    truth = entry.value.truth();
}

}  // namespace host
