#pragma once

#include <vector>

#include "quellan/Kit.h"

namespace ui {
class BarButtonItem;
class ViewController;
}  // namespace ui

namespace quellan {

// The way out of a presented stack: a Done button on its first page.

Ref<ui::BarButtonItem> doneItem(ui::ViewController& page);  // none: it has none

// The last button on the right, which closes what is presented. A page that has a Done button gets no other.
void addDoneItem(ui::ViewController& page, ui::ViewController& presented);

// The page's own buttons on the right, in place of the former ones. A Done button that is there stays.
void setRightItems(ui::ViewController& page, std::vector<Ref<ui::BarButtonItem>> items);

// While the user edits the page's list, its own button says Done.
void setListEdited(ui::ViewController& page, bool isEdited);

// For the page that takes the place of the first one.
void passDoneItemOn(ui::ViewController& former, ui::ViewController& page, ui::ViewController& stack);

}  // namespace quellan
