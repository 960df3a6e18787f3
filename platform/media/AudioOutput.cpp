/*
 * Keeps one volume for the whole process, limits new values to 0…1, and posts a notification when
 * the value really changes.
 */
#include "platform/media/AudioOutput.h"

#include <algorithm>

#include "platform/base/NotificationCenter.h"

namespace ui {

namespace {

double loudness = 1;

}  // namespace

double AudioOutput::volume() { return loudness; }

void AudioOutput::setVolume(double volume) {
    volume = std::clamp(volume, 0.0, 1.0);
    if (volume == loudness) return;
    loudness = volume;
    NotificationCenter::main().post(didChange, nullptr, {{"volume", volume}});
}

}  // namespace ui
