#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "platform/base/Url.h"
#include "platform/graphics/Geometry.h"

namespace ui {

// What a simulated video or sound is like.
struct MediaFacts {
    std::optional<double> duration;  // seconds; none: it never ends
    Size size;                       // of its picture; empty for sound
    bool isPlayable = true;
    std::set<std::string> failedKeys;  // of its asset
    std::vector<double> stalls;        // at these times it has to wait for data, once each
    std::vector<double> errors;        // at these times a passing fault is logged
    double loadTime = 0.1;  // until an asset's keys are loaded, again until an item is ready, and after a stall
};

// Videos and sounds that play by the clock instead of from a file, so that tests and pictures repeat.
class MediaCatalogue {
public:
    static MediaCatalogue& shared();

    void set(const Url& url, MediaFacts facts);
    void clear();
    std::optional<MediaFacts> facts(const Url& url) const;  // nullopt: load the URL for real

private:
    std::map<std::string, MediaFacts> facts_;
};

}  // namespace ui
