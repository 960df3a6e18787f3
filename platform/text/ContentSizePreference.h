#pragma once

#include <functional>

#include "platform/base/Observable.h"
#include "platform/views/Traits.h"

namespace ui {

// The text size the user has chosen for the whole device.
class ContentSizePreference {
public:
    static ContentSizePreference& shared();

    ContentSizeCategory category() const;  // never above the cap
    void setCategory(ContentSizeCategory category);
    void setCap(std::function<ContentSizeCategory(ContentSizeCategory)> cap);

    // Runs after every real change of the capped category. Windows take their new traits by it.
    [[nodiscard]] Subscription observe(std::function<void()> handler) { return handlers_.add(std::move(handler)); }

private:
    void tellAfter(const std::function<void()>& change);

    ContentSizeCategory category_ = ContentSizeCategory::large;
    std::function<ContentSizeCategory(ContentSizeCategory)> cap_;
    HandlerList<> handlers_;
};

TraitCollection systemTextTraits();  // nothing but that category

}  // namespace ui
