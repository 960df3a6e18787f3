#include "platform/services/StorePage.h"

#include "platform/base/NotificationCenter.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controls/NavigationBar.h"
#include "platform/text/Keyboard.h"

namespace ui {

StorePage::StorePage() {
    setModalPresentationStyle(ModalPresentationStyle::formSheet);
    auto follow = [this](const Notification& keyboard) {
        if (isViewLoaded()) adjustForKeyboard(keyboard.value<Rect>("endFrame").value_or(Rect::null()));
    };
    keyboardShows_ = NotificationCenter::main().observe(std::string(Keyboard::willShow), follow);
    keyboardHides_ = NotificationCenter::main().observe(std::string(Keyboard::willHide), follow);
}

void StorePage::close() {
    NavigationController* stack = navigationController();
    if (stack && stack->viewControllers().size() > 1) {
        stack->pop(true);
    } else {
        dismissAnimated(true);
    }
}

void StorePage::loadView() {
    auto view = make<View>();
    view->setBackgroundColor(Color::white());
    scrollView_ = make<ScrollView>();
    scrollView_->setAlwaysBounceVertical(true);
    scrollView_->setKeyboardDismissMode(KeyboardDismissMode::interactive);
    content_ = makeContent();
    scrollView_->addSubview(content_);
    view->addSubview(scrollView_);
    setView(view);
}

void StorePage::viewWillAppear(bool animated) {
    ViewController::viewWillAppear(animated);
    if (navigationController() || ownBar_) return;
    ownBar_ = make<NavigationBar>();
    ownBar_->setItems({navigationItem()});
    view().addSubview(ownBar_);
}

void StorePage::viewDidLayoutSubviews() {
    if (ownBar_) layOutBar();
    Rect bounds = view().bounds();
    scrollView_->setFrame(bounds);
    content_->setFrame({0, 0, bounds.width, content_->sizeThatFits({bounds.width, unlimited}).height});
    scrollView_->setContentSize(content_->frame().size());
}

void StorePage::layOutBar() {
    double top = view().safeAreaInsets().top - barInsets().top;
    Size size = ownBar_->sizeThatFits(view().bounds().size());
    ownBar_->setFrame({{0, top}, size});
    setBarInsets({size.height, 0, 0, 0});
}

void StorePage::adjustForKeyboard(const Rect& keyboard) {
    double covered = convertRect(view().bounds(), &view(), nullptr).intersection(keyboard).height;
    scrollView_->setContentInset({0, 0, covered, 0});
    content_->setNeedsLayout();
}

}  // namespace ui
