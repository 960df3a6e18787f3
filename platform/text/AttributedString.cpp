#include "platform/text/AttributedString.h"

#include <algorithm>

namespace ui {
namespace {

template <class Value>
void setIfPresent(std::optional<Value>& to, const std::optional<Value>& from) {
    if (from) to = from;
}

}  // namespace

double ParagraphStyle::lineHeight(double natural) const {
    double height = std::max(natural, minimumLineHeight);
    return maximumLineHeight > 0 ? std::min(height, maximumLineHeight) : height;
}

AttributedString::AttributedString(std::string text, TextAttributes attributes) : text_(std::move(text)) {
    if (!text_.empty()) runs_.push_back({{0, text_.size()}, std::move(attributes)});
}

AttributedString AttributedString::withAttachment(TextAttachment attachment) {
    TextAttributes attributes;
    attributes.attachment = std::move(attachment);
    return {std::string(TextAttachment::character), std::move(attributes)};
}

void AttributedString::append(const AttributedString& other) {
    size_t start = text_.size();
    std::vector<Run> added = other.runs_;  // a copy, since `other` may be this object
    text_ += other.text_;
    for (Run& run : added) {
        run.range.start += start;
        if (!runs_.empty() && runs_.back().attributes == run.attributes) {
            runs_.back().range.length += run.range.length;
        } else {
            runs_.push_back(std::move(run));
        }
    }
}

void AttributedString::set(const TextAttributes& attributes, TextRange range) {
    change(range, [&](TextAttributes& changed) {
        setIfPresent(changed.font, attributes.font);
        setIfPresent(changed.color, attributes.color);
        setIfPresent(changed.paragraph, attributes.paragraph);
        setIfPresent(changed.kerning, attributes.kerning);
        setIfPresent(changed.baselineOffset, attributes.baselineOffset);
        setIfPresent(changed.link, attributes.link);
        setIfPresent(changed.attachment, attributes.attachment);
    });
}

void AttributedString::change(TextRange range, const std::function<void(TextAttributes&)>& change) {
    size_t start = std::min(range.start, text_.size());
    size_t end = start + std::min(range.length, text_.size() - start);
    std::vector<Run> runs;
    auto add = [&](size_t from, size_t to, TextAttributes attributes) {
        if (from >= to) return;
        if (!runs.empty() && runs.back().attributes == attributes) {
            runs.back().range.length += to - from;
        } else {
            runs.push_back({{from, to - from}, std::move(attributes)});
        }
    };
    for (const Run& run : runs_) {
        size_t from = std::clamp(start, run.range.start, run.range.end());
        size_t to = std::clamp(end, from, run.range.end());
        add(run.range.start, from, run.attributes);
        if (from < to) {
            TextAttributes changed = run.attributes;
            change(changed);
            add(from, to, std::move(changed));
        }
        add(to, run.range.end(), run.attributes);
    }
    runs_ = std::move(runs);
}

}  // namespace ui
