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

// A file or an address that GStreamer plays. Its calls return at once: opening, seeking and stopping take their time
// and happen on a worker queue. What comes of them is told to the playback, on the main thread.
class Stream : public std::enable_shared_from_this<Stream> {
public:
    static std::shared_ptr<Stream> open(const Url& url, StreamPlayback& playback);
    void close();  // for good

    void setPlaying(bool isPlaying);
    void seek(int number, double time);
    void setVolume(double volume);

    static MediaFacts examine(const Url& url);  // on a worker: what there is to play

private:
    explicit Stream(StreamPlayback& playback);

    void perform(std::function<void()> work);  // on the worker queue, unless it was closed by then
    void tell(std::function<void(StreamPlayback&)> report);

    // On the worker queue.
    void start(const Url& url, int longestSide);
    void stop();
    void handle(GstMessage& message);
    void followState();
    bool canSeek();
    void beginAnew();
    void playOn();
    void settle();
    void rest();
    double length() const;
    void fail(const GError& error);
    void fail(PlayerItem::ErrorLogEntry reason);

    void show(GstSample* sample);
    Ref<Image> takeNewest();

    const Weak<StreamPlayback> playback_;
    const Ref<WorkerQueue> queue_ = make<WorkerQueue>("ui.Stream", WorkerQueue::serial);
    GstElement* player_ = nullptr;
    GstElement* volume_ = nullptr;  // of its sound
    bool isPlaying_ = false, isWaiting_ = false;
    bool hasOpened_ = false, isSeeking_ = false;
    bool isResting_ = false;    // stands still after a seek, though it plays
    bool isWholeOnly_ = false;  // its server has refused to send a part of it
    int lastSeek_ = 0;
    std::atomic<int> run_ = 0;  // what is told of a former one no longer counts

    std::mutex mutex_;
    Ref<Image> newest_;  // on its way to the main thread
};

}  // namespace ui
