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
    // page: a child of the table's page. The owner sets the sizes of the page's view and of this view.
    void addContent(ui::CollectionViewController& page);

private:
    bool hasContent_ = false;
};

}  // namespace quellan
