#pragma once

#include "kit/models/ShareSheetData.h"
#include "platform/services/ActivityViewController.h"
#include "quellan/Kit.h"

namespace quellan {

// The share sheet for podcasts, episodes and pages.
class ActivityViewController : public ui::ActivityViewController {
public:
    explicit ActivityViewController(const ShareSheetData& data);

    std::optional<std::string> titleForActivity(const std::optional<std::string>& type) override;
};

}  // namespace quellan
