#include "quellan/views/ErrorShieldView.h"

#include "kit/base/LocalizedString.h"
#include "kit/metrics/MetricsEventDispatcher.h"
#include "platform/base/Workspace.h"
#include "platform/views/ContentUnavailableView.h"
#include "quellan/views/DiagnosticBackdrop.h"

namespace quellan {

Ref<ErrorShieldView> ErrorShieldView::make(Ref<ui::Error> error, std::function<void()> retryHandler) {
    auto shield = ui::make<ErrorShieldView>();
    shield->setError(std::move(error));
    shield->setRetryHandler(std::move(retryHandler));
    return shield;
}

ErrorShieldView::ErrorShieldView(const ui::Rect& frame)
    : View(frame),
      presenter_(ui::make<ErrorPresenter>()),
      diagnosticBackdrop_(ui::make<DiagnosticBackdrop>()),
      errorView_(ui::make<ui::ContentUnavailableView>()) {
    layer().setBackgroundColor(ui::Color::white());
    presenter_->setView(this);
    addSubviews({diagnosticBackdrop_, errorView_});
}

void ErrorShieldView::setRetryHandler(std::function<void()> handler) {
    retryHandler_ = std::move(handler);
    reload();
}

void ErrorShieldView::reload() {
    errorView_->setTitle(presenter_->title());
    errorView_->setMessage(presenter_->message());
    if (auto settings = presenter_->settingsURL()) {
        showButton(localizedString("ACTION_SETTINGS"), [=] { ui::Workspace::shared().openSensitive(*settings); });
    } else if (retryHandler_) {
        showButton(localizedString("ERROR_RETRY"), retryHandler_);
    } else {
        showButton({}, {});
    }
}

void ErrorShieldView::showButton(std::optional<std::string> title, std::function<void()> action) {
    errorView_->setButtonTitle(std::move(title));
    errorView_->setButtonAction(std::move(action));
}

void ErrorShieldView::internetDidBecomeReachable() {
    if (auto retry = retryHandler_) retry();
}

void ErrorShieldView::willMoveToWindow(ui::Window* window) {
    View::willMoveToWindow(window);
    if (window) presenter_->update();
}

void ErrorShieldView::didMoveToWindow() {
    View::didMoveToWindow();
    if (window()) diagnosticBackdrop_->loadIfNeeded();
}

void ErrorShieldView::layoutSubviews() {
    View::layoutSubviews();
    diagnosticBackdrop_->place();
    errorView_->setFrame(bounds());
}

Ref<ErrorShieldView> makeErrorShieldView(const Ref<ui::Error>& error, MetricsPagePresenter& presenter) {
    auto shield = ErrorShieldView::make(error, [weak = Weak<MetricsPagePresenter>(presenter)] {
        auto presenter = weak.lock();
        if (!presenter) return;
        MetricsEventDispatcher(presenter->storeDataProvider()).dispatch(ClickMetricsEvent::makeErrorRetryEvent(), {});
        presenter->reload(true);
    });
    auto page = presenter.metricsPage();
    auto pageUrl = page && page->pageEvent ? page->pageEvent->pageUrl() : std::nullopt;
    MetricsEventDispatcher(presenter.storeDataProvider()).dispatch(PageMetricsEvent(error, pageUrl), {});
    return shield;
}

}  // namespace quellan
