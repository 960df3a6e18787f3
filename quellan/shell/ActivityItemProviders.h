#pragma once

#include "kit/models/ShareSheetData.h"
#include "platform/services/ActivityViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// Shares a link: the full URL by mail, nearby sharing and copying, otherwise the short URL if there is one.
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
