#pragma once

#include "kit/presenters/AccountPresenter.h"
#include "platform/controllers/InputPage.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/store/PlainListViewController.h"

namespace ui {
class ActivityIndicator;
}

namespace quellan {

class AccountCollectionViewDataSource;
class AccountCollectionViewDelegate;

// Shows the user's account at the store, or the fields to sign in.
class AccountViewController : public PlainListViewController,
                              public ui::InputPage,
                              public virtual AccountPresenterView,
                              public virtual ui::GestureDelegate {
public:
    explicit AccountViewController(const std::optional<StoreBag>& bag);
    ~AccountViewController() override;

    bool hasUnsentInput() const override;  // whether a name or password was entered

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;

    bool isAuthenticating() const override { return isAuthenticating_; }
    void setAuthenticating(bool isAuthenticating) override;
    void reloadSection(int section) override;
    void reloadData() override;

    // The page's tap recognizer, which ends text input, only gets taps outside of the rows.
    bool shouldReceive(ui::GestureRecognizer&, ui::Touch& touch) override;
    bool recognizesTogether(ui::GestureRecognizer&, ui::GestureRecognizer&) override { return true; }

protected:
    void pageSizeDidChange() override;

private:
    AccountViewController(Ref<AccountPresenter> presenter);

    const Ref<AccountPresenter> presenter_;
    const Ref<AccountCollectionViewDataSource> dataSource_;
    const Ref<AccountCollectionViewDelegate> delegate_;
    const Ref<ui::ActivityIndicator> activityIndicator_;
    bool isAuthenticating_ = false;
};

}  // namespace quellan
