#pragma once

#include "kit/base/VLKProfilePictureStore.h"
#include "quellan/views/HeaderButton.h"

namespace quellan {

// The picture of who is signed in. It leads to the account page.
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
