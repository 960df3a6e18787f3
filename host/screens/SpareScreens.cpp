/*
 * Lists sample screens for a page announcing something to come, for an episode that can't be
 * found, and for rating stars and video progress bars. The first two are opened through the app's
 * flow, one as a destination and one as an action. The views have no page in the app, so
 * SpareViews stacks them in a page of its own, which becomes the window's root controller.
 */
#include "host/screens/Visit.h"
#include "kit/actions/FlowAction.h"
#include "platform/controllers/ViewController.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/video/ProgressBarControl.h"
#include "quellan/views/RatingView.h"
#include "quellan/views/StackView.h"

namespace host {

using namespace ui;
using namespace quellan;

namespace {

// The flow starts from the root flow controller, so the window is not needed.
void openComingSoon(Window&) {
    rootFlowController()->show({FlowDestination::Place::comingSoon}, FlowPresentationHints::standard);
}

// Opens an episode that is not in the library, as an old link may do.
void openMissingEpisode(Window& window) {
    // The action itself names the page for episode details, so the address only has to be one that
    // matches no episode.
    auto open = ui::make<velmora::FlowAction>(velmora::FlowPage::episodeDetails, Url::parse("no-such-episode"));
    perform(*window.rootViewController(), open, nullptr);
}

// Without hasButton the bar is left as it was made, with no button set, so both forms can be
// compared.
Ref<View> progressBar(const ProgressType& progress, bool hasButton) {
    using enum VideoControlButtonType;
    auto bar = ui::make<ProgressBarControl>();
    if (hasButton) bar->setVideoControlButton(ui::make<VideoControlButton>(smallPlay, smallPause));
    bar->setProgressType(progress);
    return bar;
}

class SpareViews : public MeasuredPage<ViewController> {
public:
    // Inside this function Size means the size of a star, not a width and height. The views are
    // added once here, and only their frame is worked out again in each layout.
    void viewDidLoad() override {
        using Size = RatingView::StarSize;
        view().setBackgroundColor(Color::white(0.2));  // dark, like a video
        for (Size size : {Size::large, Size::normal, Size::small, Size::tiny})
            views_->addSubview(ui::make<RatingView>(size));
        views_->addSubviews({progressBar({ProgressType::Incremental{3, 10}}, false),
                             progressBar({ProgressType::Continuous{45, 60}}, true)});
        view().addSubview(views_);
    }

    void viewDidLayoutSubviews() override {
        constexpr double top = 60;
        EdgeInsets margins = pageMarginInsets();
        // A view 390 wide with margins of 20 on both sides leaves 350. The stack is then asked how
        // high it is at that width, with no limit on the height.
        double width = view().bounds().width - margins.left - margins.right;
        views_->setFrame({margins.left, top, width, views_->sizeThatFits({width, unlimited}).height});
    }

private:
    // Made together with the page, so it is there before viewDidLoad fills it. The const fixes
    // which stack is held, not what is in it.
    const Ref<StackView> views_ = ui::make<StackView>(StackView::Axis::vertical, StackView::Alignment::leading, 20);
};

}  // namespace

// The error page for missing episodes, and pages and views for other host apps, which this app does not use.
std::vector<SampleScreen> spareScreens() {
    return {
        visit("coming-soon", {{openComingSoon}}),
        visit("missing-episode", {{openMissingEpisode}}),
        {.name = "spare-views", .open = [](Window& window) { window.setRootViewController(ui::make<SpareViews>()); }},
    };
}

}  // namespace host
