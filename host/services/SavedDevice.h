#pragma once

#include <vector>

#include "host/services/SampleDevice.h"
#include "platform/base/Observable.h"
#include "platform/base/UserDefaults.h"

namespace host {

// The sample device with the user's changes, which are saved in a file: installed apps, purchases, the account that is
// signed in to the store, and reviews.
class SavedDevice : public ui::Object {
public:
    explicit SavedDevice(ui::Ref<ui::UserDefaults> file);

private:
    void restore() const;
    void save() const;

    const ui::Ref<SampleDevice> device_ = ui::make<SampleDevice>(*Catalogue::shared());
    const ui::Ref<ui::UserDefaults> file_;
    std::vector<ui::Subscription> changes_;
};

}  // namespace host
