/*
 * Passes a request for the menu to ask() as "menu".
 */
#include "tests/support/HandSettledLibrary.h"

namespace velmora {

Promise<std::vector<Ref<Action>>> HandSettledLibrary::menu() { return ask<std::vector<Ref<Action>>>("menu"); }

}  // namespace velmora
