#include "platform/media/StreamPlayback.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"
#include "platform/media/AudioOutput.h"
#include "platform/media/Stream.h"

namespace ui {

StreamPlayback::StreamPlayback(PlayerItem& item, double start)
    : item_(item),
      stream_(Stream::open(item.asset()->url(), *this)),
      duration_(std::numeric_limits<double>::quiet_NaN()),
      position_(start),
      mustSeek_(start > 0) {
    volumeChange_ =
        NotificationCenter::main().observe(AudioOutput::didChange, [this](const Notification&) { updateVolume(); });
    updateVolume();
}

StreamPlayback::~StreamPlayback() { stream_->close(); }

void StreamPlayback::play() {
    if (!std::exchange(isPlaying_, true)) stream_->setPlaying(true);
}

void StreamPlayback::pause() {
    holdPosition();
    if (std::exchange(isPlaying_, false)) stream_->setPlaying(false);
}

void StreamPlayback::seek(double time) {
    position_ = std::isnan(duration_) ? time : std::min(time, duration_);
    startTime_.reset();
    mustSeek_ = true;
    if (!isSettling_) sendSeek();
}

// Sends one seek at a time, so that each shows a video frame while the user drags on the seek bar.
void StreamPlayback::sendSeek() {
    mustSeek_ = false;
    isSettling_ = true;
    stream_->seek(++seeks_, position_);
}

// The stream reports its end with a delay, during which the time stays at the duration. If playback continues for
// longer, the duration was wrong.
double StreamPlayback::time() const {
    if (!startTime_) return position_;
    constexpr double latest = 0.5;
    double time = position_ + MainQueue::clock()->time() - *startTime_;
    return time > duration_ && time < duration_ + latest ? duration_ : time;
}

void StreamPlayback::holdPosition() {
    position_ = time();
    startTime_.reset();
}

void StreamPlayback::setMuted(bool isMuted) {
    isMuted_ = isMuted;
    updateVolume();
}

void StreamPlayback::updateVolume() { stream_->setVolume(isMuted_ ? 0 : AudioOutput::volume()); }

// Reports of the stream.

void StreamPlayback::didSettle(int seek, double position) {
    if (seek != seeks_) return;
    if (mustSeek_) return sendSeek();
    isSettling_ = false;
    position_ = position;
    if (startTime_) startTime_ = MainQueue::clock()->time();
    reportReady();
}

void StreamPlayback::reportReady() {
    if (isReady_ || isSettling_ || isWaiting_) return;
    isReady_ = true;
    if (auto item = item_.lock()) item->reportReady();
}

void StreamPlayback::didMove() {
    if (isPlaying_ && !startTime_) startTime_ = MainQueue::clock()->time();
}

void StreamPlayback::didWait(bool isWaiting) {
    isWaiting_ = isWaiting;
    if (isWaiting) holdPosition();
    if (!isReady_) return reportReady();
    if (auto item = item_.lock()) isWaiting ? item->reportStall() : item->reportData();
}

void StreamPlayback::didEnd(int seek) {
    if (seek != seeks_ || isSettling_ || !isPlaying_) return;
    holdPosition();
    // The video may end this much earlier than the sound. If it ends even earlier, the file is truncated.
    constexpr double lastPicture = 0.25;
    if (std::isnan(duration_) || position_ > duration_) duration_ = position_;
    if (duration_ - position_ < lastPicture) position_ = duration_;
    if (auto item = item_.lock()) item->reportEnd();
}

void StreamPlayback::didShow(Ref<Image> picture) {
    picture_ = std::move(picture);
    if (auto item = item_.lock()) item->reportPicture();
}

void StreamPlayback::didFail(PlayerItem::ErrorLogEntry entry) {
    holdPosition();
    if (auto item = item_.lock()) item->reportFailure(std::move(entry));
}

}  // namespace ui
