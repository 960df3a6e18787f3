#pragma once

#include <optional>

#include "platform/base/Url.h"
#include "platform/services/StorePage.h"

namespace ui {

// Shows the user who is signed in to the store. The Done button closes the page.
class AccountPage : public StorePage {
public:
    explicit AccountPage(std::optional<Url> url = {});  // url: the store's website for managing the account

protected:
    Ref<View> makeContent() override;

private:
    std::optional<Url> url_;
};

}  // namespace ui
