#pragma once

#include <functional>

#include "platform/graphics/Image.h"
#include "platform/media/PlayerItem.h"

namespace ui {

class DisplayLink;

// Plays one item at a time, with sound unless it is muted. Only one player is heard: one that begins to sound pauses
// the other. A player without an item costs nothing, and one that is released stops.
class Player : public Object {
public:
    Player();
    explicit Player(const Url& url);  // holds its item at once
    ~Player() override;

    const Observable<double>& rate() const { return rate_; }  // 1 from play() on, also while its item loads; else 0
    Ref<Error> error() const;                                 // of the present item

    bool isMuted() const { return isMuted_; }
    void setMuted(bool isMuted);

    const Ref<PlayerItem>& currentItem() const { return item_; }
    void setCurrentItem(Ref<PlayerItem> item);                          // goes on playing, unless there is none
    const Observable<Ref<Image>>& picture() const { return picture_; }  // what its layers show; none before it is ready

    void play();  // without an item, or after its error, nothing happens; after its end, seek first
    void pause();
    void seek(double time);
    // For a finger that looks for a place: as long as this lasts, the item neither moves on nor ends. The rate stays.
    [[nodiscard]] Subscription keepStill();

    // Once a frame while it plays.
    [[nodiscard]] Subscription observeTime(std::function<void(double seconds)> handler);
    // Each time playback gets there, the very end included. Empty when the time is not finite.
    [[nodiscard]] Subscription observeReaching(double time, std::function<void()> handler);

private:
    friend class PlayerItem;

    void setRate(double rate);
    void pauseOther();

    void follow();

    void watchFrames();
    void pass(double time);
    void didSeek(double time);

    Ref<PlayerItem> item_;
    Observable<double> rate_;
    Observable<Ref<Image>> picture_;
    bool isMuted_ = false;
    int keepers_ = 0;  // that want it to stand still

    HandlerList<double, double> passing_;  // from a time, up to another
    double passed_ = 0;                    // they have been told up to here
    Ref<DisplayLink> frames_;              // made for the first who observes
};

}  // namespace ui
