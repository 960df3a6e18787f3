#pragma once

#include <functional>

#include "platform/views/Traits.h"

namespace ui {

// The text size the user has chosen for the whole device.
class ContentSizePreference {
public:
    static ContentSizePreference& shared();

    ContentSizeCategory category() const;            // never above the cap
    void setCategory(ContentSizeCategory category);  // gives every window new traits
    void setCap(std::function<ContentSizeCategory(ContentSizeCategory)> cap);

private:
    void tellWindowsAfter(const std::function<void()>& change);

    ContentSizeCategory category_ = ContentSizeCategory::large;
    std::function<ContentSizeCategory(ContentSizeCategory)> cap_;
};

TraitCollection systemTextTraits();  // nothing but that category

}  // namespace ui
