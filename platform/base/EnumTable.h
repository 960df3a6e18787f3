#pragma once

#include <cstddef>
#include <string_view>

namespace ui {

// Whether the enum has a case with this value. Compilers write other values as numbers, such as "(ui::TextStyle)12".
template <auto value>
consteval bool isCase() {
    std::string_view signature = __PRETTY_FUNCTION__;
    char afterBracket = signature[signature.rfind(')') + 1];
    return afterBracket < '0' || afterBracket > '9';
}

// Maps each case of an enum, up to `last`, to a value. Each row begins with its case: the compiler rejects a table in
// which cases are out of order or missing, also after `last`.
template <class Value, auto last>
class EnumTable {
public:
    using Enum = decltype(last);
    struct Row {
        Enum which;
        Value value;
    };
    static constexpr std::size_t count = std::size_t(last) + 1;
    static_assert(!isCase<Enum(count)>(), "the enum has a case after `last`");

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
