/*
 * Scrolls a list by a fixed distance per display frame and times each frame. The display link
 * calls step(), which notes the time and moves the offset; frameWasPainted(), called in the main
 * queue's drawing step, stores the milliseconds since then. The list owns the test, and
 * endScrollTest() both posts the result and destroys it.
 */
#include "platform/lists/ScrollTest.h"

#include <algorithm>

#include "platform/base/MainQueue.h"
#include "platform/base/NotificationCenter.h"

namespace ui {

void ScrollView::performScrollTest(std::string name, int iterations, double delta, double length) {
    endScrollTest();
    test_ = std::make_unique<Test>(*this, std::move(name), iterations, delta, length);
    if (!window()) endScrollTest();  // no frame would be painted
}

void ScrollView::endScrollTest() {
    if (auto test = std::exchange(test_, nullptr)) test->postResult();
}

ScrollView::Test::Test(ScrollView& list, std::string name, int iterations, double delta, double length)
    : list_(list),
      name_(std::move(name)),
      runsLeft_(2 * std::max(iterations, 1)),
      delta_(delta < 1 ? 40 : delta),
      top_(list.contentOffset().y),
      length_(length),
      link_(make<DisplayLink>([this](DisplayLink&) { step(); })),
      painting_(MainQueue::addStep(MainQueue::Step::drawing, [this] { frameWasPainted(); })) {}

void ScrollView::Test::step() {
    stepTime_ = Stopwatch::now();
    bool goesDown = runsLeft_ % 2 == 0;
    // The lower end stays within offsetRange() but never above the start: from 0, with a length of
    // 1000 and a range that ends at 600, it is 600.
    double bottom = std::max(std::min(top_ + length_, list_.offsetRange().maxY()), top_);
    Point offset = list_.contentOffset();
    offset.y = goesDown ? std::min(offset.y + delta_, bottom) : std::max(offset.y - delta_, top_);
    if (offset.y == (goesDown ? bottom : top_)) --runsLeft_;
    list_.setContentOffset(offset);
}

void ScrollView::Test::frameWasPainted() {
    if (stepTime_ == Stopwatch::time_point()) return;
    frameTimes_.push_back(std::chrono::duration<double, std::milli>(Stopwatch::now() - stepTime_).count());
    // This destroys the test, so nothing may use its members afterwards.
    if (runsLeft_ == 0) list_.endScrollTest();
}

void ScrollView::Test::postResult() const {
    NotificationCenter::main().post(std::string(didEndScrollTest), list_,
                                    {{"name", name_}, {"frameTimes", frameTimes_}});
}

}  // namespace ui
