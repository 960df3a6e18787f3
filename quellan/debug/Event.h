#pragma once

#include <set>

#include "kit/metrics/MetricsEvent.h"
#include "quellan/Kit.h"

namespace quellan {

// Determines which fields of events are common terms and which are timing terms. All others are elements.
class TermCollater {
public:
    using Terms = std::set<std::string, std::less<>>;

    virtual ~TermCollater() = default;

    virtual const Terms& commonTerms() const = 0;
    virtual const Terms& timingTerms() const = 0;
};

// Collects the names from recorded events. Common terms are the fields that all events have, and some of little
// interest, but never times, eventType, type and pageContext.
class TermCollector : public TermCollater {
public:
    explicit TermCollector(const std::vector<MetricsFields>& events);

    const Terms& commonTerms() const override { return commonTerms_; }
    const Terms& timingTerms() const override { return timingTerms_; }

private:
    Terms commonTerms_, timingTerms_;
};

// The fields of a recorded event, or of a map inside of it, formatted for display.
class Event : public ui::Object {
public:
    explicit Event(MetricsFields fields, const TermCollater* terms = nullptr);  // null: all fields are elements

    using Keys = std::vector<std::string>;
    const Keys& sortedElementKeys() const { return elementKeys_; }
    const Keys& sortedTimingKeys() const { return timingKeys_; }  // by value: numbers, texts, then all others
    const Keys& sortedCommonKeys() const { return commonKeys_; }

    std::optional<std::string> eventType() const { return text("eventType"); }
    std::optional<std::string> pageContext() const { return text("pageContext"); }

    // Numbers and null are converted to text, timestamps to date and time. Other values are returned unchanged.
    ui::Value operator[](std::string_view key) const;

private:
    std::optional<std::string> text(std::string_view key) const;

    const MetricsFields fields_;
    Keys elementKeys_, timingKeys_, commonKeys_;
};

}  // namespace quellan
