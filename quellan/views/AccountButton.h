#pragma once

#include "kit/base/VLKProfilePictureStore.h"
#include "quellan/views/HeaderButton.h"

namespace quellan {

// Shows the user's profile image, and opens the account page.
class AccountButton : public HeaderButton {
public:
    static constexpr ui::Size size{36, 36};

    AccountButton();

    ui::Size sizeThatFits(ui::Size available) override { return size; }
    double lastBaselineFromBottom() override { return 0; }

private:
    void updateImage();
    void goToAccount();

    Ref<VLKProfilePictureStore> profilePictureStore_;
};

}  // namespace quellan
