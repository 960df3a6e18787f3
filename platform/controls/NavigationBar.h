#pragma once

#include "platform/controls/NavigationItem.h"

namespace ui {

class Button;
class Label;
class VisualEffectView;

// The bar at the top of a stack of pages, showing the top page's item.
class NavigationBar : public View {
public:
    static constexpr double rowHeight = 44;
    static constexpr double largeTitleHeight = 52;

    NavigationBar();

    const std::vector<Ref<NavigationItem>>& items() const { return items_; }
    void setItems(std::vector<Ref<NavigationItem>> items);
    NavigationItem* topItem() const { return items_.empty() ? nullptr : items_.back().get(); }
    void setOnBack(std::function<void()> onBack) { onBack_ = std::move(onBack); }  // the button from the second item on

    bool prefersLargeTitles() const { return prefersLargeTitles_; }
    void setPrefersLargeTitles(bool prefers);
    bool showsLargeTitle() const;
    std::optional<Color> barTintColor() const { return barTintColor_; }
    void setBarTintColor(std::optional<Color> color);
    static void setDefaultBarTintColor(Color color);  // of every bar without its own, also one made before
    double backgroundOpacity() const { return backgroundOpacity_; }
    void setBackgroundOpacity(double opacity);
    double titleOpacity() const { return titleOpacity_; }  // of small and large title alike
    void setTitleOpacity(double opacity);
    virtual bool hidesShadow() const { return hidesShadow_; }
    virtual void setHidesShadow(bool hides);

    Size sizeThatFits(Size available) override;  // the height for the top item, at the offered width
    void layoutSubviews() override;
    void tintColorDidChange() override;

private:
    friend class NavigationBarTitleView;

    void showTopItem();
    void showColors();

    std::vector<Ref<NavigationItem>> items_;
    std::function<void()> onBack_;
    bool prefersLargeTitles_ = false;
    bool hidesShadow_ = false;
    std::optional<Color> barTintColor_;
    double backgroundOpacity_ = 1;
    double titleOpacity_ = 1;
    Ref<VisualEffectView> background_;
    Ref<View> shadow_;
    Ref<Button> backButton_;
    Ref<Label> titleLabel_;
    Ref<Label> largeTitleLabel_;
    std::vector<Ref<View>> buttonViews_;
    Ref<View> shownTitleView_;
    Ref<View> shownAccessoryView_;
};

// A title view that knows what else the bar shows.
class NavigationBarTitleView : public View {
public:
    std::vector<Rect> contentOverlays() const;  // the other content, in its own coordinates, from left to right
};

}  // namespace ui
