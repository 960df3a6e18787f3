#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/controls/BarItem.h"
#include "platform/views/View.h"

namespace ui {

class BarBackground;
class TabButton;

// What a page shows in the tab bar. All but the tag may change while it is shown.
class TabBarItem : public BarItem {
public:
    explicit TabBarItem(std::optional<std::string> title = {}, Ref<Image> image = {}, int tag = 0);

    std::optional<std::string> title() const { return title_; }
    void setTitle(std::optional<std::string> title);
    Ref<Image> image() const { return image_; }
    void setImage(Ref<Image> image);
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    std::optional<std::string> badgeValue() const { return badgeValue_; }
    void setBadgeValue(std::optional<std::string> value);

private:
    std::optional<std::string> title_;
    Ref<Image> image_;
    int tag_;
    std::optional<std::string> badgeValue_;
};

// The bar at the bottom that switches between the app's tabs. A tap selects nothing by itself: who hears of it does.
class TabBar : public View {
public:
    static constexpr double height = 50;

    TabBar();
    ~TabBar() override;

    const std::vector<Ref<TabBarItem>>& items() const { return items_; }
    void setItems(std::vector<Ref<TabBarItem>> items);
    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);  // one without an item: no tab looks selected
    void setOnSelect(std::function<void(int index)> onSelect) { onSelect_ = std::move(onSelect); }  // taps alone

    static void setDefaultBarTintColor(Color color);  // of all tab bars, including existing ones

    void setFrame(const Rect& frame) override;
    Size sizeThatFits(Size available) override;
    bool pointInside(Point point) override;  // also on the glass below it
    void layoutSubviews() override;
    void safeAreaInsetsDidChange() override;

private:
    void showSelection();

    std::vector<Ref<TabBarItem>> items_;
    int selectedIndex_ = -1;
    std::function<void(int)> onSelect_;
    Ref<BarBackground> background_;
    std::vector<Ref<TabButton>> buttons_;
};

}  // namespace ui
