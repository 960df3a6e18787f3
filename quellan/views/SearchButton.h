#pragma once

#include "quellan/views/HeaderButton.h"

namespace quellan {

// A magnifying glass on a disc, which opens the search page.
class SearchButton : public HeaderButton {
public:
    static constexpr ui::Size size{36, 36};

    SearchButton();

    ui::Size sizeThatFits(ui::Size available) override { return size; }
    double lastBaselineFromBottom() override { return 0; }  // aligns the bottom of the disc with the baseline

private:
    void goToSearch();
};

}  // namespace quellan
