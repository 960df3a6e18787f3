#pragma once

#include <compare>
#include <functional>

namespace ui {

// The position of an item in a list.
struct IndexPath {
    int section = 0;
    int item = 0;

    // A path without an item, for supplementary views of the whole list.
    static constexpr IndexPath single(int index) { return {index, -1}; }

    auto operator<=>(const IndexPath&) const = default;
};

}  // namespace ui

template <>
struct std::hash<ui::IndexPath> {
    size_t operator()(const ui::IndexPath& path) const {
        return std::hash<long long>()(static_cast<long long>(path.section) << 32 ^ static_cast<unsigned>(path.item));
    }
};
