#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/views/Window.h"

namespace host {

// A screen of the sample app to look at. Each of its pictures is made in a window of its own.
struct SampleScreen {
    static constexpr ui::Size phone{375, 667}, tablet{768, 1024}, wideTablet{1024, 768};
    static constexpr ui::Size smallWindow{500, 800}, largeWindow{1920, 1080};  // on a desktop

    static constexpr double timeToSettle = 2;  // what is loaded has come, and what moved has arrived

    using Act = std::function<void(ui::Window&)>;

    // What somebody does there. Every step gives a further picture, named after it.
    struct Step {
        std::string name;
        Act act;
        double seconds = timeToSettle;  // until the picture is taken
    };

    std::string name;
    std::function<void(ui::Window&)> open;
    std::vector<Step> steps = {};
    std::function<void()> close = {};  // ends what lives beside the window
    std::vector<ui::Size> sizes = {phone, tablet, wideTablet, smallWindow, largeWindow};
    std::vector<ui::ContentSizeCategory> textSizes = {};  // beside the usual one; on the phone
    bool readsBothWays = false;                           // also drawn from right to left; on the phone
};

// Scrolls the longest page in the window to this part of its way.
SampleScreen::Step scrolledTo(std::string name, double part);

// Scrolls it down until this text stands at its top, as far as it goes.
SampleScreen::Step scrolledToText(std::string name, std::string text);

// A finger on what has this text, or this meaning for those who cannot see it.
SampleScreen::Act tapping(std::string text);
SampleScreen::Act tappingFurtherDown(const std::string& text);  // where the page has to be scrolled first
SampleScreen::Act pressing(std::string text);                   // until something happens
SampleScreen::Act typing(std::string text);  // into the field that is edited; at the end of a line comes the return key

SampleScreen::Act inOrder(std::vector<SampleScreen::Act> acts);  // with some time after each

SampleScreen::Act findingInStore(std::string term);  // what the store has besides podcasts

// Where the middle of what has this text is. It must be in sight.
ui::Point placeOf(const std::string& text);

// The views of a kind inside a view, each before its subviews.
template <class Kind>
std::vector<Kind*> viewsIn(const ui::View& view) {
    std::vector<Kind*> found;
    for (const auto& subview : view.subviews()) {
        if (auto* wanted = dynamic_cast<Kind*>(subview.get())) found.push_back(wanted);
        for (Kind* inner : viewsIn<Kind>(*subview)) found.push_back(inner);
    }
    return found;
}

void wait(ui::Window&);  // does nothing, for steps in which only time passes
void tap(ui::Point point);
void drag(ui::Point from, ui::Point to);  // by a finger, in a third of a second

// About this point, towards what was read before, so that what follows comes into sight.
void dragOn(const ui::Window& window, ui::Point middle, double way = 200);

std::vector<SampleScreen> sampleScreens();

// The groups it is made of, each in a file of its own.
std::vector<SampleScreen> accountScreens();
std::vector<SampleScreen> appScreens();
std::vector<SampleScreen> chartsScreens();
std::vector<SampleScreen> debugScreens();
std::vector<SampleScreen> framedScreens();
std::vector<SampleScreen> libraryScreens();
std::vector<SampleScreen> mediaScreens();
std::vector<SampleScreen> pagesScreens();
std::vector<SampleScreen> productScreens();
std::vector<SampleScreen> searchScreens();
std::vector<SampleScreen> showcaseScreens();
std::vector<SampleScreen> podcastScreens();
std::vector<SampleScreen> reviewsScreens();
std::vector<SampleScreen> spareScreens();
std::vector<SampleScreen> todayScreens();
std::vector<SampleScreen> videoScreens();

}  // namespace host
