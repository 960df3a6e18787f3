#pragma once

#include <functional>
#include <string>

#include "platform/controls/BarItem.h"
#include "platform/views/View.h"

namespace ui {

// A button in a bar. Can be the sender of an action and the anchor of a popover.
class BarButtonItem : public BarItem {
public:
    enum class Kind { plain, done, cancel };  // done and cancel have a default title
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
    void perform();  // calls the action, as after a tap

    Ref<View> shownView() const { return shownView_.lock(); }  // the item's view in the last bar that showed it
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
