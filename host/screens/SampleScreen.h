#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/views/Window.h"

namespace host {

// A screen of the sample app to look at. Each of its pictures is made in a window of its own.
struct SampleScreen {
    static constexpr ui::Size phone{375, 667}, tablet{768, 1024}, wideTablet{1024, 768};

    // What somebody does there. Every step gives a further picture, named after it.
    struct Step {
        std::string name;
        std::function<void(ui::Window&)> act;
    };

    std::string name;
    std::function<void(ui::Window&)> open;
    std::vector<Step> steps = {};
    std::function<void()> close = {};  // ends what lives beside the window
    std::vector<ui::Size> sizes = {phone, tablet, wideTablet};
    std::vector<ui::ContentSizeCategory> textSizes = {};  // beside the usual one; on the phone
    bool readsBothWays = false;                           // also drawn from right to left; on the phone
};

// Scrolls the longest page in the window to this part of its way.
SampleScreen::Step scrolledTo(std::string name, double part);

std::vector<SampleScreen> sampleScreens();

// The app itself, as somebody uses it who goes from page to page.
std::vector<SampleScreen> appScreens();

// The groups it is made of, each in a file of its own.
std::vector<SampleScreen> specimenScreens();
std::vector<SampleScreen> viewsScreens();
std::vector<SampleScreen> cellScreens();
std::vector<SampleScreen> headersScreens();
std::vector<SampleScreen> pagesScreens();
std::vector<SampleScreen> dialogsScreens();
std::vector<SampleScreen> shelvesScreens();
std::vector<SampleScreen> servicesScreens();

}  // namespace host
