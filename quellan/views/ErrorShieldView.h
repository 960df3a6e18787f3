#pragma once

#include "kit/presenters/ErrorPresenter.h"
#include "kit/presenters/MetricsPagePresenter.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace ui {
class ContentUnavailableView;
}

namespace quellan {

class DiagnosticBackdrop;

// Covers a page that failed to load, with the reason and a button to resolve it or to retry. Retries automatically when
// the network is back.
class ErrorShieldView : public ui::View, public virtual ErrorPresenterView {
public:
    static Ref<ErrorShieldView> make(Ref<ui::Error> error, std::function<void()> retryHandler);

    explicit ErrorShieldView(const ui::Rect& frame = {});

    const Ref<ui::Error>& error() const { return presenter_->error(); }
    // The error is displayed after the next reload().
    void setError(Ref<ui::Error> error) { presenter_->setError(std::move(error)); }
    const std::function<void()>& retryHandler() const { return retryHandler_; }
    void setRetryHandler(std::function<void()> handler);

    void reload() override;
    void internetDidBecomeReachable() override;

    void willMoveToWindow(ui::Window* window) override;
    void didMoveToWindow() override;
    void layoutSubviews() override;

private:
    void showButton(std::optional<std::string> title, std::function<void()> action);

    Ref<ErrorPresenter> presenter_;
    Ref<DiagnosticBackdrop> diagnosticBackdrop_;
    Ref<ui::ContentUnavailableView> errorView_;
    std::function<void()> retryHandler_;
};

// Creates a shield for the presenter's page, and sends metrics for the error and for each retry.
Ref<ErrorShieldView> makeErrorShieldView(const Ref<ui::Error>& error, MetricsPagePresenter& presenter);

}  // namespace quellan
