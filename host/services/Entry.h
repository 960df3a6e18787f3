#pragma once

#include <cstddef>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/base/EnumTable.h"
#include "platform/base/UserDefaults.h"
#include "platform/base/Value.h"

namespace host {

class Catalogue;

// A value in a file of the catalogue or of the user. Knows its position in the file, for error messages.
struct Entry {
    struct Fault : std::runtime_error {
        using runtime_error::runtime_error;
    };

    const Catalogue* catalogue;
    std::string place;  // "pages/browse.json, shelves 3, title"
    ui::Value value;
    ui::UserDefaults* userFile = nullptr;  // the user's file, maybe of a later version; null in the catalogue

    [[noreturn]] void fail(std::string_view reason) const { throw Fault(place + ": " + std::string(reason)); }

    std::string text() const;
    Entry field(std::string_view key) const { return part(", " + std::string(key), value[key]); }
    Entry part(const std::string& name, ui::Value value) const { return {catalogue, place + name, value, userFile}; }
    void reportSkipped(const Fault& fault) const;  // logs that the entry is skipped, and backs up the user's file
};

// Reads the fields of an entry. Call end() after the last one: in the catalogue it throws if there are other fields,
// which may be misspelled.
class Fields {
public:
    explicit Fields(const Entry& entry);

    template <class T>
    void needs(std::string_view key, T& field) {
        if (!takes(key, field)) entry_.fail("lacks " + std::string(key));
    }
    template <class T>
    bool takes(std::string_view key, T& field) {  // false if the entry lacks the key: `field` is unchanged
        names_.insert(key);
        if (entry_.value[key].isNull()) return false;
        read(entry_.field(key), field);
        return true;
    }
    void end() const;

private:
    const Entry entry_;
    std::set<std::string_view> names_;
};

// Readers for each type of field. They throw a Fault if the value is invalid.
void read(const Entry& entry, std::string& text);
void read(const Entry& entry, double& number);
void read(const Entry& entry, int& number);
void read(const Entry& entry, bool& truth);
inline void read(const Entry& entry, std::optional<Entry>& unread) { unread = entry; }

// Reads an enum by the names of its cases, up to `last`.
template <auto last>
decltype(last) readCase(const Entry& entry, const ui::EnumTable<std::string_view, last>& names) {
    using Case = decltype(last);
    const std::string name = entry.text();
    for (std::size_t i = 0; i < names.count; ++i)
        if (names[Case(i)] == name) return Case(i);
    entry.fail("is not one of the possible names");
}

// Reads a record or a model: any type with a function describe() that reads its fields.
template <class Record>
requires requires(Fields& fields, Record& record) { describe(fields, record); }
void read(const Entry& entry, Record& record) {
    Fields fields(entry);
    describe(fields, record);
    fields.end();
}

template <class T>
void read(const Entry& entry, std::optional<T>& field) {
    read(entry, field.emplace(T{}));  // clang needs the T{} if T is a nested type
}

// Returns nullopt and logs the reason if the entry is invalid.
template <class T>
std::optional<T> readIfValid(const Entry& entry) {
    try {
        T result{};
        read(entry, result);
        return result;
    } catch (const Entry::Fault& fault) {
        entry.reportSkipped(fault);
        return {};
    }
}

template <class T>
void read(const Entry& entry, std::vector<T>& list) {
    if (entry.value.kind() != ui::Value::Kind::list) entry.fail("is not a list");
    int position = 0;
    for (const ui::Value& value : entry.value.list()) {
        auto element = readIfValid<T>(entry.part(" " + std::to_string(++position), value));
        if (element) list.push_back(std::move(*element));
    }
}

// Reads a list from a file of the user. Skips invalid elements. Returns nullopt if the file has no such list.
template <class T>
std::optional<std::vector<T>> userList(std::string_view name, ui::UserDefaults& file,
                                       const Catalogue* catalogue = nullptr) {
    auto list = file.value(name);
    if (!list) return {};
    return readIfValid<std::vector<T>>({catalogue, std::string(name), *list, &file});
}

}  // namespace host
