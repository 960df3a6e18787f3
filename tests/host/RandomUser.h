#pragma once

#include <random>

#include "host/PodcastApp.h"
#include "platform/graphics/Geometry.h"

namespace host {

// Somebody who uses the app at random, always in the same way for the same number. Each step is printed before it is
// taken, so that it is known however the app ends.
class RandomUser {
public:
    static constexpr const char* episode = "episode/owl-hours/6";  // the one they listen to

    RandomUser(unsigned number, PodcastApp& app);

    void takeStep();

private:
    int random(int end) { return int(random_() % unsigned(end)); }
    ui::Point randomPlace();
    void wait();

    void tap();
    void hold();
    void drag();
    void type();
    void listen();
    void openAddress();
    void resizeWindow();
    void changeTextSize();
    void changeDirection();

    std::mt19937 random_;
    PodcastApp& app_;
};

}  // namespace host
