#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/models/ModelProtocol.h"
#include "platform/graphics/Image.h"

namespace velmora {

struct AccountDetailRow {
    std::string title;
    Ref<Action> action;
    bool isTitleTinted = false;
    bool showsChevron = false;
};

// Who is signed in to the store. A tap performs the account's own action.
struct Account : ModelProtocol {
    std::string name;
    std::optional<std::string> subtitle;
    Ref<ui::Image> picture;
    std::vector<AccountDetailRow> rows;
};

}  // namespace velmora
