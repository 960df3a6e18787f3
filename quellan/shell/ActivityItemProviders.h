#pragma once

#include "kit/models/ShareSheetData.h"
#include "platform/services/ActivityViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// Shares a link: the short URL for social networks and the like, the full one by mail, nearby sharing and copying.
class UrlActivityItemProvider : public ui::ActivityItemProvider {
public:
    explicit UrlActivityItemProvider(ShareSheetData::Link link) : link_(std::move(link)) {}

    std::string item() override;

private:
    const ShareSheetData::Link link_;
};

// Shares a text, except by copying.
class TextActivityItemProvider : public ui::ActivityItemProvider {
public:
    explicit TextActivityItemProvider(std::string text) : text_(std::move(text)) {}

    std::string item() override;

private:
    const std::string text_;
};

std::vector<Ref<ui::ActivityItemProvider>> activityItems(const ShareSheetData& data);

}  // namespace quellan
