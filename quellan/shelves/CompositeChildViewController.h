#pragma once

#include "platform/base/Error.h"
#include "platform/controllers/ViewController.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// A page that holds others in its own list. It gives them their height, and shows for them all that they are loading or
// what went wrong. The calls come at any time and in any order.
class CompositeViewControllerDelegate {
public:
    virtual ~CompositeViewControllerDelegate() = default;

    virtual void setChildHeight(double height,
                                ui::ViewController& child) = 0;  // of its content; perhaps the same again
    virtual void showChildLoading(ui::ViewController& child) = 0;
    virtual void hideChildLoading(ui::ViewController& child) = 0;
    virtual void showChildUpdateError(const Ref<ui::Error>& error, ui::ViewController& child) = 0;
};

// A page that can stand inside such a one. Without a delegate it stands for itself.
class CompositeChildViewController {
public:
    virtual ~CompositeChildViewController() = default;

    Ref<CompositeViewControllerDelegate> delegate() const { return delegate_.lock(); }
    void setDelegate(Weak<CompositeViewControllerDelegate> delegate) { delegate_ = std::move(delegate); }

private:
    Weak<CompositeViewControllerDelegate> delegate_;
};

// Makes one of a page that is a list.
template <class Page>
class EmbeddablePage : public Page, public CompositeChildViewController {
public:
    // Its view is only as high as its content, so it is measured as the page around it.
    ui::Size pageContainerSize() const override {
        auto page = ui::as<PageTraitEnvironment>(delegate());
        return page ? page->pageContainerSize() : Page::pageContainerSize();
    }

    void showLoading() override {
        if (auto composite = delegate()) return composite->showChildLoading(*this);
        Page::showLoading();
    }
    void hideLoading() override {
        if (auto composite = delegate()) return composite->hideChildLoading(*this);
        Page::hideLoading();
    }
    void showUpdateError(const Ref<ui::Error>& error) override {
        if (auto composite = delegate()) return composite->showChildUpdateError(error, *this);
        Page::showUpdateError(error);
    }

    void viewDidLayoutSubviews() override {  // also whenever the list has become higher or lower
        Page::viewDidLayoutSubviews();
        reportHeight();
    }

protected:
    using Page::Page;

    void reportHeight() {
        auto* list = this->collectionViewIfLoaded();
        auto composite = delegate();
        if (list && composite) composite->setChildHeight(list->contentSize().height, *this);
    }
};

}  // namespace quellan
