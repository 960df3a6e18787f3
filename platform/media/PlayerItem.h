#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Observable.h"
#include "platform/media/UrlAsset.h"

namespace ui {

class Playback;
class Player;

// One asset as a player plays it. It loads once a player holds it.
class PlayerItem : public Object {
public:
    enum class Status { unknown = 0, ready, failed };

    struct ErrorLogEntry {
        int code = 0;
        std::string domain;
        std::optional<std::string> comment;

        bool operator==(const ErrorLogEntry&) const = default;
    };

    // Posted by the item, which is their sender.
    static constexpr const char* didPlayToEnd = "PlayerItem.didPlayToEnd";
    static constexpr const char* didStall = "PlayerItem.didStall";
    static constexpr const char* failedToPlayToEnd = "PlayerItem.failedToPlayToEnd";
    static constexpr const char* newErrorLogEntry = "PlayerItem.newErrorLogEntry";

    explicit PlayerItem(Ref<UrlAsset> asset);
    ~PlayerItem() override;

    const Ref<UrlAsset>& asset() const { return asset_; }
    const Observable<Status>& status() const { return status_; }
    const Observable<bool>& likelyToKeepUp() const { return likelyToKeepUp_; }
    const Observable<bool>& bufferEmpty() const { return bufferEmpty_; }

    double currentTime() const;  // reads the new time right after a seek
    double duration() const;     // not a number while unknown

    // Before it has loaded: where it will start. The completion comes in a later turn.
    void seek(double time, std::function<void()> completion = nullptr);

    const std::vector<ErrorLogEntry>& errorLog() const { return errorLog_; }

private:
    friend class Player;
    friend class SimulatedPlayback;
    friend class StreamPlayback;

    // By its player.
    void load(Player& player);
    void unload();  // keeps the position

    // By its playback, on the main thread and never inside a call.
    void reportReady();
    void reportPicture();  // another one
    void reportStall();
    void reportData();  // the stall is over
    void reportEnd();
    void reportFault(ErrorLogEntry entry);    // that passes
    void reportFailure(ErrorLogEntry entry);  // that ends it

    void later(void (PlayerItem::*step)());
    void start();
    void show();

    const Ref<UrlAsset> asset_;
    Observable<Status> status_;
    Observable<bool> likelyToKeepUp_, bufferEmpty_;
    std::vector<ErrorLogEntry> errorLog_;
    Ref<Error> error_;

    Weak<Player> player_;     // that holds it
    Ref<Playback> playback_;  // as long as a player does
    double position_ = 0;     // without one
    bool hasStarted_ = false, isShown_ = false;
};

}  // namespace ui
