#include "kit/presenters/LoadingPagePresenter.h"

#include "kit/actions/Action.h"

namespace velmora {

LoadingPagePresenter::LoadingPagePresenter(Ref<StoreDataProviderProtocol> store, ui::Url pageUrl, bool isIncomingUrl)
    : store_(std::move(store)), pageUrl_(std::move(pageUrl)), isIncomingUrl_(isIncomingUrl) {}

Load LoadingPagePresenter::load() {
    return {store_->resolve(pageUrl_, isIncomingUrl_), [this](const Ref<Action>& action) { action_ = action; }};
}

void LoadingPagePresenter::showContent() {
    auto view = viewAs<LoadingPagePresenterView>();
    if (auto action = std::exchange(action_, nullptr); action && view) view->perform(action, nullptr);
}

}  // namespace velmora
