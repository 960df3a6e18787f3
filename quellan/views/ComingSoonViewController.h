#pragma once

#include "platform/controllers/ViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// Replaces a page that the app does not have yet.
class ComingSoonViewController : public ui::ViewController {
public:
    void loadView() override;
};

}  // namespace quellan
