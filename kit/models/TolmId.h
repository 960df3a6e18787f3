#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <variant>

namespace velmora {

// Identifies an item of the store. TolmId(5) and TolmId("5") are equal.
class TolmId {
public:
    static const TolmId missingTolmId;

    TolmId() = default;  // equals missingTolmId
    explicit TolmId(int64_t number) : text_(std::to_string(number)) {}
    explicit TolmId(std::string text) : text_(std::move(text)) {}

    const std::string& text() const { return text_; }
    std::optional<int64_t> numberValue() const;

    auto operator<=>(const TolmId&) const = default;

private:
    std::string text_;
};

inline const TolmId TolmId::missingTolmId;

using LibraryItemId = std::variant<TolmId, std::string>;  // the store's id or the library's uuid

}  // namespace velmora

template <>
struct std::hash<velmora::TolmId> {
    size_t operator()(const velmora::TolmId& id) const { return std::hash<std::string>()(id.text()); }
};
