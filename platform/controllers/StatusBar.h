#pragma once

#include "platform/views/Window.h"

namespace ui {

class Label;
class Task;
class ViewController;

enum class StatusBarStyle { standard, lightContent };
enum class StatusBarAnimation { fade, slide };

// Shows the time, in the style and visibility that the front page prefers. Optional: created by the host app.
class StatusBarWindow : public Window {
public:
    static constexpr double height = 20;

    StatusBarWindow();

    bool canBecomeKey() const override { return false; }
    void layoutSubviews() override;

private:
    friend class FrontPage;

    void follow(const ViewController& page);
    void showTime();

    Ref<Label> clock_;
    Ref<Task> nextMinute_;
    bool isClockHidden_ = false;
};

}  // namespace ui
