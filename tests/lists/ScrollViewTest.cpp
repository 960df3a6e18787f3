#include "platform/lists/ScrollView.h"

#include "tests/support/WindowTest.h"

namespace ui {

namespace {

// A page whose main list is its first subview.
class Page : public View, public virtual ScrollViewPage {
public:
    using View::View;

    bool keepsClearOfBars(const ScrollView& list) const override {
        return automatic && !subviews().empty() && subviews()[0] == &list;
    }

    bool automatic = true;
};

class ScrollViewTest : public WindowTest {
protected:
    ScrollViewTest() {
        page->addSubview(list);
        window->addSubview(page);
        list->setContentSize({375, 3000});
    }

    const Ref<Page> page = make<Page>(Rect(0, 0, 375, 667));
    const Ref<ScrollView> list = make<ScrollView>(Rect(0, 0, 375, 667));
};

TEST_F(ScrollViewTest, TheOffsetFollowsInsetsOnlyAtRestAtTheTop) {
    list->setContentInset({10, 0, 0, 0});
    EXPECT_EQ(list->contentOffset().y, -10);

    window->setSafeAreaInsets({20, 0, 34, 0});
    EXPECT_EQ(list->systemInset(), EdgeInsets(20, 0, 34, 0));
    EXPECT_EQ(list->effectiveContentInset(), EdgeInsets(30, 0, 34, 0));
    EXPECT_EQ(list->contentOffset().y, -30);

    list->setContentOffset({0, 100});
    list->setContentInset({50, 0, 0, 0});
    window->setSafeAreaInsets({});
    EXPECT_EQ(list->contentOffset().y, 100);

    list->setContentSize({});
    settle();
    EXPECT_EQ(list->contentOffset().y, 100) << "content sizes never move it";
}

}  // namespace

}  // namespace ui
