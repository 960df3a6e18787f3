#pragma once

#include "platform/views/ContentUnavailableView.h"
#include "quellan/Kit.h"

namespace quellan {

// What an empty list says in its middle, by the name of the text. It begins hidden, and the list below
// it can still be pulled.
Ref<ui::ContentUnavailableView> makeEmptyListMessage(std::string_view textName);

}  // namespace quellan
