#pragma once

#include "platform/controllers/ViewController.h"
#include "quellan/flow/ResetsSelectedTab.h"
#include "quellan/views/ErrorShieldView.h"

namespace quellan {

// A page that only shows an error.
class ErrorViewController : public ui::ViewController, public virtual ResetsSelectedTab {
public:
    const Ref<ui::Error>& error() const { return shield().error(); }
    void setError(Ref<ui::Error> error) { shield().setError(std::move(error)); }
    const std::function<void()>& retryHandler() const { return shield().retryHandler(); }
    void setRetryHandler(std::function<void()> handler) { shield().setRetryHandler(std::move(handler)); }

    std::optional<int> previouslySelectedTab() const override { return previouslySelectedTab_; }
    void setPreviouslySelectedTab(std::optional<int> index) override { previouslySelectedTab_ = index; }

    void loadView() override;
    void viewDidDisappear(bool animated) override;

private:
    ErrorShieldView& shield() const { return static_cast<ErrorShieldView&>(view()); }

    std::optional<int> previouslySelectedTab_;
};

}  // namespace quellan
