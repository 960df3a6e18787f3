/*
 * Checks that page controls, segmented controls and switches turn touches into values and report
 * each change by the user exactly once. Most tests register a list through watch(), simulate taps
 * or drags at fixed points and compare the list with the expected values. Changes made by code are
 * mixed in between, and the unchanged list proves that they stay silent. The last test lets the
 * action destroy the control that is calling it.
 */
#include "platform/controls/PageControl.h"
#include "platform/controls/SegmentedControl.h"
#include "platform/controls/Switch.h"
#include "platform/text/Label.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

// Controls with a value. The user's changes send one event each, after the value was set. Changes by code send none.
class ChoiceTest : public WindowTest {
protected:
    template <class Value>
    void watch(const Ref<Control>& control, std::vector<Value>& values, std::function<Value()> value) {
        window->addSubview(control);
        control->addTarget(window, ControlEvent::valueChanged,
                           [&values, value](Control&) { values.push_back(value()); });
    }

    // Lifts the finger at `to` without events for the points in between.
    static void drag(Point from, Point to) { Window::touchUp(Window::touchDown(from), to); }
};

TEST_F(ChoiceTest, TapsOnEitherHalfChangeThePage) {
    Ref<PageControl> control = make<PageControl>();
    std::vector<int> pages;
    watch<int>(control, pages, [&] { return control->currentPage(); });
    control->setFrame({0, 0, 100, 30});
    tap({90, 10});
    // There are no pages yet, so the tap changes nothing and sends no event.
    EXPECT_EQ(control->currentPage(), 0);
    control->setNumberOfPages(3);
    // The halves meet at 50. From page 0 the taps lead to 1 and 2, the third is ignored on the
    // last page, and the fourth goes back to 1. Four taps therefore give three events.
    for (double x : {90, 60, 90, 10}) tap({x, 10});
    EXPECT_EQ(pages, (std::vector{1, 2, 1}));
    control->setCurrentPage(7);
    // A page beyond the end is clamped to the last one, and reducing the number of pages pulls the
    // current page back in the same way.
    EXPECT_EQ(control->currentPage(), 2);
    control->setNumberOfPages(1);
    EXPECT_EQ(control->currentPage(), 0);
    EXPECT_EQ(pages.size(), 3u);

    control->setNumberOfPages(3);
    control->setLayoutDirectionOverride(LayoutDirection::rightToLeft);
    tap({10, 10});
    // Mirrored, the left half leads forward.
    EXPECT_EQ(control->currentPage(), 1);
}

TEST_F(ChoiceTest, TapsSelectSegments) {
    Ref<SegmentedControl> control = make<SegmentedControl>(std::vector<std::string>{"Store", "Library"});
    std::vector<int> choices;
    watch<int>(control, choices, [&] { return control->selectedIndex(); });
    control->setFrame({0, 0, 300, 28});
    EXPECT_EQ(control->selectedIndex(), SegmentedControl::none);
    EXPECT_EQ(control->sizeThatFits({200, unlimited}).height, 28);
    // Each segment is 150 wide, so 10 and 20 hit the same one, and choosing it again sends
    // nothing.
    for (double x : {10, 20, 290}) tap({x, 10});
    EXPECT_EQ(choices, (std::vector{0, 1}));
    // Pressed on the first segment but released far below the control, which cancels the choice.
    drag({10, 10}, {10, 200});
    EXPECT_EQ(control->selectedIndex(), 1);

    control->insertSegment("All", 0);
    // The selection stays with its segment, "Library", whose index rises from 1 to 2.
    EXPECT_EQ(control->selectedIndex(), 2);
    control->setSelectedIndex(3);
    // Three segments have the indices 0 to 2. An index past them clears the selection, unlike in
    // the page control, which clamps.
    EXPECT_EQ(control->selectedIndex(), SegmentedControl::none);
    control->setLayoutDirectionOverride(LayoutDirection::rightToLeft);
    tap({290, 10});
    EXPECT_EQ(choices, (std::vector{0, 1, 0}));

    // A control without segments must accept both a cleared selection and a tap, and neither adds
    // to the list.
    control->removeAllSegments();
    control->setSelectedIndex(SegmentedControl::none);
    tap({10, 10});
    EXPECT_EQ(control->numberOfSegments(), 0);
    EXPECT_EQ(choices.size(), 3u);
}

TEST_F(ChoiceTest, LongTitlesAreSmallerInAllSegments) {
    Ref<SegmentedControl> control = make<SegmentedControl>(std::vector<std::string>{"Hour", "Quarter of an hour"});
    window->addSubview(control);
    Size natural = control->intrinsicContentSize();
    // The natural size has some room to spare: 20 less still fits at the full size of 13. Taking
    // away another tenth forces a smaller font, which both titles must share even though only the
    // longer one needs it.
    for (double part : {1.0, 0.9}) {
        control->setFrame({{}, {natural.width * part - 20, natural.height}});
        control->layoutIfNeeded();
        std::vector<Label*> titles;
        for (const auto& each : control->subviews()) {
            if (auto* title = dynamic_cast<Label*>(each.get())) titles.push_back(title);
        }
        ASSERT_EQ(titles.size(), 2u);
        EXPECT_EQ(titles[0]->font(), titles[1]->font());
        EXPECT_EQ(titles[0]->font().pointSize < 13, part < 1);
        EXPECT_LE(titles[1]->sizeThatFits({unlimited, unlimited}).width, titles[1]->frame().width);
    }
    // The natural size must be computed from the full font. If it followed the reduced one, a
    // control that had once been narrow would never ask for its width again.
    EXPECT_EQ(control->intrinsicContentSize(), natural);
}

TEST_F(ChoiceTest, TapsAndDragsToggleASwitch) {
    Ref<Switch> control = make<Switch>();
    std::vector<bool> states;
    watch<bool>(control, states, [&] { return control->isOn(); });
    control->setOn(true);
    EXPECT_EQ(states, std::vector<bool>{});
    tap({10, 10});
    tap({10, 10});
    // The sideways distance may exceed the switch, as the releases at -50 and 90 show, but leaving
    // it downwards discards the drag. After two taps the switch is on again, so the four drags
    // yield just two events: off, then on.
    drag({40, 10}, {0, 10});    // switches off
    drag({40, 10}, {-50, 10});  // is already off
    drag({10, 10}, {90, 10});   // switches on
    drag({10, 10}, {10, 90});   // released outside: no change
    EXPECT_EQ(states, (std::vector{false, true, false, true}));
}

TEST_F(ChoiceTest, AnActionMayRemoveItsControl) {
    Ref<Switch> control = make<Switch>();
    window->addSubview(control);
    control->addTarget(window, ControlEvent::valueChanged, [&](Control& sender) {
        sender.removeFromSuperview();
        // Drops the last reference held by the test while the control is still sending its event.
        // The control has to stay alive until that is done.
        control = nullptr;
    });
    Weak<Switch> watched = control;
    tap({10, 10});
    // Leaves time for anything still pending that holds the control. After that, nothing may own
    // it.
    MainQueue::runFor(1);
    EXPECT_FALSE(watched.lock());
}

}  // namespace
}  // namespace ui
