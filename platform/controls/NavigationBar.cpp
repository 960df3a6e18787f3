/*
 * Shows the last navigation item as a row of buttons and a title, with an optional large title
 * below. A new item list, or a change in one of the last two items, leads to showItems(), which
 * fills the labels, swaps buttons and views and requests layout. Layout runs in a fixed order: the
 * buttons use up the row from both edges, then the title gets the range that is left. Positions
 * are computed from the leading edge and mirrored in place(). Pages can take their views away, so
 * holds() is checked before a view is placed or removed.
 */
#include "platform/controls/NavigationBar.h"

#include "platform/base/Bundle.h"
#include "platform/base/MainQueue.h"
#include "platform/controls/BarBackground.h"
#include "platform/controls/Button.h"
#include "platform/graphics/Image.h"
#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"
#include "platform/text/Label.h"

namespace ui {

namespace {

constexpr double sideMargin = 16;
constexpr double spacing = 16;
constexpr double titleViewRoom = 44;  // width that the back button's title must not cover
constexpr double largeTitleBottom = 8;
constexpr double largeTitleTop = 4;  // minimum space above

// Limits the text size below the accessibility sizes, since rowHeight is fixed.
Font barFont(TextStyle style, const TraitCollection& traits, FontTraits fontTraits = {}) {
    ContentSizeCategory category = std::min(traits.contentSizeCategory, ContentSizeCategory::extraExtraExtraLarge);
    return Font::preferred(style, TraitCollection::of(category), fontTraits);
}

// A button that is rowHeight high.
class BarButton : public Button {
public:
    explicit BarButton(TextStyle style) : style_(style) {
        // Half the spacing on each side: the touch areas of neighbors 16 apart grow by 8 each and
        // meet without overlapping.
        setTouchOutsideMargin({0, spacing / 2, 0, spacing / 2});
        titleLabel().setFont(barFont(style_, traitCollection()));
    }

    Size sizeThatFits(Size available) override {
        return {Button::sizeThatFits(available).width, NavigationBar::rowHeight};
    }

    void traitCollectionDidChange(const TraitCollection* previous) override {
        Button::traitCollectionDidChange(previous);
        titleLabel().setFont(barFont(style_, traitCollection()));
    }

private:
    TextStyle style_;
};

// Neither callback owns the item: one captures a plain reference, the other a weak one. So the
// button doesn't keep its item alive, and a tap after the item is gone does nothing.
class BarItemButton : public BarButton {
public:
    explicit BarItemButton(const Ref<BarButtonItem>& item)
        : BarButton(item->kind() == BarButtonItem::Kind::done ? TextStyle::headline1 : TextStyle::body) {
        BarButtonItem& shown = *item;
        subscription_ = shown.observeChanges([this, &shown] { show(shown); });
        addTarget(this, ControlEvent::touchUpInside, [tapped = Weak<BarButtonItem>(item)](Control&) {
            if (Ref<BarButtonItem> item = tapped.lock()) item->perform();
        });
        show(shown);
    }

private:
    void show(const BarButtonItem& item) {
        // Comes before the early return, so that a change of the enabled state alone still takes
        // effect.
        setEnabled(item.isEnabled());
        if (item.title() == title()) return;
        setTitle(item.title());
        invalidateIntrinsicContentSize();
    }

    Subscription subscription_;
};

// The image and title insets shift the two by 3 in opposite directions, which leaves a gap of 6.
// The content insets add the same 3 on each side, so the shifted parts still fit in the button.
Ref<Button> makeBackButton() {
    constexpr double halfGap = 3;
    Ref<Button> button = make<BarButton>(TextStyle::body);
    button->setImage(
        Image::required("Chevron", Bundle::framework())->mirrored()->asTemplate()->mirroredForRightToLeft());
    button->setContentInsets({0, halfGap, 0, halfGap});
    button->setImageInsets({0, -halfGap, 0, halfGap});
    button->setTitleInsets({0, halfGap, 0, -halfGap});
    return button;
}

bool hasText(const std::optional<std::string>& text) { return text && !text->empty(); }

}  // namespace

NavigationBar::NavigationBar()
    : background_(make<BarBackground>(BarBackground::Place::top)),
      backButton_(makeBackButton()),
      titleLabel_(make<Label>()),
      largeTitleArea_(make<View>()),
      largeTitleLabel_(make<Label>()) {
    setLayoutMargins({0, sideMargin, 0, sideMargin});
    backButton_->addTarget(this, ControlEvent::touchUpInside, [this](Control&) {
        // Calls a copy, since the handler may replace onBack_ while it runs.
        if (auto onBack = onBack_) onBack();
    });
    // The large title is placed from the lower edge, so it moves up when the bar shrinks. Without
    // clipping it would slide over the buttons.
    largeTitleArea_->setClipsToBounds(true);
    largeTitleArea_->addSubview(largeTitleLabel_);
    addSubviews({background_, titleLabel_, largeTitleArea_, backButton_});
    showFonts();
    showItems();
}

void NavigationBar::setItems(std::vector<Ref<NavigationItem>> items) {
    if (items == items_) return;
    items_ = std::move(items);
    itemSubscriptions_.clear();
    // Starts at the second to last item, or at 0 if there are fewer: 5 items give indexes 3 and 4,
    // one item gives index 0, and an empty list skips the loop.
    for (size_t index = items_.size() - std::min<size_t>(items_.size(), 2); index < items_.size(); ++index) {
        itemSubscriptions_.push_back(items_[index]->observeChanges([this] { showItems(); }));
    }
    showItems();
}

void NavigationBar::setPrefersLargeTitles(bool prefers) {
    if (prefers == prefersLargeTitles_) return;
    prefersLargeTitles_ = prefers;
    showItems();
}

// The last item whose mode isn't automatic decides for those after it. With never, automatic,
// automatic the result is false; if all are automatic, prefersLargeTitles_ alone allows it. Even
// then the top item needs a title or an accessory, or the area would be empty.
bool NavigationBar::showsLargeTitle() const {
    if (!prefersLargeTitles_ || items_.empty()) return false;
    auto deciding = std::find_if(items_.rbegin(), items_.rend(), [](const Ref<NavigationItem>& item) {
        return item->largeTitleMode() != LargeTitleMode::automatic;
    });
    if (deciding != items_.rend() && (*deciding)->largeTitleMode() == LargeTitleMode::never) return false;
    return hasText(topItem()->title()) || topItem()->largeTitleAccessoryView();
}

void NavigationBar::setLargeTitleCollapsed(bool away) {
    constexpr double fadeDuration = 0.2;
    if (away == std::exchange(isLargeTitleCollapsed_, away)) return;
    // The back button's room depends on whether the small title is visible, so its title may have
    // to appear or go.
    setNeedsLayout();
    // The opacity value stays the same, but showsSmallTitle() has just changed, which gives the
    // small title a new alpha.
    animate(fadeDuration, {.allowsTouches = true}, [this] { setTitleOpacity(titleOpacity_); });
}

void NavigationBar::setDefaultBarTintColor(Color color) { BarBackground::tint(BarBackground::Place::top).set(color); }

void NavigationBar::setBackgroundOpacity(double opacity) {
    // pointInside() and hitTest() treat 0 as fully transparent, and negative input ends up there
    // too.
    backgroundOpacity_ = std::clamp(opacity, 0.0, 1.0);
    background_->setAlpha(backgroundOpacity_);
}

View& NavigationBar::background() const { return *background_; }

// Keeps the requested value even while the small title is at alpha 0, so that showItems() and
// setLargeTitleCollapsed() can apply it again when the visible title changes.
void NavigationBar::setTitleOpacity(double opacity) {
    titleOpacity_ = std::clamp(opacity, 0.0, 1.0);
    titleLabel_->setAlpha(showsSmallTitle() ? titleOpacity_ : 0);
    largeTitleLabel_->setAlpha(titleOpacity_);
}

void NavigationBar::setFrame(const Rect& frame) {
    if (frame.y != this->frame().y) setNeedsLayout();  // the background may extend to the screen's edge now
    View::setFrame(frame);
}

// Measures the expanded state, whether or not the large title is collapsed. Without an accessory,
// a title 36 high needs 36 + 4 + 8 = 48, so the minimum of 52 applies and the bar is 96 high. A
// title 72 high needs 84, which makes 128.
Size NavigationBar::sizeThatFits(Size available) {
    if (!showsLargeTitle()) return {available.width, rowHeight};
    double content = std::max(largeTitleSize(available.width).height + largeTitleTop, accessorySize().height);
    return {available.width, rowHeight + std::max(largeTitleHeight, content + largeTitleBottom)};
}

// The background also blocks touches behind the status bar.
bool NavigationBar::pointInside(Point point) {
    return View::pointInside(point) || (backgroundOpacity_ > 0 && background_->frame().contains(point));
}

View* NavigationBar::hitTest(Point point) {
    View* hit = View::hitTest(point);
    // Counts the empty part of the large title area as the bar itself, so that touches there also
    // pass through a transparent bar. An accessory that is hit is still returned.
    if (hit == largeTitleArea_) hit = this;
    return hit == this && backgroundOpacity_ == 0 ? nullptr : hit;
}

void NavigationBar::layoutSubviews() {
    background_->setHidesHairline(hidesShadow());
    // Stays outside the block below, so the background can follow an animated change of the bar's
    // frame.
    background_->cover(*this);
    withoutAnimation([this] {  // new content must not move while it fades in
        layoutTitle(layoutButtons());
        layoutLargeTitle();
    });
}

void NavigationBar::safeAreaInsetsDidChange() {
    View::safeAreaInsetsDidChange();
    setNeedsLayout();
}

void NavigationBar::traitCollectionDidChange(const TraitCollection* previous) {
    View::traitCollectionDidChange(previous);
    // The fonts must be set first, since notifyOfHeight() measures the large title with them.
    showFonts();
    notifyOfHeight();
}

void NavigationBar::showItems() {
    // An empty item stands in when there are none, so the steps below clear the former content
    // without special cases.
    Ref<NavigationItem> item = items_.empty() ? make<NavigationItem>() : items_.back();
    bool isLarge = showsLargeTitle();
    titleLabel_->setText(item->titleView() ? std::nullopt : item->title());
    largeTitleLabel_->setText(isLarge ? item->title() : std::nullopt);
    // The new item may show the other kind of title, so the alphas have to be assigned again.
    setTitleOpacity(titleOpacity_);
    largeTitleLabel_->setNumberOfLines(item->largeTitleMayWrap() ? 2 : 1);
    // Also guarantees the previous item that layoutBackButton() reads: it runs only while this
    // button is visible.
    backButton_->setHidden(items_.size() < 2);
    showButtons(leftButtons_, item->leftItems());
    showButtons(rightButtons_, item->rightItems());
    if (titleView_ != item->titleView()) {
        removeFormerView(std::exchange(titleView_, item->titleView()));
        // The title view spans the whole row, so it goes directly above the background and below
        // the buttons. Higher up it could take their touches.
        if (titleView_) insertSubviewAbove(titleView_, *background_);
    }
    Ref<View> accessory = isLarge ? item->largeTitleAccessoryView() : nullptr;
    if (accessoryView_ != accessory) {
        removeFormerView(std::exchange(accessoryView_, accessory));
        if (accessoryView_) largeTitleArea_->addSubview(accessoryView_);
    }
    setNeedsLayout();
    // Must follow the changes to the label and the accessory, which both determine the height.
    notifyOfHeight();
}

void NavigationBar::showButtons(Buttons& buttons, std::vector<Ref<BarButtonItem>> items) {
    // An unchanged list keeps its views, so a new title, for example, doesn't recreate the
    // buttons.
    if (items == buttons.items) return;
    for (const Ref<View>& view : std::exchange(buttons.views, {})) removeFormerView(view);
    buttons.items = items;
    for (const Ref<BarButtonItem>& item : items) {
        Ref<View> view = item->customView();
        if (!view) view = make<BarItemButton>(item);
        item->setShownView(view);
        buttons.views.push_back(view);
        addSubview(view);
    }
}

void NavigationBar::showFonts() {
    titleLabel_->setFont(barFont(TextStyle::headline1, traitCollection()));
    largeTitleLabel_->setFont(barFont(TextStyle::title0, traitCollection(), {.bold = true}));
}

// Uses layer animations on top of each view's alpha, which the page may change at the same time.
void NavigationBar::fadeContentIn(double duration, double delay) {
    BasicAnimation fade{.property = "opacity", .from = 0.0, .duration = duration};
    // A point in time on the main queue's clock, not a duration, so the delay is added to the
    // current time.
    fade.beginTime = MainQueue::clock()->time() + delay;
    for (const Ref<View>& view : subviews()) {
        if (view != background_) view->layer().add(fade, "fadeIn");
    }
}

Ref<View> NavigationBar::snapshotOfContent() {
    auto picture = make<View>(bounds());
    // Lets touches reach what is behind the picture.
    picture->setUserInteractionEnabled(false);
    picture->setClipsToBounds(true);
    for (const Ref<View>& view : subviews()) {
        if (view == background_ || view->isHidden() || view->alpha() == 0) continue;
        Ref<View> copy = view->snapshot();
        if (!copy) continue;
        copy->setFrame(view->frame());
        copy->setAlpha(view->alpha());
        picture->addSubview(copy);
    }
    return picture;
}

// Content is either directly in the bar or, like the large title and its accessory, in
// largeTitleArea_. Any other superview means that the page has taken the view.
bool NavigationBar::holds(const View& view) const {
    return view.superview() == this || view.superview() == largeTitleArea_;
}

// Removes a view of the former item, unless the page has already moved it to another superview.
void NavigationBar::removeFormerView(const Ref<View>& view) {
    if (view && holds(*view)) view->removeFromSuperview();
}

// Compares the full height for the items, not the current one, so collapsing the large title
// doesn't count as a change.
void NavigationBar::notifyOfHeight() {
    double height = sizeThatFits(bounds().size()).height;
    if (std::exchange(lastHeight_, height) != height) invalidateIntrinsicContentSize();
}

// Margins are left and right, but a Span runs from the leading edge. With 16 left and 20 right in
// a bar 375 wide, the span is 16 to 355, or 20 to 359 from right to left.
NavigationBar::Span NavigationBar::contentSpan() const {
    EdgeInsets margins = layoutMargins();
    if (layoutDirection() == LayoutDirection::rightToLeft) std::swap(margins.left, margins.right);
    return {margins.left, bounds().width - margins.right};
}

// Places the buttons from both edges inward. Returns the remaining range for the title.
NavigationBar::Span NavigationBar::layoutButtons() {
    auto sizeOf = [](const Ref<View>& view) { return view->sizeThatFits({unlimited, rowHeight}); };
    Span room = contentSpan();
    // These come first because the back button's limit depends on room.end. With an end of 359, a
    // button 40 wide starts at 319 and leaves 303 as the new end.
    for (const Ref<View>& view : rightButtons_.views) {
        Size size = sizeOf(view);
        place(*view, room.end - size.width, (rowHeight - size.height) / 2, size);
        room.end -= size.width + spacing;
    }
    // Measured before the back button is placed, since its title must leave room for the items
    // that follow it.
    double leftWidth = 0;
    for (const Ref<View>& view : leftButtons_.views) leftWidth += sizeOf(view).width + spacing;
    if (!backButton_->isHidden()) layoutBackButton(room, leftWidth);
    for (const Ref<View>& view : leftButtons_.views) {
        Size size = sizeOf(view);
        place(*view, room.start, (rowHeight - size.height) / 2, size);
        room.start += size.width + spacing;
    }
    return room;
}

// Shows the previous page's title in the back button if the bar's own title can still be centered.
void NavigationBar::layoutBackButton(Span& room, double widthOfOthers) {
    double middle = showsSmallTitle() ? titleLabel_->sizeThatFits({unlimited, rowHeight}).width : 0;
    if (titleView_) middle = titleViewRoom;
    // In a bar 375 wide, a title of 100 leaves (375 - 100) / 2 - 16 = 121.5 on its side. A back
    // button that starts at 16 can then be 105.5 wide; if it needs more, only the chevron remains.
    // The right buttons can lower the limit further.
    double limit = std::min((bounds().width - middle) / 2 - spacing, room.end) - widthOfOthers;
    backButton_->setTitle(items_[items_.size() - 2]->title());
    Size size = backButton_->sizeThatFits({unlimited, rowHeight});
    if (room.start + size.width > limit) {
        backButton_->setTitle({});
        size = backButton_->sizeThatFits({unlimited, rowHeight});
    }
    place(*backButton_, room.start, 0, size);
    room.start += size.width + spacing;
}

// Centers the title in the bar, as far as the buttons allow.
void NavigationBar::layoutTitle(const Span& room) {
    double width = std::min(titleLabel_->sizeThatFits({unlimited, rowHeight}).width, room.length());
    // A title of 200 in a bar 375 wide would start at 87.5, but moves to 120 if the left buttons
    // reach that far. The inner max keeps the bounds of clamp in order when the buttons leave no
    // room and room.end is less than room.start.
    double start = std::clamp((bounds().width - width) / 2, room.start, std::max(room.end - width, room.start));
    titleLabel_->setHidden(width <= 0);
    place(*titleLabel_, start, 0, {width, rowHeight});
    if (!titleView_) return;
    titleView_->setNeedsLayout();  // its layout may depend on contentOverlays()
    // place() lays out the view at once, which is why the buttons must already have their final
    // frames.
    place(*titleView_, contentSpan().start, 0, {contentSpan().length(), rowHeight});
}

void NavigationBar::layoutLargeTitle() {
    largeTitleArea_->setHidden(!showsLargeTitle());
    if (!showsLargeTitle()) return;
    // Starts at x = 0 with the bar's width, so place() can mirror its subviews with the bar's
    // bounds.
    largeTitleArea_->setFrame({0, rowHeight, bounds().width, std::max(bounds().height - rowHeight, 0.0)});
    Span span = contentSpan();
    Size title = largeTitleSize(bounds().width), accessory = accessorySize();
    double bottom = largeTitleArea_->bounds().height - largeTitleBottom;
    place(*largeTitleLabel_, span.start, bottom - title.height, title);
    if (!accessoryView_) return;
    // Both cases refer to the title's last line. With bottom at 44 and baselines 8 and 5 above the
    // lower edges, the accessory ends at 41 and both baselines are at 36. Otherwise it is
    // centered: 30 high beside a line of 40, it ends 5 above bottom.
    double accessoryBottom =
        topItem()->accessoryAlignsToBaseline()
            ? bottom - largeTitleLabel_->lastBaselineFromBottom() + accessoryView_->lastBaselineFromBottom()
            : bottom - (largeTitleLabel_->font().lineHeight() - accessory.height) / 2;
    place(*accessoryView_, span.end - accessory.width, accessoryBottom - accessory.height, accessory);
}

// Returns the whole available width, not that of the text: 375 less margins of 16 is 343, and an
// accessory of 30 leaves 297. The width is at least 1 even before the bar has a size, and the
// height at least one line, even without a title.
Size NavigationBar::largeTitleSize(double width) {
    EdgeInsets margins = layoutMargins();
    double available = width - margins.left - margins.right;
    if (accessoryView_) available -= accessorySize().width + spacing;
    available = std::max(available, 1.0);
    double height = largeTitleLabel_->sizeThatFits({available, unlimited}).height;
    return {available, std::max(height, largeTitleLabel_->font().lineHeight())};
}

Size NavigationBar::accessorySize() {
    return accessoryView_ ? accessoryView_->sizeThatFits({unlimited, largeTitleHeight}) : Size{};
}

void NavigationBar::place(View& view, double start, double y, Size size) {
    if (!holds(view)) return;  // the page has moved it to another superview
    // In a bar 375 wide, a start of 16 and a width of 40 give x = 16, or 319 from right to left.
    view.setFrame(mirrored({{start, y}, size}, bounds(), layoutDirection()));
    view.layoutIfNeeded();
}

std::vector<Rect> NavigationBar::buttonFrames() const {
    std::vector<Rect> frames;
    if (!backButton_->isHidden()) frames.push_back(backButton_->frame());
    for (const Buttons* buttons : {&leftButtons_, &rightButtons_}) {
        for (const Ref<View>& view : buttons->views) frames.push_back(view->frame());
    }
    // The lists run from the outer edges inward and may be mirrored, so their order says nothing
    // about x.
    std::sort(frames.begin(), frames.end(), [](const Rect& a, const Rect& b) { return a.x < b.x; });
    return frames;
}

// Empty unless the view is directly in a bar. Each frame grows by 8 on both sides, so a button
// from 16 to 56 counts as 8 to 64. The frames are those of the bar's last layout.
std::vector<Rect> NavigationBarTitleView::contentOverlays() const {
    const auto* bar = dynamic_cast<const NavigationBar*>(superview());
    if (!bar) return {};
    std::vector<Rect> overlays = bar->buttonFrames();
    for (Rect& overlay : overlays) {
        overlay = convertRect(overlay.inset({0, -spacing / 2, 0, -spacing / 2}), bar, this);
    }
    return overlays;
}

}  // namespace ui
