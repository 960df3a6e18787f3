#include "platform/media/SimulatedPlayback.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "platform/base/MainQueue.h"
#include "platform/graphics/Canvas.h"
#include "platform/media/PlayerItem.h"

namespace ui {

namespace {

constexpr double picturesInSecond = 10;

// Coloured bars, as tests of the picture have them, and a disc that fills once a second.
Ref<Image> testPicture(Size size, double time) {
    constexpr std::array bars{Color{0.75, 0.75, 0.75}, Color{0.75, 0.75, 0}, Color{0, 0.75, 0.75}, Color{0, 0.75, 0},
                              Color{0.75, 0, 0.75},    Color{0.75, 0, 0},    Color{0, 0, 0.75}};
    constexpr double longestSide = 480;  // in pixels: enough to be told from the still
    double scale = longestSide / std::max(size.width, size.height);
    auto pixels = make<Bitmap>(std::max(int(size.width * scale), 1), std::max(int(size.height * scale), 1),
                               Bitmap::Format::opaque);
    Canvas canvas(pixels, scale);
    double width = size.width / bars.size();
    for (size_t bar = 0; bar < bars.size(); ++bar) {
        canvas.setFillColor(bars[bar]);
        canvas.fill(Rect(bar * width, 0, width + 1, size.height));
    }

    Point middle{size.width / 2, size.height / 2};
    double radius = std::min(size.width, size.height) / 5;
    canvas.setFillColor(Color::black());
    canvas.fillEllipse({middle.x - radius, middle.y - radius, 2 * radius, 2 * radius});
    constexpr double top = -std::numbers::pi / 2;
    double turn = (time - std::floor(time)) * 2 * std::numbers::pi;
    Path sector;
    sector.moveTo(middle);
    sector.arc(middle, radius * 0.8, top, top + turn);
    sector.close();
    canvas.setFillColor(Color::white());
    canvas.fill(sector);
    return make<Image>(Image::Content{.bitmap = pixels, .bitmapScale = scale, .isVideoFrame = true});
}

}  // namespace

SimulatedPlayback::SimulatedPlayback(PlayerItem& item, MediaFacts facts, double start)
    : item_(item), facts_(std::move(facts)), position_(std::min(start, end())) {
    auto hasPassed = [start](double time) { return time <= start && start > 0; };
    std::erase_if(facts_.stalls, hasPassed);
    std::erase_if(facts_.errors, hasPassed);
    MainQueue::after(facts_.loadTime, [self = Weak<SimulatedPlayback>(this)] {
        auto playback = self.lock();
        auto item = playback ? playback->item_.lock() : nullptr;
        if (!item) return;
        if (playback->facts_.isPlayable && !playback->facts_.failedKeys.contains("playable")) {
            item->reportReady();
        } else {
            item->reportFailure({1, "simulated", "cannot be played"});
        }
    });
}

SimulatedPlayback::~SimulatedPlayback() {
    if (arrival_) arrival_->cancel();
}

void SimulatedPlayback::play() {
    isPlaying_ = true;
    goOn();
}

void SimulatedPlayback::pause() {
    isPlaying_ = false;
    goOn();
}

void SimulatedPlayback::seek(double time) {
    position_ = std::clamp(time, 0.0, end());
    startTime_.reset();
    goOn();
    MainQueue::post([item = item_] {
        if (auto shown = item.lock()) shown->reportPicture();
    });
}

double SimulatedPlayback::time() const {
    if (!startTime_) return position_;
    return std::min(position_ + MainQueue::clock()->time() - *startTime_, next_);
}

double SimulatedPlayback::duration() const {
    return facts_.duration.value_or(std::numeric_limits<double>::quiet_NaN());
}

double SimulatedPlayback::end() const { return facts_.duration.value_or(std::numeric_limits<double>::infinity()); }

Ref<Image> SimulatedPlayback::picture() const {
    if (Rect({}, facts_.size).isEmpty()) return {};
    return testPicture(facts_.size, time());
}

// To the next place where something happens, unless it is paused or has to wait.
void SimulatedPlayback::goOn() {
    position_ = time();
    startTime_.reset();
    if (arrival_) arrival_->cancel();
    if (!isPlaying_ || isWaiting_) return;

    next_ = end();
    for (const auto* times : {&facts_.stalls, &facts_.errors}) {
        for (double time : *times) {
            if (time >= position_) next_ = std::min(next_, time);
        }
    }
    if (!Rect({}, facts_.size).isEmpty()) {
        next_ = std::min(next_, (std::floor(position_ * picturesInSecond) + 1) / picturesInSecond);
    }
    startTime_ = MainQueue::clock()->time();
    arrival_ = MainQueue::after(next_ - position_, [self = Weak<SimulatedPlayback>(this)] {
        if (auto playback = self.lock()) playback->arrive();
    });
}

void SimulatedPlayback::arrive() {
    auto item = item_.lock();
    if (!item) return;
    position_ = next_;
    startTime_.reset();
    if (takeDue(facts_.errors)) {
        item->reportFault({2, "simulated", "a passing fault"});
    } else if (takeDue(facts_.stalls)) {
        isWaiting_ = true;
        MainQueue::after(facts_.loadTime, [self = Weak<SimulatedPlayback>(this)] {
            auto playback = self.lock();
            if (!playback) return;
            playback->isWaiting_ = false;
            playback->goOn();
            if (auto item = playback->item_.lock()) item->reportData();
        });
        item->reportStall();
    } else if (position_ >= end()) {
        isPlaying_ = false;
        item->reportEnd();
    } else {
        item->reportPicture();
    }
    if (!startTime_) goOn();
}

bool SimulatedPlayback::takeDue(std::vector<double>& times) const {
    auto due = std::ranges::find(times, position_);
    if (due == times.end()) return false;
    times.erase(due);
    return true;
}

}  // namespace ui
