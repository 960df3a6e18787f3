/*
 * Keeps one picture for all instances. Setting it posts a notification, which runs the refresh
 * handlers of the instances that have one.
 */
#include "kit/base/VLKProfilePictureStore.h"

#include "platform/base/NotificationCenter.h"

namespace velmora {

namespace {

constexpr const char* changeNotification = "ProfilePictureDidChange";

Ref<ui::Image>& sharedPicture() {
    static Ref<ui::Image> picture;
    return picture;
}

}  // namespace

void VLKProfilePictureStore::setPicture(Ref<ui::Image> picture) {
    sharedPicture() = std::move(picture);
    ui::NotificationCenter::main().post(changeNotification);
}

Ref<ui::Image> VLKProfilePictureStore::picture() const { return sharedPicture(); }

// An instance has a single subscription, so a second call replaces the first handler. The handler
// must not be empty, because calling an empty std::function throws.
void VLKProfilePictureStore::setRefreshHandler(std::function<void()> handler) {
    changes_ = ui::NotificationCenter::main().observe(
        changeNotification, [handler = std::move(handler)](const ui::Notification&) { handler(); });
}

}  // namespace velmora
