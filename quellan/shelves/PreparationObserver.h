#pragma once

#include <functional>
#include <utility>

namespace quellan {

// Base of layouts that notify an observer after their next prepare(), once.
class PreparationObserver {
public:
    void observeNextPreparation(std::function<void()> observer) { observer_ = std::move(observer); }

protected:
    ~PreparationObserver() = default;

    void didPrepare() {
        if (auto observer = observer_) observer();
        observer_ = nullptr;  // drops an observer that was set during the call, too
    }

private:
    std::function<void()> observer_;
};

}  // namespace quellan
