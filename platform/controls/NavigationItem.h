#pragma once

#include "platform/controls/BarButtonItem.h"

namespace ui {

enum class LargeTitleMode { automatic, always, never };  // automatic: as the previous page

// The content of the navigation bar for a page.
class NavigationItem : public BarItem {
public:
    explicit NavigationItem(std::optional<std::string> title = {}) : title_(std::move(title)) {}

    std::optional<std::string> title() const { return title_.get(); }
    void setTitle(std::optional<std::string> title);
    [[nodiscard]] Subscription observeTitle(std::function<void(const std::optional<std::string>&)> handler) const;

    // Replaces the small title. Spans the bar between its margins, so buttons can cover it: see NavigationBarTitleView.
    Ref<View> titleView() const { return titleView_; }
    void setTitleView(Ref<View> view);
    const std::vector<Ref<BarButtonItem>>& leftItems() const { return leftItems_; }  // from the outer edge inward
    void setLeftItems(std::vector<Ref<BarButtonItem>> items);
    const std::vector<Ref<BarButtonItem>>& rightItems() const { return rightItems_; }
    void setRightItems(std::vector<Ref<BarButtonItem>> items);
    Ref<BarButtonItem> leftItem() const { return leftItems_.empty() ? nullptr : leftItems_.front(); }
    void setLeftItem(Ref<BarButtonItem> item);  // replaces all left items
    Ref<BarButtonItem> rightItem() const { return rightItems_.empty() ? nullptr : rightItems_.front(); }
    void setRightItem(Ref<BarButtonItem> item);

    LargeTitleMode largeTitleMode() const { return largeTitleMode_; }
    void setLargeTitleMode(LargeTitleMode mode);
    Ref<View> largeTitleAccessoryView() const { return largeTitleAccessoryView_; }
    void setLargeTitleAccessoryView(Ref<View> view);
    bool accessoryAlignsToBaseline() const { return accessoryAlignsToBaseline_; }
    void setAccessoryAlignsToBaseline(bool aligns);
    bool largeTitleMayWrap() const { return largeTitleMayWrap_; }  // to a second line
    void setLargeTitleMayWrap(bool mayWrap);

private:
    template <class Value>
    void change(Value& value, Value replacement);

    Observable<std::optional<std::string>> title_;
    Ref<View> titleView_;
    std::vector<Ref<BarButtonItem>> leftItems_, rightItems_;
    LargeTitleMode largeTitleMode_ = LargeTitleMode::automatic;
    Ref<View> largeTitleAccessoryView_;
    bool accessoryAlignsToBaseline_ = false;
    bool largeTitleMayWrap_ = false;
};

}  // namespace ui
