#include "host/Pictures.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <set>
#include <stdexcept>
#include <thread>
#include <vector>

#include "host/screens/OpenScreen.h"
#include "platform/base/Fatal.h"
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

std::filesystem::path fileOf(const std::string& picture, const std::filesystem::path& folder) {
    return folder / (picture + ".png");
}

// A screen in one of its settings.
struct Job {
    const SampleScreen& screen;
    Setting setting;

    std::string name() const { return screen.name + "-" + setting.name(); }
    std::string name(const SampleScreen::Step& step) const { return name() + "-" + step.name; }
    void draw(const std::filesystem::path& folder) const;
};

void Job::draw(const std::filesystem::path& folder) const {
    Screen::main().setScale(scale(setting));
    OpenScreen shown(screen, setting);
    auto takePicture = [&](const std::string& name, double seconds) {
        MainQueue::runFor(seconds);
        auto file = fileOf(name, folder);
        if (!pictureOfScreen(scale(setting))->writePng(file.string()))
            throw std::runtime_error("Cannot write " + file.string());
    };
    takePicture(name(), SampleScreen::timeToSettle);
    for (const SampleScreen::Step& step : screen.steps) {
        step.act(shown.window());
        takePicture(name(step), step.seconds);
    }
}

// All jobs, and the names of their images, which must be unique.
struct Work {
    std::vector<Job> jobs;
    std::set<std::string> pictures;

    void add(const SampleScreen& screen) {
        for (const Setting& setting : settings(screen)) {
            const Job& job = jobs.emplace_back(screen, setting);
            addPicture(job.name());
            for (const SampleScreen::Step& step : screen.steps) addPicture(job.name(step));
        }
    }
    void addPicture(const std::string& name) {
        if (!pictures.insert(name).second) throw std::runtime_error("Two images have the name " + name);
    }
};

// The interface runs on one thread, so each share of the jobs is drawn by a process of its own.
struct Worker {
    pid_t process;
    size_t job;  // the last job that the worker has started
};

// Starts a process that draws every count-th job, beginning with `first`, and writes the number of each job to
// `progress`. Hides the app's log, since most errors are shown on purpose, but fails if the log contains a fault.
Worker startWorker(const Work& work, size_t first, size_t count, const std::filesystem::path& folder,
                   const int (&progress)[2]) {
    Worker worker{fork(), first};
    if (worker.process < 0) throw std::runtime_error("Cannot start the processes that draw the screens");
    if (worker.process > 0) return worker;

    close(progress[0]);
    const FatalGuard guard;
    for (size_t number = first; number < work.jobs.size(); number += count) {
        if (write(progress[1], &number, sizeof number) != sizeof number) std::_Exit(1);
        const OutputCapture log;
        try {
            work.jobs[number].draw(folder);
            for (const std::string& line : log.logged())
                if (line.starts_with(faultMark)) throw std::runtime_error(line);
        } catch (const std::exception& error) {
            std::cerr << work.jobs[number].name() + ": " + error.what() + "\n";
            std::_Exit(1);
        }
    }
    std::_Exit(0);
}

// Reads the workers' progress, and shows it if the error output is a terminal.
void follow(int progress, std::vector<Worker>& workers, size_t all) {
    const bool isWatched = isatty(STDERR_FILENO);
    for (size_t number, begun = 1; read(progress, &number, sizeof number) == sizeof number; ++begun) {
        workers[number % workers.size()].job = number;
        if (isWatched) std::cerr << "Screen " + std::to_string(begun) + " of " + std::to_string(all) + "\r";
    }
}

void waitForEnd(const std::vector<Worker>& workers, const Work& work) {
    std::string failed;
    for (const Worker& worker : workers) {
        int status = 0;
        waitpid(worker.process, &status, 0);
        if (status != 0) failed += " " + work.jobs[worker.job].name();
    }
    if (!failed.empty()) throw std::runtime_error("Not all screens could be drawn. These failed:" + failed);
}

}  // namespace

int drawPictures(const std::filesystem::path& folder, const std::string& nameStart) {
    const std::vector<SampleScreen> screens = sampleScreens();
    Work work;
    for (const SampleScreen& screen : screens)
        if (screen.name.starts_with(nameStart)) work.add(screen);

    // A file from an earlier run would hide that its screen was not drawn.
    for (const std::string& picture : work.pictures) std::filesystem::remove(fileOf(picture, folder));

    int progress[2];
    if (pipe(progress) != 0) throw std::runtime_error("Cannot start the processes that draw the screens");
    std::vector<Worker> workers;
    size_t count = std::min<size_t>(std::max(std::thread::hardware_concurrency(), 1u), work.jobs.size());
    for (size_t first = 0; first < count; ++first) workers.push_back(startWorker(work, first, count, folder, progress));
    close(progress[1]);
    follow(progress[0], workers, work.jobs.size());
    close(progress[0]);
    waitForEnd(workers, work);
    for (const std::string& picture : work.pictures)
        if (!std::filesystem::exists(fileOf(picture, folder))) throw std::runtime_error(picture + " was not drawn");
    return int(work.pictures.size());
}

}  // namespace host
