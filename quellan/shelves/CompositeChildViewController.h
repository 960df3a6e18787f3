#pragma once

#include "platform/base/Error.h"
#include "platform/controllers/ViewController.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// Implemented by composite pages, which embed other pages in their own list. They give each embedded page the height of
// its content, and show its loading state and errors. The functions may be called at any time and in any order.
class CompositeViewControllerDelegate {
public:
    virtual ~CompositeViewControllerDelegate() = default;

    // `height` is that of the child's content. It may be unchanged.
    virtual void setChildHeight(double height, ui::ViewController& child) = 0;
    virtual void showChildLoading(ui::ViewController& child) = 0;
    virtual void hideChildLoading(ui::ViewController& child) = 0;
    virtual void showChildUpdateError(const Ref<ui::Error>& error, ui::ViewController& child) = 0;
};

// A page that a composite page can embed by becoming its delegate. Without a delegate, the page is displayed alone.
class CompositeChildViewController {
public:
    virtual ~CompositeChildViewController() = default;

    Ref<CompositeViewControllerDelegate> delegate() const { return delegate_.lock(); }
    void setDelegate(Weak<CompositeViewControllerDelegate> delegate) { delegate_ = std::move(delegate); }

private:
    Weak<CompositeViewControllerDelegate> delegate_;
};

// Makes a list page embeddable.
template <class Page>
class EmbeddablePage : public Page, public CompositeChildViewController {
public:
    // Returns the size of the composite page, since the view of an embedded page is as high as its content.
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

    void viewDidLayoutSubviews() override {  // also called when the list's height has changed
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
