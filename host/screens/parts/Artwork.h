#pragma once

#include "kit/models/Artwork.h"

namespace host {

// A show's cover, drawn by number: the same number gives the same picture.
ui::Ref<ui::Image> cover(int number, double side = 240);
ui::Ref<velmora::Artwork> coverArtwork(int number);  // the same as the models have it

}  // namespace host
