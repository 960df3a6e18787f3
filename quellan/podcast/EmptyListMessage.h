#pragma once

#include "platform/views/ContentUnavailableView.h"
#include "quellan/Kit.h"

namespace quellan {

// What an empty list says in its middle, by the name of the text. It begins hidden, and the list below it can still be
// pulled.
class EmptyListMessage : public ui::ContentUnavailableView {
public:
    explicit EmptyListMessage(std::string_view textName);

    // Between the bars; at each layout of the list's page. The list may be all of it.
    void layOutOver(ui::View& list);
};

}  // namespace quellan
