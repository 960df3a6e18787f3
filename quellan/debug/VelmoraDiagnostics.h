#pragma once

#include "kit/base/StoreDataDiagnostics.h"
#include "quellan/Kit.h"

namespace quellan {

// Logs what goes wrong with the store's data, and counts it.
class VelmoraDiagnostics : public ui::Object, public virtual StoreDataDiagnostics {
public:
    void reportValidationIncidents(const std::vector<Ref<ValidationIncident>>& incidents) override;
    void reportError(const Ref<ui::Error>& error, LogType type) override;
};

}  // namespace quellan
