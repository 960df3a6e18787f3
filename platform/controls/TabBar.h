#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/views/View.h"

namespace ui {

class VisualEffectView;

// What a page shows in the tab bar. All but the tag may change while it is shown.
class TabBarItem : public Object {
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

    void setOnChange(std::function<void()> onChange) { onChange_ = std::move(onChange); }  // the bar that shows it

private:
    std::optional<std::string> title_;
    Ref<Image> image_;
    int tag_;
    std::optional<std::string> badgeValue_;
    std::function<void()> onChange_;
};

// The bar at the bottom that switches between the app's tabs.
class TabBar : public View {
public:
    static constexpr double height = 50;

    TabBar();

    const std::vector<Ref<TabBarItem>>& items() const { return items_; }
    void setItems(std::vector<Ref<TabBarItem>> items);
    int selectedIndex() const { return selectedIndex_; }  // -1: none
    void setSelectedIndex(int index);
    void setOnSelect(std::function<void(int index)> onSelect) { onSelect_ = std::move(onSelect); }  // taps alone

    std::optional<Color> barTintColor() const { return barTintColor_; }
    void setBarTintColor(std::optional<Color> color);
    static void setDefaultBarTintColor(Color color);

    Size sizeThatFits(Size available) override;
    void layoutSubviews() override;
    void tintColorDidChange() override;

private:
    void showItems();
    void showColors();

    std::vector<Ref<TabBarItem>> items_;
    int selectedIndex_ = -1;
    std::function<void(int)> onSelect_;
    std::optional<Color> barTintColor_;
    Ref<VisualEffectView> background_;
    Ref<View> shadow_;
    std::vector<Ref<View>> buttons_;
};

}  // namespace ui
