#include "quellan/podcast/EmptyListMessage.h"

#include "kit/base/LocalizedString.h"

namespace quellan {

EmptyListMessage::EmptyListMessage(std::string_view textName) {
    setTitle(localizedString(textName));
    setUserInteractionEnabled(false);
    setHidden(true);
}

void EmptyListMessage::standOver(const ui::View& list) {
    ui::View& page = *list.superview();
    setFrame(page.bounds());
    setAutoresizing({true, true});
    page.insertSubviewAbove(this, list);
}

}  // namespace quellan
