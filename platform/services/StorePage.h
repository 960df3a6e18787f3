#pragma once

#include "platform/controllers/ViewController.h"

namespace ui {

class NavigationBar;

// A page of the store that scrolls as a whole, above the keyboard too. Outside a stack of pages it brings its own bar.
class StorePage : public ViewController {
public:
    StorePage();

    void prepare() { loadViewIfNeeded(); }  // so that it is ready when it is shown
    void close();                           // goes back in its stack, else ends its presentation

    void loadView() override;
    void viewWillAppear(bool animated) override;
    void viewDidLayoutSubviews() override;
    ScrollView* contentScrollView() override { return scrollView_.get(); }

protected:
    virtual Ref<View> makeContent() = 0;  // as high as it needs at the page's width

private:
    void layOutBar();
    void keepAbove(const Rect& keyboard);

    Ref<ScrollView> scrollView_;
    Ref<View> content_;
    Ref<NavigationBar> ownBar_;
    Subscription keyboardShows_, keyboardHides_;
};

}  // namespace ui
