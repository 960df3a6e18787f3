#pragma once

#include <functional>

#include "kit/base/Object.h"
#include "platform/base/Observable.h"
#include "platform/graphics/Image.h"

namespace velmora {

// The picture of who is signed in. The host sets it, all stores show it.
class VLKProfilePictureStore : public ui::Object {
public:
    static void setPicture(Ref<ui::Image> picture);

    Ref<ui::Image> picture() const;  // none when signed out, or without a picture
    void setRefreshHandler(std::function<void()> handler);

private:
    ui::Subscription changes_;
};

}  // namespace velmora
