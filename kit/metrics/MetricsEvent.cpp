/*
 * Builds click and page events as plain field maps, so that their kind is told by eventType and
 * survives a copy to the base type.
 */
#include "kit/metrics/MetricsEvent.h"

namespace velmora {

ClickMetricsEvent ClickMetricsEvent::tab(std::string_view name, int index) {
    return {{{{"eventType", "click"}, {"targetType", "tab"}, {"targetId", name}, {"targetIndex", index}}}};
}

ClickMetricsEvent ClickMetricsEvent::makeErrorRetryEvent() {
    return {{{{"eventType", "click"}, {"targetType", "button"}, {"targetId", "retry"}}}};
}

// An absent error or URL leaves no key at all, so the dispatcher can still add a pageUrl from its
// base fields.
PageMetricsEvent::PageMetricsEvent(const Ref<ui::Error>& error, const std::optional<std::string>& pageUrl) {
    fields["eventType"] = "page";
    if (error) fields["error"] = error->description();
    if (pageUrl) fields["pageUrl"] = *pageUrl;
}

std::optional<std::string> PageMetricsEvent::pageUrl() const {
    auto url = fields.find("pageUrl");
    return url == fields.end() ? std::nullopt : url->second.text();
}

}  // namespace velmora
