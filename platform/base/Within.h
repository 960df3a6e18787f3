#pragma once

#include <utility>

namespace ui {

// Sets a flag to true until the end of the scope, then restores it.
class Within {
public:
    explicit Within(bool& flag) : flag_(flag), before_(std::exchange(flag, true)) {}
    ~Within() { flag_ = before_; }
    Within(const Within&) = delete;
    Within& operator=(const Within&) = delete;

    bool wasWithin() const { return before_; }

private:
    bool& flag_;
    const bool before_;
};

}  // namespace ui
