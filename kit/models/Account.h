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

// The user who is signed in to the store. A tap on the profile performs clickAction.
struct Account : ModelProtocol {
    std::string name;
    std::optional<std::string> subtitle;
    Ref<ui::Image> picture;
    std::vector<AccountDetailRow> rows;
};

}  // namespace velmora
