/*
 * Sets up a round, tinted button whose tap performs a flow action that pushes the search page
 * without animation.
 */
#include "quellan/views/SearchButton.h"

#include "kit/actions/FlowAction.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Theme.h"

namespace quellan {

SearchButton::SearchButton() {
    setBackgroundColor(Theme::offerButtonBackgroundColor);
    setTintColor(Theme::offerButtonTintColor);
    // Half the width of the 36 by 36 square, 18, turns it into a circle. A size with unequal sides
    // would not give a disc.
    setCornerRadius(size.width / 2);
    setClipsToBounds(true);
    setImage(bundleImage("SearchMagnifyingGlass"));
    addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) { goToSearch(); });
}

void SearchButton::goToSearch() {
    auto action = make<FlowAction>(FlowPage::search);
    action->presentationContext = FlowPresentationContext::push;
    action->animationBehavior = FlowAnimationBehavior::never;
    perform(*this, action, this);
}

}  // namespace quellan
