#include "host/Pictures.h"

#include <deque>
#include <future>
#include <stdexcept>
#include <thread>

#include "host/screens/OpenScreen.h"
#include "platform/base/MainQueue.h"
#include "platform/graphics/Screen.h"

namespace host {

using namespace ui;

namespace {

constexpr double scale = 2;

std::vector<Setting> settings(const SampleScreen& screen) {
    std::vector<Setting> settings;
    for (Size size : screen.sizes) settings.push_back({size});
    for (ContentSizeCategory textSize : screen.textSizes) settings.push_back({SampleScreen::phone, textSize});
    if (screen.readsBothWays)
        settings.push_back({SampleScreen::phone, ContentSizeCategory::large, LayoutDirection::rightToLeft});
    return settings;
}

// Packs pictures into files while the next ones are drawn, which is the smaller part of the work.
class Packing {
public:
    void add(Ref<Bitmap> picture, std::filesystem::path file) {
        if (files_.size() > std::thread::hardware_concurrency()) finishFirst();
        ++count_;
        files_.push_back(std::async(std::launch::async, [=] {
            if (!picture->writePng(file.string())) throw std::runtime_error("Cannot write " + file.string());
        }));
    }

    int finish() {  // gives the number of all
        while (!files_.empty()) finishFirst();
        return count_;
    }

private:
    void finishFirst() {
        auto file = std::move(files_.front());
        files_.pop_front();
        file.get();
    }

    std::deque<std::future<void>> files_;
    int count_ = 0;
};

void draw(const SampleScreen& screen, const Setting& setting, const std::filesystem::path& folder, Packing& packing) {
    OpenScreen shown(screen, setting);
    auto draw = [&](const std::string& step, double seconds) {
        MainQueue::runFor(seconds);
        packing.add(pictureOfScreen(scale), folder / (screen.name + "-" + setting.name() + step + ".png"));
    };
    draw("", SampleScreen::timeToSettle);
    for (const SampleScreen::Step& step : screen.steps) {
        step.act(shown.window());
        draw("-" + step.name, step.seconds);
    }
}

}  // namespace

int drawPictures(const std::filesystem::path& folder, const std::string& nameStart) {
    Screen::main().setScale(scale);
    Packing packing;
    for (const SampleScreen& screen : sampleScreens()) {
        if (!screen.name.starts_with(nameStart)) continue;
        for (const Setting& setting : settings(screen)) draw(screen, setting, folder, packing);
    }
    return packing.finish();
}

}  // namespace host
