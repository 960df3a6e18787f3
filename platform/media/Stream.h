#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>

#include "platform/base/Url.h"
#include "platform/base/WorkerQueue.h"
#include "platform/graphics/Image.h"
#include "platform/media/MediaCatalogue.h"
#include "platform/media/PlayerItem.h"

using GError = struct _GError;
using GstElement = struct _GstElement;
using GstMessage = struct _GstMessage;
using GstSample = struct _GstSample;

namespace ui {

class StreamPlayback;

// Plays a file or URL by GStreamer. The functions return at once, since opening, seeking and stopping can take long:
// they work on a worker queue and report to the playback on the main thread.
class Stream : public std::enable_shared_from_this<Stream> {
public:
    static std::shared_ptr<Stream> open(const Url& url, StreamPlayback& playback);
    void close();  // permanently

    void setPlaying(bool isPlaying);
    void seek(int number, double time);
    void setVolume(double volume);

    static MediaFacts examine(const Url& url);  // call on a worker, since this waits for the server

private:
    explicit Stream(StreamPlayback& playback);

    void perform(std::function<void()> work);  // calls `work` on the worker queue unless the stream is closed by then
    void notify(std::function<void(StreamPlayback&)> report);

    // Called on the worker queue.
    void start(const Url& url, int longestSide);
    void stop();
    void handle(GstMessage& message);
    void followState();
    bool canSeek();
    void restart();
    void continuePlaying();
    void settle();
    void delayPlaying();
    double length() const;
    void fail(const GError& error);
    void fail(PlayerItem::ErrorLogEntry reason);

    void show(GstSample* sample);
    Ref<Image> takeNewest();

    const Weak<StreamPlayback> playback_;
    const Ref<WorkerQueue> queue_ = make<WorkerQueue>("ui.Stream", WorkerQueue::serial);
    GstElement* player_ = nullptr;
    GstElement* volume_ = nullptr;
    bool isPlaying_ = false, isWaiting_ = false;
    bool hasOpened_ = false, isSeeking_ = false;
    bool isDelayed_ = false;      // paused for a moment after a seek, although isPlaying_
    bool refusesRanges_ = false;  // the server refuses range requests, so seeking is impossible
    int lastSeek_ = 0;
    std::atomic<int> restarts_ = 0;  // number of restarts; messages from before the last one are ignored

    std::mutex mutex_;
    Ref<Image> newest_;  // the latest video frame until the main thread takes it
};

}  // namespace ui
