#pragma once

#include <vector>

#include "platform/base/Observable.h"
#include "platform/base/UserDefaults.h"

namespace host {

// Keeps in a file what the user does with the device: its apps, what was bought, who is signed in to the store, and
// what they have said about its products.
class KeptDevice : public ui::Object {
public:
    explicit KeptDevice(ui::Ref<ui::UserDefaults> file);  // brings the device back to how it was

private:
    void bringBack() const;
    void keep() const;

    const ui::Ref<ui::UserDefaults> file_;
    std::vector<ui::Subscription> changes_;
};

}  // namespace host
