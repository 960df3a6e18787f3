// The sample podcast app: `host` opens its window, `host --screens folder` draws every screen to a PNG file.
#include <filesystem>
#include <iostream>
#include <string>
#include <vector>

namespace {

int openWindow() {
    std::cerr << "There is no screen to open yet.\n";
    return 1;
}

int drawScreens(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    std::cout << "0 screens drawn to " << folder.string() << ": none exists yet.\n";
    return 0;
}

}  // namespace

int main(int argc, char** argv) {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    if (arguments.empty()) return openWindow();
    if (arguments.size() == 2 && arguments[0] == "--screens") return drawScreens(arguments[1]);

    std::cerr << "host                    opens the app\n"
                 "host --screens folder   draws every screen to a PNG file in the folder\n";
    return 2;
}
