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

// A value in a file of the catalogue, or of the user's own. It knows its place there, so that whatever is wrong with it
// can be found.
struct Entry {
    struct Fault : std::runtime_error {
        using runtime_error::runtime_error;
    };

    const Catalogue* catalogue;
    std::string place;  // "pages/browse.json, shelves 3, title"
    ui::Value value;
    ui::UserDefaults* ownFile = nullptr;  // the user's, which a later version may have written

    [[noreturn]] void fail(std::string_view reason) const { throw Fault(place + ": " + std::string(reason)); }

    std::string text() const;
    Entry field(std::string_view key) const { return part(", " + std::string(key), value[key]); }
    Entry part(const std::string& name, ui::Value value) const { return {catalogue, place + name, value, ownFile}; }
    void leaveOut(const Fault& fault) const;
};

// The fields of an entry. In the catalogue it may have no others: a misspelt one would go unnoticed.
class Fields {
public:
    explicit Fields(const Entry& entry);

    template <class T>
    void needs(std::string_view key, T& field) {
        if (!takes(key, field)) entry_.fail("lacks " + std::string(key));
    }
    template <class T>
    bool takes(std::string_view key, T& field) {  // without an entry the field stays as it is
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

// How the fields of each type are read. What is wrong is thrown as a fault.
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
    entry.fail("is none of the possible names");
}

// A record, or a model, is what has a table of its fields.
template <class Record>
requires requires(Fields& fields, Record& record) { describe(fields, record); }
void read(const Entry& entry, Record& record) {
    Fields fields(entry);
    describe(fields, record);
    fields.end();
}

template <class T>
void read(const Entry& entry, std::optional<T>& field) {
    read(entry, field.emplace(T{}));  // clang needs the T{} where T stands within another type
}

// None when something is wrong with the entry. It is logged, and the rest goes on without it.
template <class T>
std::optional<T> readIfSound(const Entry& entry) {
    try {
        T result{};
        read(entry, result);
        return result;
    } catch (const Entry::Fault& fault) {
        entry.leaveOut(fault);
        return {};
    }
}

template <class T>
void read(const Entry& entry, std::vector<T>& list) {
    if (entry.value.kind() != ui::Value::Kind::list) entry.fail("is no list");
    int position = 0;
    for (const ui::Value& value : entry.value.list()) {
        auto element = readIfSound<T>(entry.part(" " + std::to_string(++position), value));
        if (element) list.push_back(std::move(*element));
    }
}

// What a file of the user's own has in this list. None: there is no such list.
template <class T>
std::optional<std::vector<T>> ownList(std::string_view name, ui::UserDefaults& file,
                                      const Catalogue* catalogue = nullptr) {
    auto list = file.value(name);
    if (!list) return {};
    return readIfSound<std::vector<T>>({catalogue, std::string(name), *list, &file});
}

}  // namespace host
