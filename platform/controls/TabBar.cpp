/*
 * Shows a row of tab buttons on a background and reports taps without changing the selection
 * itself. setItems() creates a button for each item, and the button observes its item to refresh
 * icon, title and badge. A tap passes the button's index to the handler, while setSelectedIndex()
 * is what changes the look of the tabs, through showSelection(). Layout divides the width among
 * the buttons and fits the background to the bar.
 */
#include "platform/controls/TabBar.h"

#include "platform/controls/BarBackground.h"
#include "platform/controls/Control.h"
#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"

namespace ui {

namespace {

constexpr double widestTab = 120;  // in wide windows, the tabs are centered
constexpr double iconMiddle = 19;
constexpr double titleTop = 34;
constexpr double badgeHeight = 18;
constexpr double badgePadding = 5;
constexpr double badgeOffset = 5;  // from the icon's center to the badge's leading edge
constexpr Color idleColor = Color::white(0.5);

}  // namespace

// A tab with icon, title and badge of its item.
class TabButton : public Control {
public:
    explicit TabButton(Ref<TabBarItem> item)
        : item_(std::move(item)), icon_(make<ImageView>()), title_(make<Label>()), badge_(make<Label>()) {
        title_->setFont(Font::system(10, FontWeight::medium));
        title_->setFollowsTint(true);
        title_->setTextAlignment(TextAlignment::center);
        badge_->setFont(Font::system(12, FontWeight::medium));
        badge_->setTextColor(Color::white());
        badge_->setTextAlignment(TextAlignment::center);
        badge_->setBackgroundColor(Color::tintRed());
        badge_->setCornerRadius(badgeHeight / 2);
        addSubviews({icon_, title_, badge_});
        // The callback captures `this`, so the subscription is kept as a member and ends with the
        // button.
        changes_ = item_->observeChanges([this] { showItem(); });
        showItem();
        setSelected(false);
    }

    void setSelected(bool selected) override {
        Control::setSelected(selected);
        // A selected tab has no tint color of its own and takes the inherited one, the others get
        // gray. The title follows the tint color, and so does the icon, as a template image.
        setTintColor(selected ? std::nullopt : std::optional(idleColor));
    }

    void setHighlighted(bool highlighted) override {
        Control::setHighlighted(highlighted);
        // Dims at once when pressed and fades back when released. The badge is left out and keeps
        // its opacity.
        animate(highlighted ? 0 : 0.25, {.allowsTouches = true}, [&] {
            icon_->setAlpha(highlighted ? 0.4 : 1);
            title_->setAlpha(highlighted ? 0.4 : 1);
        });
    }

    void layoutSubviews() override {
        Rect bounds = this->bounds();
        Size icon = icon_->sizeThatFits({});
        icon_->setFrame({{bounds.midX() - icon.width / 2, iconMiddle - icon.height / 2}, icon});
        double titleWidth = std::min(title_->sizeThatFits({unlimited, unlimited}).width, bounds.width);
        title_->setFrame({bounds.midX() - titleWidth / 2, titleTop, titleWidth, title_->font().lineHeight()});
        double badgeWidth = badge_->sizeThatFits({unlimited, unlimited}).width + 2 * badgePadding;
        // The badge is at least as wide as it is high, so a short value gives a circle, and at
        // most half as wide as the tab. std::clamp() requires that the upper limit is not below
        // the lower one, hence the inner maximum: in a tab 30 wide, both limits are 18.
        badgeWidth = std::clamp(badgeWidth, badgeHeight, std::max(bounds.width / 2, badgeHeight));
        Rect badge{bounds.midX() + badgeOffset, 2, badgeWidth, badgeHeight};
        badge_->setFrame(mirrored(badge, bounds, layoutDirection()));
    }

private:
    void showItem() {
        icon_->setImage(item_->image() ? item_->image()->asTemplate() : nullptr);
        title_->setText(item_->title());
        badge_->setText(item_->badgeValue());
        badge_->setHidden(!item_->badgeValue());
        setNeedsLayout();
    }

    Ref<TabBarItem> item_;
    Subscription changes_;
    Ref<ImageView> icon_;
    Ref<Label> title_;
    Ref<Label> badge_;
};

TabBarItem::TabBarItem(std::optional<std::string> title, Ref<Image> image, int tag)
    : title_(std::move(title)), image_(std::move(image)), tag_(tag) {}

void TabBarItem::setTitle(std::optional<std::string> title) {
    title_ = std::move(title);
    changed();
}

void TabBarItem::setImage(Ref<Image> image) {
    image_ = std::move(image);
    changed();
}

void TabBarItem::setBadgeValue(std::optional<std::string> value) {
    badgeValue_ = std::move(value);
    changed();
}

// The background is added first, so the buttons added later lie above it.
TabBar::TabBar() : background_(make<BarBackground>(BarBackground::Place::bottom)) { addSubview(background_); }

// Defined here because BarBackground and TabButton are incomplete types in the header.
TabBar::~TabBar() = default;

void TabBar::setItems(std::vector<Ref<TabBarItem>> items) {
    // An equal list keeps the existing buttons, which learn of changes within their items by
    // observing them.
    if (items == items_) return;
    items_ = std::move(items);
    for (const Ref<TabButton>& button : std::exchange(buttons_, {})) button->removeFromSuperview();
    for (size_t index = 0; index < items_.size(); ++index) {
        Ref<TabButton> button = make<TabButton>(items_[index]);
        // The captured index stays right because setItems() replaces all buttons together.
        button->addTarget(this, ControlEvent::touchUpInside, [this, index](Control&) {
            // Calls a copy of the handler, since the handler may itself call setOnSelect() and
            // would then replace the function that is running.
            if (auto onSelect = onSelect_) onSelect(int(index));
        });
        addSubview(button);
        buttons_.push_back(button);
    }
    // New buttons start unselected, while the selected index is kept across a change of items.
    showSelection();
}

void TabBar::setSelectedIndex(int index) {
    selectedIndex_ = index;
    showSelection();
}

void TabBar::setDefaultBarTintColor(Color color) { BarBackground::tint(BarBackground::Place::bottom).set(color); }

void TabBar::setFrame(const Rect& frame) {
    if (frame.y != this->frame().y) setNeedsLayout();  // the background may extend to the screen's edge now
    View::setFrame(frame);
}

Size TabBar::sizeThatFits(Size available) { return {available.width, height}; }

// The background is a subview, so its frame is in the same coordinates as the point and can be
// compared directly.
bool TabBar::pointInside(Point point) { return View::pointInside(point) || background_->frame().contains(point); }

void TabBar::layoutSubviews() {
    background_->cover(*this);
    if (buttons_.empty()) return;
    Rect bounds = this->bounds();
    // Four tabs in a width of 800 get 120 each instead of 200 and start at 400 - 240 = 160. In a
    // width of 360, they get 90 each and start at 0.
    double width = std::min(bounds.width / buttons_.size(), widestTab);
    double start = bounds.midX() - width * buttons_.size() / 2;
    for (const Ref<TabButton>& button : buttons_) {
        button->setFrame(mirrored({start, 0, width, height}, bounds, layoutDirection()));
        start += width;
    }
}

void TabBar::safeAreaInsetsDidChange() {
    View::safeAreaInsetsDidChange();
    setNeedsLayout();
}

void TabBar::showSelection() {
    for (size_t index = 0; index < buttons_.size(); ++index) {
        buttons_[index]->setSelected(int(index) == selectedIndex_);
    }
}

}  // namespace ui
