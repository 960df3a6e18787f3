#pragma once

#include "platform/graphics/Image.h"

namespace ui {

// The course of one item while a player holds it: by the clock, or for real. It starts to load at once and reports to
// the item, on the main thread and never inside a call. It stops when it is released.
class Playback : public Object {
public:
    virtual void play() = 0;  // only once it has loaded
    virtual void pause() = 0;
    virtual void seek(double time) = 0;
    virtual double time() const = 0;
    virtual double duration() const = 0;     // not a number while unknown
    virtual Ref<Image> picture() const = 0;  // of this moment; none for sound
    virtual void setMuted(bool isMuted) = 0;
};

}  // namespace ui
