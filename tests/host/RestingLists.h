#pragma once

#include <string>

namespace host {

// The lists in all windows that rest further down or on than their content goes, each with how far. Nothing is to be
// seen there.
std::string listsPastTheirEnd();

}  // namespace host
