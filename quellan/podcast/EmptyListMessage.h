#pragma once

#include "platform/views/ContentUnavailableView.h"
#include "quellan/Kit.h"

namespace quellan {

// The message in the center of an empty list, given by its key in texts.json. Initially hidden. Touches reach the list
// behind the message.
class EmptyListMessage : public ui::ContentUnavailableView {
public:
    explicit EmptyListMessage(std::string_view textName);

    // Fills the safe area. Call at each layout of the page. `list` may be the page's root view.
    void layOutOver(ui::View& list);
};

}  // namespace quellan
