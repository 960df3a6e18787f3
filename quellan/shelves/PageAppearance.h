#pragma once

#include "kit/presenters/MetricsPagePresenter.h"
#include "quellan/Kit.h"

namespace quellan {

// Tells a presenter of its page's time on the screen, for those who count and time it.
class PageAppearance {
public:
    explicit PageAppearance(Ref<MetricsPagePresenter> presenter) : presenter_(std::move(presenter)) {}

    void begin();
    void loadingDidEnd();  // with content, perhaps for the first time since it began
    void end();

private:
    const Ref<MetricsPagePresenter> presenter_;
    bool isOnScreen_ = false;
};

}  // namespace quellan
