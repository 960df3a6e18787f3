#pragma once

#include "kit/base/StoreDataDiagnostics.h"
#include "quellan/Kit.h"

namespace quellan {

// Logs errors in the store's data, records them as metrics, and shows them on debug cards. A tap on the card of an
// incident shows details.
class VelmoraDiagnostics : public ui::Object, public virtual StoreDataDiagnostics {
public:
    void reportValidationIncidents(const std::vector<Ref<ValidationIncident>>& incidents) override;
    void reportError(const Ref<ui::Error>& error, LogType type) override;
};

}  // namespace quellan
