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

// Every sample screen, opened at a text size or in a reading direction, looks the same as when it is switched to it.
class ScreensTest : public testing::TestWithParam<SampleScreen> {
protected:
    ~ScreensTest() override { ui::MainQueue::setClock(ui::make<ui::SystemClock>()); }

    // None: the way to it leads over something that large texts push out of sight.
    static std::unique_ptr<OpenScreen> open(const Setting& setting) {
        try {
            return std::make_unique<OpenScreen>(GetParam(), setting);
        } catch (const std::runtime_error&) {
            return nullptr;
        }
    }

    const ui::DeviceRestorer restorer;
};

// The next video is one that was in sight when this one ended.
const std::set<std::string> dependingOnTheirPast{"videos-full-screen", "videos-full-screen-turned",
                                                 "videos-full-screen-dragged"};

// These differ after the window had another size:
const std::set<std::string> dependingOnTheirSize{
    "own-station-editing",  // it begins with a button that only narrow windows have
    "library-loading",      // the page beside the menu is a new one once there is room for it, and begins to wait
    "podcast-coming",       // the cover in its new size is still on its way
    "gallery",              // pictures stay as fine as the largest window needed them
};

TEST_P(ScreensTest, LooksTheSameOpenedOrSwitched) {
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
        ui::MainQueue::runFor(SampleScreen::timeToSettle * double(i + 2));  // what moves is as far as it was there
        EXPECT_TRUE(looksLike(*switched[i], *pictureOfScreen(1), GetParam().name + "-" + settings[i].name()));
    }
}

// On a desktop the window may get any size.
TEST_P(ScreensTest, LooksTheSameOpenedOrResized) {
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
        ui::MainQueue::runFor(SampleScreen::timeToSettle * double(place + 1));  // what moves is as far as it was there
        EXPECT_TRUE(looksLike(*pictures[place], *pictureOfScreen(1), name + window));
    };
    expectAsOpened(1, narrow, "-narrow");
    if (!areSame(*pictures[2], *pictures[0])) expectAsOpened(2, wide, "-wide");
}

void scrollToEnd(ui::View& view) {  // all lists in it
    if (auto* list = dynamic_cast<ui::ScrollView*>(&view))
        list->setContentOffset({list->offsetRange().maxX(), list->offsetRange().maxY()});
    for (const auto& subview : std::vector(view.subviews())) scrollToEnd(*subview);
}

// However the window and the texts change.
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
