/*
 * Builds a hidden message that ignores touches and keeps it placed over a list's page.
 */
#include "quellan/podcast/EmptyListMessage.h"

#include "kit/base/LocalizedString.h"

namespace quellan {

EmptyListMessage::EmptyListMessage(std::string_view textName) {
    setTitle(localizedString(textName));
    setUserInteractionEnabled(false);
    setHidden(true);
}

void EmptyListMessage::layOutOver(ui::View& list) {
    ui::View& page = list.controller() ? list : *list.superview();
    // The check keeps repeated layouts from inserting the message again. A list without a
    // controller must already have a superview.
    if (superview() != &page) page.insertSubviewAbove(this, list);
    setFrame(page.safeAreaFrame());
}

}  // namespace quellan
