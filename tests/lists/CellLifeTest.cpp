#include "tests/lists/SampleList.h"

namespace ui {
namespace {

TEST_F(ListTest, CellLivesThroughEveryKindOfChangeInOneOrder) {
    window->addSubview(list);
    settle();
    EXPECT_EQ(page->takeCalls(), "show a 0.0, show b 0.1, show c 0.2");
    list->setContentOffset({0, 30});
    settle();
    EXPECT_EQ(page->takeCalls(), "hide a 0.0, reuse a, show d 0.3, show e 0.4");
}

}  // namespace
}  // namespace ui
