/*
 * Lets a page present others, close them and find out what is presented. The work itself is done
 * by PresentationRun objects, and the methods here pick the right one: the run that the page
 * started or the run that contains it. Queries walk up the parents, so a child page gets the
 * answer of its containers.
 */
#include "platform/base/MainQueue.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/PresentationRun.h"
#include "platform/controllers/SheetPresentation.h"

namespace ui {

void ViewController::show(Ref<ViewController> page, Object*) {
    // The page may be a stack itself, which navigationController() would not find because it
    // begins at the parent.
    auto* stack = dynamic_cast<NavigationController*>(this);
    if (!stack) stack = navigationController();
    stack ? stack->push(std::move(page), true) : present(std::move(page), true);
}

void ViewController::present(Ref<ViewController> page, bool animated, std::function<void()> completion) {
    PresentationRun::present(*this, std::move(page), animated, std::move(completion));
}

void ViewController::dismiss(bool animated, std::function<void()> completion) {
    // A page that is presented and also presents another closes the other one first.
    // dismissAnimated() searches in the opposite order and so closes the page itself.
    Ref<PresentationRun> run = PresentationRun::startedBy(*this);
    if (!run) run = PresentationRun::containing(*this);
    if (run) {
        run->dismiss(animated, std::move(completion));
    } else if (completion) {
        // There is nothing to close, but the caller still gets its completion. It is posted, as it
        // is not expected to run inside this call.
        MainQueue::post(std::move(completion));
    }
}

void ViewController::dismissAnimated(bool animated) {
    Ref<PresentationRun> run = PresentationRun::containing(*this);
    if (!run) run = PresentationRun::startedBy(*this);
    if (run) run->dismiss(animated, {});
}

ViewController* ViewController::presentedViewController() const {
    for (const ViewController* page = this; page; page = page->parent_) {
        if (page->presentation_) return page->presentation_->page();
    }
    return nullptr;
}

ViewController* ViewController::presentingViewController() const {
    for (const ViewController* page = this; page; page = page->parent_) {
        if (Ref<ViewController> presenter = page->presenter_.lock()) return presenter.get();
    }
    return nullptr;
}

PresentationController* ViewController::presentationController() const {
    Ref<PresentationRun> run = PresentationRun::containing(*this);
    return run ? run->controller() : nullptr;
}

PopoverPresentationController* ViewController::popoverPresentationController() {
    if (modalPresentationStyle_ != ModalPresentationStyle::popover) return nullptr;
    // Made once and kept, so that what a caller sets on it before presenting applies to the
    // presentation: makePresentationController() returns the same object.
    if (!popover_) popover_ = make<PopoverPresentationController>(*this);
    return popover_.get();
}

Ref<PresentationController> ViewController::makePresentationController(ViewController& presenter) {
    switch (modalPresentationStyle_) {
        case ModalPresentationStyle::pageSheet:
        case ModalPresentationStyle::formSheet:
            return make<SheetPresentationController>(*this, presenter);
        case ModalPresentationStyle::popover:
            return popoverPresentationController();
        // These styles share the basic controller made below. Without a default case, the compiler
        // can warn about a style that is added later and not handled here.
        case ModalPresentationStyle::fullScreen:
        case ModalPresentationStyle::overFullScreen:
        case ModalPresentationStyle::overCurrentContext:
        case ModalPresentationStyle::custom:
            break;
    }
    return make<PresentationController>(*this, presenter);
}

bool ViewController::isHiddenByPresentation() const { return presentation_ && presentation_->hidesPresenter(); }

void ViewController::setPreferredContentSize(Size size) {
    preferredContentSize_ = size;
    preferredContentSizeDidChange();
}

void ViewController::preferredContentSizeDidChange() {
    // A page inside a presented container also reaches the run, so a child can report a new size
    // too.
    if (Ref<PresentationRun> run = PresentationRun::containing(*this)) run->preferredSizeDidChange();
}

}  // namespace ui
