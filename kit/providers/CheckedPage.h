#pragma once

#include <vector>

#include "kit/base/Object.h"

namespace velmora {

struct Page;
struct Shelf;

// What a store answered, without what no cell could show. Every presenter passes the shelves it receives through one of
// these. Nothing that was answered is changed: what has to be put right is copied. The findings go to the diagnostics.
Ref<Page> checked(const Ref<Page>& page);
Ref<Page> checkedTodayPage(const Ref<Page>& page);  // which alone may hold today cards
std::vector<Ref<Shelf>> checked(const std::vector<Ref<Shelf>>& shelves);

using PageCheck = Ref<Page> (*)(const Ref<Page>&);  // the one that suits the page

}  // namespace velmora
