#pragma once

#include "platform/lists/ReusableView.h"

namespace quellan {

// The container of a page's footer in a list.
class PageViewControllerContainerCell : public ui::ReusableView {
public:
    static constexpr std::string_view identifier = "FooterContainerView";
    static constexpr ui::CellClass cellClass{identifier, ui::makeCell<PageViewControllerContainerCell>};

    bool hasContent() const { return hasContent_; }
    void setHasContent(bool hasContent) { hasContent_ = hasContent; }

private:
    bool hasContent_ = false;
};

}  // namespace quellan
