#pragma once

#include <string_view>

#include "platform/views/View.h"

namespace ui {
class CollectionViewController;
}

namespace quellan {

// Embeds a page as the footer of a table. Only the table scrolls.
class TableViewFooterContainerView : public ui::View {
public:
    static constexpr std::string_view identifier = "FooterContainerView";

    bool hasContent() const { return hasContent_; }
    void setHasContent(bool hasContent) { hasContent_ = hasContent; }
    void addContent(
        ui::CollectionViewController& page);  // page: a child of the table's page; the owner sets the size of both

private:
    bool hasContent_ = false;
};

}  // namespace quellan
