/*
 * Walks the view tree of each window and collects the scroll views that rest past their greatest
 * offset.
 */
#include "tests/host/RestingLists.h"

#include <sstream>

#include "platform/lists/ScrollView.h"
#include "platform/views/Window.h"

namespace host {

using namespace ui;

namespace {

void describeThoseIn(const View& view, std::ostream& text) {
    constexpr double tolerance = 0.5;
    const auto* list = dynamic_cast<const ScrollView*>(&view);
    // A list that is still moving is skipped, as it may yet come back.
    if (list && !list->isMoving()) {
        Rect range = list->offsetRange();
        // With a greatest offset of 900, resting at 940 gives 40 and is reported; 880 gives -20
        // and is not.
        Point way = list->contentOffset() - Point{range.maxX(), range.maxY()};
        if (way.x > tolerance || way.y > tolerance) {
            text << className(*list) << " in " << className(*list->superview()) << " by " << way.x << ", " << way.y
                 << "; ";
        }
    }
    for (const auto& subview : view.subviews()) describeThoseIn(*subview, text);
}

}  // namespace

std::string listsPastTheirEnd() {
    std::ostringstream text;
    for (const auto& window : Window::all()) describeThoseIn(*window, text);
    return text.str();
}

}  // namespace host
