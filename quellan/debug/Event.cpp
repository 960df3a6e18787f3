/*
 * Sorts the fields of metrics events into groups for display and formats their values.
 * TermCollector looks at all events to find the keys they share and those that name a time; Event
 * then uses these sets to divide its own keys into common, timing and element keys.
 */
#include "quellan/debug/Event.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Text.h"

namespace quellan {

namespace {

constexpr std::string_view alwaysShown[] = {"eventType", "type", "pageContext"};
constexpr std::string_view alwaysCommon[] = {
    "xpPostFrequency",   "xpSendMethod",     "clientCorrelationKey", "clientId",
    "windowInnerHeight", "windowInnerWidth", "resourceRevNum",
};

// Case matters: "eventTime" matches, "timestamp" doesn't.
bool namesTime(std::string_view key) { return key.find("Time") != key.npos; }

// A sort key for values of different kinds. NaN counts as neither number nor text.
auto timingOrder(const ui::Value& value, std::string_view key) {
    enum Rank { number, text, rest };
    double size = value.number().value_or(NAN);
    auto words = value.text();
    // The values 5, "a" and null sort in this order. NaN must not reach the tuple as a number,
    // because it compares as false with everything and would break the sort.
    Rank rank = !std::isnan(size) ? number : words ? text : rest;
    return std::tuple(rank, rank == number ? size : 0, words.value_or(""), key);
}

}  // namespace

TermCollector::TermCollector(const std::vector<MetricsFields>& events) {
    if (events.empty()) return;
    // Keys missing from the first event can't be common, so its keys are a sufficient start. From
    // {type, a, b} and {type, a, c}, just `a` remains, as `type` is taken out.
    for (const auto& [key, value] : events.front()) commonTerms_.insert(key);
    for (std::string_view key : alwaysShown) commonTerms_.erase(std::string(key));
    for (const MetricsFields& event : events) {
        for (const auto& [key, value] : event)
            if (namesTime(key)) timingTerms_.insert(key);
        std::erase_if(commonTerms_, [&](const std::string& key) { return namesTime(key) || !event.contains(key); });
    }
    // Added after the loop, which would remove them if an event lacked one.
    commonTerms_.insert(std::begin(alwaysCommon), std::end(alwaysCommon));
}

// Without terms, all keys become element keys. A common key is never listed as timing.
Event::Event(MetricsFields fields, const TermCollater* terms) : fields_(std::move(fields)) {
    for (const auto& [key, value] : fields_) {
        bool isCommon = terms && terms->commonTerms().contains(key);
        bool isTiming = terms && terms->timingTerms().contains(key);
        (isCommon ? commonKeys_ : isTiming ? timingKeys_ : elementKeys_).push_back(key);
    }
    std::ranges::sort(timingKeys_, {}, [&](const std::string& key) { return timingOrder(fields_.at(key), key); });
}

// A missing field gives an empty value, while a null field gives its description as text.
ui::Value Event::operator[](std::string_view key) const {
    auto field = fields_.find(key);
    if (field == fields_.end()) return {};
    const ui::Value& value = field->second;
    if (value.isNull()) return value.description();
    auto number = value.number();
    if (!number) return value;
    if (!namesTime(key) || !std::isfinite(*number)) return value.description();
    // Times are in milliseconds: 1500 becomes 1.5 seconds.
    return ui::dateText({*number / 1000}, "dd/MM HH:mm:ss.SS");
}

// The unformatted text, or nothing if the field is missing or isn't text.
std::optional<std::string> Event::text(std::string_view key) const {
    auto field = fields_.find(key);
    return field == fields_.end() ? std::nullopt : field->second.text();
}

}  // namespace quellan
