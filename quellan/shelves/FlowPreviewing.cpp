/*
 * Builds the page that a pressed list item leads to, and opens it if the user goes on. pageFor()
 * turns the point into an item, the item into the presenter's preview action, and that into a
 * destination, for which the flow controller makes the page. It also stores how to present the
 * page, and commit() uses this up, so a commit has an effect only after a successful pageFor().
 * Pages that implement FlowPreviewingViewController are told of both steps.
 */
#include "quellan/shelves/FlowPreviewing.h"

#include "kit/presenters/PresenterPreviewing.h"
#include "platform/controllers/CollectionViewController.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/flow/FlowController.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/shelves/HorizontalShelfCollectionViewCell.h"

namespace quellan {

namespace {

// Calls `notify` for the page and, if it is a navigation controller, for its top page.
template <class Notify>
void notifyPreview(ui::ViewController& page, const Notify& notify) {
    if (auto* preview = dynamic_cast<FlowPreviewingViewController*>(&page)) notify(*preview);
    auto* stack = dynamic_cast<ui::NavigationController*>(&page);
    ui::ViewController* top = stack ? stack->topViewController() : nullptr;
    // The cast of a null pointer gives null, so a page that is no navigation controller, or an
    // empty one, needs no extra check.
    if (auto* preview = dynamic_cast<FlowPreviewingViewController*>(top)) notify(*preview);
}

}  // namespace

FlowPreviewing::FlowPreviewing(Weak<ui::CollectionViewController> controller, Weak<PresenterPreviewing> presenter)
    : controller_(std::move(controller)), presenter_(std::move(presenter)) {}

// In a horizontal shelf, returns the individual item, or nullopt outside of the items.
std::optional<PeekItem> FlowPreviewing::itemAt(ui::Point point) const {
    auto controller = controller_.lock();
    ui::CollectionView* list = controller ? controller->collectionViewIfLoaded() : nullptr;
    if (!list) return {};
    auto path = list->indexPathForItem(convertPoint(point, &controller->view(), list));
    Ref<ui::View> cell = path ? list->cellForItem(*path) : nullptr;
    if (!cell) return {};

    auto shelf = ui::as<HorizontalShelfCollectionViewCell>(cell);
    // A shelf cell without a data source has no shelf view and is treated below as an ordinary
    // cell.
    if (Ref<HorizontalShelfView> row = shelf ? shelf->shelfView() : nullptr) {
        auto index = row->indexForItem(convertPoint(point, &controller->view(), row.get()));
        // The list's path stands for the whole shelf, so only its section is kept and the index
        // comes from the shelf view. Pressing the item with index 3 of a shelf in section 2 gives
        // {2, 3}.
        return index ? std::optional(PeekItem{{path->section, *index}, row->viewForItem(*index)}) : std::nullopt;
    }
    return PeekItem{*path, cell};
}

Ref<ui::ViewController> FlowPreviewing::pageFor(ui::PreviewingContext& context, ui::Point point) {
    // Cleared first, so that a press that leads to no page cannot leave an earlier press's context
    // for commit().
    presentationContextForCommit_.reset();
    auto item = itemAt(point);
    auto presenter = presenter_.lock();
    auto preview = item && presenter ? presenter->previewAction(item->indexPath) : std::nullopt;
    auto destination = preview ? FlowDestination::from(*preview->action, preview->sidepack) : std::nullopt;
    // Each step passes an empty result on to the next. The controller can be dereferenced here
    // because a destination needs an item, and itemAt() finds one only while the controller
    // exists.
    auto flow = destination ? nearestFlowController(*controller_.lock()) : nullptr;
    if (!flow) return nullptr;

    FlowPresentationContext wish = preview->action->presentationContext;
    // An explicit wish of the action wins; only automatic leaves the choice to the destination.
    presentationContextForCommit_ =
        wish == FlowPresentationContext::automatic ? destination->preferredPresentationContext() : wish;
    requiresNavigationControllerForCommit_ = !destination->isPresentedUnwrapped();
    if (item->view) {
        context.setSourceRect(convertRect(item->view->bounds(), item->view.get(), context.sourceView().get()));
    }

    auto page = flow->viewController(*destination);
    notifyPreview(*page, [](FlowPreviewingViewController& each) {
        // Set before the notification, so that the page can already rely on startedAsFlowPreview()
        // in flowPreviewingDidEnterPeek().
        each.setStartedAsFlowPreview(true);
        each.flowPreviewingDidEnterPeek();
    });
    return page;
}

void FlowPreviewing::commit(ui::PreviewingContext&, Ref<ui::ViewController> page) {
    // Taking the value out makes a second commit for the same preview return below.
    auto presentationContext = std::exchange(presentationContextForCommit_, std::nullopt);
    auto controller = controller_.lock();
    if (!presentationContext || !controller) return;
    // The previewed page is notified even if pageToOpen() then puts another page in its place.
    notifyPreview(*page, [](FlowPreviewingViewController& each) { each.flowPreviewingDidPop(); });
    auto* preview = dynamic_cast<FlowPreviewingViewController*>(page.get());
    if (auto other = preview ? preview->pageToOpen() : nullptr) page = other;
    if (auto flow = nearestFlowController(*controller))
        flow->commit(std::move(page), *presentationContext, requiresNavigationControllerForCommit_);
}

}  // namespace quellan
