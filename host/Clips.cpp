/*
 * Turns each clip of the shared catalogue into a folder of numbered frames and a soundtrack of the
 * same length. ClipDrawing enlarges the still once in its constructor, after which a frame depends
 * only on its step, so frames can be drawn in any order. Bells mixes its strikes in memory while
 * it is constructed, and write() only converts the finished mix to 16-bit samples.
 */
#include "host/Clips.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <fstream>
#include <numbers>

#include "host/services/Catalogue.h"
#include "platform/graphics/Canvas.h"
#include "platform/text/TextLayout.h"

namespace host {

using namespace ui;

namespace {

// Sets both the number of frames and the time shown in each, so the seconds on the picture are
// true only when the video plays at this rate.
constexpr int picturesInSecond = 25;
constexpr double pi = std::numbers::pi;

// Draws the frames of a video: its preview image, which moves by a pixel each frame, and on it the elapsed seconds.
class ClipDrawing {
public:
    ClipDrawing(const Catalogue& catalogue, const Clip& clip)
        : size_(clip.size(catalogue)), seconds_(clip.seconds), steps_(seconds_ * picturesInSecond) {
        // The still gets one extra pixel of width for each step, so the moving image covers the
        // frame to the end. At 640 x 360 and 10 seconds there are 250 steps, growth is 890 / 640 =
        // 1.39, and the still becomes 890 x 501.
        double growth = (size_.width + steps_) / size_.width;
        Size whole{size_.width + steps_, std::ceil(size_.height * growth)};
        still_ = Image::required(clip.still.text, catalogue.pictures())->rendered(whole, 1);
    }

    int steps() const { return steps_; }

    Ref<Bitmap> picture(int step) const {
        auto picture = make<Bitmap>(int(size_.width), int(size_.height), Bitmap::Format::opaque);
        Canvas canvas(picture, 1);
        // Rounding down keeps the offset on whole pixels: (360 - 501) / 2 = -70.5 becomes -71.
        canvas.drawBitmap(*still_, 1, {double(-step), std::floor((size_.height - still_->height()) / 2)});
        drawSeconds(canvas, double(step) / picturesInSecond);
        return picture;
    }

private:
    void drawSeconds(Canvas& canvas, double time) const {
        Point middle{size_.width / 2, size_.height / 2};
        double radius = std::min(size_.width, size_.height) / 5, dot = radius / 16;
        auto fillDisc = [&](Point center, double radius, Color color) {
            canvas.setFillColor(color);
            canvas.fillEllipse({center.x - radius, center.y - radius, 2 * radius, 2 * radius});
        };
        // The full circle stands for the clip's whole length, and the quarter turn subtracted puts
        // second 0 at the top. In a clip of 12 seconds, second 3 has angle 0, to the right of the
        // middle.
        auto onRing = [&](double second) {
            double angle = 2 * pi * second / seconds_ - pi / 2;
            return Point{middle.x + 0.8 * radius * std::cos(angle), middle.y + 0.8 * radius * std::sin(angle)};
        };
        fillDisc(middle, radius, Color::white(0, 0.6));
        for (int second = 0; second < seconds_; ++second) {
            fillDisc(onRing(second), dot, Color::white(1, second <= time ? 1 : 0.35));
        }
        // Drawn after the dots of the seconds, so that it covers those it passes.
        fillDisc(onRing(time), 2 * dot, {1, 0.7, 0.2});

        // Truncation shows completed seconds: the last of 250 frames is at 9.96 and reads 9.
        auto figures = TextLayout::make(std::to_string(int(time)), Font::system(0.8 * radius, FontWeight::bold), {});
        Size text = figures->size();
        figures->draw(canvas, {middle.x - text.width / 2, middle.y - text.height / 2}, Color::white());
    }

    const Size size_;
    const int seconds_, steps_;
    Ref<Bitmap> still_;
};

// The sound of bells, with a louder one each second. The last bells fade out at the beginning, for a seamless loop.
class Bells {
public:
    // The buffer needs its final size before the first strike, because strike() wraps around at
    // its end. With zero seconds the loop is skipped, so no remainder by zero is taken.
    explicit Bells(int seconds) : samples_(size_t(seconds) * rate) {
        constexpr std::array notes{0, 7, 4, 9, 2, 12, 7, 14, 4, 9};  // in semitones, without dissonances
        for (int i = 0; i < 2 * seconds; ++i) {
            bool isSecond = i % 2 == 0;
            // Twelve semitones double the pitch, so note 12 sounds at 524 Hz.
            strike(i / 2.0, 262 * std::pow(2, notes[i % notes.size()] / 12.0), isSecond ? 0.25 : 0.1);
        }
    }

    void write(const std::filesystem::path& file) const {
        std::ofstream stream(file, std::ios::binary);
        // The argument's type decides how many bytes are written, so each header field must have
        // exactly the width that the format prescribes.
        auto number = [&](auto value) { stream.write(reinterpret_cast<const char*>(&value), sizeof value); };
        auto size = std::uint32_t(samples_.size() * sizeof(std::int16_t));
        // The 36 bytes are what lies between the first size field and the samples. Ten seconds
        // give 960000 bytes of samples, and the first field holds 960036.
        constexpr std::uint32_t formatSize = 16, headerSize = 36;
        constexpr std::uint16_t uncompressed = 1, channels = 1, bytes = sizeof(std::int16_t);
        stream << "RIFF";
        number(size + headerSize);
        stream << "WAVEfmt ";
        number(formatSize), number(uncompressed), number(channels);
        number(rate), number(rate * bytes), number(bytes), number(std::uint16_t(8 * bytes));
        stream << "data";
        number(size);
        // Bells overlap and add up, so a sum may leave the range that fits 16 bits; clamping
        // prevents an invalid conversion.
        for (double sample : samples_) number(std::int16_t(32767 * std::clamp(sample, -1.0, 1.0)));
    }

private:
    static constexpr std::uint32_t rate = 48000;  // samples a second

    void strike(double start, double pitch, double strength) {
        constexpr double length = 2;
        for (size_t i = 0; i < length * rate; ++i) {
            // The volume rises over the first 2 ms, since a sudden start would click.
            double time = double(i) / rate, attack = std::min(time * 500, 1.0);
            double tone = std::sin(2 * pi * pitch * time) * std::exp(-3 * time) +
                          std::sin(2 * pi * 3 * pitch * time) * std::exp(-9 * time) / 4;
            // The remainder carries the tail over to the beginning: in 10 seconds of sound, a bell
            // struck at 9.5 rings on through the first 1.5 seconds.
            samples_[(size_t(start * rate) + i) % samples_.size()] += strength * attack * tone;
        }
    }

    std::vector<double> samples_;
};

}  // namespace

void drawClips(const std::filesystem::path& folder) {
    auto catalogue = Catalogue::shared();
    for (const Clip& clip : catalogue->clips()) {
        auto own = folder / clip.still.text;
        std::filesystem::create_directories(own);
        ClipDrawing drawing(*catalogue, clip);
        for (int step = 0; step < drawing.steps(); ++step) {
            // Padding to four digits keeps the files in order by name up to 9999. The array also
            // has room for the largest int.
            std::array<char, 16> name;
            std::snprintf(name.data(), name.size(), "%04d.png", step);
            drawing.picture(step)->writePng((own / name.data()).string());
        }
        Bells(clip.seconds).write(own / "sound.wav");
    }
    Bells(Clip::secondsOfSound).write(folder / "episode.wav");
}

}  // namespace host
