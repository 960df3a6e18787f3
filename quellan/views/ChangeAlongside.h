#pragma once

#include <functional>

#include "platform/controllers/ViewController.h"

namespace quellan {

// Runs the change with the animation in which the page comes or goes, at once if there is none. The completion hears
// whether the page has stayed where it was.
void changeAlongside(const ui::ViewController& page, std::function<void()> change,
                     std::function<void(bool cancelled)> completion = {});

// How long what stands on moving content takes to look different: the faster that moves, the shorter.
double lookChangeDuration(double velocity);

}  // namespace quellan
