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
    ui::Size size;  // as it is seen
};

class ScreenshotFetcherDelegate {
public:
    virtual ~ScreenshotFetcherDelegate() = default;

    virtual void screenshotDidLoad(ScreenshotFetcher& fetcher, const Ref<ui::Image>& image, int index) = 0;
};

// Brings a list of screenshots and keeps their pictures for whenever they are scrolled into sight.
class ScreenshotFetcher : public ui::Object {
public:
    void setDelegate(Weak<ScreenshotFetcherDelegate> delegate) { delegate_ = std::move(delegate); }

    // Those at hand are loaded when this returns. Of each other one the delegate hears when it comes, by its place in
    // the list. In an upright row wide pictures are turned to stand in upright frames.
    void fetchScreenshots(const std::vector<SizedScreenshot>& screenshots, bool isUprightRow, ArtworkLoader& loader);
    Ref<ui::Image> loadedScreenshot(const Artwork& artwork) const;  // none yet

    // What it will ask for, so that a page can have it brought ahead.
    static std::vector<ArtworkLoaderConfig> configs(const std::vector<SizedScreenshot>& screenshots, bool isUprightRow);

private:
    Ref<ui::Image> keep(const Artwork& artwork, Ref<ui::Image> image, bool isUprightRow);

    std::map<std::string, Ref<ui::Image>> loadedScreenshots_;  // by the artwork's key
    Weak<ScreenshotFetcherDelegate> delegate_;
};

}  // namespace quellan
