#pragma once

#include <functional>

#include "platform/media/PlayerItem.h"

namespace ui {

// Plays one item at a time, with sound unless it is muted. Only one player is heard: one that begins to sound pauses
// the other. A player without an item costs nothing, and one that is released stops.
class Player : public Object {
public:
    Player();
    explicit Player(const Url& url);  // holds its item at once
    ~Player() override;

    const Observable<double>& rate() const { return rate_; }  // 1 from play() on, also while the item loads; else 0
    Ref<Error> error() const;                                 // of the present item

    bool isMuted() const { return isMuted_; }
    void setMuted(bool isMuted);

    Ref<PlayerItem> currentItem() const;
    void setCurrentItem(Ref<PlayerItem> item);

    void play();
    void pause();
    void seek(double time);

    // Once a frame while it plays.
    [[nodiscard]] Subscription observeTime(std::function<void(double seconds)> handler);
    // Each time playback gets there, the very end included. Empty when the time is not finite.
    [[nodiscard]] Subscription observeReaching(double time, std::function<void()> handler);

private:
    Observable<double> rate_;
    bool isMuted_ = false;
};

}  // namespace ui
