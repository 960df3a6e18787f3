#pragma once

#include "platform/controllers/ViewController.h"

namespace ui {

class NavigationBar;

// Base of pages that scroll as a whole and stay above the keyboard. Has a navigation bar of its own unless the page is
// in a NavigationController.
class StorePage : public ViewController {
public:
    StorePage();

    void prepare() { loadViewIfNeeded(); }  // creates the content before the page is shown
    void close();                           // pops or dismisses the page

    void loadView() override;
    void viewWillAppear(bool animated) override;
    void viewDidLayoutSubviews() override;
    ScrollView* contentScrollView() override { return scrollView_.get(); }

protected:
    virtual Ref<View> makeContent() = 0;  // sizeThatFits() of the view determines its height

private:
    void layOutBar();
    void adjustForKeyboard(const Rect& keyboard);

    Ref<ScrollView> scrollView_;
    Ref<View> content_;
    Ref<NavigationBar> ownBar_;
    Subscription keyboardShows_, keyboardHides_;
};

}  // namespace ui
