#pragma once

#include "platform/graphics/Image.h"

namespace ui {

// Plays one item for a player, from a real stream or simulated. Starts to load when it is created, and stops when it is
// released. Reports to the item asynchronously, on the main thread.
class Playback : public Object {
public:
    virtual void play() = 0;  // call only after PlayerItem::reportReady()
    virtual void pause() = 0;
    virtual void seek(double time) = 0;
    virtual double time() const = 0;
    virtual double duration() const = 0;     // NaN while unknown
    virtual Ref<Image> picture() const = 0;  // the current video frame; null for sound
    virtual void setMuted(bool isMuted) = 0;
};

}  // namespace ui
