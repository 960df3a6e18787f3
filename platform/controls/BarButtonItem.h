#pragma once

#include <functional>
#include <string>

#include "platform/controls/BarItem.h"
#include "platform/views/View.h"

namespace ui {

// A button of a bar. It can be an action's sender and a popover's anchor.
class BarButtonItem : public BarItem {
public:
    enum class Kind { plain, done, cancel };  // the last two bring their title
    using Action = std::function<void(BarButtonItem&)>;

    explicit BarButtonItem(std::string title, Action action = {});
    explicit BarButtonItem(Kind kind, Action action = {});
    explicit BarButtonItem(Ref<View> customView);

    Kind kind() const { return kind_; }
    Ref<View> customView() const { return customView_; }
    std::optional<std::string> title() const { return title_; }
    void setTitle(std::optional<std::string> title);
    bool isEnabled() const { return isEnabled_; }
    void setEnabled(bool enabled);
    void perform();  // as a tap does

    Ref<View> shownView() const { return shownView_.lock(); }  // what stands for it in the bar that showed it last
    void setShownView(Weak<View> view) { shownView_ = std::move(view); }

private:
    Kind kind_ = Kind::plain;
    std::optional<std::string> title_;
    Ref<View> customView_;
    Action action_;
    bool isEnabled_ = true;
    Weak<View> shownView_;
};

}  // namespace ui
