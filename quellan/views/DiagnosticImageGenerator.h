#pragma once

#include "kit/base/Promise.h"
#include "platform/graphics/Image.h"
#include "quellan/Kit.h"

namespace quellan {

// Draws a code that identifies this client of the store, in a light color for a light background. In a screenshot of a
// page that failed to load, engineers can raise the contrast to read it. Fails with noClientIdentifier unless
// ui::CookieStorage has a cookie "xp_ci" for the user.
class DiagnosticImageGenerator {
public:
    static constexpr const char* noClientIdentifier = "noClientIdentifier";

    static ui::Size diagnosticImageSize();  // proportional to the screen

    // Settles the promise before returning. Call on a worker, since this takes long.
    static void makeDiagnosticImage(const Promise<Ref<ui::Image>>& promise, ui::Size size, double scale,
                                    double brightness);
};

}  // namespace quellan
