#include "platform/media/Stream.h"

#include <gst/app/gstappsink.h>
#include <gst/audio/gstaudiobasesink.h>
#include <gst/gst.h>
#include <gst/pbutils/pbutils.h>
#include <malloc.h>

#include <algorithm>
#include <limits>
#include <utility>

#include "platform/base/MainQueue.h"
#include "platform/graphics/Screen.h"
#include "platform/media/StreamPlayback.h"

namespace ui {

namespace {

void startLibrary() { [[maybe_unused]] static const bool isStarted = gst_init_check(nullptr, nullptr, nullptr); }

double toSeconds(gint64 time) { return double(time) / GST_SECOND; }

// The maximum width and height of video frames in pixels. At least 1920, even in a smaller window, since it may grow.
int longestSide() {
    constexpr double ordinary = 1920;
    Size screen = Screen::main().bounds().size();
    return int(std::max(std::max(screen.width, screen.height) * Screen::main().scale(), ordinary));
}

// Replaces the clock of an audio sink. PulseAudio's, also used for PipeWire, runs before a stream first starts, and
// jumps by years after some seeks. Then it stops until the sound catches up, and so would the pipeline that follows it.
// While the original clock is ahead, this one counts real time instead.
struct SoundClock {
    const GstAudioClockGetTimeFunc read;
    const gpointer readData;
    GstElement* const sink;  // owns the clock
    std::mutex mutex;
    GstClockTime time = 0;
    GstClockTime realTime = 0;                  // when get() was last called
    GstClockTime tolerance = 50 * GST_MSECOND;  // how far the original clock may be ahead; more once it was right

    static GstClockTime get(GstClock* clock, gpointer user) {
        auto& self = *static_cast<SoundClock*>(user);
        std::lock_guard lock(self.mutex);
        GstClockTime now = g_get_monotonic_time() * GST_USECOND, last = std::exchange(self.realTime, now);
        GstClockTime reported = self.read(clock, self.readData);
        if (reported == GST_CLOCK_TIME_NONE) return self.time;
        bool isPlaying = GST_STATE(self.sink) == GST_STATE_PLAYING;
        GstClockTime counted = self.time + (isPlaying ? now - last : 0);
        if (reported >= counted + self.tolerance) return self.time = counted;
        if (isPlaying) self.tolerance = GST_SECOND;
        return self.time = reported;
    }
};

void steadyClock(GstElement*, GstElement* sink, gpointer) {
    if (!GST_IS_AUDIO_BASE_SINK(sink)) return;
    auto* clock = GST_AUDIO_CLOCK(GST_AUDIO_BASE_SINK(sink)->provided_clock);
    clock->user_data = new SoundClock{clock->func, clock->user_data, sink};
    clock->func = SoundClock::get;
    clock->destroy_notify = [](gpointer user) { delete static_cast<SoundClock*>(user); };
}

}  // namespace

Stream::Stream(StreamPlayback& playback) : playback_(playback) {}

std::shared_ptr<Stream> Stream::open(const Url& url, StreamPlayback& playback) {
    std::shared_ptr<Stream> stream(new Stream(playback));
    stream->queue_->async([stream, url, side = longestSide()] { stream->start(url, side); });
    return stream;
}

void Stream::close() {
    perform([this] { stop(); });
}

void Stream::setPlaying(bool isPlaying) {
    perform([=, this] {
        isPlaying_ = isPlaying;
        followState();
    });
}

void Stream::seek(int number, double time) {
    perform([=, this] {
        lastSeek_ = number;
        if (!canSeek()) return time > 0 ? continuePlaying() : restart();
        isSeeking_ = true;
        isDelayed_ = isPlaying_;
        auto flags = GstSeekFlags(GST_SEEK_FLAG_FLUSH | GST_SEEK_FLAG_ACCURATE);
        if (!gst_element_seek_simple(player_, GST_FORMAT_TIME, flags, gint64(time * GST_SECOND))) return restart();
        followState();
    });
}

// Uses a tiny volume instead of 0: at 0 the audio sink writes nothing, and later plays all that it has skipped at once.
void Stream::setVolume(double volume) {
    constexpr double inaudible = 1e-6;
    perform([=, this] { g_object_set(volume_, "volume", std::max(volume, inaudible), nullptr); });
}

void Stream::perform(std::function<void()> work) {
    queue_->async([self = shared_from_this(), work = std::move(work)] {
        if (self->player_) work();
    });
}

void Stream::notify(std::function<void(StreamPlayback&)> report) {
    MainQueue::post([playback = playback_, report = std::move(report)] {
        if (auto receiver = playback.lock()) report(*receiver);
    });
}

// Work on the worker queue.

void Stream::start(const Url& url, int longestSide) {
    startLibrary();
    player_ = gst_element_factory_make("playbin", nullptr);
    GstElement* pictures = gst_element_factory_make("appsink", nullptr);
    // playbin's own volume is that of the sound server, which saves it for this program, even if it is 0.
    GstElement* sound = gst_parse_bin_from_description("volume name=volume ! autoaudiosink", true, nullptr);
    if (!player_ || !pictures || !sound) return fail({0, "GStreamer", "Its base plugins are missing"});
    gst_object_ref_sink(player_);
    volume_ = gst_bin_get_by_name(GST_BIN(sound), "volume");

    constexpr gint64 mostLate = 20 * GST_MSECOND;  // more delayed frames are dropped, to keep video and sound in sync
    GstCaps* format = gst_caps_from_string("video/x-raw, format=BGRx, pixel-aspect-ratio=1/1");
    g_object_set(pictures, "caps", format, "max-buffers", 1, "drop", TRUE, "qos", TRUE, "max-lateness", mostLate,
                 nullptr);
    gst_caps_unref(format);
    GstAppSinkCallbacks callbacks{};
    callbacks.new_preroll = [](GstAppSink* sink, gpointer stream) {
        static_cast<Stream*>(stream)->show(gst_app_sink_pull_preroll(sink));
        return GST_FLOW_OK;
    };
    callbacks.new_sample = [](GstAppSink* sink, gpointer stream) {
        static_cast<Stream*>(stream)->show(gst_app_sink_pull_sample(sink));
        return GST_FLOW_OK;
    };
    gst_app_sink_set_callbacks(GST_APP_SINK(pictures), &callbacks, this, nullptr);

    // Scales the video down to `longestSide`, then rotates it as recorded by the camera, since rotating is slow.
    std::string range = "[1, " + std::to_string(longestSide) + "]";
    std::string steps = "videoscale ! capsfilter caps=\"video/x-raw, width=" + range + ", height=" + range +
                        ", pixel-aspect-ratio=1/1\" ! videoflip video-direction=auto";
    GstElement* filter = gst_parse_bin_from_description(steps.c_str(), true, nullptr);
    constexpr int videoAndSound = 1 | 2;
    g_object_set(player_, "uri", url.text().c_str(), "video-sink", pictures, "video-filter", filter, "audio-sink",
                 sound, "flags", videoAndSound, nullptr);

    g_signal_connect(player_, "element-setup", G_CALLBACK(steadyClock), nullptr);

    GstBus* bus = gst_element_get_bus(player_);
    auto takeMessage = [](GstBus*, GstMessage* message, gpointer user) {
        auto* stream = static_cast<Stream*>(user);
        std::shared_ptr<GstMessage> kept(message, gst_message_unref);
        stream->perform([=, restarts = stream->restarts_.load()] {
            if (restarts == stream->restarts_) stream->handle(*kept);
        });
        return GST_BUS_DROP;
    };
    gst_bus_set_sync_handler(bus, takeMessage, this, nullptr);
    gst_object_unref(bus);
    gst_element_set_state(player_, GST_STATE_PAUSED);
}

void Stream::stop() {
    gst_element_set_state(player_, GST_STATE_NULL);
    gst_clear_object(&player_);
    gst_clear_object(&volume_);
    malloc_trim(0);  // otherwise many megabytes of the decoders stay allocated
}

void Stream::handle(GstMessage& message) {
    switch (GST_MESSAGE_TYPE(&message)) {
        case GST_MESSAGE_ASYNC_DONE:
            return settle();
        case GST_MESSAGE_STATE_CHANGED: {
            GstState state;
            gst_message_parse_state_changed(&message, nullptr, &state, nullptr);
            bool isFromPlayer = GST_MESSAGE_SRC(&message) == GST_OBJECT(player_);
            if (isFromPlayer && state == GST_STATE_PLAYING)
                notify([](StreamPlayback& playback) { playback.didMove(); });
            return;
        }
        case GST_MESSAGE_DURATION_CHANGED:
            return notify([length = length()](StreamPlayback& playback) { playback.didMeasure(length); });
        case GST_MESSAGE_EOS:
            return notify([seek = lastSeek_](StreamPlayback& playback) { playback.didEnd(seek); });
        case GST_MESSAGE_BUFFERING: {
            int percent = 0;
            gst_message_parse_buffering(&message, &percent);
            bool isWaiting = percent < 100;
            if (isWaiting == std::exchange(isWaiting_, isWaiting)) return;
            followState();
            return notify([isWaiting](StreamPlayback& playback) { playback.didWait(isWaiting); });
        }
        case GST_MESSAGE_CLOCK_LOST:
            gst_element_set_state(player_, GST_STATE_PAUSED);
            return followState();
        case GST_MESSAGE_LATENCY:
            gst_bin_recalculate_latency(GST_BIN(player_));
            return;
        case GST_MESSAGE_ERROR: {
            GError* error = nullptr;
            gst_message_parse_error(&message, &error, nullptr);
            fail(*error);
            return g_error_free(error);
        }
        default:
            return;
    }
}

void Stream::followState() {
    bool moves = isPlaying_ && !isWaiting_ && !isDelayed_;
    gst_element_set_state(player_, moves ? GST_STATE_PLAYING : GST_STATE_PAUSED);
}

// Some servers don't send the file's length, or only send whole files.
bool Stream::canSeek() {
    if (refusesRanges_) return false;
    GstQuery* query = gst_query_new_seeking(GST_FORMAT_TIME);
    gboolean canSeek = TRUE;
    if (gst_element_query(player_, query)) gst_query_parse_seeking(query, nullptr, &canSeek, nullptr, nullptr);
    gst_query_unref(query);
    return canSeek;
}

void Stream::restart() {
    gst_element_set_state(player_, GST_STATE_READY);
    ++restarts_;
    isSeeking_ = false;
    followState();
}

void Stream::continuePlaying() {
    settle();
    if (GST_STATE(player_) == GST_STATE_PLAYING) notify([](StreamPlayback& playback) { playback.didMove(); });
}

void Stream::settle() {
    hasOpened_ = true;
    isSeeking_ = false;
    if (isDelayed_) delayPlaying();
    gint64 position = 0;
    gst_element_query_position(player_, GST_FORMAT_TIME, &position);
    notify([=, seek = lastSeek_, length = length()](StreamPlayback& playback) {
        playback.didMeasure(length);
        playback.didSettle(seek, toSeconds(position));
    });
}

// Delays playback after a seek: if more seeks follow soon, each start in between would put the sound further behind the
// video. Seeks of paused or ended streams are not delayed, as during a drag in PlayerViewController or in a loop.
void Stream::delayPlaying() {
    constexpr double timeToNextSeek = 0.2;
    MainQueue::after(timeToNextSeek, [self = shared_from_this(), seek = lastSeek_] {
        self->perform([stream = self.get(), seek] {
            if (seek != stream->lastSeek_) return;
            stream->isDelayed_ = false;
            stream->followState();
        });
    });
}

double Stream::length() const {
    gint64 duration = 0;
    bool isKnown = gst_element_query_duration(player_, GST_FORMAT_TIME, &duration) && duration > 0;
    return isKnown ? toSeconds(duration) : std::numeric_limits<double>::quiet_NaN();
}

// Range requests are sent after a seek, and after the connection broke. If the server refuses them after a seek, the
// stream restarts from its beginning.
void Stream::fail(const GError& error) {
    bool refusesParts = g_error_matches(&error, GST_RESOURCE_ERROR, GST_RESOURCE_ERROR_SEEK);
    if (refusesParts && isSeeking_) {
        refusesRanges_ = true;
        return restart();
    }
    const char* reason = refusesParts && hasOpened_ ? "The connection broke" : error.message;
    fail({error.code, g_quark_to_string(error.domain), reason});
}

void Stream::fail(PlayerItem::ErrorLogEntry reason) {
    if (player_) stop();
    notify([reason = std::move(reason)](StreamPlayback& playback) { playback.didFail(reason); });
}

// Called on a thread of GStreamer. If the main thread is slow, it gets only the latest frame.
void Stream::show(GstSample* sample) {
    if (!sample) return;
    int width = 0, height = 0;
    const GstStructure* format = gst_caps_get_structure(gst_sample_get_caps(sample), 0);
    gst_structure_get_int(format, "width", &width);
    gst_structure_get_int(format, "height", &height);
    auto pixels = make<Bitmap>(width, height, Bitmap::Format::opaque);
    size_t rowSize = size_t(width) * sizeof(std::uint32_t);
    GstBuffer* buffer = gst_sample_get_buffer(sample);
    for (int y = 0; y < pixels->height(); ++y) gst_buffer_extract(buffer, y * rowSize, pixels->row(y), rowSize);
    gst_sample_unref(sample);

    std::lock_guard lock(mutex_);
    bool isAnnounced = newest_ != nullptr;
    newest_ = make<Image>(Image::Content{.bitmap = pixels, .isVideoFrame = true});
    if (isAnnounced) return;
    notify([self = shared_from_this()](StreamPlayback& playback) { playback.didShow(self->takeNewest()); });
}

Ref<Image> Stream::takeNewest() {
    std::lock_guard lock(mutex_);
    return std::exchange(newest_, nullptr);
}

MediaFacts Stream::examine(const Url& url) {
    startLibrary();
    constexpr GstClockTime longest = 15 * GST_SECOND;
    WorkerQueue::Waiting waiting;
    GError* error = nullptr;
    GstDiscoverer* discoverer = gst_discoverer_new(longest, nullptr);
    GstDiscovererInfo* info = gst_discoverer_discover_uri(discoverer, url.text().c_str(), &error);
    GstDiscovererResult result = info ? gst_discoverer_info_get_result(info) : GST_DISCOVERER_ERROR;

    MediaFacts facts;
    facts.isPlayable = result == GST_DISCOVERER_OK;
    if (facts.isPlayable) {
        GstClockTime duration = gst_discoverer_info_get_duration(info);
        if (GST_CLOCK_TIME_IS_VALID(duration) && duration > 0) facts.duration = toSeconds(duration);
    } else if (result == GST_DISCOVERER_TIMEOUT || (error && error->domain == GST_RESOURCE_ERROR)) {
        facts.failedKeys = {std::string(UrlAsset::durationKey), std::string(UrlAsset::playableKey)};
    }
    if (info) gst_discoverer_info_unref(info);
    g_clear_error(&error);
    g_object_unref(discoverer);
    return facts;
}

}  // namespace ui
