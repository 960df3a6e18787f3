/*
 * Records the menu request and returns a promise for the test to settle.
 */
#include "tests/support/ManualLibrary.h"

namespace velmora {

Promise<std::vector<Ref<Action>>> ManualLibrary::menu() { return ask<std::vector<Ref<Action>>>("menu"); }

}  // namespace velmora
