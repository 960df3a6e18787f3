#pragma once

#include <set>

#include "kit/metrics/MetricsEvent.h"
#include "quellan/Kit.h"

namespace quellan {

// Which fields of events belong together, by their names.
class TermCollater {
public:
    using Terms = std::set<std::string, std::less<>>;

    virtual ~TermCollater() = default;

    virtual const Terms& commonTerms() const = 0;
    virtual const Terms& timingTerms() const = 0;
};

// Common is what all of the events have, and what nobody looks for; but never what tells them apart.
class TermCollector : public TermCollater {
public:
    explicit TermCollector(const std::vector<MetricsFields>& events);

    const Terms& commonTerms() const override { return commonTerms_; }
    const Terms& timingTerms() const override { return timingTerms_; }

private:
    Terms commonTerms_, timingTerms_;
};

// The fields of a recorded event, or of a value in one, to be read by people.
class Event : public ui::Object {
public:
    explicit Event(MetricsFields fields, const TermCollater* terms = nullptr);  // without terms all are its own

    using Keys = std::vector<std::string>;
    const Keys& sortedElementKeys() const { return elementKeys_; }
    const Keys& sortedTimingKeys() const { return timingKeys_; }  // numbers first, then texts, then the rest
    const Keys& sortedCommonKeys() const { return commonKeys_; }

    std::optional<std::string> eventType() const { return text("eventType"); }
    std::optional<std::string> pageContext() const { return text("pageContext"); }

    // Numbers and null as text, times as date and time. Everything else as it is.
    ui::Value operator[](std::string_view key) const;

private:
    std::optional<std::string> text(std::string_view key) const;

    const MetricsFields fields_;
    Keys elementKeys_, timingKeys_, commonKeys_;
};

}  // namespace quellan
