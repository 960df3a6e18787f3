#pragma once

namespace velmora {

// Specialize this as true for enums whose values are single bits that can be combined.
template <class Enumeration>
inline constexpr bool isOptions = false;

template <class Options>
requires isOptions<Options>
constexpr Options operator|(Options a, Options b) { return Options(unsigned(a) | unsigned(b)); }

template <class Options>
requires isOptions<Options>
constexpr bool contains(Options all, Options one) { return (unsigned(all) & unsigned(one)) != 0; }

}  // namespace velmora
