#pragma once

#include "platform/controls/NavigationItem.h"

namespace ui {

class BarBackground;
class Button;
class Label;

// The bar of a NavigationController. Shows the last item, that of the top page. The background extends behind the
// status bar. A large title is aligned to the lower edge, so reducing the bar's height collapses it.
class NavigationBar : public View {
public:
    static constexpr double rowHeight = 44;
    static constexpr double largeTitleHeight = 52;  // the minimum; higher with two lines or large text

    NavigationBar();

    const std::vector<Ref<NavigationItem>>& items() const { return items_; }
    void setItems(std::vector<Ref<NavigationItem>> items);
    void fadeContentIn(double duration, double delay);
    Ref<View> snapshotOfContent();  // a static copy without the background, which keeps its size when the bar shrinks
    NavigationItem* topItem() const { return items_.empty() ? nullptr : items_.back().get(); }
    void setOnBack(std::function<void()> onBack) { onBack_ = std::move(onBack); }  // called by the back button

    bool prefersLargeTitles() const { return prefersLargeTitles_; }
    void setPrefersLargeTitles(bool prefers);
    bool showsLargeTitle() const;
    void setLargeTitleCollapsed(bool away);                          // true: fades in the small title instead
    static void setDefaultBarTintColor(Color color);                 // for all navigation bars, including existing ones
    double backgroundOpacity() const { return backgroundOpacity_; }  // 0: touches beside buttons pass through
    void setBackgroundOpacity(double opacity);
    View& background() const;
    double titleOpacity() const { return titleOpacity_; }  // of both small and large title
    void setTitleOpacity(double opacity);
    virtual bool hidesShadow() const { return false; }

    void setFrame(const Rect& frame) override;
    Size sizeThatFits(Size available) override;  // the height for the last item
    bool pointInside(Point point) override;
    View* hitTest(Point point) override;
    void layoutSubviews() override;
    void safeAreaInsetsDidChange() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    friend class NavigationBarTitleView;

    // The buttons on one side, from the bar's outer edge inward.
    struct Buttons {
        std::vector<Ref<BarButtonItem>> items;
        std::vector<Ref<View>> views;
    };

    // A horizontal range, measured from the bar's leading edge.
    struct Span {
        double start, end;

        double length() const { return std::max(end - start, 0.0); }
    };

    bool showsSmallTitle() const { return !showsLargeTitle() || isLargeTitleCollapsed_; }
    void showItems();
    void showButtons(Buttons& buttons, std::vector<Ref<BarButtonItem>> items);
    void showFonts();
    bool holds(const View& view) const;
    void removeFormerView(const Ref<View>& view);
    void notifyOfHeight();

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
    std::vector<Subscription> itemSubscriptions_;  // to the last two items, which the title and the back button show
    std::function<void()> onBack_;
    bool prefersLargeTitles_ = false;
    double lastHeight_ = 0;  // the full height for items_, as last reported to the superview
    double backgroundOpacity_ = 1;
    double titleOpacity_ = 1;
    Ref<BarBackground> background_;
    Ref<Button> backButton_;
    Ref<Label> titleLabel_;
    Ref<View> largeTitleArea_;  // below the buttons; contains the large title and its accessory
    Ref<Label> largeTitleLabel_;
    bool isLargeTitleCollapsed_ = false;
    Buttons leftButtons_, rightButtons_;
    Ref<View> titleView_;
    Ref<View> accessoryView_;
};

// A title view that can avoid the bar's buttons.
class NavigationBarTitleView : public View {
public:
    using View::View;

    // The frames of the bar's buttons with some space on both sides, in this view's coordinates, from left to right.
    std::vector<Rect> contentOverlays() const;
};

}  // namespace ui
