#pragma once

#include "kit/base/LoadError.h"
#include "kit/base/Promise.h"

namespace velmora {

// What a provider answers where it offers nothing: any promise, rejected. The error names the function that was asked.
struct Unsupported {
    template <class T>
    operator Promise<T>() const {
        return Promise<T>::rejected(make<LoadError>(LoadError::Kind::unsupported, request));
    }

    const char* request;
};

inline Unsupported unsupported(const char* request = __builtin_FUNCTION()) { return {request}; }

}  // namespace velmora
