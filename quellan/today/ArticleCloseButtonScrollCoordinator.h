#pragma once

#include "kit/models/TodayCard.h"
#include "platform/controls/Button.h"
#include "quellan/video/ScrollViewDelegateCoordinator.h"

namespace quellan {

Ref<ui::Image> closeButtonImage(TodayCard::Style style);

// Matches the image of an article's close button to the button's background: the dark card or the text.
class ArticleCloseButtonScrollCoordinator : public ui::Object, public virtual ScrollCoordinatorProtocol {
public:
    explicit ArticleCloseButtonScrollCoordinator(Ref<ui::Button> closeButton) : closeButton_(std::move(closeButton)) {}

    void didScroll(ui::ScrollView& view) override;

private:
    const Ref<ui::Button> closeButton_;
    bool isOverText_ = false;
};

}  // namespace quellan
