#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/views/Window.h"

namespace host {

// A screen of the sample app that is drawn to image files, in several sizes. Each size is opened in a new window.
struct SampleScreen {
    static constexpr ui::Size phone{375, 667}, tablet{768, 1024}, wideTablet{1024, 768};
    static constexpr ui::Size smallWindow{500, 800}, largeWindow{1920, 1080};  // on a desktop

    static constexpr double timeToSettle = 2;  // until content is loaded and animations have ended

    using Act = std::function<void(ui::Window&)>;

    // An action of the user on the screen. Each step adds an image that is named after it.
    struct Step {
        std::string name;
        Act act;
        double seconds = timeToSettle;  // from the action to the image
    };

    std::string name;
    std::function<void(ui::Window&)> open;
    std::vector<Step> steps = {};
    std::function<void()> close = {};  // destroys objects that open() has created
    std::vector<ui::Size> sizes = {phone, tablet, wideTablet, smallWindow, largeWindow};
    std::vector<ui::ContentSizeCategory> textSizes = {};  // besides `large`; drawn in phone size
    bool readsBothWays = false;                           // also drawn from right to left, in phone size
};

// Scrolls the longest page in the window. part: from 0 (start) to 1 (end).
SampleScreen::Step scrolledTo(std::string name, double part);

// Scrolls the longest page until this text is at its top, or as close to it as possible.
SampleScreen::Step scrolledToText(std::string name, std::string text);

// Input. Touches go to the view with this text or accessibility label.
SampleScreen::Act tapping(std::string text);
SampleScreen::Act tappingFurtherDown(const std::string& text);  // scrolls to the text first
SampleScreen::Act pressing(std::string text);                   // a long press
SampleScreen::Act typing(std::string text);                     // into the focused field; "\n" is the return key

SampleScreen::Act inOrder(std::vector<SampleScreen::Act> acts);  // waits timeToSettle after each

SampleScreen::Act searchingStore(std::string term);  // opens the store's search results other than podcasts

// The center of the view with this text or accessibility label. Throws if a tap would not reach it.
ui::Point placeOf(const std::string& text);

// All views of type Kind inside a view. Each comes before its own subviews.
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
void drag(ui::Point from, ui::Point to);  // takes a third of a second

// Drags a horizontal list forward: to the left, in right-to-left layouts to the right. middle: center of the drag.
void dragForward(const ui::Window& window, ui::Point middle, double way = 200);

std::vector<SampleScreen> sampleScreens();

// The parts of sampleScreens(), each defined in its own file.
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
