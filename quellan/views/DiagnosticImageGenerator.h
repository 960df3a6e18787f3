#pragma once

#include "kit/base/Promise.h"
#include "platform/graphics/Image.h"
#include "quellan/Kit.h"

namespace quellan {

// Draws a code that says which client of the store this is: light on nothing, for a light ground. On a screenshot of a
// page that would not load, engineers can bring it out and read it. It fails with noClientIdentifier unless the
// ui::CookieStorage has a cookie "xp_ci" for the user.
class DiagnosticImageGenerator {
public:
    static constexpr const char* noClientIdentifier = "noClientIdentifier";

    static ui::Size diagnosticImageSize();  // in proportion to the screen

    // Settles the promise before it returns. For a worker: the main thread must not wait for it.
    static void makeDiagnosticImage(const Promise<Ref<ui::Image>>& promise, ui::Size size, double scale,
                                    double brightness);
};

}  // namespace quellan
