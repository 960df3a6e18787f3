#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/controls/BarItem.h"
#include "platform/views/View.h"

namespace ui {

class BarBackground;
class TabButton;

// The content of the tab bar for a page. The bar observes all changes except those of the tag.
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

// The bar for the app's tabs at the bottom of the screen. A tap only calls the handler of setOnSelect(), which can then
// call setSelectedIndex() to select the tab.
class TabBar : public View {
public:
    static constexpr double height = 50;

    TabBar();
    ~TabBar() override;

    const std::vector<Ref<TabBarItem>>& items() const { return items_; }
    void setItems(std::vector<Ref<TabBarItem>> items);
    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);  // no tab looks selected if the index has no item
    void setOnSelect(std::function<void(int index)> onSelect) { onSelect_ = std::move(onSelect); }  // for taps only

    static void setDefaultBarTintColor(Color color);  // for all tab bars, including existing ones

    void setFrame(const Rect& frame) override;
    Size sizeThatFits(Size available) override;
    bool pointInside(Point point) override;  // includes the background below the bar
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
