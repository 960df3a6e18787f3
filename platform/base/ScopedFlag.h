#pragma once

#include <utility>

namespace ui {

// Sets a flag to true until the end of the scope, then restores it.
class ScopedFlag {
public:
    explicit ScopedFlag(bool& flag) : flag_(flag), before_(std::exchange(flag, true)) {}
    ~ScopedFlag() { flag_ = before_; }
    ScopedFlag(const ScopedFlag&) = delete;
    ScopedFlag& operator=(const ScopedFlag&) = delete;

    bool wasSet() const { return before_; }

private:
    bool& flag_;
    const bool before_;
};

}  // namespace ui
