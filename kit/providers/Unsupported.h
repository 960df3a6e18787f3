#pragma once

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

}  // namespace velmora
