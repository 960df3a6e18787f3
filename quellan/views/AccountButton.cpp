/*
 * Shows the picture from a profile picture store, or a tinted glyph while there is none, and opens
 * the account page on a tap. The constructor draws the current state first; after that, the
 * store's refresh handler runs updateImage() again. A tap performs a flow action, presented as a
 * form sheet on pads and as a page sheet on other devices.
 */
#include "quellan/views/AccountButton.h"

#include "kit/actions/FlowAction.h"
#include "kit/base/VLKClient.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Theme.h"

namespace quellan {

AccountButton::AccountButton() : profilePictureStore_(make<VLKProfilePictureStore>()) {
    updateImage();
    profilePictureStore_->setRefreshHandler([this] { updateImage(); });
    addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) { goToAccount(); });
}

void AccountButton::updateImage() {
    if (auto picture = profilePictureStore_->picture()) {
        setBackgroundImage(picture);
    } else {
        setBackgroundImage(bundleImage("AccountGlyph"));
        setTintColor(Theme::linkTintColor);
    }
}

void AccountButton::goToAccount() {
    auto action = make<FlowAction>(FlowPage::account);
    bool isPad = VLKClient::current().deviceType() == VLKDeviceTypePad;
    action->presentationContext =
        isPad ? FlowPresentationContext::presentFormSheet : FlowPresentationContext::presentPageSheet;
    perform(*this, action, this);
}

}  // namespace quellan
