#pragma once

#include <cmath>
#include <memory>
#include <vector>

#include "platform/input/GestureRecognizer.h"

namespace ui {

// Delivers touches to the view that was hit and to the gesture recognizers on it and its superviews, until one of these
// begins its gesture and takes the touch. Also delivers wheel events.
class TouchDelivery {
public:
    static TouchDelivery& shared();

    Ref<View> viewAt(Point onScreen) const;  // receives new touches and the wheel; null while these are ignored

    Touch& down(Point onScreen);
    void move(Touch& touch, Point onScreen);
    void up(Touch& touch, Point onScreen);
    void cancel(Touch& touch, Point onScreen);
    void wheel(Point onScreen, Point delta);

    // Call when buttons or links in `view` are removed or get another meaning: cancels their touches, which would
    // otherwise trigger the new action. Gesture recognizers keep theirs.
    void cancelPresses(const View& view) const;

    void beginIgnoring() { ++ignoring_; }  // ignores new touches and the wheel until endIgnoring() is called as often
    void endIgnoring() { --ignoring_; }
    double lastTouchTime() const;  // the present time while a view is touched; -INFINITY before the first touch

    // Called by GestureRecognizer. didBegin() takes the touches away from their views and from competing recognizers.
    bool mayBegin(GestureRecognizer& recognizer) const;
    void didBegin(GestureRecognizer& recognizer) const;

private:
    // A touch that is down, and its receivers, which stay the same even if they are moved or removed meanwhile.
    struct Contact {
        Ref<Touch> touch;
        Point onScreen;
        std::vector<Ref<View>> views;                     // the view that was hit and its superviews; may be empty
        std::vector<Ref<GestureRecognizer>> recognizers;  // edge pans first, then from the innermost view outwards
        bool absorbsDoubleTap = false;                    // whether one of the views absorbs double taps
        bool isTaken = false;                             // taken by a recognizer, or absorbed as a second tap
        bool reachesView = false;
    };
    struct RecentTap {
        Point onScreen;
        bool absorbsDoubleTap;
        Ref<Task> timeout;  // pending while another tap would make this a double tap
    };
    using Phase = Touch::Phase;

    std::shared_ptr<Contact> contactOf(const Touch& touch) const;
    std::vector<std::shared_ptr<Contact>> contactsOf(const GestureRecognizer& recognizer) const;
    std::vector<Ref<GestureRecognizer>> competitors(GestureRecognizer& recognizer) const;

    bool isSecondTap(const Contact& contact) const;
    void remember(const Contact& tap);
    static void findRecognizers(Contact& contact);
    static void change(Contact& contact, Phase phase, Point onScreen);
    static void notifyRecognizers(const Contact& contact, void (GestureRecognizer::*event)(Touch&));
    static void notifyView(const Contact& contact, void (Responder::*event)(const Touches&));
    static void takeFromView(Contact& contact);
    void removeContact(const std::shared_ptr<Contact>& contact);

    std::vector<std::shared_ptr<Contact>> contacts_;
    std::vector<RecentTap> recentTaps_;
    int ignoring_ = 0;
    double lastTouchTime_ = -INFINITY;
};

}  // namespace ui
