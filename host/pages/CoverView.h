#pragma once

#include "host/services/Products.h"
#include "quellan/views/ArtworkView.h"

namespace host {

// Shows a podcast's cover, loaded in the size of the view.
class CoverView : public quellan::ArtworkView {
public:
    CoverView() { setStyle(velmora::ArtworkStyle::roundedRect); }

    void show(const Podcast& podcast);

    void layoutSubviews() override;

private:
    void load();

    ui::Ref<velmora::ArtworkLoader> loader_;  // null until the first load()
    ui::Ref<velmora::Artwork> artwork_;
    ui::Size loadedSize_;
};

}  // namespace host
