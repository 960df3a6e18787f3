/*
 * Plays touches on a row registered for previewing and checks what the delegate is asked, what the
 * previewed page goes through and what stays in the window. Delegate, row and pages append to one
 * record, and told() empties it, so each comparison covers just the steps since the last one. A
 * press leaves an offered preview open after the finger lifts; the tap that follows decides
 * between committing the page and closing it.
 */
#include "platform/input/Previewing.h"

#include "platform/controls/Control.h"
#include "tests/controllers/RecordedPage.h"

namespace ui {

namespace {

// While page is null the delegate offers nothing, and the press ends as an ordinary tap on the
// row. Setting page makes the next press open a preview.
class Guide : public Object, public virtual PreviewingDelegate {
public:
    Guide(std::string name, Record& record) : name_(std::move(name)), record_(record) {}

    Ref<ViewController> pageFor(PreviewingContext& context, Point point) override {
        context.setSourceRect(sourceRect);
        // The point arrives in the coordinates of the pressed view: a touch at y = 130 on a row
        // that starts at y = 100 is recorded as 30.
        record_.push_back(name_ + " asked at " + std::to_string(int(point.y)));
        return page;
    }
    void commit(PreviewingContext& context, Ref<ViewController> page) override {
        // The delegate may want to put the page elsewhere at once, so its view must have left the
        // preview by now. If it has not, the different text makes the comparison fail.
        record_.push_back(page->view().superview() ? "commit before the page is free" : "commit");
        committed = page;
    }

    Ref<ViewController> page, committed;
    Rect sourceRect = Rect::null();

private:
    std::string name_;
    Record& record_;
};

}  // namespace

class PreviewingTest : public PageTest {
protected:
    PreviewingTest() {
        window->setRootViewController(root);
        row->addTarget(row, ControlEvent::touchUpInside, [this](Control&) { record.push_back("row tapped"); });
        root->view().addSubview(row);
        settle();
        told();
    }

    // The first second makes the touch a long press, the other one lets the animations that follow
    // come to an end. Without the queue running, no time would pass between down and up.
    void hold(Point point) {
        Touch& touch = Window::touchDown(point);
        MainQueue::runFor(1);
        Window::touchUp(touch, point);
        MainQueue::runFor(1);
    }

    const Ref<RecordedPage> root = page("root");
    const Ref<Control> row = make<Control>(Rect(0, 100, 375, 80));
    const Ref<Guide> guide = make<Guide>("guide", record);
    const Point onRow{10, 130}, onCard{187, 333}, besideCard{10, 10};
};

TEST_F(PreviewingTest, ATapOnThePreviewOpensThePage) {
    auto context = registerPreviewing(guide, *row);
    hold(onRow);
    EXPECT_EQ(told(), (Record{"guide asked at 30", "row tapped"}));

    guide->page = page("page");
    hold(onRow);
    EXPECT_EQ(told(),
              (Record{"guide asked at 30", "page load", "page first traits", "page will-appear", "page did-appear"}));
    // The preview lies over the root page without replacing it, so the record above holds no
    // entries of root.
    EXPECT_TRUE(root->isAppeared());
    tap(onCard);
    EXPECT_EQ(told(), (Record{"page will-disappear", "page did-disappear", "commit"}));
    EXPECT_EQ(guide->committed, guide->page);

    hold(onRow);
    told();
    tap(besideCard);
    MainQueue::runFor(1);
    EXPECT_EQ(told(), (Record{"page will-disappear", "page did-disappear"}));
    // The view of the root page is one subview, an open preview is the second.
    EXPECT_EQ(window->subviews().size(), 1);

    hold(onRow);
    EXPECT_EQ(window->subviews().size(), 2);
    row->removeFromSuperview();
    MainQueue::runFor(1);
    EXPECT_EQ(window->subviews().size(), 1) << "the preview must close when the pressed view is removed";

    // Once the delegate gives up its references, a surviving page would mean that the closed
    // preview or its context still holds one.
    Weak<ViewController> freed = guide->page;
    guide->page = guide->committed = nullptr;
    EXPECT_FALSE(freed.lock());
}

TEST_F(PreviewingTest, APageMayMoveWhileItsPreviewCloses) {
    auto context = registerPreviewing(guide, *row);
    guide->page = page("page");
    Device::current().setIdiom(InterfaceIdiom::tablet);
    Screen::main().setBounds({0, 0, 1024, 768});
    settle();
    hold(onRow);
    EXPECT_EQ(guide->page->traitCollection().horizontalSizeClass, SizeClass::compact);
    tap(besideCard);
    // The queue has not run since the tap, so the preview is still closing. Its end must neither
    // take the view from its new superview nor leave the compact size class of the preview on the
    // page.
    root->addChild(guide->page);
    root->view().addSubview(guide->page->view());
    MainQueue::runFor(1);
    EXPECT_EQ(guide->page->view().superview(), &root->view());
    EXPECT_TRUE(guide->page->isAppeared());
    EXPECT_EQ(guide->page->traitCollection(), root->traitCollection());
}

TEST_F(PreviewingTest, ThePressedViewIsNotDimmed) {
    root->view().setBackgroundColor(Color::white());
    guide->page = page("page");
    guide->sourceRect = row->bounds();
    auto context = registerPreviewing(guide, *row);
    hold(onRow);
    auto isBright = [&] {
        Size size = window->bounds().size();
        auto picture = make<Bitmap>(int(size.width), int(size.height), Bitmap::Format::opaque);
        Canvas canvas(picture, 1);
        Window::drawAll(canvas);
        constexpr unsigned shadeOfCard = 0x30;
        // One colour byte under the finger must exceed 0xff - 0x30 = 0xcf: plain white (0xff)
        // passes, white darkened by 0x30 or more does not.
        return (picture->row(int(onRow.y))[int(onRow.x)] & 0xff) > 0xff - shadeOfCard;
    };
    EXPECT_TRUE(isBright());
    Screen::main().setBounds({0, 0, 600, 667});
    settle();
    EXPECT_FALSE(isBright()) << "the pressed view may have moved";
    tap(besideCard);
    MainQueue::runFor(1);
}

TEST_F(PreviewingTest, TheLatestRegistrationIsUsed) {
    auto second = make<Guide>("second", record);
    auto former = registerPreviewing(guide, *row), latter = registerPreviewing(second, *row);
    hold(onRow);
    EXPECT_EQ(told(), (Record{"second asked at 30", "row tapped"}));
    unregisterPreviewing(*latter);
    // Repeating the call must have no effect; in particular it must not remove the former
    // registration, which is used again below.
    unregisterPreviewing(*latter);
    hold(onRow);
    EXPECT_EQ(told(), (Record{"guide asked at 30", "row tapped"}));
    unregisterPreviewing(*former);
    hold(onRow);
    EXPECT_EQ(told(), Record{"row tapped"});

    Ref<PreviewingContext> orphan;
    {
        auto view = make<View>();
        orphan = registerPreviewing(guide, *view);
    }
    // The context outlives its view here. It must then report no source view, and unregistering it
    // must still work.
    EXPECT_FALSE(orphan->sourceView());
    unregisterPreviewing(*orphan);
}

}  // namespace ui
