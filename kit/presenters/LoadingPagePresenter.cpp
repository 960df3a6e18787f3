/*
 * Resolves a URL to an action, keeps that action, and performs it when the loading cycle shows its
 * content.
 */
#include "kit/presenters/LoadingPagePresenter.h"

#include "kit/actions/FlowAction.h"

namespace velmora {

LoadingPagePresenter::LoadingPagePresenter(Ref<StoreDataProviderProtocol> store, ui::Url pageUrl, bool isIncomingUrl)
    : store_(std::move(store)), pageUrl_(std::move(pageUrl)), isIncomingUrl_(isIncomingUrl) {}

Load LoadingPagePresenter::load() {
    return {store_->resolve(pageUrl_, isIncomingUrl_), [this](const Ref<Action>& action) -> Ref<ui::Error> {
                auto next = ui::as<FlowAction>(action);
                // An unknown-page flow back to this same URL would only repeat the resolving, so
                // it ends as a load error.
                if (next && next->page == FlowPage::unknown && next->pageUrl == pageUrl_)
                    return make<LoadError>(LoadError::Kind::unreadable, pageUrl_.text() + " leads to itself");
                action_ = action;
                return nullptr;
            }};
}

// The exchange empties action_ before perform() runs, so a repeated call passes null instead of
// performing the action twice.
void LoadingPagePresenter::showContent() { perform(std::exchange(action_, nullptr), nullptr); }

}  // namespace velmora
