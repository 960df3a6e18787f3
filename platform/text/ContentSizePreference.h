#pragma once

#include <functional>

#include "platform/base/Observable.h"
#include "platform/views/Traits.h"

namespace ui {

// The text size the user has chosen for the whole device. QuellanUI limits it to extraExtraExtraLarge.
class ContentSizePreference {
public:
    static ContentSizePreference& shared();

    ContentSizeCategory category() const;  // limited by the cap
    void setCategory(ContentSizeCategory category);
    void setCap(std::function<ContentSizeCategory(ContentSizeCategory)> cap);  // maps the user's choice to category()

    // Calls the handler when category() has changed. Windows use this to update their traits.
    [[nodiscard]] Subscription observe(std::function<void()> handler) { return handlers_.add(std::move(handler)); }

private:
    void notifyAfter(const std::function<void()>& change);

    ContentSizeCategory category_ = ContentSizeCategory::large;
    std::function<ContentSizeCategory(ContentSizeCategory)> cap_;
    HandlerList<> handlers_;
};

TraitCollection systemTextTraits();  // contains only the category of ContentSizePreference

}  // namespace ui
