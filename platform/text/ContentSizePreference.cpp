#include "platform/text/ContentSizePreference.h"

namespace ui {

ContentSizePreference& ContentSizePreference::shared() {
    static ContentSizePreference preference;
    return preference;
}

ContentSizeCategory ContentSizePreference::category() const { return cap_ ? cap_(category_) : category_; }

void ContentSizePreference::setCategory(ContentSizeCategory category) {
    if (category == ContentSizeCategory::unspecified) category = ContentSizeCategory::large;
    notifyAfter([&] { category_ = category; });
}

void ContentSizePreference::setCap(std::function<ContentSizeCategory(ContentSizeCategory)> cap) {
    notifyAfter([&] { cap_ = std::move(cap); });
}

void ContentSizePreference::notifyAfter(const std::function<void()>& change) {
    ContentSizeCategory before = category();
    change();
    if (category() == before) return;
    for (const auto& handler : handlers_.current()) handler();
}

TraitCollection systemTextTraits() { return TraitCollection::of(ContentSizePreference::shared().category()); }

}  // namespace ui
