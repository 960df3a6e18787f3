#pragma once

#include "platform/base/Observable.h"
#include "platform/controls/BarButtonItem.h"

namespace ui {

enum class LargeTitleMode { automatic, always, never };

// What a page shows in the navigation bar.
class NavigationItem : public Object {
public:
    explicit NavigationItem(std::optional<std::string> title = {});

    std::optional<std::string> title() const { return title_.get(); }
    void setTitle(std::optional<std::string> title);
    Subscription observeTitle(std::function<void(const std::optional<std::string>&)> handler) const;  // every set

    Ref<View> titleView() const { return titleView_; }  // in place of the small title
    void setTitleView(Ref<View> view);
    const std::vector<Ref<BarButtonItem>>& leftItems() const { return leftItems_; }  // the first at the outer edge
    void setLeftItems(std::vector<Ref<BarButtonItem>> items);
    const std::vector<Ref<BarButtonItem>>& rightItems() const { return rightItems_; }
    void setRightItems(std::vector<Ref<BarButtonItem>> items);
    Ref<BarButtonItem> leftItem() const;
    void setLeftItem(Ref<BarButtonItem> item);
    Ref<BarButtonItem> rightItem() const;
    void setRightItem(Ref<BarButtonItem> item);

    LargeTitleMode largeTitleMode() const { return largeTitleMode_; }
    void setLargeTitleMode(LargeTitleMode mode);
    Ref<View> largeTitleAccessoryView() const { return largeTitleAccessoryView_; }
    void setLargeTitleAccessoryView(Ref<View> view);
    bool accessoryAlignsToBaseline() const { return accessoryAlignsToBaseline_; }
    void setAccessoryAlignsToBaseline(bool aligns);
    bool largeTitleMayWrap() const { return largeTitleMayWrap_; }
    void setLargeTitleMayWrap(bool mayWrap);

    void setOnChange(std::function<void()> onChange) { onChange_ = std::move(onChange); }  // the bar that shows it

private:
    void changed();

    Observable<std::optional<std::string>> title_;
    Ref<View> titleView_;
    std::vector<Ref<BarButtonItem>> leftItems_, rightItems_;
    LargeTitleMode largeTitleMode_ = LargeTitleMode::automatic;
    Ref<View> largeTitleAccessoryView_;
    bool accessoryAlignsToBaseline_ = false;
    bool largeTitleMayWrap_ = false;
    std::function<void()> onChange_;
};

}  // namespace ui
