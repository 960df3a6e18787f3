/*
 * Defines showLoading(), which expects that loading is not already under way.
 */
#include "tests/support/RecordingPresenterView.h"

namespace velmora {

void RecordingPresenterView::showLoading() {
    EXPECT_FALSE(std::exchange(isLoading_, true)) << "showLoading() is called twice";
    note("showLoading");
}

}  // namespace velmora
