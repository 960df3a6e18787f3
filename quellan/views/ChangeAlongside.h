#pragma once

#include <functional>

#include "platform/controllers/ViewController.h"

namespace quellan {

// Runs the change inside the page's running transition, or at once if there is none. The completion is called with
// whether the transition was cancelled.
void changeAlongside(const ui::ViewController& page, std::function<void()> change,
                     std::function<void(bool cancelled)> completion = {});

// How long a control over scrolling content takes to change its appearance: the faster the content, the shorter.
double appearanceChangeDuration(double velocity);

}  // namespace quellan
