#pragma once

#include "platform/controls/NavigationItem.h"

namespace ui {

class BarBackground;
class Button;
class Label;

// The bar at the top of a stack of pages, showing the top page's item. It stands below the status bar; its glass goes
// on behind that. A large title stands at its lower edge; whoever makes the bar lower moves it up and out of sight.
class NavigationBar : public View {
public:
    static constexpr double rowHeight = 44;
    static constexpr double largeTitleHeight = 52;  // more with two lines or large letters

    NavigationBar();

    const std::vector<Ref<NavigationItem>>& items() const { return items_; }
    void setItems(std::vector<Ref<NavigationItem>> items);
    void fadeContentIn(double duration, double delay);
    Ref<View> pictureOfContent();  // without the glass, to fade out before that; stays whole when the bar shrinks
    NavigationItem* topItem() const { return items_.empty() ? nullptr : items_.back().get(); }
    void setOnBack(std::function<void()> onBack) { onBack_ = std::move(onBack); }  // the button from the second item on

    bool prefersLargeTitles() const { return prefersLargeTitles_; }
    void setPrefersLargeTitles(bool prefers);
    bool showsLargeTitle() const;
    void setLargeTitleAway(bool away);                               // the small one fades in for it
    static void setDefaultBarTintColor(Color color);                 // of all navigation bars, including existing ones
    double backgroundOpacity() const { return backgroundOpacity_; }  // at 0 touches beside the buttons pass through
    void setBackgroundOpacity(double opacity);
    View& background() const;
    double titleOpacity() const { return titleOpacity_; }  // of small and large title alike
    void setTitleOpacity(double opacity);
    virtual bool hidesShadow() const { return false; }

    void setFrame(const Rect& frame) override;
    Size sizeThatFits(Size available) override;  // the height for the top item, at the offered width
    bool pointInside(Point point) override;
    View* hitTest(Point point) override;
    void layoutSubviews() override;
    void safeAreaInsetsDidChange() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    friend class NavigationBarTitleView;

    // The buttons of one side, the first one at the bar's outer edge.
    struct Buttons {
        std::vector<Ref<BarButtonItem>> items;
        std::vector<Ref<View>> views;
    };

    // Between the bar's leading edge and its trailing one.
    struct Span {
        double start, end;

        double length() const { return std::max(end - start, 0.0); }
    };

    bool showsSmallTitle() const { return !showsLargeTitle() || isLargeTitleAway_; }
    void showItems();
    void showButtons(Buttons& buttons, std::vector<Ref<BarButtonItem>> items);
    void showFonts();
    bool holds(const View& view) const;
    void letGo(const Ref<View>& view);
    void tellOfNewHeight();

    Span contentSpan() const;
    Span layoutButtons();
    void layoutBackButton(Span& room, double widthOfOthers);
    void layoutTitle(const Span& room);
    void layoutLargeTitle();
    Size largeTitleSize(double width);
    Size accessorySize();
    void place(View& view, double start, double y, Size size);
    std::vector<Rect> buttonFrames() const;

    std::vector<Ref<NavigationItem>> items_;
    std::vector<Subscription> itemSubscriptions_;  // to the top one, and to the one whose title the back button shows
    std::function<void()> onBack_;
    bool prefersLargeTitles_ = false;
    double toldHeight_ = 0;  // that of its last items; it may be lower now
    double backgroundOpacity_ = 1;
    double titleOpacity_ = 1;
    Ref<BarBackground> background_;
    Ref<Button> backButton_;
    Ref<Label> titleLabel_;
    Ref<View> largeTitleArea_;  // below the row of buttons; holds the large title and its accessory
    Ref<Label> largeTitleLabel_;
    bool isLargeTitleAway_ = false;
    Buttons leftButtons_, rightButtons_;
    Ref<View> titleView_;
    Ref<View> accessoryView_;
};

// A title view that knows what else the bar shows.
class NavigationBarTitleView : public View {
public:
    using View::View;

    // The places of the other content, with some room beside it, in its own coordinates and from left to right.
    std::vector<Rect> contentOverlays() const;
};

}  // namespace ui
