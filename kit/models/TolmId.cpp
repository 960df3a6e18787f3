/*
 * Reads an id's text as a decimal number, if it is one.
 */
#include "kit/models/TolmId.h"

#include <charconv>

namespace velmora {

std::optional<int64_t> TolmId::numberValue() const {
    int64_t number = 0;
    const char* end = text_.data() + text_.size();
    auto [next, error] = std::from_chars(text_.data(), end, number);
    // The whole text must be used up: "12a" stops before end, while empty text or overflow sets
    // error.
    if (error != std::errc() || next != end) return {};
    return number;
}

}  // namespace velmora
