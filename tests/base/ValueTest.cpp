#include "platform/base/Value.h"

#include <gtest/gtest.h>

#include <limits>

#include "platform/base/Error.h"

using namespace ui;

TEST(Value, ReadsJson) {
    auto value =
        Value::parse(R"({"id": 9007199254740993, "rating": 4.5, "explicit": true, "title": "Caf\u00e9 \ud83d\ude00",
                                  "genres": ["News", null, []], "artwork": {"width": 600}, "id2": 18446744073709551615})");
    ASSERT_TRUE(value);
    EXPECT_EQ((*value)["id"], int64_t{9007199254740993});
    EXPECT_EQ((*value)["id2"].number(), 18446744073709551615.0);
    EXPECT_EQ((*value)["rating"].number(), 4.5);
    EXPECT_TRUE((*value)["explicit"].isNumber());
    EXPECT_TRUE((*value)["explicit"].truth());
    EXPECT_EQ((*value)["title"].text(), "Café 😀");
    EXPECT_EQ((*value)["genres"], (Value::List{"News", Value(), Value::List()}));
    EXPECT_EQ((*value)["artwork"]["width"], 600);
    EXPECT_TRUE((*value)["artwork"]["height"]["of"].isNull());
}

TEST(Value, RejectsInvalidJson) {
    for (std::string text : {"", " ", "{", "[1,]", "{\"a\" 1}", "[1] 2", "nul", "'a'", "\"\xC3(\"", "1e999", "// 1"})
        EXPECT_EQ(Value::parse(text), std::nullopt) << text;
    EXPECT_EQ(Value::parse(std::string(1'000'000, '[')), std::nullopt);
    EXPECT_EQ(Value::parse("null"), Value());
}

TEST(Value, WritesJsonThatItCanRead) {
    Value value = Value::Map{{"text", "\"quoted\"\n\u0001é"},
                             {"numbers", Value::List{0, -1, 0.1, 1.7e12, true, int64_t{9007199254740993}}},
                             {"none", Value()},
                             {"empty", Value::List{Value::List(), Value::Map()}}};
    EXPECT_EQ(Value::parse(value.json()), value);

    EXPECT_EQ(Value(Value::List{std::numeric_limits<double>::quiet_NaN(), "a\xFF"}).json(), "[null,\"a\uFFFD\"]");
    EXPECT_EQ(Value(Value::List{false, 2, 2.5}).json(), "[false,2,2.5]");
}

TEST(Value, KeepsDatesThroughJson) {
    for (double seconds : {0.0, 1714555800.25, -86400.5, -6.3e10, -9.9e10}) {
        auto read = Value::parse(Value(Date{seconds}).json());
        ASSERT_TRUE(read && read->date());
        EXPECT_EQ(read->date()->secondsSince1970, seconds);
    }
    EXPECT_EQ(Value(Date{1714555800.25}).description(), "2024-05-01T09:30:00.250Z");
    for (const char* text : {"", "2024", "2024-13-01T00:00:00.000Z", "2024-02-30T00:00:00.000Z",
                             "99999-99-99T99:99:99.999Z", "2024-05-01T24:00:00Z", "2024-05-01 tomorrow"})
        EXPECT_FALSE(Value(text).date()) << text;
}

TEST(Value, ReadsTheUsualFormsOfDates) {
    struct {
        const char* text;
        double seconds;
    } cases[] = {{"2024-05-01T09:30:00Z", 1714555800},      {"2024-05-01T09:30:00.25Z", 1714555800.25},
                 {"2024-05-01T11:30:00+02:00", 1714555800}, {"2024-05-01T04:00:00.000-0530", 1714555800},
                 {"2024-05-01T11:30+02", 1714555800},       {"2024-05-01T09:30:00.250000000", 1714555800.25},
                 {"2024-05-01", 1714555800 - 9.5 * 60 * 60}};
    for (auto& [text, seconds] : cases) {
        auto date = Value(text).date();
        ASSERT_TRUE(date) << text;
        EXPECT_EQ(date->secondsSince1970, seconds) << text;
    }
}

TEST(Value, ConvertsOnlyToItsKind) {
    auto error = make<Error>("It failed");
    struct {
        Value value;
        const char* kind;
        const char* description;
    } cases[] = {{{}, "Null", "Null"},
                 {nullptr, "Null", "Null"},
                 {1.7e12, "Number", "1700000000000"},
                 {true, "Number", "1"},
                 {"text", "Text", "text"},
                 {Date{0}, "Date", "1970-01-01T00:00:00.000Z"},
                 {Value::List{1, "a"}, "List", "[1,\"a\"]"},
                 {Value::Map{{"a", 1}}, "Map", "{\"a\":1}"},
                 {Ref<Object>(error), "Error", "It failed"},
                 {Ref<Object>(), "Null", "Null"}};
    for (auto& [value, kind, description] : cases) {
        EXPECT_EQ(value.kindName(), kind);
        EXPECT_EQ(value.description(), description);
        EXPECT_EQ(value.number().has_value(), value.kind() == Value::Kind::number);
        EXPECT_EQ(value.truth(), value.kind() == Value::Kind::number);
        EXPECT_EQ(value.text().has_value(), value.kind() == Value::Kind::text);
        EXPECT_EQ(value.date().has_value(), value.kind() == Value::Kind::date);
        EXPECT_EQ(value.list().empty(), value.kind() != Value::Kind::list);
        EXPECT_EQ(value.map().empty(), value.kind() != Value::Kind::map);
        EXPECT_EQ(value.object() == error, value.kind() == Value::Kind::object);
        for (auto& other : cases) EXPECT_EQ(value == other.value, description == std::string_view(other.description));
    }
}
