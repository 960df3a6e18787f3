/*
 * Turns recorded metrics into a list page, in two passes: terms must be collected from all events
 * before the first Event can sort its fields.
 */
#include "quellan/debug/VLEventDebugControllerGenerator.h"

#include "quellan/debug/EventListViewController.h"

namespace quellan {

VLEventDebugControllerGenerator::VLEventDebugControllerGenerator(const std::vector<MetricsFields>& metrics) {
    TermCollector terms(metrics);
    std::vector<Ref<Event>> events;
    // Event keeps only the sorted keys, not the pointer, so `terms` may be local.
    for (const MetricsFields& fields : metrics) events.push_back(make<Event>(fields, &terms));
    viewController_ = make<EventListViewController>(std::move(events));
}

}  // namespace quellan
