// Linked with a host's main program. After the start, it checks the content of the first tab, draws it to a file, taps
// the labels in TAPS one after the other, and quits the main loop.
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <map>
#include <vector>

#include "platform/base/Bundle.h"
#include "platform/base/MainQueue.h"
#include "platform/graphics/Canvas.h"
#include "platform/graphics/Screen.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"
#include "platform/views/Window.h"

namespace {

struct Seen {
    std::map<std::string, const ui::Label*> labels;
    int images = 0;

    Seen() {
        for (const auto& window : ui::Window::all()) look(*window);
    }

private:
    void look(const ui::View& view) {
        if (view.isHidden()) return;
        if (auto* label = dynamic_cast<const ui::Label*>(&view)) labels.emplace(label->text().value_or(""), label);
        if (auto* image = dynamic_cast<const ui::ImageView*>(&view)) images += image->image() ? 1 : 0;
        for (const auto& subview : view.subviews()) look(*subview);
    }
};

void draw(const std::string& file) {
    constexpr double scale = 2;
    ui::Size size = ui::Screen::main().bounds().size();
    auto picture = ui::make<ui::Bitmap>(int(size.width * scale), int(size.height * scale), ui::Bitmap::Format::opaque);
    ui::Canvas canvas(picture, scale);
    ui::Window::drawAll(canvas);
    if (!picture->writePng(file)) std::cerr << "Cannot write " << file << '\n';
}

std::string fault() {
    // The framework must read the installed resources, not those in its source folder.
    if (!std::filesystem::equivalent(ui::Bundle::sharedFolder(), INSTALLED_FILES))
        return "The framework reads " + ui::Bundle::sharedFolder().string();
    Seen seen;
    for (const char* text : {"Listen Now", "Library", "Browse", "Search", EPISODE})
        if (!seen.labels.contains(text)) return std::string("The first tab does not say ") + text;
    if (seen.images < IMAGES) return "The first tab has only " + std::to_string(seen.images) + " images";
    return {};
}

[[noreturn]] void fail(const std::string& reason) {
    std::cerr << reason << std::endl;
    std::_Exit(1);
}

// Taps each label as soon as it is visible.
void tapSoon(std::vector<std::string> texts, int chances = 60) {
    if (texts.empty()) return ui::MainQueue::stop();
    ui::MainQueue::after(0.5, [texts, chances] {
        Seen seen;
        auto found = seen.labels.find(texts.front());
        if (found == seen.labels.end()) return chances > 1 ? tapSoon(texts, chances - 1) : fail("No " + texts.front());
        ui::Point center = ui::convertPoint(found->second->bounds().center(), found->second, nullptr);
        ui::Window::touchUp(ui::Window::touchDown(center), center);
        tapSoon({texts.begin() + 1, texts.end()});
    });
}

// Repeats the check until it succeeds, since the start may take long on a busy computer.
void checkSoon(int chances) {
    ui::MainQueue::after(0.5, [chances] {
        std::string found = fault();
        if (!found.empty() && chances > 1) return checkSoon(chances - 1);
        draw("first-tab.png");
        if (!found.empty()) fail(found);
        tapSoon({TAPS});
    });
}

[[maybe_unused]] const bool isChecking = (checkSoon(60), true);

}  // namespace
