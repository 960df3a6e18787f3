#pragma once

#include <functional>

#include "platform/graphics/Image.h"
#include "platform/media/PlayerItem.h"

namespace ui {

class DisplayLink;

// Plays an item until the player is released. Only one player is audible: starting or unmuting another pauses it.
class Player : public Object {
public:
    Player();
    explicit Player(const Url& url);  // with a new item for the URL
    ~Player() override;

    const Observable<double>& rate() const { return rate_; }  // 1 after play(), even while the item is loading, else 0
    Ref<Error> error() const;                                 // why the current item failed, else null

    bool isMuted() const { return isMuted_; }
    void setMuted(bool isMuted);

    const Ref<PlayerItem>& currentItem() const { return item_; }
    void setCurrentItem(Ref<PlayerItem> item);                          // keeps the rate, unless `item` is null
    const Observable<Ref<Image>>& picture() const { return picture_; }  // the current video frame; null until ready

    void play();  // no-op without an item or if it has failed; at the end of the item, seek first
    void pause();
    void seek(double time);
    // For scrubbing: while the subscription exists, playback is paused and cannot end, but rate() stays the same.
    [[nodiscard]] Subscription holdPlayback();

    // Calls the handler once per display frame during playback.
    [[nodiscard]] Subscription observeTime(std::function<void(double seconds)> handler);
    // Calls the handler each time playback reaches this time, which may be the end. No-op if the time is not finite.
    [[nodiscard]] Subscription observeReaching(double time, std::function<void()> handler);

private:
    friend class PlayerItem;

    void setRate(double rate);
    void pauseAudiblePlayer();

    void follow();

    void watchFrames();
    void reportTime(double time);
    void didSeek(double time);

    Ref<PlayerItem> item_;
    Observable<double> rate_;
    Observable<Ref<Image>> picture_;
    bool isMuted_ = false;
    int holds_ = 0;  // existing subscriptions of holdPlayback()

    HandlerList<double, double> timeHandlers_;  // called with the previous and the current time
    double reportedTime_ = 0;                   // timeHandlers_ were called up to this time; reset by didSeek()
    Ref<DisplayLink> frames_;                   // null until the time is observed
};

}  // namespace ui
