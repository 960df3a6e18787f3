/*
 * Checks how a list turns insertions, deletions, moves and reloads into cells, animations and
 * calls to the page. A test gives the page its new items, reports the changes to the list, mostly
 * in a batch, and compares the visible rows and the logged calls. The list has to cope with nested
 * batches, with counts that do not fit and with pages that change or remove it in the midst of its
 * work. Time passes only while the main queue runs, so an animation can be examined halfway, and a
 * completion handler is due later than the call that it was given to.
 */
#include "platform/layers/Animation.h"
#include "tests/lists/SampleList.h"

namespace ui {
namespace {

class ListUpdateTest : public ListTest {};

TEST_F(ListUpdateTest, TheListShowsTheResultOfABatch) {
    struct Case {
        const char *name, *before, *after;
        std::function<void()> change;
        const char *shown, *calls;
    };
    // Deletions, reloads and the origins of moves are paths from before the batch; insertions and
    // targets are paths from after it. A row that is only pushed out of view is hidden under its
    // new path, a deleted one under its old path.
    const Case cases[] = {
        {"empty", "abcde", "abcde", [] {}, "a0.0 b0.1 c0.2", ""},
        {"insert at the top", "abcde", "Xabcde",
         [&] {
             list->insertItems({{0, 0}});
         },
         "X0.0 a0.1 b0.2", "hide c 0.3, reuse c, show X 0.0"},
        {"delete, insert and move", "abcde", "cXae",
         [&] {
             // Without b and d, the rows a, c and e are left. c goes to the front and X to index
             // 1, which gives cXae.
             list->deleteItems({{0, 1}, {0, 3}});
             list->insertItems({{0, 1}});
             list->moveItem({0, 2}, {0, 0});
         },
         "c0.0 X0.1 a0.2", "hide b 0.1, reuse b, show X 0.1"},
        {"reload a moved item", "abcde", "bacde",
         [&] {
             // The reload names b by its old path, 0.1, and the log has its new one, 0.0.
             list->moveItem({0, 1}, {0, 0});
             list->reloadItems({{0, 1}});
         },
         "b0.0 a0.1 c0.2", "hide b 0.0, reuse b, show b 0.0"},
        {"reload a deleted item", "abcde", "acde",
         [&] {
             // The deletion wins over the reload: b does not come back, and its cell is reused for
             // d.
             list->reloadItems({{0, 1}});
             list->deleteItems({{0, 1}});
         },
         "a0.0 c0.1 d0.2", "hide b 0.1, reuse b, show d 0.2"},
        {"sections", "ab c d", "d ab X",
         [&] {
             // Section 1 is c, and section 2 before the batch is d, which moves to the front. X is
             // then inserted as section 2 of the result.
             list->deleteSections({1});
             list->moveSection(2, 0);
             list->insertSections({2});
         },
         "d0.0 a1.0 b1.1", "hide c 1.0, reuse c, show d 0.0"},
        {"a section reloaded with another length", "a bc", "aYZ bc", [&] { list->reloadSections({0}); },
         "a0.0 Y0.1 Z0.2",
         "hide a 0.0, hide b 1.0, hide c 1.1, reuse a, show a 0.0, reuse c, show Y 0.1, reuse b, show Z 0.2"},
        {"counts that do not match the changes", "abcde", "abX",
         [&] {
             // One deletion would leave four items, but the page has three. The list then trusts
             // the page and reloads everything.
             list->deleteItems({{0, 0}});
         },
         "a0.0 b0.1 X0.2",
         "hide a 0.0, hide b 0.1, hide c 0.2, reuse a, show a 0.0, reuse b, show b 0.1, reuse c, show X 0.2"},
        {"reloadData() within the batch", "abcde", "Xab",
         [&] {
             // The reload covers the whole batch, so the insertion beside it has no effect of its
             // own.
             list->reloadData();
             list->insertItems({{0, 0}});
         },
         "X0.0 a0.1 b0.2",
         "hide a 0.0, hide b 0.1, hide c 0.2, reuse a, show X 0.0, reuse b, show a 0.1, reuse c, show b 0.2"},
    };
    for (const auto& [name, before, after, change, shown, calls] : cases) {
        SCOPED_TRACE(name);
        startWith(before);
        show();
        int completions = 0;
        withoutAnimation([&] {
            list->performBatchUpdates(
                [&] {
                    page->setItems(after);
                    // The inner batch joins the outer one: the page hears nothing until the outer
                    // one is done, and both handlers run.
                    list->performBatchUpdates(change, [&](bool) { ++completions; });
                    EXPECT_EQ(page->takeCalls(), "");
                },
                [&](bool) { ++completions; });
        });
        // Even without animation, the handlers wait for the main queue.
        EXPECT_EQ(completions, 0);
        settle();
        EXPECT_EQ(completions, 2);
        EXPECT_EQ(this->shown(), shown);
        EXPECT_EQ(page->takeCalls(), calls);
    }
}

TEST_F(ListUpdateTest, RowsMoveAndFade) {
    show();
    Ref<CollectionViewCell> b = list->cellForItem({0, 1}), c = list->cellForItem({0, 2});
    std::string order;
    page->onEnd = [&](IndexPath) { order += "ended "; };
    animate(0.4, [&] {
        list->performBatchUpdates(
            [&] {
                page->setItems("aXcdefgh");
                list->deleteItems({{0, 1}});
                list->insertItems({{0, 1}});
            },
            [&](bool finished) { order += finished ? "completed" : "broken off"; });
    });
    // The list no longer knows a deleted item's path, but the cell stays in it until it has faded.
    EXPECT_EQ(list->indexPath(*b), std::nullopt);
    EXPECT_EQ(b->superview(), list.get());

    MainQueue::runFor(0.2);
    // Halfway through, the properties already have their final values; what is seen on screen
    // comes from the animations.
    EXPECT_EQ(b->alpha(), 0);
    EXPECT_EQ(list->cellForItem({0, 1})->alpha(), 1);
    EXPECT_TRUE(b->layer().animation("opacity"));
    EXPECT_TRUE(list->cellForItem({0, 1})->layer().animation("opacity"));
    EXPECT_EQ(order, "");
    MainQueue::runFor(0.2);
    // The page hears that the display has ended before the batch completes.
    EXPECT_EQ(order, "ended completed");
    EXPECT_EQ(b->superview(), nullptr);
}

TEST_F(ListUpdateTest, RowsMoveUpWhenTheLastVisibleRowShrinksOrIsDeleted) {
    for (double height : {0, 5}) {
        SCOPED_TRACE(height);
        // A height of 0 stands for the case in which the row is deleted.
        bool isDeleted = height == 0;
        page->size = [](IndexPath) { return Size(100, 20); };
        startWith("abcdefgh");
        show();
        if (isDeleted) {
            page->setItems("abdefgh");
            animate(0.4, [&] { list->deleteItems({{0, 2}}); });
        } else {
            page->size = [&](IndexPath path) { return Size(100, path.item == 2 ? height : 20); };
            animate(0.4, [&] { list->reloadItems({{0, 2}}); });
        }
        settle();
        Ref<CollectionViewCell> d = list->cellForItem({0, isDeleted ? 2 : 3});
        // d was just below the view, at 60, and had no cell. It must come in from there and not
        // appear in place: it starts 20 lower when c is deleted, and 15 lower when c shrinks to 5.
        EXPECT_EQ(d->layer().shown("position"), AnimatedValue(d->center() + Point(0, 20 - height)));
    }
}

TEST_F(ListUpdateTest, HeadersMoveOnAndOffScreenWithTheRows) {
    startWith("a b");
    page->headerHeight = 5;
    show();
    Ref<ReusableView> header = list->supplementaryView(sectionHeader, {1, 0});
    double top = header->frame().y;
    page->size = [](IndexPath path) { return Size(100, path.section == 0 ? 100 : 20); };
    animate(0.4, [&] { list->reloadItems({{0, 0}}); });
    MainQueue::runFor(0.2);
    // The row above grows from 20 to 100, which pushes the header out of view. It has to slide
    // there at full opacity and be removed only afterwards.
    EXPECT_EQ(header->frame().y, top + 80);
    EXPECT_EQ(header->alpha(), 1);
    EXPECT_TRUE(header->layer().animation("position"));
    MainQueue::runFor(0.3);
    EXPECT_FALSE(header->superview());

    // The page's header height of 5 still applies. The second header starts at 5 + 60 = 65, below
    // the view, and rises to 45 when a is gone.
    startWith("abc d");
    page->size = [](IndexPath) { return Size(100, 20); };
    show();
    page->setItems("bc d");
    animate(0.4, [&] { list->deleteItems({{0, 0}}); });
    settle();
    header = list->supplementaryView(sectionHeader, {1, 0});
    EXPECT_EQ(header->frame().y, 45);
    EXPECT_EQ(header->layer().shown("position"), AnimatedValue(header->center() + Point(0, 20)));
    // The header existed before, out of sight, so it slides in and does not fade in.
    EXPECT_FALSE(header->layer().animation("opacity"));
}

// Has a line below every item but the last, and logs the calls that it gets during an update.
class DividedLayout : public FlowLayout {
public:
    static constexpr ElementKind divider = "divider";

    DividedLayout() { registerDecoration(divider, ReusableView::cellClass); }

    void prepare() override {
        FlowLayout::prepare();
        calls.push_back("prepare");
    }
    std::optional<std::vector<LayoutAttributes>> layoutAttributesForElements(const Rect& rect) override {
        auto elements = FlowLayout::layoutAttributesForElements(rect);
        // The loop runs over a copy, as adding the lines to the vector itself would invalidate its
        // iterators.
        for (const auto& element : std::vector(*elements)) {
            if (element.category != ElementCategory::cell) continue;
            // The last item is looked for in each section, so every section ends without a line.
            if (element.indexPath.item + 1 == collectionView()->numberOfItems(element.indexPath.section)) continue;
            // The line lies inside its item, on the lowest unit of its height.
            elements->push_back({.category = ElementCategory::decoration,
                                 .kind = divider,
                                 .indexPath = element.indexPath,
                                 .frame = {0, element.frame.maxY() - 1, 100, 1}});
        }
        return elements;
    }
    std::vector<IndexPath> indexPathsToDeleteForDecorationView(ElementKind kind) override {
        return logCall("delete", {0, 1});
    }
    std::vector<IndexPath> indexPathsToInsertForDecorationView(ElementKind kind) override {
        return logCall("insert", {0, 7});
    }
    std::optional<LayoutAttributes> initialLayoutAttributesForAppearingSupplementaryElement(ElementKind kind,
                                                                                            IndexPath path) override {
        calls.push_back("initial " + text(path));
        return {};
    }
    std::optional<LayoutAttributes> finalLayoutAttributesForDisappearingSupplementaryElement(ElementKind kind,
                                                                                             IndexPath path) override {
        calls.push_back("final " + text(path));
        return {};
    }
    void finalizeCollectionViewUpdates() override { calls.push_back("finalize"); }

    std::vector<std::string> calls;

private:
    std::vector<IndexPath> logCall(const char* call, IndexPath path) {
        calls.push_back(call);
        // None of these paths has a line in the test: 0.1 is the last item of its section, and
        // there is no item at 0.7 or 5.5. The log must show that the list copes with them.
        return {path, {5, 5}};
    }
};

TEST_F(ListUpdateTest, TheLayoutDecidesWhatFades) {
    startWith("ab cd");
    page->headerHeight = 5;
    auto divided = make<DividedLayout>();
    list->setCollectionViewLayout(divided);
    show();
    // Drops the calls made for the first display.
    divided->calls.clear();
    page->setItems("ab ef");
    list->performBatchUpdates([&] {
        list->deleteSections({1});
        list->insertSections({1});
    });
    // There was no settle(), so the layout is asked about the update before performBatchUpdates()
    // returns.
    EXPECT_EQ(SamplePage::inOneLine(divided->calls), "prepare, delete, insert, initial 1.0, final 1.0, finalize");
    // Leaves only the calls that come while the elements are exchanged.
    page->calls.clear();
    settle();
    EXPECT_EQ(page->takeCalls(),
              "hide sectionHeader 1.0, hide divider 1.0, show sectionHeader 1.0, show e 1.0, show divider 1.0");
}

TEST_F(ListUpdateTest, CompletionsRunWhateverHappensToTheList) {
    struct Case {
        const char* name;
        std::function<void()> before, after;
    };
    // A list that is out of the window or released has no more layout passes, so its handler
    // cannot depend on one.
    const Case cases[] = {
        {"never shown", [] {}, [] {}},
        {"reloaded", [&] { show(); }, [&] { list->reloadData(); }},
        {"removed", [&] { show(); }, [&] { list->removeFromSuperview(); }},
        {"removed during the animation", [&] { show(); },
         [&] {
             settle();
             list->removeFromSuperview();
         }},
        {"released", [&] { show(); },
         [&] {
             list->removeFromSuperview();
             list = nullptr;
         }},
    };
    for (const auto& [name, before, after] : cases) {
        SCOPED_TRACE(name);
        startWith("abc");
        before();
        int completions = 0;
        // A batch without any change still owes its handler a call, but not at once.
        list->performBatchUpdates({}, [&](bool) { ++completions; });
        after();
        EXPECT_EQ(completions, 0);
        MainQueue::runFor(1);
        EXPECT_EQ(completions, 1);
    }
}

TEST_F(ListUpdateTest, PagesMayChangeTheListWhileACellIsDisplayed) {
    struct Case {
        const char* name;
        std::function<void()> change;
        const char *shown, *calls;
    };
    // The view holds three cells, and the change comes while b, the second, is being displayed.
    // After the reload of b alone, the pass goes on to c. After an insertion or a batch it stops,
    // and all cells are set up again.
    const Case cases[] = {
        {"a cell that reloads itself is displayed twice",
         [&] {
             list->reloadItems({{0, 1}});
         },
         "a0.0 b0.1 c0.2", "show a 0.0, show b 0.1, show c 0.2, hide b 0.1, reuse b, show b 0.1"},
        {"an insertion ends the pass and reloads everything",
         [&] {
             page->setItems("Xabcdefgh");
             list->insertItems({{0, 0}});
             // The cells are gone as soon as the insertion returns, not just at the next layout.
             EXPECT_EQ(list->cellForItem({0, 0}), nullptr);
         },
         "X0.0 a0.1 b0.2",
         "show a 0.0, show b 0.1, hide a 0.0, hide b 0.1, reuse a, show X 0.0, reuse b, show a 0.1, show b 0.2"},
        {"a batch also ends the pass and reloads everything",
         [&] {
             list->performBatchUpdates([&] {
                 page->setItems("bcdefgh");
                 list->deleteItems({{0, 0}});
             });
         },
         "b0.0 c0.1 d0.2",
         "show a 0.0, show b 0.1, hide a 0.0, hide b 0.1, reuse a, show b 0.0, reuse b, show c 0.1, show d 0.2"},
        {"the list is removed", [&] { list->removeFromSuperview(); }, "a0.0 b0.1", "show a 0.0, show b 0.1"},
        {"the list is removed and its display ends",
         [&] {
             // Removal alone stops the pass before c but leaves a and b in the list. endDisplay()
             // then hides them as well.
             list->removeFromSuperview();
             list->endDisplay();
         },
         "", "show a 0.0, show b 0.1, hide a 0.0, hide b 0.1"},
    };
    for (const auto& [name, change, shown, calls] : cases) {
        SCOPED_TRACE(name);
        startWith("abcdefgh");
        page->onDisplay = [&](SampleCell& cell, IndexPath) {
            if (cell.name != "b") return;
            page->onDisplay = {};
            change();
        };
        // Added directly, so that the log includes the very first display.
        window->addSubview(list);
        settle();
        EXPECT_EQ(this->shown(), shown);
        EXPECT_EQ(page->takeCalls(), calls);
    }
}

}  // namespace
}  // namespace ui
