#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "platform/base/Date.h"
#include "platform/base/Object.h"

namespace ui {

// A value whose type is known only at run time: JSON, settings, fields of events. Copies share lists and maps.
class Value {
public:
    using List = std::vector<Value>;
    using Map = std::map<std::string, Value, std::less<>>;
    enum class Kind { null, number, text, date, list, map, object };

    Value() = default;  // null
    Value(std::nullptr_t) {}
    Value(bool truth) : content_(truth) {}
    template <std::integral T>
    Value(T number) : content_(static_cast<int64_t>(number)) {}
    Value(double number) : content_(number) {}
    Value(const char* text) : content_(std::string(text)) {}
    Value(std::string_view text) : content_(std::string(text)) {}
    Value(std::string text) : content_(std::move(text)) {}
    Value(Date date) : content_(date) {}
    Value(List list);
    Value(Map map);
    Value(Ref<Object> object);
    template <typename T>
    Value(const T*) = delete;  // would convert to bool

    static std::optional<Value> parse(std::string_view json);       // nullopt if invalid
    static std::optional<Value> readFile(const std::string& file);  // nullopt if the file is missing or invalid
    std::string json() const;                                       // with dates as ISO 8601, objects as description()

    Kind kind() const;
    std::string kindName() const;  // "Number", "Text", …, or the class of an object
    bool isNull() const { return kind() == Kind::null; }
    bool isNumber() const { return kind() == Kind::number; }

    // nullopt, null or empty for values of another kind.
    std::optional<double> number() const;
    bool truth() const;  // whether this is a number other than 0
    std::optional<std::string> text() const;
    std::optional<Date> date() const;  // also from a text in ISO 8601: "2024-05-01T09:30:00Z"
    const List& list() const;
    const Map& map() const;
    Ref<Object> object() const;

    const Value& operator[](std::string_view key) const;  // the value in a map, or a null value

    std::string description() const;            // for logs and debug pages
    bool operator==(const Value& other) const;  // compares contents, and objects by identity

private:
    void writeJson(std::string& text) const;

    std::variant<std::monostate, bool, int64_t, double, std::string, Date, std::shared_ptr<const List>,
                 std::shared_ptr<const Map>, Ref<Object>>
        content_;
};

}  // namespace ui
