#include "host/Pictures.h"

#include <deque>
#include <future>
#include <stdexcept>
#include <thread>

#include "host/screens/SampleScreen.h"
#include "platform/base/MainQueue.h"
#include "platform/graphics/Canvas.h"
#include "platform/graphics/Screen.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/views/Device.h"

namespace host {

using namespace ui;

namespace {

constexpr double scale = 2;

struct Setting {
    Size size;
    ContentSizeCategory textSize = ContentSizeCategory::large;
    LayoutDirection direction = LayoutDirection::leftToRight;

    bool isTablet() const { return std::min(size.width, size.height) >= SampleScreen::tablet.width; }

    std::string name() const {
        std::string name = !isTablet() ? "phone" : size.width > size.height ? "tablet-wide" : "tablet";
        if (textSize < ContentSizeCategory::large) name += "-small-text";
        if (textSize > ContentSizeCategory::large) name += "-large-text";
        if (direction == LayoutDirection::rightToLeft) name += "-right-to-left";
        return name;
    }
};

std::vector<Setting> settings(const SampleScreen& screen) {
    std::vector<Setting> settings;
    for (Size size : screen.sizes) settings.push_back({size});
    for (ContentSizeCategory textSize : screen.textSizes) settings.push_back({SampleScreen::phone, textSize});
    if (screen.readsBothWays)
        settings.push_back({SampleScreen::phone, ContentSizeCategory::large, LayoutDirection::rightToLeft});
    return settings;
}

void setUpDevice(const Setting& setting) {
    Screen::main().setScale(scale);
    Screen::main().setBounds({{}, setting.size});
    Device::current().setIdiom(setting.isTablet() ? InterfaceIdiom::tablet : InterfaceIdiom::phone);
    Device::current().setLayoutDirection(setting.direction);
    ContentSizePreference::shared().setCategory(setting.textSize);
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

Ref<Bitmap> pictureOfScreen() {
    Size size = Screen::main().bounds().size();
    auto picture = make<Bitmap>(int(size.width * scale), int(size.height * scale), Bitmap::Format::opaque);
    Canvas canvas(picture, scale);
    Window::drawAll(canvas);
    return picture;
}

void draw(const SampleScreen& screen, const Setting& setting, const std::filesystem::path& folder, Packing& packing) {
    MainQueue::setClock(make<ManualClock>());
    setUpDevice(setting);
    {
        auto window = make<Window>();
        window->setHidden(false);
        window->makeKey();
        auto draw = [&](const std::string& step, double seconds) {
            MainQueue::runFor(seconds);
            packing.add(pictureOfScreen(), folder / (screen.name + "-" + setting.name() + step + ".png"));
        };
        screen.open(*window);
        draw("", SampleScreen::timeToSettle);
        for (const SampleScreen::Step& step : screen.steps) {
            step.act(*window);
            draw("-" + step.name, step.seconds);
        }
        MainQueue::runFor(SampleScreen::timeToSettle);  // what goes by itself has gone
    }
    if (screen.close) screen.close();
    MainQueue::clear();
}

}  // namespace

int drawPictures(const std::filesystem::path& folder, const std::string& nameStart) {
    Packing packing;
    for (const SampleScreen& screen : sampleScreens()) {
        if (!screen.name.starts_with(nameStart)) continue;
        for (const Setting& setting : settings(screen)) draw(screen, setting, folder, packing);
    }
    return packing.finish();
}

}  // namespace host
