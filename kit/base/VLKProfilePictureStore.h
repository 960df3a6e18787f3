#pragma once

#include <functional>

#include "kit/base/Object.h"
#include "platform/base/Observable.h"
#include "platform/graphics/Image.h"

namespace velmora {

// Provides the image of the user who is signed in. All instances share the image that the host has set.
class VLKProfilePictureStore : public ui::Object {
public:
    static void setPicture(Ref<ui::Image> picture);

    Ref<ui::Image> picture() const;  // null if signed out or without an image
    void setRefreshHandler(std::function<void()> handler);

private:
    ui::Subscription changes_;
};

}  // namespace velmora
