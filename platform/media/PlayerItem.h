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

// The playback state of an asset. Loads when it is assigned to a player.
class PlayerItem : public Object {
public:
    enum class Status { unknown = 0, ready, failed };

    struct ErrorLogEntry {
        int code = 0;
        std::string domain;
        std::optional<std::string> comment;

        bool operator==(const ErrorLogEntry&) const = default;
    };

    // Notifications with the item as the sender.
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

    double currentTime() const;  // after seek(), this is the new time at once
    double duration() const;     // NaN while unknown

    // Before the item has loaded, this sets the start time. The completion is called asynchronously.
    void seek(double time, std::function<void()> completion = nullptr);

    const std::vector<ErrorLogEntry>& errorLog() const { return errorLog_; }

private:
    friend class Player;
    friend class SimulatedPlayback;
    friend class StreamPlayback;

    // Called by the player.
    void load(Player& player);
    void unload();  // retains the current time

    // Called by the playback, asynchronously and on the main thread.
    void reportReady();
    void reportPicture();  // there is a new video frame
    void reportStall();
    void reportData();  // a stall has ended
    void reportEnd();
    void reportFault(ErrorLogEntry entry);    // playback continues
    void reportFailure(ErrorLogEntry entry);  // playback has ended

    void runNextTurn(void (PlayerItem::*step)());
    void start();
    void show();

    const Ref<UrlAsset> asset_;
    Observable<Status> status_;
    Observable<bool> likelyToKeepUp_, bufferEmpty_;
    std::vector<ErrorLogEntry> errorLog_;
    Ref<Error> error_;

    Weak<Player> player_;     // the player that this item is assigned to
    Ref<Playback> playback_;  // null unless assigned to a player
    double position_ = 0;     // the current time while there is no playback
    bool hasStarted_ = false, isShown_ = false;
};

}  // namespace ui
