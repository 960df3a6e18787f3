#pragma once

#include <string>

#include "kit/base/LoadError.h"
#include "kit/base/Promise.h"

namespace velmora {

// What a provider answers where it offers nothing: any promise, rejected. The error names the function that was asked.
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

// Tells the log what the host's provider does not offer: once, however often it is asked for. From any thread.
void logUnsupported(const std::string& provider, const std::string& request);

}  // namespace velmora
