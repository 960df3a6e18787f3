#include "kit/actions/HttpAction.h"

#include "kit/providers/CurrentStore.h"

namespace velmora {

Promise<std::string> HttpAction::start(Ref<ui::WorkerQueue> queue) const {
    Promise<std::string> answer;
    queue->async([store = currentStore(), request = request, answer] {
        store->send(request).then([answer](const std::string& text) { answer.resolve(text); },
                                  [answer](const Ref<ui::Error>& error) { answer.reject(error); });
    });
    return answer;
}

}  // namespace velmora
