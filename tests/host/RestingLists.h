#pragma once

#include <string>

namespace host {

// Describes the lists in all windows that have stopped beyond the end of their content, where they are empty. Returns
// an empty text if there are none.
std::string listsPastTheirEnd();

}  // namespace host
