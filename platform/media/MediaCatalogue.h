#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "platform/base/Url.h"
#include "platform/graphics/Geometry.h"

namespace ui {

// Properties of a video or sound.
struct MediaFacts {
    std::optional<double> duration;  // in seconds; nullopt if unknown or endless
    Size size;                       // of a simulated video, else empty
    bool isPlayable = true;
    std::set<std::string> failedKeys;  // keys of UrlAsset that fail to load

    // Simulated media only.
    std::vector<double> stalls;  // times at which playback waits for data, but only when it first reaches them
    std::vector<double> errors;  // times at which a recoverable error is logged
    double loadTime = 0.1;       // duration of loading an asset, of loading an item, and of each stall
    // The reason that is logged if playing fails.
    std::string failure = "cannot be played";
};

// The videos and sounds that are simulated by MainQueue's clock, so that tests and screenshots are reproducible.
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
