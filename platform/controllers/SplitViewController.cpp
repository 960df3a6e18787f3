/*
 * Shows up to two pages side by side, or only the first when collapsed. setViewControllers()
 * changes the children, then showContent() makes the subviews match `pages_`. frameOf() computes
 * the columns both for layout and for the sizes announced to children before a transition. Pages
 * and the delegate can call setViewControllers() from within these steps, so the loops that run
 * callbacks work on copies of `pages_`.
 */
#include "platform/controllers/SplitViewController.h"

#include "platform/graphics/Pixels.h"

namespace ui {

SplitViewController::SplitViewController() : divider_(make<View>()) {
    divider_->setBackgroundColor(Color::white(0, 0.2));
    divider_->setUserInteractionEnabled(false);
}

void SplitViewController::loadView() {
    auto view = make<View>();
    view->addSubview(divider_);
    setView(view);
}

void SplitViewController::setViewControllers(std::vector<Ref<ViewController>> pages) {
    if (pages == pages_) return;
    Ref<ViewController> self = this;
    // Replaced before the children change, so that didRemoveChild() no longer finds a page removed
    // here and starts no second change.
    auto former = std::exchange(pages_, pages);
    addChildren(pages);
    removeFormerPages(former, pages_);
    if (showsContent()) showContent();
}

void SplitViewController::didRemoveChild(ViewController& child) {
    // Works on a copy, since setViewControllers() compares with `pages_` and would see no change
    // if that were edited directly.
    auto pages = pages_;
    if (std::erase(pages, &child)) setViewControllers(std::move(pages));
}

// Collapsing and expanding: first the delegate moves pages between the columns, then pages are notified of the new
// traits, then showContent() changes the columns.

void SplitViewController::adoptTraits() {
    nextTraits_.reset();
    // `wasCollapsed_` is the state handled last, so the delegate is asked only when the columns
    // really collapse or expand.
    if (!isViewLoaded() || !view().window() || isCollapsed() == wasCollapsed_) return;
    wasCollapsed_ = isCollapsed();
    layOutColumns();  // so that pages which the delegate moves have their final size
    auto delegate = delegate_.lock();
    if (!delegate || pages_.empty()) return;
    Ref<ViewController> primary = pages_.front();
    if (wasCollapsed_) {
        if (pages_.size() > 1) delegate->collapse(*this, *Ref(pages_[1]), *primary);
    } else if (Ref<ViewController> secondary = delegate->separate(*this, *primary)) {
        setViewControllers({primary, secondary});
    }
}

// Returns early if a page calls setViewControllers() in viewDidLoad() or in an appearance callback, since that call has
// already shown the new columns.
void SplitViewController::showContent() {
    auto pages = pages_;
    for (const auto& page : pages) {
        if (pages != pages_) return;
        if (isCollapsed() && page != pages.front()) {
            removeViewOf(page);
        } else if (page->view().superview() != &view()) {
            // view() may just have loaded the page's view, and viewDidLoad() may have replaced the
            // columns.
            if (pages != pages_) return;
            page->view().setFrame(frameOf(*page, view().bounds().size(), isCollapsed()));
            view().insertSubviewBelow(page->view(), *divider_);
        }
    }
    view().setNeedsLayout();
}

bool SplitViewController::isColumn(const ViewController& page) const {
    // Asks whether the views are loaded first, because view() would load them.
    return isViewLoaded() && page.isViewLoaded() && page.view().superview() == &view();
}

void SplitViewController::viewDidLayoutSubviews() { layOutColumns(); }

void SplitViewController::layOutColumns() {
    Size size = view().bounds().size();
    for (const auto& page : pages_) {
        if (isColumn(*page)) page->view().setFrame(frameOf(*page, size, isCollapsed()));
    }
    // The divider is one pixel wide, 0.5 at a scale of 2, and lies inside the edge of the first
    // column.
    double thickness = 1 / usableScale(traitCollection().displayScale);
    Rect divider{primaryWidth - thickness, 0, thickness, size.height};
    divider_->setFrame(mirrored(divider, view().bounds(), view().layoutDirection()));
    divider_->setHidden(isCollapsed() || pages_.size() < 2);
}

Rect SplitViewController::frameOf(const ViewController& page, Size size, bool isCollapsed) const {
    Rect whole{{}, size};
    // A single page fills the view. With two, the second gets what the first leaves, and both
    // change sides in a right-to-left layout.
    if (isCollapsed || pages_.size() < 2) return whole;
    Rect frame = &page == pages_[0].get() ? Rect(0, 0, primaryWidth, size.height)
                                          : Rect(primaryWidth, 0, size.width - primaryWidth, size.height);
    return mirrored(frame, whole, traitCollection().layoutDirection);
}

// The first of two columns is always compact.
TraitCollection SplitViewController::traitsForChild(const ViewController& child, const TraitCollection& own) const {
    TraitCollection traits = ViewController::traitsForChild(child, own);
    bool isPrimary = pages_.size() > 1 && &child == pages_[0].get();
    if (isPrimary) traits.horizontalSizeClass = SizeClass::compact;
    return traits;
}

void SplitViewController::willTransition(const TraitCollection& traits, TransitionCoordinator& coordinator) {
    nextTraits_ = traits;
    ViewController::willTransition(traits, coordinator);
}

Size SplitViewController::sizeForChild(ViewController& child, Size parentSize) {
    // During a transition the coming traits decide, so children learn the size they will have
    // after collapsing or expanding, not the current one.
    return frameOf(child, parentSize, nextTraits_ ? isCollapsedWith(*nextTraits_) : isCollapsed()).size();
}

// The secondary column if visible: it is wider, and below the status bar's clock.
ViewController* SplitViewController::mainPage() const {
    if (pages_.empty()) return nullptr;
    return (isCollapsed() ? pages_.front() : pages_.back()).get();
}

ScrollView* SplitViewController::contentScrollView() {
    ViewController* main = mainPage();
    return main ? main->contentScrollView() : nullptr;
}

}  // namespace ui
