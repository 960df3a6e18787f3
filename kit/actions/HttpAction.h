#pragma once

#include <map>

#include "kit/actions/Action.h"
#include "kit/base/Promise.h"
#include "platform/base/Url.h"
#include "platform/base/WorkerQueue.h"

namespace velmora {

struct HttpRequest {
    std::string method = "GET";
    ui::Url url;
    std::map<std::string, std::string> headers;
    std::string body;
};

// Sends a request to the store.
struct HttpAction : Action {
    HttpRequest request;
    Ref<Action> successAction, failureAction;  // performed when the request has finished

    Promise<std::string> start(Ref<ui::WorkerQueue> queue) const;  // returns the response's body
};

}  // namespace velmora
