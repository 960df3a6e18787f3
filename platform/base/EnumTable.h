#pragma once

#include <cstddef>

namespace ui {

// Maps each case of an enum, up to `last`, to a value. Each row begins with its case: the compiler rejects a table in
// which a case is missing or out of order.
template <class Value, auto last>
class EnumTable {
public:
    using Enum = decltype(last);
    struct Row {
        Enum which;
        Value value;
    };
    static constexpr std::size_t count = std::size_t(last) + 1;

    consteval EnumTable(const Row (&rows)[count]) {
        for (std::size_t i = 0; i < count; ++i) {
            if (rows[i].which != Enum(i)) throw "this case has no row, or one in another place";
            values_[i] = rows[i].value;
        }
    }

    constexpr const Value& operator[](Enum which) const { return values_[std::size_t(which)]; }

    // Iterate over the values, in the order of their cases.
    constexpr const Value* begin() const { return values_; }
    constexpr const Value* end() const { return values_ + count; }

private:
    Value values_[count]{};
};

}  // namespace ui
