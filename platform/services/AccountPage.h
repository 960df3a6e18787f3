#pragma once

#include <optional>

#include "platform/base/Url.h"
#include "platform/services/StorePage.h"

namespace ui {

// Who is signed in to the store. Its Done button closes it.
class AccountPage : public StorePage {
public:
    explicit AccountPage(std::optional<Url> url = {});  // of the store's own page about the account

protected:
    Ref<View> makeContent() override;

private:
    std::optional<Url> url_;
};

}  // namespace ui
