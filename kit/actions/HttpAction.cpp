/*
 * Sends the request from the worker queue and returns its promise at once. The closure holds
 * copies of the store and the request, so it does not depend on the action's lifetime.
 */
#include "kit/actions/HttpAction.h"

#include "kit/providers/CurrentStore.h"

namespace velmora {

Promise<std::string> HttpAction::start(Ref<ui::WorkerQueue> queue) const {
    Promise<std::string> answer;
    queue->async([store = currentStore(), request = request, answer] {
        store->send(request).whenSettled([answer](const std::string* text, const Ref<ui::Error>& error) {
            text ? answer.resolve(*text) : answer.reject(error);
        });
    });
    return answer;
}

}  // namespace velmora
