#pragma once

#include <cstddef>

namespace ui {

// What belongs to each case of an enum, from its first to the last one. Each row begins with its case: the compiler
// refuses a table that lacks one or has them in another order.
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
