// The sample podcast app: `host` opens its window, `host --screens folder` draws every screen to a PNG file.
#include <exception>
#include <filesystem>
#include <iostream>
#include <string>
#include <vector>

#include "host/Pictures.h"
#include "host/screens/SampleScreen.h"
#include "host/screens/specimen/Specimen.h"
#include "platform/base/MainQueue.h"
#include "platform/views/Display.h"

namespace {

void openWindow() {
    ui::Display display("QuellanUI", host::SampleScreen::phone);
    auto window = ui::make<ui::Window>();
    host::openSpecimen(*window);
    window->setHidden(false);
    window->makeKey();
    ui::MainQueue::run();
}

void drawScreens(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    std::cout << host::drawPictures(folder) << " pictures of the screens are in " << folder.string() << "\n";
}

}  // namespace

int main(int argc, char** argv) try {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    if (arguments.empty()) {
        openWindow();
    } else if (arguments.size() == 2 && arguments[0] == "--screens") {
        drawScreens(arguments[1]);
    } else {
        std::cerr << "host                    opens the app\n"
                     "host --screens folder   draws every screen to a PNG file in the folder\n";
        return 2;
    }
    return 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
