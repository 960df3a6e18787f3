#pragma once

#include <functional>
#include <utility>

namespace quellan {

// The side of a layout that tells its page when it has prepared itself anew: once.
class PreparationObserver {
public:
    void observeNextPreparation(std::function<void()> observer) { observer_ = std::move(observer); }

protected:
    ~PreparationObserver() = default;

    void didPrepare() {
        if (auto observer = observer_) observer();
        observer_ = nullptr;  // also one that came during the call
    }

private:
    std::function<void()> observer_;
};

}  // namespace quellan
