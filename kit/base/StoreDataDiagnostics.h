#pragma once

#include <string>
#include <vector>

#include "kit/base/Object.h"
#include "kit/base/VLKLog.h"
#include "platform/base/Error.h"

namespace velmora {

// A fault in the store's data. The faulty part was left out or corrected.
struct ValidationIncident : ui::Object {
    std::string description() const override;

    std::string title, message, details;
};

// Receives the errors of the store and the faults in its data, on any thread.
class StoreDataDiagnostics {
public:
    virtual ~StoreDataDiagnostics() = default;

    virtual void reportValidationIncidents(const std::vector<Ref<ValidationIncident>>& incidents) = 0;
    virtual void reportError(const Ref<ui::Error>& error, LogType type) = 0;
};

}  // namespace velmora
