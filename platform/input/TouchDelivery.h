#pragma once

#include <cmath>
#include <memory>
#include <vector>

#include "platform/input/GestureRecognizer.h"

namespace ui {

// Brings touches and the wheel from the screen to the views, and settles who gets them: the view that was hit, or one
// of the recognisers on it and around it.
class TouchDelivery {
public:
    static TouchDelivery& shared();

    Touch& down(Point onScreen);
    void move(Touch& touch, Point onScreen);
    void up(Touch& touch, Point onScreen);
    void cancel(Touch& touch, Point onScreen);
    void wheel(Point onScreen, Point delta);

    // Buttons and links in there hear no more of their touches: they are about to stand for something else. Recognisers
    // go on, and so does whoever lies around.
    void endPresses(const View& place) const;

    void beginIgnoring() { ++ignoring_; }
    void endIgnoring() { --ignoring_; }
    double lastTouchTime() const;  // now while a view or recogniser follows one, at first long ago

    // For recognisers: whether one may begin, and what follows from it. It takes its touches away from everybody else.
    bool mayBegin(GestureRecognizer& recognizer) const;
    void didBegin(GestureRecognizer& recognizer) const;

private:
    // A touch that is down, and who gets it, wherever they are by now.
    struct Contact {
        Ref<Touch> touch;
        Point onScreen;
        std::vector<Ref<View>> views;                     // the one that was hit, then those around it, the window last
        std::vector<Ref<GestureRecognizer>> recognizers;  // from the inside out
        bool meansOnce = false;                           // as it is on something that buys or deletes
        bool isTaken = false;                             // by a recogniser, or as the second of a double tap
        bool reachesView = false;
    };
    struct RecentTap {
        Point onScreen;
        bool meansOnce;
        Ref<Task> time;  // pending for as long as a double tap takes
    };
    using Phase = Touch::Phase;

    std::shared_ptr<Contact> contactOf(const Touch& touch) const;
    std::vector<std::shared_ptr<Contact>> contactsOf(const GestureRecognizer& recognizer) const;
    std::vector<Ref<GestureRecognizer>> competitors(GestureRecognizer& recognizer) const;

    bool isSecondTap(const Contact& contact) const;
    void remember(const Contact& tap);
    static void findRecognizers(Contact& contact);
    static void change(Contact& contact, Phase phase, Point onScreen);
    static void tellRecognizers(const Contact& contact, void (GestureRecognizer::*event)(Touch&));
    static void tellView(const Contact& contact, void (Responder::*event)(const Touches&));
    static void takeFromView(Contact& contact);
    void letGo(const std::shared_ptr<Contact>& contact);

    std::vector<std::shared_ptr<Contact>> contacts_;
    std::vector<RecentTap> recentTaps_;
    int ignoring_ = 0;
    double lastTouchTime_ = -INFINITY;
};

}  // namespace ui
