/*
 * Article media as list items: both kinds share the caption and layout fields, and the video adds
 * its playback settings.
 */
#pragma once

#include <optional>
#include <string>

#include "kit/models/Paragraph.h"

namespace velmora {

struct Video;

// An image or video in an article, with its caption.
struct FramedMedia {
    Paragraph::Text caption;
    std::optional<std::string> ordinal;
    bool isFullWidth = false;
};

struct FramedArtwork : ArtworkModelProtocol, FramedMedia {};

// Declares its own artwork because it is not an ArtworkModelProtocol, so artworkOf() does not find
// it.
struct FramedVideo : ModelProtocol, FramedMedia, ManagedArtworkModelProtocol {
    Ref<Artwork> artwork;
    Ref<Video> video;
    bool hasRoundedCorners = false;
    bool canPlayFullScreen = false;
    bool allowsAutoPlay = false;
    bool looping = false;
    bool showAudioControl = false;
};

}  // namespace velmora
