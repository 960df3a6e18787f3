#pragma once

#include <random>

#include "host/PodcastApp.h"
#include "platform/graphics/Geometry.h"

namespace host {

// Uses the app at random. The same number always results in the same steps. Prints each step before it is performed, so
// that it is known after a crash.
class RandomUser {
public:
    static constexpr const char* episode = "episode/owl-hours/6";  // played by listen()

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
