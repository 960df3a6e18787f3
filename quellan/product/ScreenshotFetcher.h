#pragma once

#include <map>
#include <vector>

#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Artwork.h"
#include "quellan/Kit.h"

namespace quellan {

class ScreenshotFetcher;

struct SizedScreenshot {
    Ref<Artwork> artwork;
    ui::Size size;  // in which the screenshot is displayed
};

class ScreenshotFetcherDelegate {
public:
    virtual ~ScreenshotFetcherDelegate() = default;

    virtual void screenshotDidLoad(ScreenshotFetcher& fetcher, const Ref<ui::Image>& image, int index) = 0;
};

// Loads a list of screenshots and retains the images for when they are scrolled into view.
class ScreenshotFetcher : public ui::Object {
public:
    void setDelegate(Weak<ScreenshotFetcherDelegate> delegate) { delegate_ = std::move(delegate); }

    // Cached images are available on return. For the others, the delegate is called with their index when they are
    // loaded. In an upright row, landscape images are rotated to fit into portrait frames.
    void fetchScreenshots(const std::vector<SizedScreenshot>& screenshots, bool isUprightRow, ArtworkLoader& loader);
    Ref<ui::Image> loadedScreenshot(const Artwork& artwork) const;  // null until loaded

    // The requests that fetchScreenshots() will make, for prefetching.
    static std::vector<ArtworkLoaderConfig> configs(const std::vector<SizedScreenshot>& screenshots, bool isUprightRow);

private:
    Ref<ui::Image> keep(const Artwork& artwork, Ref<ui::Image> image, bool isUprightRow);

    std::map<std::string, Ref<ui::Image>> loadedScreenshots_;  // the largest ones so far, by Artwork::key()
    Weak<ScreenshotFetcherDelegate> delegate_;
};

}  // namespace quellan
