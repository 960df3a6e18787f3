#pragma once

#include <vector>

#include "kit/base/Object.h"

namespace velmora {

struct Page;
struct Shelf;

// Remove the shelves and items that no cell can show, and report them to the diagnostics. If something was removed, the
// result is a copy: the argument is not modified. Presenters call these functions for all shelves from the store.
Ref<Page> checked(const Ref<Page>& page);
Ref<Page> checkedTodayPage(const Ref<Page>& page);  // accepts today cards, which checked() removes
std::vector<Ref<Shelf>> checked(const std::vector<Ref<Shelf>>& shelves);

using PageCheck = Ref<Page> (*)(const Ref<Page>&);  // checked or checkedTodayPage

}  // namespace velmora
