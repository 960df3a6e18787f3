#pragma once

#include "platform/views/ContentUnavailableView.h"
#include "quellan/Kit.h"

namespace quellan {

// What an empty list says in its middle, by the name of the text. It begins hidden, and the list below it can still be
// pulled.
class EmptyListMessage : public ui::ContentUnavailableView {
public:
    explicit EmptyListMessage(std::string_view textName);

    void standOver(const ui::View& list);  // and over all of its page, whose size it follows
};

}  // namespace quellan
