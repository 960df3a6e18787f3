/*
 * Plays made-up media without decoding anything: the position moves with MainQueue's clock, and an
 * event timer wakes at the next stall, error, picture or end. play(), pause() and seek() change
 * the state and then call scheduleNextEvent(), which picks that event; the timer calls
 * reachEvent(), which reports it to the item and schedules again. While startTime_ is set, the
 * time is position_ plus the clock time since then, otherwise position_ itself. Pictures are drawn
 * on request for the current time.
 */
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

// Color bars, and a disc that fills once a second.
Ref<Image> testPicture(Size size, double time) {
    constexpr std::array bars{Color{0.75, 0.75, 0.75}, Color{0.75, 0.75, 0}, Color{0, 0.75, 0.75}, Color{0, 0.75, 0},
                              Color{0.75, 0, 0.75},    Color{0.75, 0, 0},    Color{0, 0, 0.75}};
    constexpr double longestSide = 480;  // in pixels
    // Fits the longer side to 480 pixels: 1920 x 1080 gives a scale of 0.25 and a bitmap of 480 x
    // 270. Very narrow sizes still get one pixel.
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
    // Starting at 5 drops events up to and including 5, while a start of 0 keeps an event at 0.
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
            item->reportFailure({1, "simulated", playback->facts_.failure});
        }
    });
}

SimulatedPlayback::~SimulatedPlayback() {
    if (eventTimer_) eventTimer_->cancel();
}

void SimulatedPlayback::play() {
    isPlaying_ = true;
    scheduleNextEvent();
}

void SimulatedPlayback::pause() {
    isPlaying_ = false;
    scheduleNextEvent();
}

void SimulatedPlayback::seek(double time) {
    position_ = std::clamp(time, 0.0, end());
    // Must come before scheduleNextEvent(), which would otherwise add the time played since
    // startTime_ to the new position.
    startTime_.reset();
    scheduleNextEvent();
    MainQueue::post([item = item_] {
        if (auto shown = item.lock()) shown->reportPicture();
    });
}

double SimulatedPlayback::time() const {
    if (!startTime_) return position_;
    // A late timer must not let the time run past an event that hasn't been reported yet.
    return std::min(position_ + MainQueue::clock()->time() - *startTime_, nextEvent_);
}

double SimulatedPlayback::duration() const {
    return facts_.duration.value_or(std::numeric_limits<double>::quiet_NaN());
}

double SimulatedPlayback::end() const { return facts_.duration.value_or(std::numeric_limits<double>::infinity()); }

Ref<Image> SimulatedPlayback::picture() const {
    if (Rect({}, facts_.size).isEmpty()) return {};
    return testPicture(facts_.size, time());
}

// Starts the timer for the next event, unless playback is paused or stalled.
void SimulatedPlayback::scheduleNextEvent() {
    // Banks the time played so far, while the old startTime_ and nextEvent_ still apply.
    position_ = time();
    startTime_.reset();
    if (eventTimer_) eventTimer_->cancel();
    if (!isPlaying_ || isStalled_) return;

    nextEvent_ = end();
    for (const auto* times : {&facts_.stalls, &facts_.errors}) {
        for (double time : *times) {
            if (time >= position_) nextEvent_ = std::min(nextEvent_, time);
        }
    }
    if (!Rect({}, facts_.size).isEmpty()) {
        // The next multiple of 0.1 after the position: 0.25 gives 0.3. A stall at 0.28 would still
        // come first.
        nextEvent_ = std::min(nextEvent_, (std::floor(position_ * picturesInSecond) + 1) / picturesInSecond);
    }
    startTime_ = MainQueue::clock()->time();
    eventTimer_ = MainQueue::after(nextEvent_ - position_, [self = Weak<SimulatedPlayback>(this)] {
        if (auto playback = self.lock()) playback->reachEvent();
    });
}

void SimulatedPlayback::reachEvent() {
    auto item = item_.lock();
    if (!item) return;
    // Takes the exact planned value instead of the clock's, since removeDue() looks for an equal
    // number.
    position_ = nextEvent_;
    startTime_.reset();
    // Handles one event per call. If an error and a stall share a position, the stall follows by a
    // timer without delay.
    if (removeDue(facts_.errors)) {
        item->reportFault({2, "simulated", "a passing fault"});
    } else if (removeDue(facts_.stalls)) {
        // Blocks scheduleNextEvent() until the load time is over, even if play() or seek() is
        // called meanwhile.
        isStalled_ = true;
        MainQueue::after(facts_.loadTime, [self = Weak<SimulatedPlayback>(this)] {
            auto playback = self.lock();
            if (!playback) return;
            playback->isStalled_ = false;
            playback->scheduleNextEvent();
            if (auto item = playback->item_.lock()) item->reportData();
        });
        item->reportStall();
    } else if (position_ >= end()) {
        isPlaying_ = false;
        item->reportEnd();
    } else {
        item->reportPicture();
    }
    // A report may already have led to play() or seek(), which start the timer themselves.
    if (!startTime_) scheduleNextEvent();
}

bool SimulatedPlayback::removeDue(std::vector<double>& times) const {
    auto due = std::ranges::find(times, position_);
    if (due == times.end()) return false;
    times.erase(due);
    return true;
}

}  // namespace ui
