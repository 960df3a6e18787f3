#pragma once

#include "platform/views/Window.h"

namespace ui {

enum class StatusBarStyle { standard, lightContent };
enum class StatusBarAnimation { fade, slide };
enum class InterfaceOrientations : unsigned { portrait = 2, all = 30 };

// Shows the time, in the style and visibility that the front page asks for. The host makes one or does not.
class StatusBarWindow : public Window {
public:
    static constexpr double height = 20;

    StatusBarWindow();

    void layoutSubviews() override;

private:
    friend class ViewController;

    void showTime();

    Ref<class Label> clockLabel_;
};

}  // namespace ui
