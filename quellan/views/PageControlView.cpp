#include "quellan/views/PageControlView.h"

#include "platform/controls/PageControl.h"

namespace quellan {

PageControlView::PageControlView(int pageCount) : pageControl_(make<ui::PageControl>()) {
    pageControl_->setDotColor(ui::Color::gray());
    pageControl_->setCurrentDotColor(ui::Color::black());
    pageControl_->setNumberOfPages(pageCount);
    pageControl_->addTarget(*this, ui::ControlEvent::valueChanged, [this](ui::Control&) {
        if (auto handler = valueChangedHandler_) handler(pageControl_->currentPage());
    });
    addSubview(pageControl_);
}

void PageControlView::focusedScreenshotDidChange(int index) { pageControl_->setCurrentPage(index); }

void PageControlView::layoutSubviews() { pageControl_->setFrame(bounds()); }

}  // namespace quellan
