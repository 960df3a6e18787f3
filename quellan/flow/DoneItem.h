#pragma once

#include <vector>

#include "quellan/Kit.h"

namespace ui {
class BarButtonItem;
class ViewController;
}  // namespace ui

namespace quellan {

// The Done button on the first page of a presented navigation stack, which closes the stack.

Ref<ui::BarButtonItem> doneItem(ui::ViewController& page);  // null if the page has no Done button

// Adds a Done button that dismisses `presented`, left of the other right buttons. No-op if the page already has one.
void addDoneItem(ui::ViewController& page, ui::ViewController& presented);

// Replaces the page's buttons on the right, except the Done button.
void setRightItems(ui::ViewController& page, std::vector<Ref<ui::BarButtonItem>> items);

// Hides the Done button while the user edits the page's list, since the Edit button says Done then.
void setDoneItemHidden(ui::ViewController& page, bool isEdited);

// Call when `page` replaces `former` as the first page of the stack: adds a Done button if `former` has one.
void transferDoneItem(ui::ViewController& former, ui::ViewController& page, ui::ViewController& stack);

}  // namespace quellan
