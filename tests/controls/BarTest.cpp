/*
 * Checks the layout, touches and item handling of navigation bars and tab bars in a real window.
 * The tests change items or bar properties, call settle() to resize the bar and let the queue lay
 * it out, and then look up labels by their visible text. Most expected frames follow from a bar
 * 375 wide, a row 44 high and side margins of 20. Checks made without settling first show which
 * effects must be immediate.
 */
#include "platform/controls/Button.h"
#include "platform/controls/NavigationBar.h"
#include "platform/controls/TabBar.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

// Records contentOverlays() in each layout.
class OfferTitleView : public NavigationBarTitleView {
public:
    void layoutSubviews() override { overlays = contentOverlays(); }

    std::vector<Rect> overlays;
};

class NavigationBarTest : public WindowTest {
protected:
    NavigationBarTest() {
        window->addSubview(bar);
        bar->setLayoutMargins({0, 20, 0, 20});
        bar->setFrame({0, 20, 375, 44});
    }

    void show(std::vector<Ref<NavigationItem>> items) {
        bar->setItems(std::move(items));
        settle();
    }

    // Gives the bar the height it asks for before running the queue, because a large title changes
    // that height. Call it after changing an item and before reading frames.
    void settle() {
        bar->setFrame({{0, 20}, bar->sizeThatFits({375, 0})});
        MainQueue::runFor(0.1);
    }

    // The visible label with this text, else null.
    static const Label* find(const View& in, const std::string& text) {
        for (const Ref<View>& view : in.subviews()) {
            // Skips the whole subtree, so a label inside a hidden or fully transparent container
            // counts as absent too. The view passed in is not tested itself.
            if (view->isHidden() || view->alpha() == 0) continue;
            auto* label = dynamic_cast<const Label*>(view.get());
            if (label && label->text() == text) return label;
            if (const Label* found = find(*view, text)) return found;
        }
        return nullptr;
    }

    // In the bar's coordinates, wherever the label is nested. A missing label gives the null
    // rectangle, which the tests use to assert that a text is not shown.
    Rect placeOf(const std::string& text) const {
        const Label* label = find(*bar, text);
        return label ? convertRect(label->bounds(), label, bar.get()) : Rect::null();
    }

    Ref<NavigationBar> bar = make<NavigationBar>();
};

TEST_F(NavigationBarTest, TitleViewFillsTheRowAndKnowsTheButtonFrames) {
    Ref<OfferTitleView> titleView = make<OfferTitleView>();
    Ref<NavigationItem> item = make<NavigationItem>("Product");
    Ref<BarButtonItem> share = make<BarButtonItem>(make<View>(Rect{0, 0, 30, 30}));
    item->setTitleView(titleView);
    show({item});
    EXPECT_EQ(placeOf("Product"), Rect::null());
    // The row less both margins: 375 - 20 - 20 = 335. Buttons do not narrow the title view. It
    // learns their places from the overlays instead.
    EXPECT_EQ(titleView->frame(), Rect(20, 0, 335, 44));
    EXPECT_TRUE(titleView->overlays.empty());

    item->setRightItems({share, make<BarButtonItem>(make<View>(Rect{0, 0, 50, 20}))});
    settle();
    // In the title view's coordinates, from left to right, with 8 added on either side of a
    // button. The share view starts at 355 - 30 = 325 in the bar, which is 305 here, so its
    // overlay starts at 297 and is 46 wide. The 50 wide view ends where that begins: 297 - 66 =
    // 231. Heights are centred: (44 - 20) / 2 = 12.
    EXPECT_EQ(titleView->overlays, (std::vector{Rect(231, 12, 66, 20), Rect(297, 7, 46, 30)}));
    EXPECT_EQ(share->shownView()->frame(), Rect(325, 7, 30, 30));

    bar->setLayoutMargins({0, 16, 0, 16});
    settle();
    EXPECT_EQ(titleView->frame(), Rect(16, 0, 343, 44));
    // The same button with the narrower margin: 359 - 30 = 329 in the bar, less 16 for the title
    // view's origin and 8 for the padding.
    EXPECT_EQ(titleView->overlays.back(), Rect(305, 7, 46, 30));

    Ref<BarButtonItem> edit = make<BarButtonItem>("Edit");
    item->setRightItem(edit);
    settle();
    double before = titleView->overlays.back().width;
    // Changing the button item alone must reach the title view; the navigation item is not set
    // again.
    edit->setTitle("Finish editing");
    settle();
    EXPECT_GT(titleView->overlays.back().width, before);

    bar->setLayoutDirectionOverride(LayoutDirection::rightToLeft);
    settle();
    // The right item moves to the left edge and keeps the margin of 16 there.
    EXPECT_EQ(edit->shownView()->frame().x, 16);

    item->setTitleView(nullptr);
    settle();
    EXPECT_FALSE(titleView->superview());
    EXPECT_NEAR(placeOf("Product").midX(), 187.5, 1e-9);
}

TEST_F(NavigationBarTest, BackButtonShowsThePreviousTitleIfItFits) {
    int returns = 0;
    bar->setOnBack([&] { ++returns; });
    Ref<NavigationItem> former = make<NavigationItem>("Library"), top = make<NavigationItem>("Shows");
    show({former});
    EXPECT_NEAR(placeOf("Library").midX(), 187.5, 1e-9);
    show({former, top});
    EXPECT_LT(placeOf("Library").maxX(), placeOf("Shows").x);
    EXPECT_NEAR(placeOf("Shows").midX(), 187.5, 1e-9);
    // The handler only counts. Both items stay in the bar, and the following steps depend on that.
    tap(*find(*bar, "Library"));
    EXPECT_EQ(returns, 1);

    former->setTitle("Recently updated episodes of all shows");
    settle();
    // A previous title that does not fit is left out entirely, not shortened. The current title,
    // in contrast, stays visible and is confined between the margins, at most up to 375 - 20 =
    // 355.
    EXPECT_TRUE(placeOf("Recently updated episodes of all shows").isNull());
    top->setTitle("A title that is much too long for the middle of a bar");
    settle();
    Rect title = placeOf("A title that is much too long for the middle of a bar");
    EXPECT_GT(title.x, 20);
    EXPECT_LE(title.maxX(), 355);

    former->setTitle("Library");
    bar->setPrefersLargeTitles(true);
    settle();
    // The long title now has a row of its own, which leaves room for the previous one beside the
    // back button. Collapsing brings it back into the button row, and the room is gone.
    EXPECT_FALSE(placeOf("Library").isNull());
    bar->setLargeTitleCollapsed(true);
    settle();
    EXPECT_TRUE(placeOf("Library").isNull());
}

TEST_F(NavigationBarTest, LargeTitleDependsOnModeAndContent) {
    bar->setPrefersLargeTitles(true);
    Ref<View> accessory = make<View>(Rect{0, 0, 40, 20});
    Ref<NavigationItem> root = make<NavigationItem>("Library"), top = make<NavigationItem>("Shows");
    struct Case {
        LargeTitleMode root, top;
        double height;
    };
    // The top item's own mode decides, and automatic adopts the mode of the item below. That is
    // why never followed by automatic gives 44, while never followed by always gives 96, which is
    // the row of 44 plus 52 for the large title.
    for (const Case& test : {Case{LargeTitleMode::automatic, LargeTitleMode::automatic, 96},
                             Case{LargeTitleMode::always, LargeTitleMode::never, 44},
                             Case{LargeTitleMode::never, LargeTitleMode::automatic, 44},
                             Case{LargeTitleMode::never, LargeTitleMode::always, 96}}) {
        root->setLargeTitleMode(test.root);
        top->setLargeTitleMode(test.top);
        show({root, top});
        EXPECT_EQ(bar->bounds().height, test.height);
    }
    top->setTitle("");
    // The top item's mode is still always from the last case, yet an empty title takes no large
    // row.
    EXPECT_EQ(bar->sizeThatFits({375, 0}).height, 44);
    top->setLargeTitleAccessoryView(accessory);
    top->setAccessoryAlignsToBaseline(true);
    top->setTitle("Shows");
    settle();
    const Label& title = *find(*bar, "Shows");
    EXPECT_EQ(accessory->frame().maxX(), 355);
    // The accessory ends a quarter of the font size above the label's bottom edge. At a size of
    // 32, that would be 8.
    EXPECT_EQ(accessory->frame().maxY(), title.frame().maxY() - title.font().pointSize / 4);

    top->setTitle("A title that needs a second line beside its button");
    EXPECT_EQ(bar->sizeThatFits({375, 0}).height, 96);
    top->setLargeTitleMayWrap(true);
    // Without wrapping, the long title keeps the height of 96. A second line must add more than
    // 20.
    EXPECT_GT(bar->sizeThatFits({375, 0}).height, 96 + 20);

    // The page moves the view to its own header before removing it from the item.
    window->addSubview(accessory);
    // The item may detach the view only while the view is still in the bar. Otherwise this call
    // would pull it out of the header that has just received it.
    top->setLargeTitleAccessoryView(nullptr);
    EXPECT_EQ(accessory->superview(), window.get());
}

TEST_F(NavigationBarTest, InvisibleBackgroundPassesTouchesBesideButtons) {
    Ref<NavigationItem> item = make<NavigationItem>("Product");
    int taps = 0;
    Ref<BarButtonItem> share = make<BarButtonItem>("Share", [&](BarButtonItem&) {
        ++taps;
        // Removes the button while its own action is running, so the bar has to cope with losing
        // it in the middle of a touch.
        item->setRightItem(nullptr);
    });
    item->setRightItem(share);
    show({item});
    EXPECT_EQ(bar->hitTest({187, 20}), bar.get());
    bar->setBackgroundOpacity(0);
    bar->setTitleOpacity(0);
    // With background and title both transparent, the middle of the bar lets touches through to
    // the content below. The button still reacts, as the taps that follow show.
    EXPECT_FALSE(bar->hitTest({187, 20}));
    share->setEnabled(false);
    tap(*share->shownView());
    EXPECT_EQ(taps, 0);
    share->setEnabled(true);
    tap(*share->shownView());
    EXPECT_EQ(taps, 1);
    EXPECT_TRUE(placeOf("Share").isNull());
}

TEST_F(NavigationBarTest, BackgroundsExtendToTheScreensEdges) {
    Ref<TabBar> tabs = make<TabBar>();
    window->addSubview(tabs);
    tabs->setFrame({0, 597, 375, 50});
    settle();
    // The background is the rearmost subview. Without safe area insets, it matches the bar
    // exactly.
    EXPECT_EQ(bar->subviews().front()->frame(), Rect(0, 0, 375, 44));
    EXPECT_EQ(tabs->subviews().front()->frame(), Rect(0, 0, 375, 50));
    window->setSafeAreaInsets({20, 0, 20, 0});
    bar->setFrame({0, 0, 375, 44});
    tabs->setFrame({0, 617, 375, 50});
    MainQueue::runFor(0.1);
    // Only the origins change here, not the sizes, so a background that is updated on resizing
    // alone would keep its old frame. The bar now begins 20 below the top edge and its background
    // reaches up by that much: 44 + 20 = 64. The tab bar's grows downwards to 50 + 20 = 70.
    bar->setFrame({0, 20, 375, 44});
    tabs->setFrame({0, 597, 375, 50});
    MainQueue::runFor(0.1);
    EXPECT_EQ(bar->subviews().front()->frame(), Rect(0, -20, 375, 64));
    EXPECT_EQ(tabs->subviews().front()->frame(), Rect(0, 0, 375, 70));

    // A visible background also blocks touches beyond the bar's frame.
    EXPECT_EQ(window->hitTest({187, 5}), bar.get());
    EXPECT_EQ(window->hitTest({187, 660}), tabs.get());
    bar->setBackgroundOpacity(0);
    EXPECT_EQ(window->hitTest({187, 5}), window.get());
}

TEST_F(NavigationBarTest, AnItemMovesFromBarToBar) {
    Ref<NavigationBar> other = make<NavigationBar>();
    Ref<NavigationItem> item = make<NavigationItem>("Shows");
    item->setTitleView(make<View>());
    show({item});
    other->setItems({item});
    // Must come after the other bar has taken the item. The first bar then lets go of an item
    // whose title view it no longer holds, and must leave that view where it is.
    bar->setItems({});
    EXPECT_EQ(item->titleView()->superview(), other.get());
    item->setTitleView(nullptr);
    other->setFrame({0, 0, 375, 44});
    // This bar is in no window, so the test requests the layout itself.
    other->layoutIfNeeded();
    EXPECT_TRUE(find(*other, "Shows"));
}

TEST(NavigationItemTest, ObserversGetEveryTitle) {
    Ref<NavigationItem> item = make<NavigationItem>();
    std::vector<std::optional<std::string>> titles;
    Subscription subscription = item->observeTitle([&](const auto& title) { titles.push_back(title); });
    item->setTitle("Shows");
    item->setTitle("Shows");
    item->setTitle({});
    // Setting an equal title is reported again, and clearing it is reported as an empty optional.
    // Subscribing does not by itself report the current title.
    EXPECT_EQ(titles, (std::vector<std::optional<std::string>>{"Shows", "Shows", {}}));
}

TEST_F(NavigationBarTest, TabsReportOnlyTaps) {
    Ref<TabBar> tabs = make<TabBar>();
    window->addSubview(tabs);
    tabs->setFrame({0, 617, 375, 50});
    std::vector<int> selections;
    tabs->setOnSelect([&](int index) {
        selections.push_back(index);
        // Selecting by code must not call the handler again, or this line would recurse. Tapping
        // the selected tab does call it, hence 1 twice.
        tabs->setSelectedIndex(index);
    });
    Ref<TabBarItem> library = make<TabBarItem>("Library");
    tabs->setItems({make<TabBarItem>("Listen"), library, make<TabBarItem>("Search")});
    tabs->setSelectedIndex(0);
    MainQueue::runFor(0.1);
    tap(*find(*tabs, "Library"));
    tap(*find(*tabs, "Library"));
    EXPECT_EQ(selections, (std::vector{1, 1}));

    library->setBadgeValue("3");
    MainQueue::runFor(0.1);
    EXPECT_TRUE(find(*tabs, "3"));
    library->setBadgeValue({});
    // No time passes between clearing the badge and this check, so it must vanish immediately.
    EXPECT_FALSE(find(*tabs, "3"));
    tabs->setSelectedIndex(1000);
    // An index beyond the three items is stored as it is, neither clamped nor refused.
    EXPECT_EQ(tabs->selectedIndex(), 1000);
}

}  // namespace
}  // namespace ui
