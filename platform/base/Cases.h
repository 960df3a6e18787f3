#pragma once

namespace ui {

// A closure for each case of a variant: std::visit(Cases{[](int number) { … }, [](const auto& other) { … }}, variant)
template <typename... Closures>
struct Cases : Closures... {
    using Closures::operator()...;
};

}  // namespace ui
