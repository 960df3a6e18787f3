#pragma once

#include "kit/base/LoadError.h"
#include "kit/base/Promise.h"

namespace velmora {

// What a provider answers where it offers nothing: any promise, rejected.
struct Unsupported {
    template <class T>
    operator Promise<T>() const {
        return Promise<T>::rejected(make<LoadError>(LoadError::Kind::unsupported));
    }
};

inline constexpr Unsupported unsupported;

}  // namespace velmora
