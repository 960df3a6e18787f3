/*
 * Fetches the pages after the first, sharing the load numbers of the main content, so a refresh
 * makes a running page request obsolete. Storing a page names the address of the next one, and the
 * list ends when there is none or it was seen before.
 */
#include "kit/presenters/LoadingCycle.h"
#include "kit/providers/Unsupported.h"

namespace velmora {

constexpr double secondsUntilRetry = 3;

Load LoadingCycle::loadPage(const std::string& address) {
    return {Promise<Done>(unsupported()), [](const Done&) {}};
}

void LoadingCycle::setNextPage(const std::optional<std::string>& address, const std::optional<std::string>& takenFrom) {
    // If page A names B as next and B names A, the second insertion of A fails and the list ends
    // after B.
    if (takenFrom) pages_.known.insert(*takenFrom);
    pages_.next.reset();
    if (address && !address->empty() && pages_.known.insert(*address).second) pages_.next = address;
}

void LoadingCycle::loadNextPage() {
    if (isLoading() || isErrorShown_ || !hasNextPage()) return;
    if (ui::MainQueue::clock()->time() < pages_.retryTime) return;
    isNextPageLoading_ = true;
    start(loadPage(*pages_.next), &LoadingCycle::deliverNextPage);
    if (auto view = viewAs<PaginatedPresenterView>()) view->showNextPageLoading();
}

void LoadingCycle::deliverNextPage(const Load::Apply& apply) {
    Pages former = pages_;
    // Without this, a page that sets no successor would be requested again. A failure restores the
    // address for a later retry.
    pages_.next.reset();
    auto error = apply();
    if (error) {
        pages_ = std::move(former);
        pages_.retryTime = ui::MainQueue::clock()->time() + secondsUntilRetry;
    }

    isNextPageLoading_ = false;
    auto view = viewAs<PaginatedPresenterView>();
    if (view) view->hideNextPageLoading();
    if (!error) return showNextPage();
    if (view) view->showNextPageError(error);
    didEndWithoutNextPage();
}

void LoadingCycle::dropNextPage() {
    if (!std::exchange(isNextPageLoading_, false)) return;
    if (auto view = viewAs<PaginatedPresenterView>()) view->hideNextPageLoading();
    didEndWithoutNextPage();
}

}  // namespace velmora
