#pragma once

#include "kit/base/StoreDataDiagnostics.h"
#include "quellan/Kit.h"

namespace quellan {

// Logs what goes wrong with the store's data, counts it, and shows it on debug cards. A tap on the card of an incident
// tells more.
class VelmoraDiagnostics : public ui::Object, public virtual StoreDataDiagnostics {
public:
    void reportValidationIncidents(const std::vector<Ref<ValidationIncident>>& incidents) override;
    void reportError(const Ref<ui::Error>& error, LogType type) override;
};

}  // namespace quellan
