#pragma once

#include <variant>

namespace ui {

// Combines a closure for each case of a variant:
//     std::visit(Cases{[](int number) { … }, [](const auto& other) { … }}, variant)
template <typename... Closures>
struct Cases : Closures... {
    using Closures::operator()...;
};
template <typename... Closures>
Cases(Closures...) -> Cases<Closures...>;  // required by older compilers

// Whether the variant holds one of the types: holdsAny<int, double>(variant)
template <typename... Types, typename Variant>
bool holdsAny(const Variant& variant) {
    return (std::holds_alternative<Types>(variant) || ...);
}

}  // namespace ui
