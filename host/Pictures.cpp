#include "host/Pictures.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <stdexcept>
#include <thread>

#include "host/screens/OpenScreen.h"
#include "platform/base/MainQueue.h"
#include "platform/graphics/Screen.h"

namespace host {

using namespace ui;

namespace {

// Most desktops have one pixel to a point.
double scale(const Setting& setting) { return setting.isWindow() ? 1 : 2; }

std::vector<Setting> settings(const SampleScreen& screen) {
    std::vector<Setting> settings;
    for (Size size : screen.sizes) settings.push_back({size});
    for (ContentSizeCategory textSize : screen.textSizes) settings.push_back({SampleScreen::phone, textSize});
    if (screen.readsBothWays)
        settings.push_back({SampleScreen::phone, ContentSizeCategory::large, LayoutDirection::rightToLeft});
    return settings;
}

// Gives the number of pictures.
int draw(const SampleScreen& screen, const Setting& setting, const std::filesystem::path& folder) {
    Screen::main().setScale(scale(setting));
    OpenScreen shown(screen, setting);
    auto draw = [&](const std::string& step, double seconds) {
        MainQueue::runFor(seconds);
        auto file = folder / (screen.name + "-" + setting.name() + step + ".png");
        if (!pictureOfScreen(scale(setting))->writePng(file.string()))
            throw std::runtime_error("Cannot write " + file.string());
    };
    draw("", SampleScreen::timeToSettle);
    for (const SampleScreen::Step& step : screen.steps) {
        step.act(shown.window());
        draw("-" + step.name, step.seconds);
    }
    return 1 + int(screen.steps.size());
}

struct Work {
    std::filesystem::path folder;
    std::string nameStart;

    // Every count-th screen and setting, from the given one on.
    int doShare(int share, int count) const {
        int place = 0, pictures = 0;
        for (const SampleScreen& screen : sampleScreens()) {
            if (!screen.name.starts_with(nameStart)) continue;
            for (const Setting& setting : settings(screen)) {
                if (place++ % count != share) continue;
                try {
                    pictures += draw(screen, setting, folder);
                } catch (const std::runtime_error& error) {
                    throw std::runtime_error(screen.name + "-" + setting.name() + ": " + error.what());
                }
            }
        }
        return pictures;
    }
};

// The interface runs on one thread, so each share is drawn by a process of its own.
class Worker {
public:
    Worker(const Work& work, int share, int count) {
        if (pipe(pipe_) != 0 || (process_ = fork()) < 0) throw std::runtime_error("Cannot start to draw");
        if (process_ == 0) run(work, share, count);
        close(pipe_[1]);
    }

    int pictures() {
        int pictures = 0;
        bool isDone = read(pipe_[0], &pictures, sizeof pictures) == sizeof pictures;
        close(pipe_[0]);
        waitpid(process_, nullptr, 0);
        if (!isDone) throw std::runtime_error("Not all screens could be drawn");
        return pictures;
    }

private:
    [[noreturn]] void run(const Work& work, int share, int count) const {
        try {
            int pictures = work.doShare(share, count);
            if (write(pipe_[1], &pictures, sizeof pictures) == sizeof pictures) std::_Exit(0);
        } catch (const std::exception& error) {
            std::cerr << error.what() << std::endl;
        }
        std::_Exit(1);
    }

    int pipe_[2];
    pid_t process_ = 0;
};

}  // namespace

int drawPictures(const std::filesystem::path& folder, const std::string& nameStart) {
    const Work work{folder, nameStart};
    int count = std::max(int(std::thread::hardware_concurrency()), 1), pictures = 0;
    std::vector<Worker> workers;
    for (int share = 0; share < count; ++share) workers.emplace_back(work, share, count);
    for (Worker& worker : workers) pictures += worker.pictures();
    return pictures;
}

}  // namespace host
