#pragma once

#include "platform/base/UserDefaults.h"
#include "quellan/debug/DebugNotificationCenter.h"
#include "quellan/flow/DebugSettings.h"
#include "tests/support/WindowTest.h"

namespace quellan {

// Gives access to the debug cards in front of the app. Removes all cards at the end of a test, and resets the settings
// at the start and the end.
class DebugCards {
public:
    DebugCards() { ui::UserDefaults::setStandard(make<ui::UserDefaults>()); }
    ~DebugCards() {
        DebugNotificationCenter::shared().popAllCards();
        ui::MainQueue::runFor(1);
        ui::UserDefaults::setStandard(make<ui::UserDefaults>());
    }

    static Ref<ui::Window> window() {  // null while it is hidden
        for (const auto& window : ui::Window::all())
            if (window->level() == ui::WindowLevel::statusBar && !window->isHidden()) return window;
        return nullptr;
    }

    // The labels of all cards, except those that are fading out.
    static std::vector<Ref<ui::Label>> labels() {
        std::vector<Ref<ui::Label>> labels;
        if (auto window = DebugCards::window()) collect(*window, labels);
        return labels;
    }
    static std::vector<std::string> texts() {
        std::vector<std::string> texts;
        for (const auto& label : labels()) texts.push_back(*label->text());
        return texts;
    }

private:
    static void collect(const ui::View& view, std::vector<Ref<ui::Label>>& labels) {
        for (const auto& subview : view.subviews()) {
            if (subview->alpha() == 0) continue;
            if (auto label = ui::as<ui::Label>(subview)) labels.push_back(label);
            collect(*subview, labels);
        }
    }
};

}  // namespace quellan
