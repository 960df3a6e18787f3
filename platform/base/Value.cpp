/*
 * Converts between JSON texts and trees of values, and gives typed access to them. Parsing feeds
 * the parser's events to a reader that keeps a stack of open containers and moves each finished
 * one into its parent; writing walks the tree recursively and appends to a single string. Lists
 * and maps sit behind shared pointers to const, so copying a value that holds one is cheap. Dates
 * and objects become JSON strings, so they are read back as texts, and a date is recognized only
 * when it is asked for.
 */
#include "platform/base/Value.h"

#include <array>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <nlohmann/json.hpp>
#include <regex>
#include <sstream>
#include <utility>

#include "platform/base/Cases.h"
#include "platform/base/Text.h"

namespace ui {

namespace {

using Json = nlohmann::json;

// Builds a Value from the events of the JSON parser.
class Reader : public nlohmann::json_sax<Json> {
public:
    Value result;

    bool null() override { return add({}); }
    bool boolean(bool truth) override { return add(truth); }
    bool number_integer(int64_t number) override { return add(number); }
    bool number_unsigned(uint64_t number) override {
        // Integers above the int64_t range lose precision rather than fail: 9223372036854775808 is
        // stored as a double.
        return std::in_range<int64_t>(number) ? add(number) : add(static_cast<double>(number));
    }
    bool number_float(double number, const std::string&) override { return add(number); }
    bool string(std::string& text) override { return add(std::move(text)); }
    bool binary(Json::binary_t&) override { return false; }  // does not occur in JSON texts

    bool start_object(size_t) override { return open(Value::Map()); }
    bool key(std::string& key) override {
        // The key waits in its own container until add() uses it, so it survives while a nested
        // list or map is read.
        open_.back().key = std::move(key);
        return true;
    }
    bool end_object() override { return close(); }
    bool start_array(size_t) override { return open(Value::List()); }
    bool end_array() override { return close(); }

    // Returning false makes sax_parse() fail, and parse() then returns nullopt.
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

private:
    struct Container {
        std::variant<Value::List, Value::Map> content;
        std::string key;  // if this is a map: the key of the next value
    };

    // Deeper documents are rejected, so that functions may visit values recursively.
    static constexpr size_t greatestDepth = 200;

    bool open(std::variant<Value::List, Value::Map> content) {
        open_.push_back({std::move(content), {}});
        // False stops the parser: 200 nested containers are accepted, the 201st is not.
        return open_.size() <= greatestDepth;
    }

    bool close() {
        // The content is moved out before pop_back() destroys it, and the container is popped
        // before add(), which must find the parent on top of the stack.
        auto content = std::move(open_.back().content);
        open_.pop_back();
        return std::visit([this](auto& values) { return add(std::move(values)); }, content);
    }

    // Puts a finished value where it belongs: into the innermost open container, or into the
    // result if none is open. A repeated key replaces the earlier value, so {"a":1,"a":2} keeps 2.
    bool add(Value value) {
        if (open_.empty())
            result = std::move(value);
        else if (auto* list = std::get_if<Value::List>(&open_.back().content))
            list->push_back(std::move(value));
        else
            std::get<Value::Map>(open_.back().content).insert_or_assign(std::move(open_.back().key), std::move(value));
        return true;
    }

    std::vector<Container> open_;
};

// "2024-05-01T09:30:00.250Z", or empty for dates more than 3,168 years from 1970.
std::string textOf(Date date) {
    using namespace std::chrono;
    // The negated comparison also rejects NaN. The limit keeps the milliseconds well within 64
    // bits and the year within four digits.
    if (!(std::abs(date.secondsSince1970) < 1e11)) return {};
    sys_time<milliseconds> time{milliseconds(std::llround(date.secondsSince1970 * 1000))};
    // Rounds towards the past, so that the time of day is never negative: -0.25 seconds gives
    // 1969-12-31T23:59:59.750Z.
    auto day = floor<days>(time);
    year_month_day calendar(day);
    hh_mm_ss clock(time - day);
    std::array<char, 40> text;
    std::snprintf(text.data(), text.size(), "%04d-%02u-%02uT%02d:%02d:%02d.%03dZ", int(calendar.year()),
                  unsigned(calendar.month()), unsigned(calendar.day()), int(clock.hours().count()),
                  int(clock.minutes().count()), int(clock.seconds().count()), int(clock.subseconds().count()));
    return text.data();
}

// ISO 8601, in UTC unless it has an offset: "2024-05-01", "2024-05-01T09:30:00.250Z", "2024-05-01T11:30+02:00".
// Years before 0 may have three digits, as textOf() writes them.
std::optional<Date> dateOf(const std::string& text) {
    using namespace std::chrono;
    // Groups 1 to 3 are the date, 4 to 6 the time, 7 the fraction, 8 the sign of the offset, 9 and
    // 10 its hours and minutes.
    static const auto& form = *new std::regex(
        R"((\d{4}|-\d{3,4})-(\d\d)-(\d\d)(?:T(\d\d):(\d\d)(?::(\d\d)(?:\.(\d{1,9}))?)?(?:Z|([+-])(\d\d):?(\d\d)?)?)?)");
    std::smatch parts;
    if (!std::regex_match(text, parts, form)) return {};
    // Parts left out count as 0. No numeric group has more than nine digits, so std::stoi() cannot
    // overflow.
    auto part = [&](int index) { return parts[index].matched ? std::stoi(parts[index]) : 0; };
    year_month_day day{year(part(1)), month(part(2)), std::chrono::day(part(3))};
    // ok() rejects days that the calendar lacks, such as 2023-02-29.
    if (!day.ok() || part(4) > 23 || part(5) > 59 || part(6) > 59) return {};
    minutes offset = hours(part(9)) + minutes(part(10));
    // Subtracting the offset gives UTC: 11:30+02:00 becomes 09:30.
    auto time = sys_days(day).time_since_epoch() + hours(part(4)) + minutes(part(5)) + seconds(part(6)) -
                (parts[8] == "-" ? -offset : offset);
    // The number of digits scales the fraction: ".05" is 5 / 100, and a missing one is 0 / 1.
    return Date{duration<double>(time).count() + part(7) / std::pow(10, parts[7].length())};
}

// With the replace handler, invalid UTF-8 becomes U+FFFD; the default handler would throw.
std::string quoted(const std::string& text) { return Json(text).dump(-1, ' ', false, Json::error_handler_t::replace); }

}  // namespace

Value::Value(List list) : content_(std::make_shared<const List>(std::move(list))) {}
Value::Value(Map map) : content_(std::make_shared<const Map>(std::move(map))) {}
Value::Value(Ref<Object> object) {
    // An empty reference leaves the value null, so that writeJson() and description() can call the
    // object without a check.
    if (object) content_ = std::move(object);
}

std::optional<Value> Value::parse(std::string_view json) {
    Reader reader;
    if (!Json::sax_parse(json, &reader)) return {};
    return std::move(reader.result);
}

std::optional<Value> Value::readFile(const std::string& file) {
    std::ostringstream text;
    // A missing file yields an empty text, which is not valid JSON, so parse() returns nullopt.
    text << std::ifstream(file, std::ios::binary).rdbuf();
    return parse(text.str());
}

std::string Value::json() const {
    std::string text;
    writeJson(text);
    return text;
}

// Numbers that are not finite are written as null, since JSON cannot express them.
void Value::writeJson(std::string& text) const {
    std::visit(Cases{
                   [&](std::monostate) { text += "null"; },
                   [&](bool truth) { text += truth ? "true" : "false"; },
                   [&](int64_t number) { text += std::to_string(number); },
                   [&](double number) { text += std::isfinite(number) ? shortestText(number) : "null"; },
                   [&](const std::string& content) { text += quoted(content); },
                   [&](Date date) { text += quoted(textOf(date)); },
                   [&](const std::shared_ptr<const List>& list) {
                       text += '[';
                       for (const Value& value : *list) {
                           // The text ends with '[' only before the first element, because a
                           // written value ends with a letter, digit, quote or closing bracket.
                           // The maps below use '{' in the same way.
                           if (text.back() != '[') text += ',';
                           value.writeJson(text);
                       }
                       text += ']';
                   },
                   [&](const std::shared_ptr<const Map>& map) {
                       text += '{';
                       for (const auto& [key, value] : *map) {
                           if (text.back() != '{') text += ',';
                           text += quoted(key) + ':';
                           value.writeJson(text);
                       }
                       text += '}';
                   },
                   [&](const Ref<Object>& object) { text += quoted(object->description()); },
               },
               content_);
}

Value::Kind Value::kind() const {
    // Indexed by the position in the variant, so both orders must change together. Truth values,
    // integers and doubles share one kind.
    constexpr Kind kinds[] = {Kind::null, Kind::number, Kind::number, Kind::number, Kind::text,
                              Kind::date, Kind::list,   Kind::map,    Kind::object};
    return kinds[content_.index()];
}

std::string Value::kindName() const {
    // In the order of Kind. Objects have no entry, so they must be handled before the lookup.
    constexpr const char* names[] = {"Null", "Number", "Text", "Date", "List", "Map"};
    return kind() == Kind::object ? className(object()) : names[static_cast<int>(kind())];
}

std::optional<double> Value::number() const {
    if (auto* truth = std::get_if<bool>(&content_)) return *truth;
    // Integers beyond 2^53 may be rounded here: 9007199254740993 becomes 9007199254740992.
    if (auto* whole = std::get_if<int64_t>(&content_)) return *whole;
    if (auto* number = std::get_if<double>(&content_)) return *number;
    return {};
}

bool Value::truth() const { return number().value_or(0) != 0; }

std::optional<std::string> Value::text() const {
    auto* text = std::get_if<std::string>(&content_);
    return text ? std::optional(*text) : std::nullopt;
}

std::optional<Date> Value::date() const {
    if (auto* date = std::get_if<Date>(&content_)) return *date;
    auto* text = std::get_if<std::string>(&content_);
    return text ? dateOf(*text) : std::nullopt;
}

const Value::List& Value::list() const {
    static const auto& empty = *new List;
    auto* list = std::get_if<std::shared_ptr<const List>>(&content_);
    // The reference points into the shared list and is valid only while some value still holds
    // that list.
    return list ? **list : empty;
}

const Value::Map& Value::map() const {
    static const auto& empty = *new Map;
    auto* map = std::get_if<std::shared_ptr<const Map>>(&content_);
    return map ? **map : empty;
}

Ref<Object> Value::object() const {
    auto* object = std::get_if<Ref<Object>>(&content_);
    return object ? *object : Ref<Object>();
}

const Value& Value::operator[](std::string_view key) const {
    // Missing keys and values that aren't maps both lead here, so lookups can be chained:
    // value["a"]["b"] is null if "a" is absent.
    static const auto& none = *new Value;
    auto found = map().find(key);
    return found == map().end() ? none : found->second;
}

std::string Value::description() const {
    return std::visit(Cases{
                          [](std::monostate) { return std::string("Null"); },
                          [](bool truth) { return std::string(truth ? "1" : "0"); },
                          [](int64_t number) { return std::to_string(number); },
                          [](double number) {
                              std::string text = shortestText(number);
                              // Whole doubles read like integers: 2.0 gives "2", while "1e+20"
                              // stays as it is.
                              return text.ends_with(".0") ? text.substr(0, text.size() - 2) : text;
                          },
                          [](const std::string& text) { return text; },
                          [](Date date) { return textOf(date); },
                          [](const Ref<Object>& object) { return object->description(); },
                          [this](const auto&) { return json(); },
                      },
                      content_);
}

bool Value::operator==(const Value& other) const {
    if (kind() != other.kind()) return false;
    // Comparing content_ directly would compare the shared pointers, and equal lists that were
    // built separately would differ. The same holds for maps.
    if (kind() == Kind::list) return list() == other.list();
    if (kind() == Kind::map) return map() == other.map();
    // Within one kind, only numbers can be stored as different types: true, 1 and 1.0 are all
    // equal.
    if (content_.index() != other.content_.index()) return number() == other.number();
    return content_ == other.content_;
}

}  // namespace ui
