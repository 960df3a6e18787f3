#include "quellan/podcast/EmptyListMessage.h"

#include "kit/base/LocalizedString.h"

namespace quellan {

Ref<ui::ContentUnavailableView> makeEmptyListMessage(std::string_view textName) {
    auto view = make<ui::ContentUnavailableView>();
    view->setTitle(localizedString(textName));
    view->setUserInteractionEnabled(false);
    view->setHidden(true);
    return view;
}

}  // namespace quellan
