/*
 * Describes an incident by its title and message, leaving out its details.
 */
#include "kit/base/StoreDataDiagnostics.h"

namespace velmora {

std::string ValidationIncident::description() const { return title + ": " + message; }

}  // namespace velmora
