#pragma once

#include <mutex>
#include <utility>

namespace velmora {

// A value protected by a mutex. It must only be used inside the functions that are passed to read() and write().
template <class T>
class Box {
public:
    Box() = default;
    explicit Box(T value) : value_(std::move(value)) {}

    template <class Reader>
    auto read(Reader&& reader) const {
        std::lock_guard lock(mutex_);
        return reader(value_);
    }
    template <class Writer>
    auto write(Writer&& writer) {
        std::lock_guard lock(mutex_);
        return writer(value_);
    }

private:
    mutable std::mutex mutex_;
    T value_{};
};

}  // namespace velmora
