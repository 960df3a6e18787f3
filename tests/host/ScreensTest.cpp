#include <algorithm>
#include <memory>
#include <set>
#include <stdexcept>

#include "host/screens/OpenScreen.h"
#include "platform/base/MainQueue.h"
#include "platform/lists/ScrollView.h"
#include "tests/host/Comparison.h"
#include "tests/host/RestingLists.h"
#include "tests/support/WindowTest.h"

namespace host {
namespace {

// A sample screen looks the same whether it is opened with a setting, or the setting changes while it is open.
class ScreensTest : public testing::TestWithParam<SampleScreen> {
protected:
    ~ScreensTest() override { ui::MainQueue::setClock(ui::make<ui::SystemClock>()); }

    // Returns null if a view that must be tapped to reach the screen is off screen with this setting.
    static std::unique_ptr<OpenScreen> open(const Setting& setting) {
        try {
            return std::make_unique<OpenScreen>(GetParam(), setting);
        } catch (const std::runtime_error&) {
            return nullptr;
        }
    }

    const ui::DeviceRestorer restorer;
};

// When a full-screen video ends, the video that plays next depends on those that were visible before.
const std::set<std::string> dependingOnTheirPast{"videos-full-screen", "videos-full-screen-turned",
                                                 "videos-full-screen-dragged"};

// Screens that look different after the window had another size.
const std::set<std::string> dependingOnTheirSize{
    "library-loading",  // wide windows add a page beside the menu, which starts to load
    "podcast-coming",   // the cover is still being loaded in its new size
    "gallery",          // images keep the resolution for the largest window
};

TEST_P(ScreensTest, AScreenLooksTheSameAfterSettingsChange) {
    if (dependingOnTheirPast.contains(GetParam().name)) GTEST_SKIP();
    using enum ui::ContentSizeCategory;
    const Setting settings[] = {{.textSize = extraExtraExtraLarge},
                                {.direction = ui::LayoutDirection::rightToLeft},
                                {.textSize = extraSmall},
                                {}};
    std::vector<ui::Ref<ui::Bitmap>> switched;
    {
        auto screen = open({});
        if (!screen) GTEST_SKIP() << "It cannot be opened: the test that draws all screens tells why.";
        ui::MainQueue::runFor(SampleScreen::timeToSettle);
        for (const Setting& setting : settings) {
            setting.apply();
            ui::MainQueue::runFor(SampleScreen::timeToSettle);
            switched.push_back(pictureOfScreen(1));
        }
    }
    for (size_t i = 0; i < switched.size(); ++i) {
        auto screen = open(settings[i]);
        if (!screen) continue;
        ui::MainQueue::runFor(SampleScreen::timeToSettle * double(i + 2));  // same progress of animations
        EXPECT_TRUE(looksLike(*switched[i], *pictureOfScreen(1), GetParam().name + "-" + settings[i].name()));
    }
}

// Windows on a desktop can be resized.
TEST_P(ScreensTest, AScreenLooksTheSameAfterTheWindowIsResized) {
    const std::string& name = GetParam().name;
    if (dependingOnTheirSize.contains(name)) GTEST_SKIP();
    constexpr ui::Size wide{1000, 640}, narrow{500, 800};
    std::vector<ui::Ref<ui::Bitmap>> pictures;  // wide, narrow, wide again
    {
        auto screen = open({wide});
        if (!screen) GTEST_SKIP() << "The way to it leads over something that this window has no room for.";
        for (ui::Size size : {wide, narrow, wide}) {
            ui::Screen::main().setBounds({{}, size});
            ui::MainQueue::runFor(SampleScreen::timeToSettle);
            pictures.push_back(pictureOfScreen(1));
        }
    }
    auto expectAsOpened = [&](size_t place, ui::Size size, const std::string& window) {
        auto screen = open({size});
        if (!screen) return;
        ui::MainQueue::runFor(SampleScreen::timeToSettle * double(place + 1));  // same progress of animations
        EXPECT_TRUE(looksLike(*pictures[place], *pictureOfScreen(1), name + window));
    };
    expectAsOpened(1, narrow, "-narrow");
    if (!areSame(*pictures[2], *pictures[0])) expectAsOpened(2, wide, "-wide");
}

void scrollToEnd(ui::View& view) {  // scrolls all lists in the view
    if (auto* list = dynamic_cast<ui::ScrollView*>(&view))
        list->setContentOffset({list->offsetRange().maxX(), list->offsetRange().maxY()});
    for (const auto& subview : std::vector(view.subviews())) scrollToEnd(*subview);
}

// The window's size and the text size change.
TEST_P(ScreensTest, ListsAtTheirEndStayOnTheirContent) {
    using enum ui::ContentSizeCategory;
    constexpr double moment = 0.3;
    auto screen = open({});
    if (!screen) GTEST_SKIP() << "It cannot be opened: the test that draws all screens tells why.";
    for (const auto& step : GetParam().steps) {
        ui::MainQueue::runFor(SampleScreen::timeToSettle);
        step.act(screen->window());
    }
    ui::MainQueue::runFor(SampleScreen::timeToSettle);
    const Setting settings[] = {{.textSize = extraExtraExtraLarge},
                                {.textSize = extraSmall},
                                {SampleScreen::smallWindow},
                                {SampleScreen::largeWindow},
                                {}};
    for (const Setting& setting : settings) {
        scrollToEnd(screen->window());
        ui::MainQueue::runFor(moment);
        setting.apply();
        ui::MainQueue::runFor(moment);
        EXPECT_EQ(listsPastTheirEnd(), "") << setting.name();
    }
}

INSTANTIATE_TEST_SUITE_P(All, ScreensTest, testing::ValuesIn(sampleScreens()), [](const auto& info) {
    std::string name = info.param.name;
    std::ranges::replace(name, '-', '_');
    return name + "_" + std::to_string(info.index);
});

}  // namespace
}  // namespace host
