/*
 * Gives the share sheet one provider for each shared link or text, and lets it choose its string
 * only when asked, by the activity type at that moment.
 */
#include "quellan/shell/ActivityItemProviders.h"

#include "platform/base/Cases.h"

namespace quellan {

std::string UrlActivityItemProvider::item() {
    auto type = activityType();
    bool takesFullUrl = !type || type == ui::ActivityType::nearbySharing || type == ui::ActivityType::mail ||
                        type == ui::ActivityType::copy;
    // A link without a short URL falls back to its full one, so other activities still get a link.
    return (takesFullUrl ? link_.url : link_.shortUrl.value_or(link_.url)).text();
}

std::string TextActivityItemProvider::item() {
    return activityType() == ui::ActivityType::copy ? std::string() : text_;
}

std::vector<Ref<ui::ActivityItemProvider>> activityItems(const ShareSheetData& data) {
    using Provider = Ref<ui::ActivityItemProvider>;
    std::vector<Provider> providers;
    // Keeps the order of the data, one provider for each item.
    for (const auto& item : data.items) {
        providers.push_back(std::visit(
            ui::Cases{[](const ShareSheetData::Link& link) -> Provider { return make<UrlActivityItemProvider>(link); },
                      [](const std::string& text) -> Provider { return make<TextActivityItemProvider>(text); }},
            item));
    }
    return providers;
}

}  // namespace quellan
