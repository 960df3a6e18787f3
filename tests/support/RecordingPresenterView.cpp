#include "tests/support/RecordingPresenterView.h"

namespace velmora {

void RecordingPresenterView::showLoading() {
    EXPECT_FALSE(std::exchange(isLoading_, true)) << "is told twice that it is loading";
    note("showLoading");
}

}  // namespace velmora
