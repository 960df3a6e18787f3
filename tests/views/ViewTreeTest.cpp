/*
 * Checks the order of callbacks when views move between superviews and windows, how traits and
 * tint reach them, and how subviews are ordered. Two logged views, one inside the other, write to
 * one shared log, so the order across views can be compared as well. A test makes a change and
 * then takes the log with read(), which also empties it for the next step. Other tests look at the
 * subviews and layers directly, including changes made from within callbacks and the end of a
 * window.
 */
#include <algorithm>
#include <string>
#include <vector>

#include "tests/support/WindowTest.h"

namespace ui {
namespace {

using Log = std::vector<std::string>;

// Records its callbacks, and whether superview and window are set during each of them.
class LoggedView : public View {
public:
    // Keeps a reference to the log, which therefore has to outlive the view.
    LoggedView(std::string name, Log& log) : name_(std::move(name)), log_(log) {}

    // The "will" callbacks log where the view is going, from the argument; the "did" callbacks log
    // where it is by then.
    void willMoveToSuperview(View* superview) override { note("will move", superview ? "in" : "out"); }
    void didMoveToSuperview() override { note("did move", superview() ? "in" : "out"); }
    void willMoveToWindow(Window* window) override { note("will change window", window ? "in" : "out"); }
    void didMoveToWindow() override { note("did change window", window() ? "in" : "out"); }
    void tintColorDidChange() override { note("tint", ""); }
    void safeAreaInsetsDidChange() override { note("safe area", ""); }
    void traitCollectionDidChange(const TraitCollection* previous) override {
        // Says "new" only if there were previous traits and they differ from the current ones, so
        // a needless callback shows up as "the same".
        note("traits", previous && *previous != traitCollection() ? "new" : "the same");
    }

private:
    void note(const std::string& what, const std::string& how) {
        log_.push_back(name_ + " " + what + (how.empty() ? "" : " " + how));
    }

    const std::string name_;
    Log& log_;
};

class ViewTreeTest : public WindowTest {
protected:
    ViewTreeTest() {
        // Needed because a new window starts hidden.
        other->setHidden(false);
        parent->addSubview(child);
        // Adding the child has already logged its move.
        log.clear();
    }
    // The window belongs to the base class and outlives this class's members. A parent left in it
    // would later be removed and write to a log that is gone.
    ~ViewTreeTest() override { parent->removeFromSuperview(); }

    // Returns what was logged since the last call and leaves the log empty.
    Log read() { return std::exchange(log, {}); }

    // Declared before the views, as members are destroyed in reverse order and the views refer to
    // it.
    Log log;
    const Ref<Window> other = make<Window>();
    const Ref<LoggedView> parent = make<LoggedView>("parent", log);
    const Ref<LoggedView> child = make<LoggedView>("child", log);
};

TEST_F(ViewTreeTest, AMoveSendsCallbacksInOrder) {
    window->addSubview(parent);
    // Superview callbacks go to the moved view alone, window callbacks also to its child, parent
    // first. The new tint arrives between "will" and "did".
    EXPECT_EQ(read(),
              (Log{"parent will move in", "parent will change window in", "child will change window in", "parent tint",
                   "child tint", "parent did move in", "parent did change window in", "child did change window in"}));

    window->addSubview(parent);
    EXPECT_EQ(read(), Log{}) << "already there";

    // Prepares a window that differs in tint and safe area. The child starts at y = 50, below the
    // inset of 20, so just the parent gets a safe area callback after the move.
    other->setTintColor(Color::tintRed());
    other->setSafeAreaInsets({20, 0, 0, 0});
    parent->setFrame({0, 0, 100, 100});
    child->setFrame({0, 50, 100, 50});
    Device::current().setIdiom(InterfaceIdiom::tablet);
    // Taken before the move, so that the change of traits is not mixed with its callbacks.
    EXPECT_EQ(read(), (Log{"parent traits new", "child traits new"}));
    other->addSubview(parent);
    EXPECT_EQ(read(), (Log{"parent will move in", "parent will change window in", "child will change window in",
                           "parent tint", "child tint", "parent safe area", "parent did move in",
                           "parent did change window in", "child did change window in"}));

    auto box = make<View>();
    other->addSubview(box);
    box->addSubview(parent);
    // The window and the inherited tint stay the same, so neither is reported.
    EXPECT_EQ(read(), (Log{"parent will move in", "parent safe area", "parent did move in"})) << "within a window";

    parent->removeFromSuperview();
    EXPECT_EQ(read(), (Log{"parent will move out", "parent will change window out", "child will change window out",
                           "parent did move out", "parent did change window out", "child did change window out"}));
}

TEST_F(ViewTreeTest, ARemovedViewKeepsItsTraits) {
    window->addSubview(parent);
    parent->removeFromSuperview();
    TraitCollection before = parent->traitCollection();
    ContentSizePreference::shared().setCategory(ContentSizeCategory::extraLarge);
    // The new text size does not reach a view outside of a window.
    EXPECT_EQ(parent->traitCollection(), before);
    EXPECT_EQ(make<View>()->traitCollection(), window->traitCollection()) << "a new view starts with the screen's";

    // Drops the callbacks of the first stay in the window.
    read();
    window->addSubview(parent);
    EXPECT_EQ(child->traitCollection().contentSizeCategory, ContentSizeCategory::extraLarge);
    // The missed change is made up for on the way in, before the "did" callbacks, which can thus
    // use the new traits.
    EXPECT_EQ(read(), (Log{"parent will move in", "parent will change window in", "child will change window in",
                           "parent traits new", "child traits new", "parent did move in", "parent did change window in",
                           "child did change window in"}));
}

TEST_F(ViewTreeTest, ANewTextSizeMarksAllViewsForLayout) {
    // A plain view that overrides nothing, so the mark must come from View itself.
    auto row = make<View>();
    parent->addSubview(row);
    window->addSubview(parent);
    settle();
    // Without this check a mark left from the insertion could pass for the one expected below.
    ASSERT_FALSE(row->needsLayout());
    ContentSizePreference::shared().setCategory(ContentSizeCategory::small);
    EXPECT_TRUE(row->needsLayout());
}

TEST_F(ViewTreeTest, TheSizeClassFollowsTheWindowsWidth) {
    Device::current().setIdiom(InterfaceIdiom::tablet);
    window->addSubview(parent);
    // The window takes on the screen's new bounds by itself, and its views get the new size class
    // without a settle().
    Screen::main().setBounds({0, 0, 1024, 768});
    EXPECT_EQ(window->frame(), Rect(0, 0, 1024, 768));
    EXPECT_EQ(child->traitCollection().horizontalSizeClass, SizeClass::regular);
    Screen::main().setBounds({0, 0, 375, 667});
    EXPECT_EQ(child->traitCollection().horizontalSizeClass, SizeClass::compact);
}

TEST_F(ViewTreeTest, OnlyEffectiveTintChangesSendCallbacks) {
    window->addSubview(parent);
    read();
    child->setTintColor(Color::black());
    EXPECT_EQ(read(), Log{"child tint"});
    // The child has a tint of its own by now, so the new default changes just the parent's.
    View::setDefaultTintColor(Color::tintRed());
    EXPECT_EQ(read(), Log{"parent tint"});
    // Without its own color the child inherits again and goes from black to red.
    child->setTintColor({});
    EXPECT_EQ(child->tintColor(), Color::tintRed());
    EXPECT_EQ(read(), Log{"child tint"});
    // The parent already inherits this red, so its effective tint stays the same.
    parent->setTintColor(Color::tintRed());
    EXPECT_EQ(read(), Log{});
}

TEST_F(ViewTreeTest, InsertedViewsAreOrderedAndOtherLayersStay) {
    auto box = make<View>();
    auto a = make<View>(), b = make<View>(), c = make<View>();
    auto background = make<Layer>();
    // This layer belongs to no view, so positions among subviews and among sublayers differ by
    // one. Moving views must leave it at the back.
    box->layer().addSublayer(background);
    box->addSubview(a);
    box->addSubview(b);
    box->insertSubview(c, 1);
    using Views = std::vector<Ref<View>>;
    // Compares the subviews and the layers, since both lists have to change together.
    auto expect = [&](const Views& views) {
        EXPECT_EQ(box->subviews(), views);
        std::vector<Ref<Layer>> layers{background};
        for (const auto& view : views) layers.push_back(view->layer());
        EXPECT_EQ(box->layer().sublayers(), layers);
    };
    expect({a, c, b});
    // The view is already a subview, so it is moved and not listed twice. Doing the same again
    // changes nothing.
    box->insertSubviewAbove(a, *c);
    expect({c, a, b});
    box->insertSubviewAbove(a, *c);
    expect({c, a, b});
    box->insertSubviewBelow(b, *c);
    expect({b, c, a});
    box->sendToBack(*a);
    expect({a, b, c});
    box->bringToFront(*a);
    expect({b, c, a});
    // An index past the end puts the view in front.
    box->insertSubview(b, 99);
    expect({c, a, b});
    a->removeFromSuperview();
    expect({c, b});
}

TEST_F(ViewTreeTest, CallbacksMayChangeTheHierarchy) {
    struct Restless : View {
        void didMoveToWindow() override {
            if (window()) {
                addSubview(inner);
            } else {
                // Goes through a copy, because each removal changes subviews().
                for (const auto& subview : std::vector(subviews())) subview->removeFromSuperview();
            }
        }
        Ref<View> inner;
    };
    auto restless = make<Restless>();
    // The child is still inside the parent. The callback takes it out and adds it to `restless`
    // while the window change is being reported.
    restless->inner = child;
    restless->addSubview(parent);
    read();
    window->addSubview(restless);
    // The child could be reached twice, through its old superview and by the insertion, but must
    // hear of the window once.
    EXPECT_EQ(std::ranges::count(read(), "child did change window in"), 1);
    EXPECT_EQ(child->superview(), restless.get());
    restless->removeFromSuperview();
    EXPECT_EQ(read().back(), "child did move out");
    EXPECT_TRUE(restless->subviews().empty());
}

TEST_F(ViewTreeTest, ADestroyedWindowRemovesItsViews) {
    auto passing = make<Window>();
    passing->addSubview(parent);
    read();
    // Gives up the test's reference, which destroys the window. The fixture still holds the
    // parent, whose superview must become null rather than point to a destroyed window.
    passing = {};
    EXPECT_EQ(parent->superview(), nullptr);
    EXPECT_EQ(read().back(), "child did change window out");

    auto box = make<View>();
    box->addSubview(parent);
    // The same for a plain view, where the layer has to be detached too.
    box = {};
    EXPECT_EQ(parent->superview(), nullptr);
    EXPECT_EQ(parent->layer().superlayer(), nullptr);
}

}  // namespace
}  // namespace ui
