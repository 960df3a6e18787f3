#pragma once

namespace ui {

// The app's volume, from 0 to 1.
class AudioOutput {
public:
    static constexpr const char* didChange = "AudioOutput.didChange";  // posted with "volume", a double

    static double volume();
    static void setVolume(double volume);
};

}  // namespace ui
