#pragma once

#include "platform/views/ContentUnavailableView.h"
#include "quellan/Kit.h"

namespace quellan {

// What an empty list says in its middle, by the name of the text. It begins hidden, and the list below it can still be
// pulled.
class EmptyListMessage : public ui::ContentUnavailableView {
public:
    explicit EmptyListMessage(std::string_view textName);

    void layOutOver(const ui::View& list);  // between the bars; at each layout of the list's page
};

}  // namespace quellan
