#pragma once

#include "kit/models/ShareSheetData.h"
#include "platform/services/ActivityViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// An address: the short one, except where the receiver should see where it leads.
class UrlActivityItemProvider : public ui::ActivityItemProvider {
public:
    explicit UrlActivityItemProvider(ShareSheetData::Link link) : link_(std::move(link)) {}

    std::string item() override;

private:
    const ShareSheetData::Link link_;
};

// A text, which is left out when the user only copies.
class TextActivityItemProvider : public ui::ActivityItemProvider {
public:
    explicit TextActivityItemProvider(std::string text) : text_(std::move(text)) {}

    std::string item() override;

private:
    const std::string text_;
};

std::vector<Ref<ui::ActivityItemProvider>> activityItems(const ShareSheetData& data);

}  // namespace quellan
