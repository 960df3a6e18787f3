#include <algorithm>
#include <filesystem>

#include "host/screens/OpenScreen.h"
#include "platform/base/MainQueue.h"
#include "tests/host/Comparison.h"
#include "tests/support/WindowTest.h"

namespace host {
namespace {

// Every sample screen, opened at a text size or in a reading direction, looks the same as when it is switched to it.
class ScreensTest : public testing::TestWithParam<SampleScreen> {
protected:
    ~ScreensTest() override { ui::MainQueue::setClock(ui::make<ui::SystemClock>()); }

    const ui::DeviceRestorer restorer;
};

TEST_P(ScreensTest, LooksTheSameOpenedOrSwitched) {
    using enum ui::ContentSizeCategory;
    const Setting settings[] = {{.textSize = extraExtraExtraLarge},
                                {.direction = ui::LayoutDirection::rightToLeft},
                                {.textSize = extraSmall},
                                {}};
    std::vector<ui::Ref<ui::Bitmap>> switched;
    {
        OpenScreen screen(GetParam(), {});
        ui::MainQueue::runFor(SampleScreen::timeToSettle);
        for (const Setting& setting : settings) {
            setting.apply();
            ui::MainQueue::runFor(SampleScreen::timeToSettle);
            switched.push_back(pictureOfScreen(1));
        }
    }
    for (size_t i = 0; i < switched.size(); ++i) {
        OpenScreen screen(GetParam(), settings[i]);
        ui::MainQueue::runFor(SampleScreen::timeToSettle * double(i + 2));  // what moves is as far as it was there
        EXPECT_TRUE(looksLike(*switched[i], *pictureOfScreen(1), GetParam().name + "-" + settings[i].name()));
    }
}

INSTANTIATE_TEST_SUITE_P(All, ScreensTest, testing::ValuesIn(sampleScreens()), [](const auto& info) {
    std::string name = info.param.name;
    std::ranges::replace(name, '-', '_');
    return name;
});

}  // namespace
}  // namespace host
