#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>

namespace ui {

// Caches the most recently used values, up to `capacity` bytes. Each key is a text, followed by the bytes of the other
// parameters on which the value depends: see addToKey().
template <class Value>
class RecentCache {
public:
    explicit RecentCache(size_t capacity) : capacity_(capacity) {}

    const Value* find(std::string_view key) {
        if (auto found = recent_.find(key); found != recent_.end()) return &found->second.value;
        auto found = older_.find(key);
        if (found == older_.end()) return nullptr;
        auto node = older_.extract(found);
        makeRoom(node.mapped().bytes);
        return &recent_.insert(std::move(node)).position->second.value;
    }

    // bytes: the size of the value, without the key.
    const Value& insert(std::string_view key, Value value, size_t bytes) {
        bytes += key.size();
        makeRoom(bytes);
        return recent_.insert_or_assign(std::string(key), Entry{std::move(value), bytes}).first->second.value;
    }

private:
    struct Hash {
        using is_transparent = void;
        size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
    };
    struct Entry {
        Value value;
        size_t bytes;
    };
    using Entries = std::unordered_map<std::string, Entry, Hash, std::equal_to<>>;

    // When recent_ fills half of the capacity, it replaces older_, from which find() has removed all used entries.
    void makeRoom(size_t bytes) {
        if (recentBytes_ > 0 && recentBytes_ + bytes > capacity_ / 2) {
            older_ = std::exchange(recent_, {});
            recentBytes_ = 0;
        }
        recentBytes_ += bytes;
    }

    size_t capacity_;
    size_t recentBytes_ = 0;
    Entries recent_, older_;
};

template <class... Values>
void addToKey(std::string& key, const Values&... values) {
    (key.append(reinterpret_cast<const char*>(&values), sizeof values), ...);
}

}  // namespace ui
