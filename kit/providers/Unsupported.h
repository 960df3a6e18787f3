#pragma once

#include "kit/base/LoadError.h"
#include "kit/base/Promise.h"
#include "kit/base/VLKLog.h"

namespace velmora {

// Converts to a promise of any type, rejected as unsupported. The error names the request.
struct Unsupported {
    template <class T>
    operator Promise<T>() const {
        auto error = make<LoadError>(LoadError::Kind::unsupported, request);
        if (isLogged) error->setLogged();
        return Promise<T>::rejected(error);
    }

    const char* request;
    bool isLogged = false;
};

inline Unsupported unsupported(const char* request = __builtin_FUNCTION()) { return {request}; }

// Logs once that the host does not implement the request. `provider` is "store" or "library".
inline Unsupported unsupportedBy(const std::string& provider, const char* request) {
    VLKLogOnce("The " + provider + " does not support " + request);
    return {request, true};
}

}  // namespace velmora
